namespace Casolet.Content.Things.Candy;

public static class DreamRoomFurniture
{
    /// <summary>A bed with a small tent over the pillows.</summary>
    public static Model3D TentBed()
    {
        const float wide = 27, length = 42;
        var bed = Model3D.OnFloor(103503, SubTab.Bed, 27, 42).Sit(13.5, 20, 12);
        var white = Surfaces.Painted(0xFFF8EC);
        bed.Add(white, Block(V(0, .6, 2.4), V(wide, length, 7.4), .9), Block(V(0, length - 2.2, 1), V(wide, length, 11), 1),
            Both(Block(V(-.4, 0, 1), V(wide + .4, 2.4, 24), 1), Rod(V(wide / 2, -5, 8.4), V(wide / 2, 9, 8.4), 15.2), .5));
        bed.Add(Cloth.Felt(0xFFFAF2), Block(V(.8, 1.6, 6.6), V(wide - .8, length - 2, 11), 1.8));
        // The quilt has stars and hangs over both sides of the bed.
        var (low, high) = (V(-.5, 14, 4.4), V(wide + .5, length - 1.4, 12.2));
        bed.Add(Cloth.Spread(SurfacePatterns.Stars(SurfacePatterns.Plain(0x8C9BE0), 0xFFEDB8, 5.2f, 1.3f), low, high),
            Emboss(Block(low, high, 2.2), .4, p => .22f * MathF.Sin(p.X * .8f) * MathF.Sin(p.Y * .7f)));
        bed.Add(Cloth.Felt(0xFFF3D6), Block(V(-.7, 12.4, 4.6), V(wide + .7, 17, 12.7), 2));
        bed.Add(Cloth.Felt(0xFFFDF8), Cushion(V(7.6, 6.6, 12), 6, 4.4, 2.4), Cushion(V(19.4, 6.6, 12), 6, 4.4, 2.4));
        bed.Add(Cloth.Felt(0xF7C866), Slab(Star(3.6), 2.2, 1).Turn(Vector3.UnitX, 62).Move(13.6, 9.6, 14.4));

        var linen = Cloth.Felt(0xF7E9FF) with { Translucency = .4f, Emission = .1f };
        foreach (float side in new[] { 1, -1 })
        {
            Shape drape = new(p =>
            {
                // The tent's cloth hangs in folds from a point high above the pillows to the corners of the bed.
                float down = Math.Clamp((43 - p.Z) / 37, 0, 1), spread = 1.2f + 14.6f * MathF.Sqrt(down), deep = .8f + 9.4f * down;
                var fold = .35f * MathF.Sin(p.Y * 2.6f + down * 3) * down;
                var sheet = MathF.Abs(p.X - spread - fold) - .35f;
                return MathF.Max(sheet * .55f, MathF.Max(MathF.Abs(p.Y - 1 - deep / 2) - deep / 2, MathF.Max(p.Z - 43, 6 - p.Z)) * .8f);
            }, V(.4, 0, 6), V(17, 12, 43));
            bed.Add(linen, (side > 0 ? drape : drape.Mirror()).Move(wide / 2, 0, 0));
        }
        bed.Add(Surfaces.Gold, Ball(V(wide / 2, 1.6, 43.6), 1.5), Ring(V(wide / 2, 1.8, 41.6), 1.9, .5));
        return bed;
    }

    public static Model3D StarBed()
    {
        const float wide = 25, length = 38;
        var bed = Model3D.OnFloor(103504, SubTab.Bed, 25, 38).Sit(12.5, 18, 11.4);
        var frame = Surfaces.Painted(0xFFF6E8);
        bed.Add(frame,
            Block(V(0, 0, 0), V(wide, 2.2, 15), 1),
            Both(Drum(Vector3.Zero, 12.4, 2.2, .9).Turn(Vector3.UnitX, -90).Move(wide / 2, 0, 11), Block(V(0, -1, 10), V(wide, 4, 26), .3), .4),
            Block(V(.4, 1, 2.4), V(wide - .4, length - .6, 6), .7),
            Block(V(0, length - 2, 0), V(wide, length, 9), .9));
        bed.Add(Surfaces.Gold, Slab(Star(2.6), .9, .3).Move(wide / 2, 2.5, 18.6));
        bed.Add(Cloth.Felt(0xFFFAF2), Block(V(1, 1.6, 5), V(wide - 1, length - 1.6, 10), 1.6));
        foreach (float x in new[] { 6.9, 18.1 })
            bed.Add(Cloth.Felt(x < 10 ? 0xFFF3E2u : 0xF9D778u), Cushion(V(x, 6.8, 11), 5.2, 3.7, 1.7));
        var (low, high) = (V(.1, 13.6, 3.6), V(wide - .1, length - 1.2, 11.2));
        bed.Add(Cloth.Spread(SurfacePatterns.Stars(SurfacePatterns.Plain(0xB7A4E6), 0xFFF0BE, 5, 1.3f), low, high),
            Emboss(Block(low, high, 1.8), .3, p => .28f * MathF.Sin(p.X * .6f + MathF.Sin(p.Y * .35f) * 2)));
        bed.Add(Cloth.Felt(0xFFF6EA), Block(V(-.1, 12.2, 4.6), V(wide + .1, 16.4, 11.7), 1.6));
        return bed;
    }

