using System.Numerics;

namespace Casolet.Solids;

/// <summary>A parallel projection. <c>Right</c> and <c>Up</c> are the axes of the image in model coordinates.</summary>
public sealed record Camera(Vector3 Right, Vector3 Up, float PixelsPerUnit)
{
    /// <summary>The direction of all view rays.</summary>
    public Vector3 Forward { get; } = Vector3.Normalize(Vector3.Cross(Right, Up));

    /// <summary>The game's 2:1 view of rooms, at twice the game's resolution. In the game, a cell is 10.75 x 5.375 pixels.</summary>
    public static readonly Camera Room = FromAngles(45, 30, 2 * 10.75f / MathF.Sqrt(2));

    /// <summary>
    /// Returns a camera that is rotated around the z axis and looks down by the given angles, in degrees.
    /// At a turn of 0, the viewer is at +y and the x axis points to the right. Higher values move the viewer towards +x.
    /// </summary>
    public static Camera FromAngles(float turn, float down, float pixelsPerUnit)
    {
        var (sinTurn, cosTurn) = MathF.SinCos(turn * MathF.PI / 180);
        var (sinDown, cosDown) = MathF.SinCos(down * MathF.PI / 180);
        return new(new(cosTurn, -sinTurn, 0), new(-sinTurn * sinDown, -cosTurn * sinDown, cosDown), pixelsPerUnit);
    }

    public Vector2 Project(Vector3 point) => new Vector2(Vector3.Dot(point, Right), -Vector3.Dot(point, Up)) * PixelsPerUnit;

    /// <summary>Returns a point that <see cref="Project"/> maps to this pixel.</summary>
    public Vector3 Unproject(Vector2 pixel) => (Right * pixel.X - Up * (pixel.Y / Up.LengthSquared())) / PixelsPerUnit;

    /// <summary>Returns a camera that stretches models vertically by a factor. Their outline on the ground stays the same.</summary>
    public Camera WithVerticalScale(float scale) => new(Right, Up with { Z = Up.Z * scale }, PixelsPerUnit);

    /// <summary>Returns a camera that shows the model rotated. One quarter turn moves its front from +y to +x.</summary>
    public Camera Turned(int quarters) =>
        quarters == 0 ? this : new Camera(RotateQuarterTurn(Right), RotateQuarterTurn(Up), PixelsPerUnit).Turned(quarters - 1);

    internal static Vector3 RotateQuarterTurn(Vector3 v) => new(-v.Y, v.X, v.Z);
}
