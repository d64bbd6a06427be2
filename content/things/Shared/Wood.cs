namespace Casolet.Content.Things.Shared;

public static class Wood
{
    public static readonly Surface Honey = Of(0xD29A66, 0xBC7F4C);
    public static readonly Surface Pale = Of(0xE8C193, 0xD9AC78);
    public static readonly Surface Walnut = Of(0x8F5F42, 0x754A31);
    public static readonly Surface Cherry = Of(0xC27A5A, 0xA8604A);

    /// <summary>Creates wood whose grain runs along x.</summary>
    public static Surface Of(uint light, uint dark)
    {
        var (pale, deep) = (Rgb(light), Rgb(dark));
        return new(pale)
        {
            Gloss = .5f,
            Roughness = .3f,
            Pattern = p =>
            {
                var rings = Noise(new(p.X * .12f, p.Y * .7f, p.Z * .7f)) * 6;
                return Vector3.Lerp(pale, deep, SmoothStep(.5f, 1, rings - MathF.Floor(rings)) * .65f);
            },
        };
    }

    /// <summary>Returns the same wood with a vertical grain, for posts and side boards.</summary>
    public static Surface Upright(Surface wood) => wood with { Pattern = p => wood.At(new(p.Z, p.Y, p.X)) };
}
