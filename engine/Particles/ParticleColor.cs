using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// A color that can be random for each particle and change over its life. As text: <c>#FFFFFF</c>, <c>#FF0000..#FFFF00</c> for a random
/// color between two, or <c>0:#FFFFFF00,0.1:#FFFFFF,1:#FFFFFF00</c> for keys, whose times run from 0 to 1 over the life.
/// </summary>
public readonly struct ParticleColor
{
    readonly ValueOverLife line;

    ParticleColor(ValueOverLife line) => this.line = line;

    public static implicit operator ParticleColor(Color color) => RandomBetween(color, color);

    public static ParticleColor RandomBetween(Color one, Color other) => new(ValueOverLife.Constant(From(one), From(other)));

    public static ParticleColor Parse(string text) => TryParse(text, out var value) ? value
        : throw new FormatException($"\"{text}\" is not a color, a range like #FF0000..#FFFF00, or a curve over time like 0:#FFFFFF,1:#FFFFFF00");

    public static bool TryParse(string text, out ParticleColor value)
    {
        var isRead = ValueOverLife.TryParse(text, static (ReadOnlySpan<char> word, out Vector4 color) =>
        {
            var isColor = Color.TryParse(word, out var one);
            color = From(one);
            return isColor;
        }, out var line);
        value = new ParticleColor(line);
        return isRead;
    }

    public Color At(float time, float random)
    {
        var color = line.At(time, random);
        return new Color(color.X, color.Y, color.Z, color.W);
    }

    static Vector4 From(Color color) => new(color.R, color.G, color.B, color.A);
}
