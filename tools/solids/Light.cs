using System.Numerics;

namespace Casolet.Solids;

/// <summary>The light of a scene: a warm sun from the left, a pale sky and a weak fill light. Everything in a room uses the same light.</summary>
public sealed record Light(Vector3 SunDirection)
{
    public Vector3 SunColor { get; init; } = new Vector3(1f, .91f, .79f) * 1.15f;
    public float SunSize { get; init; } = .13f;
    public Vector3 ZenithColor { get; init; } = new Vector3(.85f, .91f, 1f) * .54f;
    public Vector3 HorizonColor { get; init; } = new Vector3(1f, .93f, .88f) * .56f;
    public Vector3 Ground { get; init; } = new Vector3(.95f, .78f, .66f) * .40f;

    /// <summary>Direction to the fill light, a wide and weak lamp opposite the sun. With it, shaded sides keep their color.</summary>
    public Vector3 Fill { get; init; } = Vector3.Normalize(new(1, .2f, .45f));
    public Vector3 FillColor { get; init; } = new Vector3(1f, .90f, .86f) * .62f;

    public static readonly Light Room = new(Vector3.Normalize(new(-.48f, .68f, 1.1f)));

    public Light Turned(int quarters) => quarters == 0 ? this
        : (this with { SunDirection = Camera.RotateQuarterTurn(SunDirection), Fill = Camera.RotateQuarterTurn(Fill) }).Turned(quarters - 1);

    internal Vector3 GetSkyColor(Vector3 towards)
    {
        var sky = towards.Z >= 0
            ? Vector3.Lerp(HorizonColor, ZenithColor, MathF.Sqrt(towards.Z))
            : Vector3.Lerp(HorizonColor, Ground, MathF.Min(-towards.Z * 3, 1));
        var fill = MathF.Max(Vector3.Dot(towards, Fill), 0);
        return sky + FillColor * (fill * fill);
    }
}
