namespace Casolet.Content.Things.Shared;

public static class Surfaces
{
    public static readonly Surface Gold = new(Rgb(0xE9B850)) { Gloss = 3, Roughness = .25f };
    public static readonly Surface Silver = new(Rgb(0xD3D6DE)) { Gloss = 3.2f, Roughness = .22f };
    public static readonly Surface Ink = new(Rgb(0x4A2C2A)) { Gloss = .8f };
    public static readonly Surface Terracotta = new(Rgb(0xDE8E6C)) { Grain = p => .03f * Noise(p * 4) };
    public static readonly Surface Soil = new(Rgb(0x6B4A3C)) { Grain = p => .3f * Noise(p * 2.5f) };
    public static readonly Surface Paper = new(Rgb(0xFDF6E8));

    public static Surface Painted(uint hex) => new(Rgb(hex)) { Gloss = .55f, Roughness = .35f };

    public static Surface China(uint hex) => new(Rgb(hex)) { Gloss = 1.6f, Roughness = .12f };

    public static Surface Leaf(uint hex) => new(Rgb(hex)) { Gloss = .7f, Roughness = .4f, Translucency = .45f };

    /// <summary>The material of a lampshade. It is pale by day, and bright while its lamp is on.</summary>
    public static Surface Lampshade(uint hex, float lamplight = .75f) =>
        new(Rgb(hex)) { Emission = .15f, ShareOfLightFromLamps = lamplight, Translucency = .4f };

    /// <summary>A material that always glows, such as the sky in a window or the water of an aquarium.</summary>
    public static Surface Lit(uint hex, float strength) => new(Rgb(hex)) { Emission = strength, Translucency = .4f };

    /// <summary>The material of woven straw, willow or rattan.</summary>
    public static Surface Wicker(uint hex) => new(Rgb(hex))
    {
        Gloss = .3f,
        Grain = p => .25f * MathF.Sin((p.X + p.Y) * 5 + MathF.Floor(p.Z * 1.6f) * MathF.PI) * MathF.Abs(MathF.Sin(p.Z * 5)),
    };

    /// <summary>Creates a surface of woven rattan for round furniture, such as a basket.</summary>
    public static Surface Rattan(uint hex, Vector3 middle) => new(Rgb(hex))
    {
        Gloss = .3f,
        Grain = p =>
        {
            var around = MathF.Atan2(p.Y - middle.Y, p.X - middle.X) * 13;
            return .2f * MathF.Sin(around + MathF.Floor(p.Z * .9f) * MathF.PI) * MathF.Abs(MathF.Sin(p.Z * 2.83f));
        },
    };
}
