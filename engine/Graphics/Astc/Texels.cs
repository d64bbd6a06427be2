using System.Numerics;
using System.Runtime.Intrinsics;

namespace Casolet.Engine;

/// <summary>The 16 texels of a block, with one vector for each channel.</summary>
readonly struct Texels(Vector512<float> red, Vector512<float> green, Vector512<float> blue, Vector512<float> alpha)
{
    public readonly Vector512<float> Red = red, Green = green, Blue = blue, Alpha = alpha;

    public static Texels From(ReadOnlySpan<byte> pixels)
    {
        var all = Vector512.Create(pixels).AsUInt32();
        var low = Vector512.Create(255u);
        return new(Part(all & low), Part(all >>> 8 & low), Part(all >>> 16 & low), Part(all >>> 24));

        static Vector512<float> Part(Vector512<uint> channel) => Vector512.ConvertToSingle(channel.AsInt32());
    }

    public Texels Only(Vector512<float> mask) => new(Red & mask, Green & mask, Blue & mask, Alpha & mask);

    public Vector4 Sum() => new(Add(Red), Add(Green), Add(Blue), Add(Alpha));

    public Vector4 WeightedSum(Vector512<float> shares) => new(Add(Red * shares), Add(Green * shares), Add(Blue * shares), Add(Alpha * shares));

    public Texels From(Vector4 point) => new(
        Red - Vector512.Create(point.X), Green - Vector512.Create(point.Y),
        Blue - Vector512.Create(point.Z), Alpha - Vector512.Create(point.W));

    public Vector512<float> ProjectOnto(Vector4 axis) => Red * axis.X + Green * axis.Y + Blue * axis.Z + Alpha * axis.W;

    public static float Add(Vector512<float> values)
    {
        var half = values.GetLower() + values.GetUpper();
        return Vector128.Sum(half.GetLower() + half.GetUpper());
    }

    public static float Min(Vector512<float> values)
    {
        var half = Vector256.Min(values.GetLower(), values.GetUpper());
        var quarter = Vector128.Min(half.GetLower(), half.GetUpper());
        return MathF.Min(MathF.Min(quarter[0], quarter[1]), MathF.Min(quarter[2], quarter[3]));
    }

    public static float Max(Vector512<float> values) => -Min(-values);

    public Vector512<float> SquaredLengths() => Red * Red + Green * Green + Blue * Blue + Alpha * Alpha;
}
