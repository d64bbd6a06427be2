/*
 * Color is for calculating with floats, and Color32 is the compact form with bytes. Converting
 * bytes to floats is implicit, while the way back is explicit because it clamps and rounds.
 * Parsing goes through Color32, so parsed components are multiples of 1/255.
 */
using System.Globalization;

namespace Casolet.Engine;

/// <summary>An sRGB color with components from 0 to 1. Not premultiplied by alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// Clamping t keeps the result between the two colors. From 0.2 to 0.6 with t = 0.5, a
    /// component becomes 0.2 + 0.4 * 0.5 = 0.4.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    /// <summary>
    /// The operators include alpha and don't clamp, so results can leave the range from 0 to 1.
    /// Lerp relies on this for negative differences.
    /// </summary>
    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);
    public static Color operator -(Color a, Color b) => new(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A);
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static Color operator *(Color a, float f) => new(a.R * f, a.G * f, a.B * f, a.A * f);

    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    /// <summary>Parses "#RRGGBB" and "#RRGGBBAA", with or without the "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Callers get white if parsing fails.
        color = White;
        text = text.Trim().TrimStart('#');
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value))
            return false;
        // Append an opaque alpha so that both forms have the layout RRGGBBAA. "#FF8000" becomes
        // 0xFF8000FF, which splits into 255, 128, 0 and 255.
        if (text.Length == 6)
            value = value << 8 | 0xFF;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is not a color of the form #RRGGBB or #RRGGBBAA");
}

/// <summary>A color with one byte per component, as used in vertices and textures.</summary>
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static Color32 White => new(255, 255, 255);

    public static explicit operator Color32(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
