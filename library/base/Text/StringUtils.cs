using System.Globalization;

namespace Casolet.Base;

/// <summary>Parses numbers and compares strings independently of the device's language.</summary>
public static class StringUtils
{
    public static bool TryParseFloat(string? str, out float v) => float.TryParse(str, NumberStyles.Any, CultureInfo.InvariantCulture, out v);

    public static bool TryParseDouble(string? str, out double v) => double.TryParse(str, NumberStyles.Any, CultureInfo.InvariantCulture, out v);

    public static bool TryParseInt(string? str, out int v) => int.TryParse(str, NumberStyles.Any, CultureInfo.InvariantCulture, out v);

    public static bool CustomStartsWith(this string a, string b) => a.StartsWith(b, StringComparison.Ordinal);

    public static bool CustomEndsWith(this string a, string b) => a.EndsWith(b, StringComparison.Ordinal);
}
