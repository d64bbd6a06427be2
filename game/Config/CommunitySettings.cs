namespace Casolet.Config;

/// <summary>Settings of the online community, from the table ParaConfig.</summary>
static class CommunitySettings
{
    /// <summary>Returns the value of a setting. 0 if the setting is missing or isn't a number.</summary>
    public static int Number(string key) => Parse(ParaConfigTemplateByte.Instance?.Tem(key)?.para);

    public static List<int> Numbers(string key) => [.. (ParaConfigTemplateByte.Instance?.Tem(key)?.para ?? "").Split(';').Select(Parse)];

    /// <summary>Converts a setting or the key of a table row to a number. Returns 0 if it isn't a number.</summary>
    public static int Parse(string? text) => int.TryParse(text, out var number) ? number : 0;

    /// <summary>Returns a random number between two settings, both included.</summary>
    public static int RandomBetween(string minKey, string maxKey) =>
        Random.Shared.Next(Number(minKey), Math.Max(Number(minKey), Number(maxKey)) + 1);
}