    /// <summary>A lamp in the shape of a sleeping crescent moon.</summary>
    public static Model3D MoonLamp() => Model3D.OnWall(103505, SubTab.Lamp, 16, 3).AddLight(8, 3, 8, style: LightStyle.Stars)
        .Put(SleepingMoon(Surfaces.Lampshade(0xFFE6A0)), V(0, .2, 0));

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D Telescope()
    {
        var scope = Model3D.OnFloor(103506, SubTab.Toy, 15, 15);
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + .55f);
            scope.Add(Wood.Honey, Rod(V(7.5 + cos * 6.4, 7.5 + sin * 6.4, .5), V(7.5 + cos * .8, 7.5 + sin * .8, 15), .55, .7));
        }
        scope.Add(Surfaces.Gold, Ball(V(7.5, 7.5, 15.6), 1.5), Drum(V(7.5, 7.5, 7.4), 2.7, .6, .2));
        Shape Tube(params (double Radius, double Height)[] profile) =>
            Lathe(Vector3.Zero, .25, profile).Turn(Vector3.UnitY, 52).Turn(Vector3.UnitZ, -32).Move(7.5, 7.5, 18.4);
        scope.Add(Surfaces.Painted(0x8E7CD0) with { Gloss = 1 }, Tube((1.7, -6), (2.2, 7)));
        scope.Add(Surfaces.Gold,
            Tube((2.7, 6.4), (2.7, 9.2)), Tube((2, -6.8), (2, -5.6)), Tube((1.2, -9), (1.3, -6.6)), Tube((2.25, .2), (2.3, 1.4)));
        scope.Add(new Surface(Rgb(0xBFE6FA)) { Gloss = 3, Roughness = .08f, Emission = .3f }, Tube((2.2, 8.8), (2.2, 9.45)));
        return scope;
    }

    public static Model3D StarGarland()
    {
        const int wide = 46, stars = 10;
        var garland = Model3D.OnWall(103507, SubTab.WallOrnament, 46, 1);
        var cord = garland.AddCordAndGetHeightFunction(wide);
        for (var i = 0; i < stars; i++)
        {
            float x = wide * (i + .5f) / stars, drop = i % 2 == 0 ? 2.4f : 4.4f;
            garland.Add(Surfaces.Paper, Rod(V(x, .6, cord(x)), V(x, .6, cord(x) - drop), .1));
            garland.Add(Surfaces.Lit(i % 3 == 0 ? 0xFFC9D2u : i % 3 == 1 ? 0xFFE39Au : 0xCFE4FFu, .4f),
                Slab(Star(1.9), .8, .3).Turn(Vector3.UnitY, i * 17).Move(x, .7, cord(x) - drop - 1.4));
        }
        return garland;
    }

    public static Model3D PlushRabbit()
    {
        var rabbit = Model3D.OnTables(103508, SubTab.Toy, 12, 12);
        var plush = Cloth.Felt(0xF7C3CC);
        var pale = Cloth.Felt(0xFFF8EE);
        var rose = Cloth.Felt(0xF2788C);
        rabbit.Add(Cloth.Knitted(0x8FC9E8), Egg(V(6, 5, 4.4), V(4.2, 3.8, 4.6))).Add(plush, Egg(V(6, 5.6, 11.4), V(4.9, 4.2, 4.2)));
        rabbit.Add(pale, Egg(V(6, 8, 4.4), V(2.6, 1.6, 3)), Egg(V(6, 9.3, 10.2), V(1.7, .9, 1.2)), Ball(V(6, 1.5, 3), 1.5));
        foreach (var side in new[] { -1, 1 })
        {
            Shape Ear(double inset) => Egg(V(0, inset, 4), V(2.3 - inset, 1, 4.8 - inset)).Turn(Vector3.UnitY, side * 18).Move(6 + side * 2.4, 5, 14.8);
            rabbit.Add(plush, Ear(0)).Add(pale, Ear(.7));
            rabbit.Add(plush,
                Rod(V(6 + side * 3, 5.4, 6.4), V(6 + side * 4.8, 6.4, 8.4), 1.2),
                Egg(V(6 + side * 3.2, 9.6, 2), V(1.9, 2, 2)));
            rabbit.Add(pale, Egg(V(6 + side * 3.2, 11.2, 2.1), V(1.2, .6, 1.3)));
            rabbit.Add(Surfaces.Ink, Ball(V(6 + side * 2, 9.3, 12.2), .6));
            rabbit.Add(rose, Egg(V(6 + side * 1.4, 8.8, 7.6), V(1.4, .6, .9)));
        }
        return rabbit.Add(rose, Ball(V(6, 10.2, 10.8), .5));
    }
}
