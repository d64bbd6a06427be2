using System.Numerics;
using System.Runtime.CompilerServices;

namespace Casolet.Engine;

/// <summary>A rectangle given by its lower left corner and its size. The y axis points up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    // Writing one vector is faster than writing four numbers if the rectangle is read immediately.
    public static Rect FromCorners(Vector2 min, Vector2 max) => Unsafe.BitCast<Vector4, Rect>(new Vector4(min, max.X - min.X, max.Y - min.Y));

    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(Right, Top);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < Right && point.Y < Top;

    /// <summary>Whether the rectangles overlap. Touching edges don't count.</summary>
    public bool Overlaps(Rect other) => other.X < Right && other.Right > X && other.Y < Top && other.Top > Y;

    public Rect Union(Rect other) => FromCorners(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));
}
