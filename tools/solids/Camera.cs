using System.Numerics;

namespace Casolet.Solids;

/// <summary>From where a model is seen, and how many pixels one of its units is. Every line of sight is parallel.</summary>
public sealed record Camera(Vector3 Right, Vector3 Up, float PixelsPerUnit)
{
    /// <summary>Where lines of sight lead.</summary>
    public Vector3 Ahead { get; } = Vector3.Normalize(Vector3.Cross(Right, Up));

    /// <summary>The room's own 2:1 view: a cell is 10.75 x 5.375 pixels, and drawn twice that size.</summary>
    public static readonly Camera Room = Looking(45, 30, 2 * 10.75f / MathF.Sqrt(2));

    /// <summary>At a turn of 0 the viewer stands at +y and x runs to the right; a turn swings him towards +x.</summary>
    public static Camera Looking(float turn, float down, float pixelsPerUnit)
    {
        var (sinTurn, cosTurn) = MathF.SinCos(turn * MathF.PI / 180);
        var (sinDown, cosDown) = MathF.SinCos(down * MathF.PI / 180);
        return new(new(cosTurn, -sinTurn, 0), new(-sinTurn * sinDown, -cosTurn * sinDown, cosDown), pixelsPerUnit);
    }

    public Vector2 Project(Vector3 point) => new Vector2(Vector3.Dot(point, Right), -Vector3.Dot(point, Up)) * PixelsPerUnit;

    /// <summary>A point that <see cref="Project"/> shows at this pixel.</summary>
    public Vector3 Unproject(Vector2 pixel) => (Right * pixel.X - Up * (pixel.Y / Up.LengthSquared())) / PixelsPerUnit;

    /// <summary>Heights look this much taller; the ground stays as it is.</summary>
    public Camera Taller(float by) => new(Right, Up with { Z = Up.Z * by }, PixelsPerUnit);

    /// <summary>How a model is seen that was given quarter turns; after one, its front looks along +x instead of +y.</summary>
    public Camera Turned(int quarters) => quarters == 0 ? this : new Camera(Quarter(Right), Quarter(Up), PixelsPerUnit).Turned(quarters - 1);

    internal static Vector3 Quarter(Vector3 v) => new(-v.Y, v.X, v.Z);
}
