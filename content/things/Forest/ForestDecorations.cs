/*
 * Builds small things, plants, toys, lamps and rugs with a forest theme, and a tub. Each public
 * method returns a new model: it sets the place, size and tab first, then adds shapes together
 * with the surface that covers them. Coordinates count from a corner of the model, with y growing
 * from the back to the front and z upwards. Many Patterns use the same coordinates, so when a
 * shape moves, the numbers in its Pattern have to move too.
 */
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
        // Steps of 137 degrees spread the fronds around the pot without one covering another: 0,
        // 137, 274, then 51. The remainder of i picks both the green and the tilt of 38, 50 or 62
        // degrees. The tilt must come before the turn around the upright axis, and the move to the
        // pot last.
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
        // The noise changes faster along z than along x and y, so the dark patches come out wide
        // and low, like the marks on a birch.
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
        var (middle, brown, pale) = (V(5, 4.2, 3.4), Rgb(0xA97B58), Rgb(0xDDB488));
        var back = Egg(middle, V(3.7, 3, 3.3));
        // The back and the prickles share this surface. Points more than .8 away from the back are
        // pale, which colors just the tips of the prickles.
        var fur = Cloth.Felt(0xA97B58) with { Pattern = p => back.Distance(p) > .8f ? pale : brown };
        hedgehog.Add(fur, back);
        // The prickles form rows across the back.
        for (var row = 0; row < 6; row++)
            for (var column = row % 2 - 6; column <= 6; column += 2)
            {
                // The two angles make way a vector of length 1. Row 0, column 0 gives (0, 0, 1),
                // straight up; higher rows tilt it to the back, up to 5 * .34 = 1.7 radians, and
                // columns lean it sideways. Odd rows start at -5 instead of -6, so their prickles
                // stand in the gaps between those of even rows.
                var (x, across) = MathF.SinCos(column * .22f);
                var (behind, up) = MathF.SinCos(row * .34f);
                var way = V(x, -behind * across, up * across);
                var skin = Leaves.FindSurfacePoint(back, middle, way);
                hedgehog.Add(fur, Rod(skin, skin + way * 1.1f + V(0, -.5, 0), .6, .2));
            }
        var face = Cloth.Felt(0xF8DDB8);
        hedgehog.Add(face,
            Blend(.6, Egg(V(5, 6.2, 3), V(2.5, 1.9, 2.2)), Rod(V(5, 6.8, 3), V(5, 8.5, 3.2), 1.1, .5)),
            Ball(V(3, 5.8, .9), .95), Ball(V(7, 5.8, .9), .95),
            Egg(V(2.7, 5.4, 6.5), V(1.1, .5, 1.1)), Egg(V(7.3, 5.4, 6.5), V(1.1, .5, 1.1)));
        hedgehog.Add(Surfaces.Ink, Ball(V(5, 8.9, 3.3), .55), Ball(V(3.9, 7.4, 4), .36), Ball(V(6.1, 7.4, 4), .36));
        return hedgehog;
    }

    public static Model3D LeafTent()
    {
        var tent = Model3D.OnFloor(103623, SubTab.Toy, 24, 24).AddPetSeat(13, 21, 0);
        // Draws stripes like the veins of a leaf. They repeat every 7 / 1.2 ≈ 5.8 in height and
        // fall by half a unit for each unit away from the middle, x 12.
        var cloth = Cloth.Felt(0x8FC77C) with
        {
            Pattern = p => Rgb(MathF.Abs((p.Z * 1.2f + MathF.Abs(p.X - 12) * .6f) % 7 - 3.5f) < .4f ? 0xC4E3A4u : 0x8FC77Cu),
        };
        var cone = Lathe(V(12, 11, 0), .6, (11, 0), (.9, 27));
        // Removing the cone shrunk by 1 leaves a shell. The two blocks then cut the entrance,
        // which is the space they have in common: 11.2 wide and 17 high. They start at y 12, just
        // in front of the cone's axis, so the back wall stays whole.
        tent.Add(cloth,
            Cut(Cut(cone, cone.Grow(-1), .2), Both(Block(V(6.4, 12, -3), V(17.6, 40, 17), 3.4), Block(V(0, 12, -3), V(24, 40, 17), 1), .4), .6));
        tent.Add(Wood.Honey, Rod(V(12, 11, 24), V(13.4, 10.4, 31), .5), Rod(V(12, 11, 24), V(10.4, 11.4, 30.4), .5));
        tent.Add(Cloth.Knitted(0xF7D8A0), Cushion(V(12, 12, 1.4), 8, 7, 1.4));
        tent.Add(Surfaces.Paper, BentRod(V(8, 14, 13), V(12, 14, 9.8), V(16, 14, 13), .15, .15));
        for (var i = -2; i <= 2; i++)
            tent.Add(Surfaces.Lit(i % 2 == 0 ? 0xFFC94Du : 0xFF9A80u, .5f), Ball(V(12 + i * 1.6, 14, 10.9 + i * i * .25), .6));
        return tent;
    }

    /// <summary>A basket for pets that is lined with moss.</summary>
    public static Model3D MossNest()
    {
        var nest = Model3D.OnFloor(103624, SubTab.PetObj, 16, 16).AddPetSeat(8, 8, 4).MarkAsRound();
        // The basket is lower at the front, where pets climb in.
        nest.Add(Surfaces.Rattan(0xC99A66, V(8, 8, 0)), Cut(
            Lathe(V(8, 8, 0), .5, (6.8, 0), (7.8, 6.4), (6.6, 6.4), (6, 2)),
            Block(V(-20, -20, 0), V(20, 20, 20), .1).Turn(V(1, -1, 0), 12).Move(8, 8, 4.6), .6));
        nest.Add(Cloth.Felt(0x8FBF6B), Egg(V(8, 8, 2.4), V(6.4, 6.4, 2)));
        // The print of a paw, with its toes towards the back.
        nest.Add(Cloth.Felt(0xFFF3DF), Egg(V(8.8, 8.8, 4.2), V(1.9, 1.9, .5)));
        foreach (var (x, y) in new[] { (9.2, 5.4), (7, 5.3), (5.3, 7), (5.4, 9.2) })
            nest.Add(Cloth.Felt(0xFFF3DF), Egg(V(x, y, 4), V(.9, .9, .5)));
        return nest;
    }

    public static Model3D MossRug()
    {
        var rug = Model3D.Rug(103625, 36, 32);
        var grass = Cloth.Felt(0x97C477) with { Fuzz = 1, Pattern = p => Vector3.Lerp(Rgb(0x84B968), Rgb(0xA8D387), Noise(p * 1.6f)) };
        // The drums reach from -2 to 3, and the block keeps only the slice from 0 to .9. It is
        // larger than the rug sideways, so it sets the thickness without touching the outline.
        rug.Add(grass, Both(
            Blend(3, Drum(V(11, 12, -2), 10.4, 5, 1), Drum(V(24, 13, -2), 11, 5, 1), Drum(V(17, 20, -2), 11.4, 5, 1)),
            Block(V(-5, -5, 0), V(41, 37, .9), .3), .4));
        foreach (var (x, y) in new[] { (8.4, 9.6), (27, 10), (17.6, 26), (16.8, 14.4), (25, 18.6) })
            rug.AddDaisy(V(x, y, 1), 4, 0xFFF8EE);
        return rug;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D LeafRunner()
    {
        // These are constants because a static local function can't capture variables. 26 / 5.2
        // gives the leaf five lobes. HalfWidth cuts off values below 0, since the sine at the
        // stalk can come out slightly negative in floating point and the two edges would cross.
        const float length = 26, lobe = 5.2f;
        var rug = Model3D.Rug(103626, 30, 14);
        // The tip of the leaf is at 0, and its stalk at the other end.
        static float HalfWidth(float x) =>
            6.6f * MathF.Max(MathF.Sin(MathF.PI * MathF.Pow(x / length, 1.1f)), 0) * (.78f + .3f * MathF.Abs(MathF.Sin(MathF.PI * x / lobe)));
        var edge = Enumerable.Range(0, 105).Select(i => i / 4f).ToList();
        var (middle, rim, vein) = (Rgb(0xF6BC62), Rgb(0xE58048), Rgb(0xFFE3A8));
        var leaf = Cloth.Felt(0xE9A35C) with
        {
            Pattern = p =>
            {
                // Moves the point along the curve of a side vein, so that points on one vein get
                // the same whole number. The vein that leaves the middle at x 5.2 has bent to 5.2
                // - 3.3 + .63 = 2.53 at side 3, towards the tip.
                float side = MathF.Abs(p.Y - 7), along = (p.X + side * 1.1f - side * side * .07f) / lobe;
                return side < .35f || MathF.Abs(along - MathF.Round(along)) * lobe < .25f ? vein : Vector3.Lerp(middle, rim, SmoothStep(1, 6, side));
            },
        };
        // The outline runs from the tip to the stalk along one edge and back along the other, so
        // the second half must be in reverse order. AsEnumerable selects the Reverse that returns
        // a new sequence; the list's own method returns nothing and would change edge itself.
        rug.Add(leaf,
            Slab(new([.. edge.Select(x => P(x, HalfWidth(x))), .. edge.AsEnumerable().Reverse().Select(x => P(x, -HalfWidth(x)))]), .8, .3)
                .Turn(Vector3.UnitX, 90).Move(.4, 7, .4),
            Rod(V(25, 7, .5), V(29.4, 7, .5), .5));
        return rug;
    }

    /// <summary>A lamp in the shape of a sleeping moon on a cloud.</summary>
    public static Model3D BranchMoon()
    {
        var lamp = Model3D.OnTables(103627, SubTab.Lamp, 9, 6).AddLight(4.5, 3, 8);
        lamp.Add(Cloth.Felt(0xBFD6F6), Blend(.4,
            Ball(V(2, 2.8, 1.9), 2), Ball(V(4.6, 2.6, 2.6), 2.5), Ball(V(7.1, 2.8, 1.8), 1.9),
            Ball(V(3.4, 4.2, 1.6), 1.7), Ball(V(6, 4.2, 1.5), 1.6)));
        return lamp.Put(SleepingMoon(Surfaces.Lampshade(0xFFE6A0)), V(0, 2.2, 4), .56);
    }

    public static Model3D OwlPicture()
    {
        var picture = Model3D.OnWall(103628, SubTab.Picture, 13, 2);
        picture.Add(Wood.Honey, Block(V(0, 0, 0), V(13, 1.4, 14), .6));
        picture.Add(Surfaces.Painted(0xFFEFC8), Block(V(1.2, .8, 1.2), V(11.8, 1.6, 12.8), .3));
        var feathers = Cloth.Felt(0xB07A52);
        picture.Add(feathers, Egg(V(6.5, 1.6, 6.2), V(3.9, .7, 4.6)));
        picture.Add(Cloth.Felt(0xF6E0BE), Egg(V(6.5, 1.9, 4), V(2.2, .7, 2.4)));
        foreach (var side in new[] { -1, 1 })
        {
            picture.Add(feathers, Rod(V(6.5 + side * 2.2, 1.3, 9.4), V(6.5 + side * 3.4, 1.5, 11.4), 1, .4));
            picture.Add(Cloth.Felt(0x8A5A3C), Egg(Vector3.Zero, V(1, .5, 2.6)).Turn(Vector3.UnitY, side * -14).Move(6.5 + side * 3.6, 2, 4.6));
            picture.Add(Surfaces.Paper, Egg(V(6.5 + side * 1.75, 2.3, 8), V(1.8, .4, 1.8)), Ball(V(6.5 + side * 1.75, 2.8, 8.5), .35));
            picture.Add(Surfaces.Ink, Egg(V(6.5 + side * 1.75, 2.6, 8), V(1, .25, 1)));
        }
        picture.Add(Surfaces.Gold, Egg(V(6.5, 2.6, 6.6), V(.6, .5, .9)));
        return picture;
    }

    public static Model3D BirdHouse()
    {
        var house = Model3D.OnWall(103629, SubTab.WallOrnament, 10, 7);
        house.IsAlwaysOn = true;
        house.Add(Wood.Pale, Block(V(1.4, 0, 0), V(8.6, 5.4, 8), .5));
        // Each half of the roof turns around its eave at the origin before it is moved. It then
        // spans 6.6 * cos 38° ≈ 5.2, slightly more than half the width of 10, so the halves
        // overlap at the ridge.
        house.Add(Surfaces.Painted(0xEE7F72),
            Block(V(0, 0, 0), V(6.6, 6.6, 1), .4).Turn(Vector3.UnitY, -38).Move(0, 0, 7.4f),
            Block(V(-6.6, 0, 0), V(0, 6.6, 1), .4).Turn(Vector3.UnitY, 38).Move(10, 0, 7.4f));
        house.Add(Surfaces.Ink, Drum(Vector3.Zero, 1.4, .6, .1).Turn(Vector3.UnitX, -90).Move(5, 5.2f, 5));
        house.Add(Wood.Honey, Rod(V(5, 5, 2.4), V(5, 7.4, 2.4), .35));
        var bird = Model3D.Part().Add(Cloth.Felt(0x86BDE6), Egg(V(5, 6.6, 4), V(1, 1.3, 1.1)), Ball(V(5, 7.5, 5.1), .8))
            .Add(Surfaces.Gold, Ball(V(5, 8.4, 5), .3));
        // The pairs are times and shares of the 16 degrees: the bird has leaned forward at .5,
        // holds until 2.4, is back at 3.1 and rests until 11. It turns around the bottom of its
        // body, 4 - 1.1 = 2.9, and so stays on the perch.
        return house.Add(MovingPart.Turn(bird, V(5, 6.6, 2.9), Vector3.UnitX, -16, (0, 0), (.5, 1), (2.4, 1), (3.1, 0), (11, 0)));
    }

    public static Model3D BranchShelf()
    {
        var shelf = Model3D.OnWall(103630, SubTab.WallShelf, 26, 8).AddTopSurface(4.4, 0, 0, 26, 7);
        shelf.Add(Wood.Honey, Block(V(0, 0, 2.2), V(26, 7, 4.4), .6));
        // A garland of leaves hangs from the front edge.
        foreach (var left in new[] { .8, 13 })
        {
            // Each garland is 12.2 wide, so the first ends at 13, where the second starts. The red
            // balls added after the loop cover the joint and both ends.
            shelf.Add(Leaves.Greens[2], BentRod(V(left, 7.2, 3.4), V(left + 6.1, 7.2, -4.6), V(left + 12.2, 7.2, 3.4), .35, .35));
            for (var i = 0; i < 5; i++)
                shelf.Add(Leaves.Greens[i % 2], Slab(Heart(1.8), .6, .2).Turn(Vector3.UnitY, 30 - i * 15)
                    .Move(left + 1.3 + i * 2.4, 7.5, new[] { 1.4, -.4, -1, -.4, 1.4 }[i]));
        }
        shelf.Add(Cloth.Felt(0xEF7F8E), Ball(V(.8, 7, 3.2), 1), Ball(V(13.1, 7, 3.2), 1), Ball(V(25.2, 7, 3.2), 1));
        return shelf;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D BurrowWindow() => NightDimming.Over(BurrowWindow);

    /// <summary>
    /// Builds the window with a function that adapts a color to the night. Only the view through
    /// the pane goes through it; the frame and the leaves keep their colors.
    /// </summary>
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
        // The angles run from -.3 to 14 * .26 - .3 = 3.34 radians, so the leaves cover the upper
        // half of the frame and hang a little below its middle on both sides.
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
        // The water is slightly larger than the hollow, from 3 instead of 3.4, so its sides vanish
        // in the stone and leave no gap. Its surface at 8 is 2 below the rim.
        tub.Add(new Surface(Rgb(0x9AD9E4)) { Gloss = 1.6f, Roughness = .1f, Emission = .1f, Grain = p => .1f * MathF.Sin(p.X + p.Y * 1.4f) },
            Block(V(3, 3, 2), V(29, 17, 8), 2.4));
        // The pads start at 7.9, just under the water's surface. The block cuts a slot from the
        // middle past the edge, as its length of 5 exceeds each radius.
        foreach (var (x, y, r) in new[] { (8f, 9f, 2.6f), (20.6f, 13.6f, 1.9f), (25.4f, 6.6f, 2.8f) })
            tub.Add(Leaves.Greens[1], Cut(Drum(V(x, y, 7.9), r, .4, .15), Block(V(x, y - .3, 7), V(x + 5, y + .3, 10), .1), .1));
        tub.AddDaisy(V(25.4, 6.4, 8.8), 2, 0xF9B4C4);
        // The tap has a cross-shaped handle.
        tub.Add(Surfaces.Gold,
            Drum(V(16, 2.2, 9.4), 1.7, 1.2, .3), Rod(V(16, 2.2, 10), V(16, 2.2, 16.2), .8),
            BentRod(V(16, 2.2, 13.4), V(16, 6.4, 14.6), V(16, 6.4, 12), .75, .75), Drum(V(16, 6.4, 11), 1.1, 1.3, .15),
            Rod(V(14, 2.2, 16.3), V(18, 2.2, 16.3), .5), Rod(V(16, .4, 16.3), V(16, 4.2, 16.3), .5));
        return tub;
    }
}
