using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Community;

/// <summary>Saves as players send them to each other: named files in one ZIP archive, written as Base64.</summary>
public sealed class WebDataSystem : AbstractSystem
{
    /// <summary>The files by their names; null when there is nothing.</summary>
    public Dictionary<string, byte[]>? DecryptGameData(string? text) =>
        string.IsNullOrEmpty(text) ? null : ZipHelper.UnzipStream(new MemoryStream(Convert.FromBase64String(text))).ToDictionary(static file => file.Name, static file => file.Content.ToArray());
}
