namespace Casolet.Content.Things.Cottage;

public static class Rugs
{
    /// <summary>A round rug with a scalloped edge and a ring of blossoms.</summary>
    public static Model3D BlossomRug()
    {
        const float r = 27, thick = .7f;
        var rug = Model3D.Rug(103090, 54, 54).MarkAsRound();
        var centre = V(r, r, 0);
        float Hem(float angle) => r - 1.4f + 1.3f * MathF.Abs(MathF.Cos(angle * 14));
        var (ground, middle, cream, rose, butter) = (Rgb(0x86C7B5), Rgb(0x9BD4C3), Rgb(0xFBEFDC), Rgb(0xF4A6B3), Rgb(0xF5C75F));
        var wool = Cloth.Felt(0x86C7B5) with
        {
            Fuzz = .25f,
            Grain = p => .12f * Noise(p * 3) + .1f * Noise(p * 7),
            Pattern = p =>
            {
                p -= centre;
                float away = MathF.Sqrt(p.X * p.X + p.Y * p.Y), angle = MathF.Atan2(p.Y, p.X);
                if (away > Hem(angle) - 2.6 || away is > 20.6f and < 21.3f or > 12.2f and < 12.8f)
                    return cream;
                // The rug has twelve blossoms between two rings.
                float sector = MathF.Tau / 12, at = MathF.Round(angle / sector) * sector;
                var off = new Vector2(p.X - MathF.Cos(at) * 16.7f, p.Y - MathF.Sin(at) * 16.7f);
                var petal = 1.5f + .75f * MathF.Abs(MathF.Cos(MathF.Atan2(off.Y, off.X) * 2.5f));
                if (off.Length() < petal)
                    return off.Length() < .75 ? butter : (int)MathF.Round(angle / sector) % 2 == 0 ? cream : rose;
                return away < 12.2 ? middle : ground;
            },
        };
        rug.Add(wool, new Shape(p =>
        {
            p -= centre;
            float flat = (MathF.Sqrt(p.X * p.X + p.Y * p.Y) - Hem(MathF.Atan2(p.Y, p.X))) * .8f + .3f,
                deep = MathF.Abs(p.Z - thick / 2) - thick / 2 + .3f;
            return MathF.Min(MathF.Max(flat, deep), 0)
                + MathF.Sqrt(MathF.Max(flat, 0) * MathF.Max(flat, 0) + MathF.Max(deep, 0) * MathF.Max(deep, 0)) - .3f;
        }, V(0, 0, 0), V(r * 2, r * 2, thick)));
        return rug;
    }

    public static Model3D Doormat()
    {
        var mat = Model3D.Rug(103091, 9, 17);
        mat.Add(Cloth.Striped(0xFFF3E0, 0x8ECFBC, Vector3.UnitY, 3.4), Block(V(0, 0, 0), V(9, 17, .6), .3));
        return mat;
    }

    public static Model3D RingRug()
    {
        const float radius = 25;
        uint[] rings = [0xF2B36B, 0xF08F84, 0xF6E3CC, 0x7DBBD8, 0x86C7B5, 0xF6E3CC];
        var rug = Model3D.Rug(103092, 50, 50).MarkAsRound();
        var centre = V(radius, radius, 0);
        var wool = Cloth.Felt(rings[0]) with
        {
            Fuzz = .25f,
            Grain = p => .12f * Noise(p * 3) + .16f * MathF.Sin((p - centre).Length() * 3.4f),
            Pattern = p =>
            {
                var wave = .35f * MathF.Sin(MathF.Atan2(p.Y - radius, p.X - radius) * 12);
                return Rgb(rings[Math.Clamp((int)(((p - centre).Length() + wave) / radius * rings.Length), 0, rings.Length - 1)]);
            },
        };
        rug.Add(wool, Drum(centre, radius, .8, .35));
        return rug;
    }
}
