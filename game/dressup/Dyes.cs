using System.Text.RegularExpressions;
using Casolet.Engine;

namespace Casolet.DressUp;

/// <summary>Colours as outfits keep them: #RRGGBB or #RRGGBBAA, for hair also several in one text.</summary>
public static partial class Dyes
{
    /// <summary>White for a text that is no colour.</summary>
    public static Color GetColor(string? text) => text != null && Color.TryParse(text, out var color) ? color : Color.White;

    public static List<Color> GetListColors(string text) => [.. Token().Matches(text).Select(static token => GetColor(token.Value))];

    // Eight digits first: else the last two, which are the alpha, would be left over.
    [GeneratedRegex("#([0-9A-Fa-f]{8}|[0-9A-Fa-f]{6})")]
    private static partial Regex Token();
}
