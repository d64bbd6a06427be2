namespace Casolet.Content.Things.Forest;

/// <summary>Plants, toys and decoration with a forest theme.</summary>
public static class ForestDecorations
{
    static readonly Surface moss = Cloth.Felt(0x8FBF6B) with { Grain = p => .5f * Noise(p * 2.2f) };

    public static Model3D FernPot()
    {
        var fern = Model3D.OnTables(103620, SubTab.Plant, 11, 11).MarkAsRound();
        fern.Add(Surfaces.Terracotta, Leaves.Pot(V(5.5, 5.5, 0), 2.4f, 3.4f, 5));
        fern.Add(Surfaces.Soil, Drum(V(5.5, 5.5, 4.2), 2.9, .6, .2));
        for (var i = 0; i < 12; i++)
            fern.Add(Leaves.Greens[i % 3],
                Leaves.Frond(6.4f + 1.4f * HashNoise(i, 6), 1.5f, .09f)
                    .Turn(Vector3.UnitY, -38 - i % 3 * 12).Turn(Vector3.UnitZ, i * 137).Move(5.5f, 5.5f, 4.8f));
        return fern;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D BirchTree()
    {
        var tree = Model3D.OnFloor(103621, SubTab.Plant, 14, 14);
        var bark = new Surface(Rgb(0xF6EEE4))
        {
            Pattern = p => Rgb(Noise(new Vector3(p.X * .5f, p.Y * .5f, p.Z * 1.7f)) > .42f ? 0x8A766Eu : 0xF8F0E6u),
        };
        tree.Add(Surfaces.Wicker(0xD9AE78), Leaves.Pot(V(7, 7, 0), 4, 5, 7));
        tree.Add(moss, Drum(V(7, 7, 6), 4.4, 1.2, .5));
        tree.Add(bark, Blend(.8,
            Rod(V(7, 7, 6), V(7.4, 7, 30), 1.1, .7),
            Rod(V(7.2, 7, 18), V(11, 7.6, 27), .6, .35), Rod(V(7.2, 7, 22), V(3.4, 6.4, 31), .6, .35)));
        tree.AddFoliage([V(3.8, 5, 27.4), V(10.2, 4.6, 28.2), V(7, 10.2, 27.2)], 4.1f, 0x9CCB68);
        tree.AddFoliage([V(4.6, 7.6, 32.6), V(9.6, 7, 33), V(7, 7, 37)], 3.9f, 0xB9D874, 0xFFF3C4, seed: 2);
        return tree;
    }

    public static Model3D HedgehogPlush()
    {
        var hedgehog = Model3D.OnTables(103622, SubTab.Toy, 10, 8);
        var prickles = Cloth.Felt(0xA97B58) with { Fuzz = 1, Grain = p => .9f * Noise(p * 3.6f) };
        hedgehog.Add(prickles, Egg(V(5, 3.4, 4), V(4.4, 3.6, 4)));
        var face = Cloth.Felt(0xF8DDB8);
        hedgehog.Add(face,
            Blend(.6, Egg(V(5, 6.2, 3), V(2.5, 1.9, 2.2)), Rod(V(5, 6.8, 3), V(5, 8.5, 3.2), 1.1, .5)),
            Ball(V(3, 5.8, .9), .95), Ball(V(7, 5.8, .9), .95),
            Ball(V(2.6, 5.4, 5.6), .8), Ball(V(7.4, 5.4, 5.6), .8));
        hedgehog.Add(Surfaces.Ink, Ball(V(5, 8.9, 3.3), .55), Ball(V(3.9, 7.4, 4), .36), Ball(V(6.1, 7.4, 4), .36));
        hedgehog.Add(Cloth.Felt(0xEE8F7F), Ball(V(6.6, 2.4, 7.4), 1), Ball(V(3.2, 2.2, 7), .8));
        return hedgehog;
    }

    public static Model3D LeafTent()
    {
        var tent = Model3D.OnFloor(103623, SubTab.Toy, 24, 24).AddPetSeat(13, 21, 0);
        var cloth = Cloth.Felt(0x8FC77C) with
        {
            Pattern = p => Rgb(MathF.Abs((p.Z * 1.2f + MathF.Abs(p.X - 12) * .6f) % 7 - 3.5f) < .4f ? 0xC4E3A4u : 0x8FC77Cu),
        };
        var cone = Lathe(V(12, 11, 0), .6, (11, 0), (.9, 27));
        tent.Add(cloth,
            Cut(Cut(cone, cone.Grow(-1), .2), Both(Block(V(6.4, 12, -3), V(17.6, 40, 17), 3.4), Block(V(0, 12, -3), V(24, 40, 17), 1), .4), .6));
        tent.Add(Wood.Honey, Rod(V(12, 11, 24), V(13.4, 10.4, 31), .5), Rod(V(12, 11, 24), V(10.4, 11.4, 30.4), .5));
        tent.Add(Cloth.Knitted(0xF7D8A0), Cushion(V(12, 12, 1.4), 8, 7, 1.4));
        for (var i = 0; i < 6; i++)
            tent.Add(Surfaces.Lit(0xFFE7A2, .9f), Ball(V(7.4 + i * 1.85, 20.2 - MathF.Abs(i - 2.5f) * .8, 13.6 - MathF.Abs(i - 2.5f) * 1.4), .6));
        return tent;
    }

    /// <summary>A basket for pets that is lined with moss.</summary>
    public static Model3D MossNest()
    {
        var nest = Model3D.OnFloor(103624, SubTab.PetObj, 16, 16).AddPetSeat(8, 8, 4).MarkAsRound();
        nest.Add(Surfaces.Wicker(0xB98A5E), Ring(V(8, 8, 2.6), 5.9, 2.2), Drum(V(8, 8, 0), 6, 2, .6));
        nest.Add(moss, Cushion(V(8, 8, 2.8), 5.2, 5.2, 1.5));
        nest.Add(Leaves.Greens[0], Leaves.Blade(4, 1.2f, .1f).Turn(Vector3.UnitY, -30).Turn(Vector3.UnitZ, 40).Move(12, 11, 4));
        return nest;
    }

    public static Model3D MossRug()
    {
        var rug = Model3D.Rug(103625, 36, 32);
        var deepMoss = Cloth.Felt(0x97C477) with
        {
            Fuzz = 1,
            Grain = p => .4f * Noise(p * 1.8f),
            Pattern = p => Vector3.Lerp(Rgb(0x86B769), Rgb(0xACD489), .5f + .5f * Noise(p * .45f)),
        };
        rug.Add(deepMoss, Blend(2, Drum(V(11, 12, 0), 10.4, .7, .3), Drum(V(24, 13, 0), 11, .7, .3), Drum(V(17, 20, 0), 11.4, .7, .3)));
        foreach (var (x, y, i) in new[] { (10f, 10f, 0), (26, 12, 1), (17, 25, 2), (15, 15, 3), (23, 20, 4) })
            rug.Add(Cloth.Felt(i % 2 == 0 ? 0xFFF8EEu : 0xF9D06Bu),
                Ball(V(x, y, .9), .8), Ball(V(x + 1.1, y + .4, .9), .7), Ball(V(x + .3, y + 1.2, .9), .7));
        return rug;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D LeafRunner()
    {
        var rug = Model3D.Rug(103626, 30, 14);
        var leaf = Cloth.Felt(0xE9A35C) with
        {
            Pattern = p => Rgb(MathF.Abs(p.Y - 7) < .4f || MathF.Abs((p.X + MathF.Abs(p.Y - 7) * .9f) % 4.4f - 2.2f) < .25f ? 0xF8CF8Eu : 0xE9A35Cu),
        };
        rug.Add(leaf, Both(Drum(V(14, -4, 0), 17.4, .7, .3), Drum(V(14, 18, 0), 17.4, .7, .3), .4), Rod(V(25, 7, .5), V(29.4, 7, .5), .5));
        return rug;
    }

    /// <summary>A lamp that looks like a moon between two branches.</summary>
    public static Model3D BranchMoon()
    {
        var lamp = Model3D.OnTables(103627, SubTab.Lamp, 9, 6).AddLight(4.5, 3, 8);
        lamp.Add(Wood.Honey,
            Drum(V(4.5, 3, 0), 2.8, 1, .3),
            BentRod(V(2.8, 3, .6), V(-.6, 3, 6), V(2.4, 3, 12), .5, .3), BentRod(V(6.2, 3, .6), V(9.6, 3, 6), V(6.8, 3, 11), .5, .3));
        lamp.Add(Surfaces.Lampshade(0xFFEFB8), Cut(Ball(V(4.5, 3, 7), 3.2), Ball(V(6.4, 4.6, 7.8), 2.8), .3));
        lamp.Add(Leaves.Greens[1], Ball(V(2.4, 3, 12), .9), Ball(V(6.8, 3, 11), .9));
        return lamp;
    }

    public static Model3D OwlPicture()
    {
        var picture = Model3D.OnWall(103628, SubTab.Picture, 13, 2);
        picture.Add(Wood.Honey, Block(V(0, 0, 0), V(13, 1.4, 14), .6));
        picture.Add(Surfaces.Painted(0x8FB6D8), Block(V(1.4, .8, 1.4), V(11.6, 1.7, 12.6), .3));
        picture.Add(Cloth.Felt(0xB98A64), Egg(V(6.5, 1.8, 6), V(3.2, .8, 3.9)), Ball(V(4.4, 1.8, 9.6), .9), Ball(V(8.6, 1.8, 9.6), .9));
        picture.Add(Cloth.Felt(0xF6E0BE), Egg(V(6.5, 2.2, 4.8), V(2, .6, 2.3)), Ball(V(5.2, 2.2, 7.6), 1.3), Ball(V(7.8, 2.2, 7.6), 1.3));
        picture.Add(Surfaces.Ink, Ball(V(5.3, 3.2, 7.6), .5), Ball(V(7.7, 3.2, 7.6), .5)).Add(Surfaces.Gold, Ball(V(6.5, 3.1, 6.6), .4));
        return picture;
    }

    public static Model3D BirdHouse()
    {
        var house = Model3D.OnWall(103629, SubTab.WallOrnament, 10, 7);
        house.IsAlwaysOn = true;
        house.Add(Wood.Pale, Block(V(1.4, 0, 0), V(8.6, 5.4, 8), .5));
        house.Add(Surfaces.Painted(0xEE7F72),
            Block(V(0, 0, 0), V(6.6, 6.6, 1), .4).Turn(Vector3.UnitY, -38).Move(0, 0, 7.4f),
            Block(V(-6.6, 0, 0), V(0, 6.6, 1), .4).Turn(Vector3.UnitY, 38).Move(10, 0, 7.4f));
        house.Add(Surfaces.Ink, Drum(Vector3.Zero, 1.4, .6, .1).Turn(Vector3.UnitX, -90).Move(5, 5.2f, 5));
        house.Add(Wood.Honey, Rod(V(5, 5, 2.4), V(5, 7.4, 2.4), .35));
        var bird = Model3D.Part().Add(Cloth.Felt(0x86BDE6), Egg(V(5, 6.6, 4), V(1, 1.3, 1.1)), Ball(V(5, 7.5, 5.1), .8))
            .Add(Surfaces.Gold, Ball(V(5, 8.4, 5), .3));
        return house.Add(MovingPart.Turn(bird, V(5, 6.6, 2.9), Vector3.UnitX, -16, (0, 0), (.5, 1), (2.4, 1), (3.1, 0), (11, 0)));
    }

    public static Model3D BranchShelf()
    {
        var shelf = Model3D.OnWall(103630, SubTab.WallShelf, 26, 8).AddTopSurface(4.4, 0, 0, 26, 7);
        shelf.Add(Wood.Honey, Block(V(0, 0, 3.2), V(26, 7, 4.4), .5));
        shelf.Add(new Surface(Rgb(0x9C7656)) { Grain = p => .3f * Noise(p * 1.4f) },
            BentRod(V(4, .6, -2), V(4, 6, -1), V(4, 6, 3.4), .7, .5),
            BentRod(V(22, .6, -2), V(22, 6, -1), V(22, 6, 3.4), .7, .5));
        for (var i = 0; i < 7; i++)
            shelf.Add(Leaves.Greens[i % 3],
                Leaves.Blade(3, .9f, .1f).Turn(Vector3.UnitY, 50 + i * 9).Turn(Vector3.UnitZ, 20 + i * 40).Move(2 + i * 3.7f, 6.6f, 3.4f));
        return shelf;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D BurrowWindow() => NightDimming.Over(BurrowWindow);

    static Model3D BurrowWindow(Func<Vector3, Vector3> dimAtNight)
    {
        var window = Model3D.OnWall(103631, SubTab.Window, 24, 3);
        Shape Facing(Shape shape) => shape.Turn(Vector3.UnitX, -90).Move(12, 0, 12);
        window.Add(new Surface(Rgb(0xBFE3F2))
        {
            Emission = .25f,
            Pattern = p =>
                dimAtNight(Rgb(p.Z < 7 + 2 * MathF.Sin(p.X * .35f) ? 0xA9D892u : p.Z < 10 + 2 * MathF.Sin(p.X * .3f + 2) ? 0xC4E6B4u : 0xBFE3F6u)),
        }, Facing(Drum(Vector3.Zero, 10.4, .8, .1)));
        window.Add(Wood.Honey, Facing(Ring(V(0, 0, 1.2), 10.6, 1.5)), Rod(V(12, 1.3, 2), V(12, 1.3, 22), .6), Rod(V(2, 1.3, 12), V(22, 1.3, 12), .6));
        window.AddFoliage(
            [.. Enumerable.Range(0, 15).Select(i => V(12 + MathF.Cos(i * .26f - .3f) * 11.2, 2.2, 12 + MathF.Sin(i * .26f - .3f) * 11.2))],
            1.5f, 0x86C46E, 0xF9B7C4);
        return window;
    }

    public static Model3D PondTub()
    {
        var tub = Model3D.OnFloor(103632, SubTab.Bath, 32, 20).Sit(16, 10, 6);
        var stone = new Surface(Rgb(0xD8CDC0)) { Grain = p => .2f * Noise(p * 1.2f) };
        tub.Add(stone, Cut(Block(V(.6, .6, 0), V(31.4, 19.4, 10), 4.6), Block(V(3.4, 3.4, 3), V(28.6, 16.6, 20), 3.6), .8));
        tub.Add(new Surface(Rgb(0x9AD9E4)) { Gloss = 1.6f, Roughness = .1f, Emission = .1f, Grain = p => .1f * MathF.Sin(p.X + p.Y * 1.4f) },
            Block(V(3, 3, 2), V(29, 17, 8), 2.4));
        foreach (var (x, y, r) in new[] { (8f, 7f, 2.6f), (23, 12, 3), (25, 6.4f, 1.9f) })
            tub.Add(Leaves.Greens[1], Cut(Drum(V(x, y, 7.9), r, .4, .15), Block(V(x, y - .3, 7), V(x + 5, y + .3, 10), .1), .1));
        tub.Add(Cloth.Felt(0xF9B4C4), Ball(V(23, 12, 8.9), 1.1), Ball(V(24, 12.6, 8.7), .8), Ball(V(22.2, 12.8, 8.7), .8));
        tub.Add(Wood.Honey, Rod(V(16, 1, 8), V(16, 1, 15), .9), BentRod(V(16, 1, 15), V(16, 2, 17), V(16, 6, 14.6), .8, .7));
        return tub;
    }
}
