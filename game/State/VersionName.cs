namespace Casolet.State;

/// <summary>Numbers with dots between them.</summary>
static class VersionName
{
    /// <summary>Missing parts count as 0. Nothing is never at least anything.</summary>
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
