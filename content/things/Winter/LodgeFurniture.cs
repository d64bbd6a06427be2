namespace Casolet.Content.Things.Winter;

/// <summary>Furniture for a mountain lodge.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class LodgeFurniture
{
    internal const uint Red = 0xE2604F, Ice = 0x84BCE4, Snow = 0xFFFAF2, Spruce = 0x5E9E83;

    internal static readonly Surface Fur = Cloth.Velvet(0xFFF3E2) with
    {
        Fuzz = 1,
        Grain = p => .3f * Noise(V(p.X * 2.4, p.Y * 2.4, p.Z * .9)) + .3f * Noise(p * .9f),
    };

    /// <summary>Whether a point is inside a snowflake with six arms. The snowflake's center is the origin.</summary>
    internal static bool IsInsideSnowflake(float x, float z, float radius)
    {
        var away = MathF.Sqrt(x * x + z * z) / radius;
        if (away > 1)
            return false;
        float turn = MathF.Atan2(z, x) / (MathF.PI / 3), off = MathF.Abs(turn - MathF.Round(turn)) * MathF.PI / 3;
        float along = away * MathF.Cos(off), across = away * MathF.Sin(off);
        return across < .1f || MathF.Abs(across - (along - .5f) * .9f) < .085f && across < .3f;
    }

    /// <summary>A stove with tiles, a bench and drying socks.</summary>
    public static Model3D TiledStove()
    {
        const float wide = 32, deep = 17;
        var stove = Model3D.OnFloor(104680, SubTab.Ornament, 32, 18).AddPetSeat(28, 12.5, 12.4)
            .AddLight(10, 17, 9, 0xFFB870, 30, style: LightStyle.Fire).AddEffect("Sparks", 10, 14.6, 7, size: .65);
        Surface Tiled(float x0, float z0) => Surfaces.China(Ice) with
        {
            Gloss = 1.1f,
            Pattern = p =>
            {
                // x + y is the horizontal position on the stove, both on its front and on its sides.
                float u = (p.X + p.Y - x0 - deep) / 5, v = (p.Z - z0) / 5, fu = u - MathF.Floor(u), fv = v - MathF.Floor(v);
                if (MathF.Min(MathF.Min(fu, 1 - fu), MathF.Min(fv, 1 - fv)) < .045f)
                    return Rgb(0xE9F2F6);
                return Rgb(IsInsideSnowflake(fu * 5 - 2.5f, fv * 5 - 2.5f, 1.7f) ? 0xFFFAF2u : 0x84BCE4u);
            },
        };
        var cream = Surfaces.China(0xFFF3E0) with { Gloss = .8f };
        stove.Add(cream,
            Block(V(0, 0, 0), V(wide, deep + .4, 2.4), .7),
            Block(V(-.2, 0, 20.4), V(20.2, deep + .2, 22.6), .8),
            Block(V(19, .2, 10), V(wide + .2, deep + .2, 12), .7));
        var mouth = Blend(1, Block(V(5, 8, 4), V(15, 30, 10), .6), Rod(V(10, 8, 10), V(10, 30, 10), 5));
        // The stove has an opening for the fire.
        var tiles = Tiled(0, .6f);
        stove
            .Add(tiles with { Pattern = p => p.Y < 15.6f && mouth.Distance(p) < .3f ? Rgb(0xA8604A) : tiles.At(p) },
                Cut(Block(V(.6, .6, 2), V(19.4, deep - .4, 21), .7), mouth, .5))
            .Add(tiles, Block(V(18, 1, 2), V(wide - .6, deep - .6, 10.8), .7));
        stove.Add(Tiled(2.5f, 2.6f), Block(V(2.6, .8, 22), V(17.4, 13.6, 37.6), 1.2));
        stove.Add(cream, Block(V(1.6, .4, 36.8), V(18.4, 14.6, 39), .9), Lathe(V(10, 7.4, 38.6), .6, (6.4, 0), (5.6, 1.6), (2, 3), (1.2, 3.8)));
        stove.Add(Surfaces.Gold, Ball(V(10, 7.4, 43), 1.3));
        // The fire behind the opening
        stove.Add(new Surface(Rgb(0x8A4438)) { Emission = .1f }, Block(V(3.4, 6.6, 3), V(16.6, 9.4, 16), .4));
        stove.Add(Surfaces.Gold, Cut(
            Blend(.6, Block(V(4, 15.8, 3), V(16, 17.6, 10), .5), Drum(Vector3.Zero, 6, 1.8, .5).Turn(Vector3.UnitX, -90).Move(10, 15.8, 10)),
            mouth.Grow(-.2), .3));
        stove.Add(Flames.Create(V(10, 13.4, 4.8)));
        stove.Add(Wood.Honey, Rod(V(6, 13.6, 4.6), V(14, 15, 4.8), 1), Rod(V(6.4, 15.2, 4.6), V(13.6, 13.4, 5), .9));
        // Socks dry on a rail in front of the stove.
        stove.Add(Surfaces.Gold,
            Rod(V(2.4, 16, 33), V(17.6, 16, 33), .4), Rod(V(3, 13, 33), V(3, 16, 33), .35), Rod(V(17, 13, 33), V(17, 16, 33), .35));
        foreach (var x in new[] { 6.2f, 11.4f })
            stove.Add(Cloth.Knitted(Red) with
            {
                Pattern = p => Rgb(p.Z > 31.6f || p.Z < 26.2f && p.X > x + 1.6f ? Snow : (int)(p.Z / 1.3f) % 3 == 0 ? 0xF7B5A4u : Red),
            }, Blend(.9, Block(V(x - 1.5, 15.2, 26), V(x + 1.5, 17.2, 33.6), .9), Egg(V(x + 1.1, 16.2, 25.8), V(2.5, 1.1, 1.4))));
        stove.Add(Cloth.Knitted(Red), Cushion(V(25.8, 9, 12.9), 5.6, 6.6, 1.5));
        return stove;
    }

    public static Model3D FurBench()
    {
        const float wide = 38;
        var bench = Model3D.OnFloor(104681, SubTab.Chair, 38, 17).Sit(12, 9.6, 10.6).Sit(26, 9.6, 10.6);
        var upright = Wood.Upright(Wood.Honey);
        foreach (var x in new[] { .2f, wide - 2.8f })
        {
            var side = Blend(1.4, Block(V(x, 1, 0), V(x + 2.6, 15.6, 13.4), .9), Block(V(x, .4, 6), V(x + 2.6, 4.6, 21.4), .9));
            bench.Add(upright, Cut(side, Rod(V(x - 3, 8.6, -.4), V(x + 6, 8.6, -.4), 4), .5));
        }
        // The back of the bench has a heart-shaped hole.
        bench.Add(Wood.Honey,
            Cut(Block(V(1.6, 1, 10), V(wide - 1.6, 2.8, 20.8), .7), Slab(Parts.Heart(2.7), 9, 0).Move(wide / 2, 2, 16.2), .35),
            Block(V(1.6, 1.4, 6), V(wide - 1.6, 15, 8.4), .7));
        var skin = Blend(2.2,
            Block(V(6.4, 2.6, 7.6), V(31.6, 16, 10.2), 1.3),
            Block(V(7.6, 14.4, 3.4), V(30.4, 17, 10), 1.2),
            Egg(V(10.4, 15.9, 4), V(3, 1.2, 2.4)), Egg(V(27.6, 15.9, 4), V(3, 1.2, 2.4)),
            Egg(V(19, 16, 3.4), V(4, 1.2, 1.8)));
        bench.Add(Fur, Emboss(skin, .6, p => .5f * Noise(V(p.X * 1.3, p.Y * 1.3, p.Z * .7))));
        var flake = Cloth.Knitted(Red);
        bench.Add(flake with { Pattern = p => Rgb(IsInsideSnowflake(p.X - 8.8f, p.Z - 14, 3) ? Snow : Red) }, Parts.Pillow(V(8.8, 5.2, 14), 4.2, -8));
        bench.Add(Cloth.Checked(0xFFF3E2, Spruce, Vector3.UnitX, Vector3.UnitZ, 2.6), Parts.Pillow(V(29.6, 5.2, 13.8), 4, 10));
        return bench;
    }

    /// <summary>A shelf that is made of an upright sledge.</summary>
    public static Model3D SledgeShelf()
    {
        var shelf = Model3D.OnFloor(104682, SubTab.Shelf, 23, 12);
        const float left = 1.6f, right = 21.4f;
        var red = Surfaces.Painted(Red) with { Gloss = .9f };
        foreach (var x in new[] { left, right })
            shelf.Add(red, Rod(V(x, 8.6, 1), V(x, 8.6, 30), 1.05), BentRod(V(x, 8.6, 30), V(x, 8.8, 42.4), V(x, 1.6, 40), 1.05, .9));
        var wood = Wood.Upright(Wood.Honey);
        for (var i = 0; i < 4; i++)
            shelf.Add(wood, Block(V(2.7 + i * 4.6, .4, .4), V(6.6 + i * 4.6, 1.6, 36.6 + (i is 1 or 2 ? 1.4 : 0)), .5));
        shelf.Add(red, Rod(V(left, 1.6, 40), V(right, 1.6, 40), .85));
        float[] boards = [3, 13.6f, 24.2f];
        foreach (var z in boards)
        {
            shelf.Add(Wood.Honey, Block(V(1.4, .6, z - 1.3), V(21.6, 9.4, z), .5));
            foreach (var x in new[] { left, right })
                shelf.Add(wood, Rod(V(x, 1.4, z - .7), V(x, 8.6, z - .7), .75));
        }
        shelf.AddBooks(3.2f, 12, boards[0], 8);
        // Logs lie on the lowest board.
        foreach (var (x, z) in new[] { (14.4, 1.5), (17.8, 1.5), (16.1, 4.3) })
            shelf.Add(Wood.Walnut, Drum(Vector3.Zero, 1.6, 6, .3).Turn(Vector3.UnitX, -90).Move(x, 2.4, boards[0] + z))
                .Add(Wood.Pale, Drum(Vector3.Zero, 1.25, .3, .1).Turn(Vector3.UnitX, -90).Move(x, 8.2, boards[0] + z));
        AddSnowGlobe(shelf, V(6.8, 5.2, boards[1]));
        shelf.AddBooks(11.4f, 20, boards[1], 21);
        shelf.AddBookPile(V(15.6, 5, boards[2]), 3);
        shelf.Add(Cloth.Knitted(Ice), Egg(V(6.8, 5.2, boards[2] + 1.6), V(3, 3, 2.9)), Ring(V(6.8, 5.2, boards[2] + .9), 2.6, .9))
            .Add(Cloth.Velvet(Snow), Ball(V(6.8, 5.2, boards[2] + 5.2), 1.5));
        shelf.Add(Surfaces.China(Red),
            Lathe(V(15.6, 5, boards[2] + 3.9), .2, (1.3, 0), (1.5, 2.6), (1.2, 2.6), (1.1, 1.8)),
            Ring(Vector3.Zero, .8, .25).Turn(Vector3.UnitX, 90).Move(17.4, 5, boards[2] + 5.2));
        // The cord for pulling the sledge
        shelf.Add(Cloth.Felt(0xFFE9C4), BentRod(V(left, 2.6, 40.2), V(11.5, 14, 27), V(right, 2.6, 40.2), .35, .35));
        return shelf;
    }

    public static Model3D SnowflakeRug()
    {
        const float wide = 42, deep = 28;
        var rug = Model3D.Rug(104686, 42, 28);
        rug.Add(Cloth.Knitted(Red) with
        {
            Pattern = static p =>
            {
                float x = p.X - wide / 2, y = p.Y - deep / 2, end = wide / 2 - 2 - MathF.Abs(x), side = MathF.Min(end, deep / 2 - MathF.Abs(y));
                if (side < 1)
                    return Rgb(Snow);
                if (end is > 2.4f and < 6.4f && MathF.Abs(end - 4.4f) < 1.9f - MathF.Abs(p.Y / 4 - MathF.Floor(p.Y / 4) - .5f) * 3.8f)
                    return Rgb(Snow);
                if (end is > 7.2f and < 8)
                    return Rgb(0xF7B5A4);
                return Rgb(IsInsideSnowflake(x, y, 8.4f) || IsInsideSnowflake(MathF.Abs(x) - 8.6f, MathF.Abs(y) - 8.4f, 3) ? Snow : Red);
            },
        }, Block(V(2, 0, 0), V(wide - 2, deep, .85), .4));
        for (var i = 0; i < 14; i++)
            rug.Add(Cloth.Felt(Snow),
                Rod(V(2.4, 1 + i * 2, .4), V(.4, 1 + i * 2, .35), .4, .5),
                Rod(V(wide - 2.4, 1 + i * 2, .4), V(wide - .4, 1 + i * 2, .35), .4, .5));
        return rug;
    }

    static void AddSnowGlobe(Model3D on, Vector3 at)
    {
        var ball = at + V(0, 0, 4.4);
        on.Add(Wood.Walnut, Lathe(at, .3, (2.6, 0), (2.1, 1.8)));
        on.Add(Surfaces.China(0xC9E6F6) with
        {
            Emission = .1f,
            Pattern = p =>
            {
                p -= ball;
                var tree = MathF.Abs(p.X) < (1.5f - p.Z) * .36f && p.Z is > -1 and < 1.5f && p.Y > 0;
                return Rgb(p.Z < -.9f || Noise(p * 3.4f + V(7, 3, 1)) > .78f ? Snow : tree ? Spruce : 0xB4DAF2u);
            },
        }, Ball(ball, 2.9));
    }
}
