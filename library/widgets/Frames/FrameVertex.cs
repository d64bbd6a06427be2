using System.Numerics;

namespace Casolet.Widgets;

/// <summary>The values of a shape's vertices that an animation changes.</summary>
[Flags]
public enum TweenType : byte { Position = 1, UV = 2, Color = 4 }

/// <summary>
/// A vertex of a shape. The position is a fraction of the graphic's rectangle, and the color is multiplied with that of the graphic.
/// The arithmetic operators don't limit colors: values above 255 wrap around.
/// </summary>
[DataInclude]
public record struct FrameVertex(Vector3 position, Color32 color, Vector2 uv)
{
    public readonly float x => position.X;
    public readonly float y => position.Y;
    public readonly float z => position.Z;
    public readonly float u => uv.X;
    public readonly float v => uv.Y;
    public readonly int r => color.R;
    public readonly int g => color.G;
    public readonly int b => color.B;
    public readonly int a => color.A;

    /// <summary>Interpolates between two vertices. Values that <paramref name="tweenType"/> doesn't include are taken from the first one.</summary>
    public static FrameVertex Evaluate(FrameVertex a, FrameVertex b, float progress, TweenType tweenType, Ease easeType)
    {
        var e = Math.Clamp(Easing.Evaluate(easeType, progress, 0), 0, 1);
        if (tweenType.HasFlag(TweenType.Position))
            a.position += (b.position - a.position) * e;
        if (tweenType.HasFlag(TweenType.UV))
            a.uv += (b.uv - a.uv) * e;
        if (tweenType.HasFlag(TweenType.Color))
            a.color = Each(a.color, b.color, (from, to) => from + (to - from) * e);
        return a;
    }

    /// <summary>Returns a copy in which all values except the given ones are 0.</summary>
    public readonly FrameVertex Only(TweenType channels) => new(
        channels.HasFlag(TweenType.Position) ? position : default,
        channels.HasFlag(TweenType.Color) ? color : default,
        channels.HasFlag(TweenType.UV) ? uv : default);

    public static FrameVertex operator +(FrameVertex a, FrameVertex b) =>
        new(a.position + b.position, Each(a.color, b.color, static (one, other) => one + other), a.uv + b.uv);
    public static FrameVertex operator -(FrameVertex a, FrameVertex b) =>
        new(a.position - b.position, Each(a.color, b.color, static (one, other) => one - other), a.uv - b.uv);
    public static FrameVertex operator *(FrameVertex a, float f) => new(a.position * f, Each(a.color, a.color, (one, _) => one * f), a.uv * f);
    public static FrameVertex operator *(float f, FrameVertex a) => a * f;
    public static Color32 operator *(Color32 color, FrameVertex a) => Each(color, a.color, static (one, other) => (int)one * (int)other / 255);

    public override readonly string ToString() => $"{position}, {uv}, {color}";

    static Color32 Each(Color32 a, Color32 b, Func<float, float, float> mix)
    {
        return new(Part(a.R, b.R), Part(a.G, b.G), Part(a.B, b.B), Part(a.A, b.A));

        byte Part(byte one, byte other) => unchecked((byte)(long)mix(one, other));
    }
}
