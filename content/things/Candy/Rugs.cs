namespace Casolet.Content.Things.Candy;

public static class Rugs
{
    /// <summary>A rug in the shape of a biscuit with a bite out of it.</summary>
    public static Model3D BittenBiscuit()
    {
        const float r = 24;
        var rug = Model3D.Rug(103460, 48, 48);
        static float Hem(float turn) => r - 1.4f + 1.2f * MathF.Abs(MathF.Cos(turn * 13));
        var heart = Heart(6.4);
        var (edge, ground, cream, rose, dot) = (Rgb(0xDFA566), Rgb(0xF1C78F), Rgb(0xFFF6E6), Rgb(0xFBB4C4), Rgb(0xC98B4C));
        var wool = Cloth.Felt(0xF1C78F) with
        {
            Fuzz = .25f,
            Grain = p => .12f * Noise(p * 3) + .1f * Noise(p * 7),
            Pattern = p =>
            {
                var off = new Vector2(p.X - r, p.Y - r);
                float away = off.Length(), turn = MathF.Atan2(off.Y, off.X);
                if (away > Hem(turn) - 1.6f)
                    return edge;
                // The glaze on the biscuit has a wavy edge.
                var glaze = 15.6f + 1.1f * MathF.Sin(turn * 9);
                if (away < glaze)
                    return away > glaze - 1.1f || MathF.Abs(heart.Distance(off)) < .6f ? cream : rose;
                float sector = MathF.Tau / 20, at = MathF.Round(turn / sector) * sector;
                return (off - new Vector2(MathF.Cos(at), MathF.Sin(at)) * 19.2f).Length() < .7f ? dot : ground;
            },
        };
        var biscuit = Slab(Curve(turn => P(Math.Cos(turn), Math.Sin(turn)) * Hem(turn), 260), .8, .35).Turn(Vector3.UnitX, -90).Move(r, r, .4);
        Shape Bite(double x, double y, double radius) => Drum(V(x, y, -3), radius, 6, .1);
        rug.Add(wool, Cut(biscuit, Blend(.2, Bite(41, 36, 6.4), Bite(35.4, 42, 5.6), Bite(45.4, 28.6, 4.8)), .3));
        (float X, float Y, float Size)[] crumbs = [(41.6f, 37, 1), (37.4f, 42.6f, .7f), (45, 31, .6f)];
        foreach (var (x, y, size) in crumbs)
            rug.Add(Bakery.Biscuit, Egg(V(x, y, .35), V(size, size * .8, .4)));
        return rug;
    }

    /// <summary>A doormat in the shape of a wrapped sweet.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D BonbonMat()
    {
        var mat = Model3D.Rug(103461, 28, 14);
        var paper = Cloth.Felt(Bakery.Mint) with
        {
            Fuzz = .25f,
            Grain = p => .12f * Noise(p * 4),
            Pattern = p => MathF.Abs(p.X - 14) > 8.8f
                ? Rgb(((int)MathF.Floor(MathF.Atan2(p.Y - 7, MathF.Abs(p.X - 14) - 6) * 5 + 20) & 1) == 0 ? 0xFFF8ECu : Bakery.Mint)
                : Rgb(p.X / 3.6f % 1 < .5f ? Bakery.Mint : 0xFFF8ECu),
        };
        mat.Add(paper, Slab(Curve(turn => P(Math.Cos(turn) * 9, Math.Sin(turn) * 6.8)), .8, .35).Turn(Vector3.UnitX, -90).Move(14, 7, .4));
        foreach (var side in new[] { -1, 1 })
        {
            Vector2[] fan =
            [
                P(side * 7, 1.4),
                .. Enumerable.Range(0, 21).Select(i => P(side * (13.2 + .6 * Math.Sin(i * 1.57)), 6 - i * .6)),
                P(side * 7, -1.4)
            ];
            mat.Add(paper, Slab(new(fan), .7, .3).Turn(Vector3.UnitX, -90).Move(14, 7, .38));
        }
        return mat;
    }
}
