using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// A number that can be random for each particle and change over its life. Examples: <c>2</c>, <c>1..3</c> for a random number from 1 to 3, and
/// <c>0:5,1:0</c> for a number that changes from 5 at the start of the particle's life (time 0) to 0 at its end (time 1).
/// </summary>
public readonly struct ParticleValue
{
    readonly ValueOverLife line;

    ParticleValue(ValueOverLife line) => this.line = line;

    public static implicit operator ParticleValue(float value) => RandomBetween(value, value);

    public static ParticleValue operator *(ParticleValue value, float scale) => new(value.line.Times(scale));

    public static ParticleValue RandomBetween(float low, float high) => new(ValueOverLife.Constant(new Vector4(low), new Vector4(high)));

    public static ParticleValue Parse(string text) => TryParse(text, out var value) ? value
        : throw new FormatException($"\"{text}\" is not a number, a range like 1..3, or a curve over time like 0:1,1:0");

    public static bool TryParse(string text, out ParticleValue value)
    {
        var isRead = ValueOverLife.TryParse(text, static (ReadOnlySpan<char> word, out Vector4 number) =>
        {
            var isNumber = float.TryParse(word, out var one);
            number = new Vector4(one);
            return isNumber;
        }, out var line);
        value = new ParticleValue(line);
        return isRead;
    }

    public float At(float time, float random) => line.At(time, random).X;
}
