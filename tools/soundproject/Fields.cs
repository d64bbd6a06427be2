using System.Globalization;

namespace Casolet.SoundProjects;

/// <summary>Writes an object as text, in the format {name=value name=value}. Empty values are left out.</summary>
sealed class Fields
{
    readonly List<string> fields = [];

    public Fields Add(string name, string? value)
    {
        if (!string.IsNullOrEmpty(value))
            fields.Add($"{name}={value}");
        return this;
    }

    public Fields Add(string name, double? value) => Add(name, value is { } number ? Format(number) : null);

    public Fields Add(string name, bool value) => Add(name, value ? "yes" : null);

    public Fields Add(string name, Fields value) => Add(name, value.fields.Count == 0 ? null : $"{value}");

    public Fields Add(Fields others)
    {
        fields.AddRange(others.fields);
        return this;
    }

    public Fields Add(string name, IEnumerable<string> list) => Add(name, list.Any() ? $"[{string.Join(' ', list)}]" : null);

    public Fields Add(string name, IEnumerable<Fields> list) => Add(name, list.Select(static value => value.ToString()).ToArray());

    public static string Format(double number) => number.ToString("0.######", CultureInfo.InvariantCulture);

    public override string ToString() => $"{{{string.Join(' ', fields)}}}";
}

/// <summary>A number, or a range from which the game takes a random number.</summary>
readonly record struct NumberRange(double From, double To)
{
    public double Center => Math.Round((From + To) / 2, 6);

    /// <summary>The fields that make the game add a random offset to <see cref="Center"/>.</summary>
    public Fields RandomOffsetFields =>
        From == To ? new() : new Fields().Add("addMin", From - Center).Add("addMax", To - Center).Add("isRandom", true);

    public static NumberRange? Read(string text)
    {
        var parts = text.Split("..");
        if (parts.Length > 2 || !TryParseNumber(parts[0], out var from) || !TryParseNumber(parts[^1], out var to))
            return null;
        return new(from, to);
    }

    public static bool TryParseNumber(string text, out double number) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
