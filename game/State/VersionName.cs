namespace Casolet.State;

/// <summary>Compares version numbers such as "1.0.3".</summary>
static class VersionName
{
    /// <summary>Whether the version is at least as new as the other one. Missing parts count as 0. False if the version is empty.</summary>
    public static bool IsAtLeast(string? version, string? other)
    {
        if (string.IsNullOrEmpty(version))
            return false;
        var (mine, theirs) = (Parts(version), Parts(other ?? ""));
        for (var i = 0; i < Math.Max(mine.Length, theirs.Length); i++)
        {
            var difference = mine.ElementAtOrDefault(i) - theirs.ElementAtOrDefault(i);
            if (difference != 0)
                return difference > 0;
        }
        return true;
    }

    static int[] Parts(string version) => [.. version.Split('.').Select(static part => int.TryParse(part, out var number) ? number : 0)];
}
