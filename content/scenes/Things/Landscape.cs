using Casolet.Content.Things;

namespace Casolet.Content.Scenes;

/// <summary>3D models of grassy hills. The origin is the middle of the base.</summary>
static class Landscape
{
    public static Model3D Hill(Vector3 radii, uint low, uint high) => Of(radii, p => Green(p, radii, low, high));

    public static Model3D HillWithRoad(Vector3 radii, uint low, uint high, uint sand) => Of(radii, p =>
    {
        var down = 1 - p.Z / radii.Z;
        float bend = radii.X * .30f * MathF.Sin(down * 5.4f) * MathF.Sqrt(MathF.Max(down, 0)), half = 3.6f + 7 * down;
        return MathF.Abs(p.X - bend) < half && p.Y > 0 ? Rgb(sand) : Green(p, radii, low, high);
    });

    static Model3D Of(Vector3 radii, Func<Vector3, Vector3> color) => Model3D.Part(0, 0).Add(
        new Surface(Vector3.One) { Pattern = color, Fuzz = .25f, Grain = p => .25f * Noise(p * .7f) + .1f * Noise(p * 2.2f) },
        Egg(Vector3.Zero, radii));

    static Vector3 Green(Vector3 p, Vector3 radii, uint low, uint high) => Vector3.Lerp(Rgb(low), Rgb(high), SmoothStep(0, 1, p.Z / radii.Z));
}
