namespace Casolet.Content.Things.Seaside;

public static class Rugs
{
    public static Model3D ScallopRug()
    {
        const float wide = 52, open = 1.24f;
        const int ribs = 11;
        var rug = Model3D.Rug(103260, 52, 41);
        float Rib(float turn) => MathF.Abs(MathF.Cos(turn / open * ribs * MathF.PI / 2));
        var corners = new List<Vector2> { P(6.4, 4.4), P(8, .4), P(-8, .4), P(-6.4, 4.4) };
        for (var i = 0; i <= 110; i++)
        {
            float turn = (i / 55f - 1) * open, reach = 39 * MathF.Pow(MathF.Cos(turn), .42f) * (.955f + .045f * Rib(turn));
            corners.Add(new(MathF.Sin(turn) * reach, MathF.Cos(turn) * reach + .8f));
        }
        var (cream, rose, coral) = (Rgb(0xFFF2DF), Rgb(0xFAC0B2), Rgb(0xF59A8C));
        var wool = Cloth.Felt(0xF9C0B2) with
        {
            Fuzz = .25f,
            Grain = p => .12f * Noise(p * 3) + .1f * Noise(p * 7),
            Pattern = p =>
            {
                var off = new Vector2(p.X - wide / 2, p.Y - .8f);
                float turn = MathF.Atan2(off.X, MathF.Max(off.Y, .01f)),
                    ring = off.Length() / (39 * MathF.Pow(MathF.Max(MathF.Cos(turn), .1f), .42f));
                if (ring > .9f - .03f * (1 - Rib(turn)) || Rib(turn) < .16f && ring > .16f)
                    return cream;
                return ring is > .62f and < .68f or > .36f and < .4f ? cream : Vector3.Lerp(coral, rose, SmoothStep(.1f, .9f, ring));
            },
        };
        rug.Add(wool, Slab(new([.. corners]), .8, .35).Turn(Vector3.UnitX, -90).Move(wide / 2, 0, .4));
        return rug;
    }

    /// <summary>A beach towel that is used as a rug.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D BeachTowel()
    {
        var towel = Model3D.Rug(103261, 15, 28);
        var cloth = Cloth.Felt(0xFFF7EA) with
        {
            Grain = p => .12f * Noise(p * 5),
            Pattern = p => Rgb(MathF.Abs(p.Y - 14) > 10.4f ? 0xF7C866u : ((int)MathF.Floor(p.X / 2.5f) & 1) == 0 ? 0x6CB8EAu : 0xFFF7EAu),
        };
        towel.Add(cloth, Emboss(Block(V(.2, 1.4, 0), V(14.8, 26.6, .55), .25), .25, p => .2f * MathF.Sin(p.Y * .6f + MathF.Sin(p.X * .5f))));
        for (var i = 0; i < 12; i++)
            foreach (var y in new[] { .3f, 27.7f })
                towel.Add(Cloth.Felt(0xFFF7EA), Rod(V(1 + i * 1.18, 14 + (y - 14) * .91, .3), V(1 + i * 1.18, y, .25), .3, .22));
        var frame = Surfaces.Painted(SeasideParts.Coral);
        foreach (float x in new[] { 6, 8.9 })
        {
            towel.Add(Surfaces.Ink with { Gloss = 2 }, Drum(V(x, 8, .5), 1.15, .3, .1));
            towel.Add(frame, Ring(V(x, 8, .68), 1.25, .25));
        }
        towel.Add(frame,
            Rod(V(7, 8, .7), V(7.9, 8, .7), .22),
            BentRod(V(4.8, 8, .7), V(4.3, 6, .7), V(5, 4.6, .7), .2, .2), BentRod(V(10.1, 8, .7), V(10.6, 6, .7), V(9.9, 4.6, .7), .2, .2));
        return towel;
    }
}
