namespace Casolet.Content.Things.Papers;

public static class DarkRoseWallsAndFloors
{
    /// <summary>A wallpaper with a pink and gold flower pattern above dark wooden panels.</summary>
    public static Paper RoseDamask()
    {
        const float wide = 14.667f, high = 18;
        var (ground, shade, gold, bud) = (Rgb(0xD9A39C), Rgb(0xD29A95), Rgb(0xE8C29A), Rgb(0xC27780));
        var print = SurfacePatterns.Scattered((x, z) => MathF.Sin(x / wide * MathF.Tau * 2) > 0 ? ground : shade, wide, high, (off, _) =>
        {
            // The wallpaper repeats this motif: a rose with leaves between two curved lines.
            float frame = wide * .46f * MathF.Cos(off.Y / high * MathF.PI), side = MathF.Abs(off.X), rose = (off - new Vector2(0, 1.4f)).Length();
            if (MathF.Abs(side - frame) < .26f)
                return gold;
            var turn = MathF.Atan2(off.X, off.Y - 1.4f);
            if (rose < 2.3f + .4f * MathF.Cos(turn * 5))
                return MathF.Sin(rose * 4.4f + turn) > .35f ? gold : bud;
            var leaf = new Vector2(side - 1.7f, off.Y + 2.7f);
            return MathF.Abs(leaf.X * .8f - leaf.Y * .6f) * 2.4f + MathF.Abs(leaf.X * .6f + leaf.Y * .8f) < 1.6f
                || side < .2f && off.Y is < 0 and > -6 ? gold : null;
        }).FitMotifs(high, 15.6f);
        var wood = Wood.Of(0x95503F, 0x7C3D33);
        var paper = Paper.Wall(44, new(Vector3.One) { Pattern = p => print(p.X, p.Z), Grain = p => .03f * Noise(p * 3) })
            .Add(wood, Block(V(-1, 0, 0), V(House.Size + 1, .5, 15), .1), Block(V(-1, 0, 0), V(House.Size + 1, 1, 2.4), .3))
            .Add(Surfaces.Gold with { Color = Rgb(0xD9A348) }, Block(V(-1, 0, 14.4), V(House.Size + 1, 1.2, 15.6), .4));
        for (var i = 0; i < 6; i++)
            paper.Add(wood, Block(V(i * wide + 1.6, 0, 4), V(i * wide + wide - 1.6, 1, 13), .45));
        return paper;
    }

    /// <summary>A floor of dark wooden squares with lighter stars.</summary>
    public static Paper RosewoodMarquetry() => Paper.Floor(44, new(Vector3.One)
    {
        Gloss = .75f,
        Roughness = .35f,
        Pattern = p =>
        {
            const float size = 14.667f;
            var (column, row) = ((int)MathF.Floor(p.X / size), (int)MathF.Floor(p.Y / size));
            var off = new Vector2(p.X - (column + .5f) * size, p.Y - (row + .5f) * size);
            float edge = size / 2 - MathF.Max(MathF.Abs(off.X), MathF.Abs(off.Y)), turn = MathF.Atan2(off.X, off.Y), away = off.Length();
            var along = MathF.Abs(off.X) > MathF.Abs(off.Y);
            var rings = Noise(along ? new(p.X * .9f, p.Y * .1f, row) : new(p.X * .1f, p.Y * .9f, column)) * .16f;
            if (edge < .16f || MathF.Abs(edge - 1.7f) < .12f)
                return Rgb(0x6E3A30);
            if (edge < 1.7f)
                return Rgb(0x91523F) * (1 - rings);
            // Each square contains a star with eight points. One half of each point is light, the other half is dark.
            float ray = turn / MathF.Tau * 8, tip = MathF.Abs(ray - MathF.Round(ray)) * 2;
            if (away < 5 - 2.9f * tip)
                return Rgb(ray > MathF.Round(ray) ? 0xD9A26Eu : 0xBC7C52u) * (1 - rings);
            return Rgb(along ? 0xA8654Bu : 0xB37053u) * (1 - rings * 1.4f);
        },
    });
}
