/*
 * Builds six pieces of furniture from simple solids that share a few colors and materials. Each
 * public method creates one Model3D, adds shapes in the coordinates of its footprint, with y to
 * the front and z up, and returns it. The trees and the frog are separate parts made around their
 * own origin, which Put places. The pictures on the screen, the lantern and the scroll are mostly
 * not geometry: functions called through Pattern choose a color for each point, and the first test
 * that matches wins.
 */
namespace Casolet.Content.Things.TeaGarden;

/// <summary>Furniture for a Japanese-style tea pavilion.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class Pavilion
{
    const uint Moss = 0x9DBB72, Indigo = 0x5E76B5, Persimmon = 0xE9805A, Rice = 0xFFF5E0;

    static readonly Surface cedar = Wood.Of(0xAE7F5E, 0x93664A);
    static readonly Surface bamboo = Surfaces.Painted(0xB9C876) with { Pattern = p => Vector3.Lerp(Rgb(0xC3CF7E), Rgb(0xA6BB66), Noise(p * .8f)) };
    static readonly Surface stone = new(Rgb(0xCFC6B4))
    {
        Grain = p => .3f * Noise(p * 1.4f) + .08f * Noise(p * 5),
        Pattern = p => Vector3.Lerp(Rgb(0xDAD1BE), Rgb(0xBDB6A2), Noise(p * .9f)),
    };

    /// <summary>A low table for a tea ceremony, with two piles of cushions.</summary>
    public static Model3D TeaCeremony()
    {
        // The seats and the steam repeat positions used below: the cushion piles stand at x = 6.5
        // and 39.5 and end at 2 * 2.55 + 3 = 8.1, and the steam starts just over the end of the
        // spout at (31.4, 7.8, 13.8).
        var tea = Model3D.OnFloor(104880, SubTab.Table, 46, 20).Sit(6.5, 11, 8).Sit(39.5, 11, 8).AddTopSurface(10, 15, 2, 23, 18)
            .AddEffect("Steam", 31.4, 7.8, 14.2);
        tea.Add(cedar, Block(V(13.4, 1, 8), V(32.6, 19, 10), .8), Block(V(15, 2.6, 5.6), V(31, 17.4, 8.4), .5));
        foreach (var x in new[] { 16.4, 29.6 })
            tea.Add(cedar, Block(V(x - 1.3, 3, 0), V(x + 1.3, 17, 1.8), .7), Block(V(x - 1, 4.4, .8), V(x + 1, 15.6, 7), .6));
        foreach (var x in new[] { 6.5, 39.5 })
        {
            uint[] colors = x < 10 ? [Indigo, Rice, Persimmon] : [Persimmon, Moss, Indigo];
            // Each cushion is 3 high but only 2.55 above the one below, so they sink into each
            // other. Each is also slightly smaller and turned 7 degrees further, and x * .1 makes
            // the two piles differ.
            for (var i = 0; i < 3; i++)
                tea.Add(Cloth.Felt(colors[i]),
                    Block(V(-5.9 + i * .25, -5.9 + i * .25, 0), V(5.9 - i * .25, 5.9 - i * .25, 3), 1.45)
                        .Turn(Vector3.UnitZ, (i - 1) * 7 + x * .1).Move(x, 11, i * 2.55));
            tea.Add(Cloth.Felt(Rice), Ball(V(x, 11, 8), .55));
            // These rods use the turn of the top cushion, (2 - 1) * 7 + x * .1, and its height, 2
            // * 2.55 = 5.1, so they stay at its corners.
            foreach (var corner in new[] { 0, 1, 2, 3 })
                tea.Add(Cloth.Felt(Rice),
                    Rod(V(5.4, 5.4, 1.3), V(5.9, 5.9, -.7), .4, .6).Turn(Vector3.UnitZ, corner * 90 + 7 + x * .1).Move(x, 11, 5.1));
        }
        // An iron teapot and two bowls of tea are on the table.
        var iron = Surfaces.Painted(0x4F6B78) with
        {
            Gloss = .5f,
            Grain = p => .14f * MathF.Sin(p.Z * 6) * MathF.Sin(MathF.Atan2(p.Y - 7, p.X - 27) * 16),
        };
        tea.Add(iron,
            Lathe(V(27, 7, 10), .6, (1.6, 0), (2.9, 1.4), (2.6, 3.2), (1.2, 3.9)),
            BentRod(V(29.4, 7.4, 11.6), V(31.4, 7.8, 12), V(31.4, 7.8, 13.8), .65, .4),
            Ball(V(27, 7, 14.2), .5));
        tea.Add(cedar, BentRod(V(24.6, 7, 13), V(27, 7, 19), V(29.4, 7, 13), .35, .35));
        foreach (var at in new[] { V(24.4, 13.4, 10), V(29.4, 13.8, 10) })
            tea.Add(Surfaces.China(at.X < 26 ? 0xF6E7CE : 0xEBB39Au), Cut(Lathe(at, .3, (1, 0), (1.9, 2.3)), Lathe(at, .2, (1, .7), (1.7, 4)), .15))
                .Add(Surfaces.Painted(0x9CC068), Drum(at + V(0, 0, .8), 1.4, .7, .1));
        return tea;
    }

    /// <summary>A sliding screen with a picture of the moon.</summary>
    public static Model3D MoonScreen()
    {
        var screen = Model3D.OnFloor(104881, SubTab.Ornament, 42, 7);
        screen.Add(cedar,
            Block(V(0, 1, 0), V(42, 6.4, 1.8), .6),
            Block(V(.4, 1.4, 34.4), V(41.6, 6, 36.4), .6),
            Block(V(.4, 1.8, 1), V(2.4, 5.6, 35.4), .5), Block(V(39.6, 1.8, 1), V(41.6, 5.6, 35.4), .5));
        void Panel(float x, float y, Func<float, float, uint> print)
        {
            // print gets x from the panel's middle, which is 10 from its left edge, and z from a
            // height of 18, so a picture does not depend on where its panel stands.
            var paper = new Surface(Rgb(Rice)) { Emission = .14f, Translucency = .5f, Pattern = p => Rgb(print(p.X - x - 10, p.Z - 18)) };
            screen.Add(paper, Block(V(x + .6, y - .3, 2.4), V(x + 19.4, y + .3, 34), .1));
            screen.Add(cedar,
                Block(V(x, y - .8, 1.6), V(x + 1.5, y + .8, 34.8), .35), Block(V(x + 18.5, y - .8, 1.6), V(x + 20, y + .8, 34.8), .35),
                Block(V(x, y - .8, 1.6), V(x + 20, y + .8, 8), .35), Block(V(x, y - .8, 33), V(x + 20, y + .8, 34.8), .35));
        }
        // This panel spans y = 2 to 3.6 and the painted one 3.8 to 5.4, so they clear each other
        // by .2 although they overlap from x = 19.6 to 22.
        Panel(2, 2.8f, static (_, _) => Rice);
        for (var i = 1; i < 4; i++)
            screen.Add(cedar, Block(V(2 + i * 5 - .35, 2.1, 7), V(2 + i * 5 + .35, 3.5, 34), .25));
        for (var i = 1; i < 5; i++)
            screen.Add(cedar, Block(V(2.6, 2.15, 8 + i * 5.1), V(21.4, 3.45, 8.7 + i * 5.1), .25));
        // Paint hills and the moon on the sliding screen.
        Panel(19.6f, 4.6f, static (x, z) =>
        {
            // The near hill is tested first and so hides the far one. At x = 0 their edges are at
            // about -5.1 and -4.1, so z = -6 passes both tests and gets the near color.
            if (z < -6.4f + 1.6f * MathF.Sin(x * .42f + 1))
                return 0xA9C68Cu;
            if (z < -3.6f + 2 * MathF.Sin(x * .3f + 3.4f))
                return 0xCADBAEu;
            return (x + 1) * (x + 1) + (z - 4) * (z - 4) < 40 ? 0xF9C876u : 0xFFF3DCu;
        });
        var branches = Surfaces.Painted(0x7A4E3C);
        screen.Add(branches,
            BentRod(V(37.6, 5.1, 12), V(36, 5.1, 22), V(26.4, 5.1, 25.6), .75, .25),
            BentRod(V(35.4, 5.1, 20.4), V(33, 5.1, 28), V(34.4, 5.1, 31.4), .5, .2),
            BentRod(V(32.6, 5.1, 23.2), V(29, 5.1, 22), V(26.6, 5.1, 19), .4, .2));
        (double X, double Z)[] blossoms =
            [(26.6, 25.8), (29.4, 25.4), (32.2, 24.6), (34, 28.2), (34.6, 31.2), (27, 19.6), (29.4, 21.6), (36.4, 22.6), (31.4, 27)];
        foreach (var (i, (x, z)) in blossoms.Index())
        {
            for (var petal = 0; petal < 5; petal++)
                screen.Add(Cloth.Felt(i % 3 == 0 ? 0xFFD9DAu : 0xF59AA5u),
                    Ball(V(x + .78 * Math.Sin(petal * 1.2566), 5.3, z + .78 * Math.Cos(petal * 1.2566)), .66));
            screen.Add(Surfaces.Gold, Ball(V(x, 5.8, z), .42));
        }
        return screen;
    }

    /// <summary>
    /// A stepped shelf with three boards. Board takes the height of the upper face, so the trees,
    /// the jar and the books are put at the same 5, 15 and 24.
    /// </summary>
    public static Model3D BonsaiShelf()
    {
        var shelf = Model3D.OnFloor(104882, SubTab.Shelf, 34, 11);
        void Board(double left, double right, double z) => shelf.Add(cedar, Block(V(left, .4, z - 1.4), V(right, 10.6, z), .5));
        void Post(double x, double low, double high) => shelf.Add(Wood.Upright(cedar),
            Block(V(x - .8, 1, low), V(x + .8, 2.8, high), .4),
            Block(V(x - .8, 8.2, low), V(x + .8, 10, high), .4));
        Board(0, 34, 5);
        Board(0, 19, 15);
        Board(15, 34, 24);
        foreach (var x in new[] { 1.6, 32.4 })
            Post(x, 0, x < 10 ? 14.4 : 23.4);
        // This post starts inside the lowest board and supports both upper ones, because x = 17
        // lies in the strip from 15 to 19 that they share.
        Post(17, 4, 23.4);
        shelf.Put(PineBonsai(), V(8.8, 5.6, 15));
        shelf.Put(MapleBonsai(), V(25, 5.6, 24));
        shelf.Put(CherryBonsai(), V(25.2, 5.6, 5));
        // A jar of tools for the bonsai trees
        shelf.Add(Surfaces.China(0x7FB3C8), Cut(Lathe(V(5, 5.4, 5), .4, (1.7, 0), (2.4, 2.2), (1.7, 5)), Drum(V(5, 5.4, 6.4), 1.2, 6, .1), .2))
            .Add(bamboo, Rod(V(5.2, 5.2, 7), V(3.6, 5.4, 12.4), .3), Rod(V(4.8, 5.6, 7), V(6.6, 5, 12), .3))
            .Add(Cloth.Felt(Persimmon), Egg(V(3.6, 5.4, 12.6), V(.7, .7, 1)));
        shelf.AddBookPile(V(11.6, 5.6, 5), 3);
        return shelf;
    }

    /// <summary>
    /// Creates the planted tray that each bonsai is added to, with the origin under its middle. The
    /// soil peaks at z = 4, so trunks that start at z = 3 are rooted in it without a gap.
    /// </summary>
    static Model3D Tray(uint color)
    {
        var tray = Model3D.Part();
        tray.Add(Surfaces.China(color),
            Block(V(-4.4, -3, .4), V(4.4, 3, 2.8), .7),
            Block(V(-4.8, -3.4, 2.2), V(4.8, 3.4, 3.1), .4),
            Block(V(-3.6, -2.2, 0), V(3.6, 2.2, 1), .3));
        return tray.Add(Surfaces.Leaf(0x86AE5E) with { Grain = p => .3f * Noise(p * 2.4f) }, Egg(V(0, 0, 3), V(4.1, 2.7, 1)));
    }

    static readonly Surface bark = new(Rgb(0x8C5D45)) { Grain = p => .2f * Noise(p * 2.6f) };

    /// <summary>A bonsai pine.</summary>
    static Model3D PineBonsai()
    {
        // The upper branch starts where the trunk ends, at (-.4, 0, 8.4), with the same thickness
        // of .7, so Blend joins them into one bent stem.
        var pine = Tray(0x5E83B8).Add(bark, Blend(.5,
            BentRod(V(1.4, 0, 3), V(4.4, 0, 6.6), V(-.4, 0, 8.4), 1.1, .7),
            BentRod(V(-.4, 0, 8.4), V(-3.4, 0, 9.6), V(-1, 0, 13), .7, .4),
            BentRod(V(1.6, 0, 7.4), V(4, .6, 8), V(5.2, .4, 9), .5, .3)));
        void Cloud(Vector3 at, double size) =>
            pine.Add(Surfaces.Leaf(0x5C9C62) with { Gloss = .2f, Grain = p => .4f * Noise(p * 2.6f) }, Blend(.7,
                Egg(at, V(size, size * .8, size * .42)),
                Egg(at + V(size * .4, .4, size * .24), V(size * .6, size * .55, size * .4)),
                Egg(at + V(-size * .4, -.2, size * .2), V(size * .55, size * .5, size * .36))));
        Cloud(V(5, .3, 9.8), 2.6);
        Cloud(V(-3.8, .6, 10.6), 2.9);
        Cloud(V(-.4, 0, 14), 3.4);
        return pine;
    }

    static Model3D MapleBonsai()
    {
        var maple = Tray(0x7FA06A).Add(bark, Blend(.5,
            BentRod(V(-1.4, 0, 3), V(-2.4, 0, 6), V(.6, 0, 9), 1, .6),
            BentRod(V(-1, 0, 7), V(-3, .6, 8.4), V(-3.6, .4, 10), .5, .35)));
        maple.AddFoliage([V(.8, 0, 11.6), V(3.2, .4, 10.2), V(-3.4, .3, 10.8), V(-1, -.4, 13)], 2.5f, 0xE96F4E, 0xF6A262, 3);
        return maple;
    }

    static Model3D CherryBonsai()
    {
        var cherry = Tray(0xE6A183).Add(bark, Blend(.5,
            BentRod(V(-2, 0, 3), V(1, 0, 5), V(0, 0, 8), .9, .5),
            BentRod(V(-.4, 0, 5.6), V(2.6, .2, 6), V(3.8, .2, 7.6), .5, .3)));
        cherry.AddFoliage([V(0, 0, 9.8), V(3.6, .2, 8.8), V(-2.6, .4, 9)], 2.2f, 0xF9B9C2, 0xFFF0EC, 5);
        return cherry;
    }

    /// <summary>A garden fountain with a frog. Its bamboo pipe tips when it is full of water.</summary>
    public static Model3D BambooFountain()
    {
        var fountain = Model3D.OnFloor(104883, SubTab.Ornament, 24, 17);
        fountain.Add(stone, Blend(1, Egg(V(12, 8.5, .6), V(11.6, 8.2, 1.8)), Egg(V(3.4, 4.4, 1.4), V(3.2, 3, 2.4))));
        fountain.Add(Surfaces.Leaf(0x8FB660) with { Grain = p => .35f * Noise(p * 2.2f) },
            Egg(V(5, 12, 1.8), V(4.4, 3.4, 1.4)),
            Egg(V(20.4, 3.6, 1.8), V(3, 2.6, 1.6)),
            Egg(V(3, 4, 3.6), V(2, 1.8, .7)));
        // The water falls into a round basin.
        fountain.Add(stone, Cut(Lathe(V(15, 9.4, 1), .9, (5, 0), (6.9, 3), (6.4, 6.4)), Lathe(V(15, 9.4, 3), .6, (3.6, 0), (5.2, 5)), .5));
        // The water ends at z = 5 + 1.4 = 6.4. CreateStream ends its stream at 6.2 and lays its
        // ring at 6.3, so these heights belong together.
        fountain.Add(new Surface(Rgb(0x8FD6DC))
        {
            Gloss = 2,
            Roughness = .08f,
            Emission = .12f,
            Grain = p => .05f * MathF.Sin(new Vector2(p.X - 12.6f, p.Y - 9.4f).Length() * 4),
        }, Drum(V(15, 9.4, 5), 5.2, 1.4, .1));
        // Two posts hold a bamboo pipe, which tips over whenever it is full of water.
        foreach (var y in new[] { 6.2, 12.4 })
            fountain.Add(bamboo, Cane(V(7.6, y, 1), V(7.6, y, 13), .85));
        // This axle and the pivot given to MovingPart.Turn share x = 7.6 and z = 10.2. If only one
        // of them moves, the pipe swings off its support.
        fountain.Add(cedar, Rod(V(7.6, 5.4, 10.2), V(7.6, 13.2, 10.2), .45));
        fountain.Add(bamboo, Cane(V(3, 3.4, 2), V(3, 3.4, 20.2), 1.25), Cane(V(3, 3.4, 17.5), V(6.4, 8.4, 16), .8));
        foreach (double z in new[] { 6, 12 })
            fountain.Add(Surfaces.Painted(0x9AAE5A), Ring(V(3, 3.4, z), 1.2, .3));
        var pipe = Model3D.Part().Add(bamboo, Cane(V(2.3, 9.3, 12.8), V(14.2, 9.3, 8.25), 1.2));
        // Turning a ring by 111 degrees about y points its axis along (.93, 0, -.36), the
        // direction of the pipe, and the two formulas in t follow the pipe's center line.
        foreach (var t in new[] { .1, .5, .84 })
            pipe.Add(Surfaces.Painted(0x9AAE5A), Ring(Vector3.Zero, 1.15, .3).Turn(Vector3.UnitY, 111).Move(2.8 + 11 * t, 9.3, 12.6 - 4.2 * t));
        // The water is behind the pipe, so that it seems to come out of it in all rotations.
        fountain.Add(MovingPart.Change(CreateStream, travel: .8, (0, -1), (6.4, -1), (8, 1), (9, 1)));
        // The pipe is modelled as it pours, sloping down by about 21 degrees, so position 1 turns
        // it back to nearly level. It waits until 6, pours from 6.5 to 8, and returns with a small
        // bounce. The stream above runs from 6.4 to 8, and both lists end at 9, which keeps them
        // in step.
        fountain.Add(MovingPart.Turn(pipe, V(7.6, 9.3, 10.2), Vector3.UnitY, -22,
            (0, 1), (6, 1), (6.5, 0), (8, 0), (8.5, 1), (8.7, .9), (8.9, 1), (9, 1)));
        // A frog sits on the edge of the basin.
        var frog = Model3D.Part().Add(Surfaces.Painted(0x86C468) with { Gloss = .9f },
            Blend(.5,
                Egg(V(0, 0, 1.2), V(1.6, 1.7, 1.3)), Egg(V(0, .8, 2.4), V(1.5, 1.2, 1)),
                Ball(V(-.8, .9, 3.3), .6), Ball(V(.8, .9, 3.3), .6)),
            Egg(V(-1.4, .8, .5), V(.7, 1.2, .6)), Egg(V(1.4, .8, .5), V(.7, 1.2, .6)));
        frog.Add(Surfaces.Ink, Ball(V(-.8, 1.4, 3.4), .33), Ball(V(.8, 1.4, 3.4), .33));
        return fountain.Put(frog, V(19.4, 11.6, 7.3), turn: -20);
    }

    /// <summary>Creates the water that pours from the fountain's pipe.</summary>
    /// <param name="time">The stream begins at -1, is thickest at 0, and ends at 1.</param>
    static Model3D CreateStream(double time)
    {
        // strength is 0 at both ends of the stream and 1 in the middle. Below .1, when time is
        // beyond about .95 either way, the part stays empty, so no shape gets a thickness near 0.
        var (water, strength) = (Model3D.Part(), 1 - time * time);
        if (strength < .1)
            return water;
        // A ring spreads over the basin.
        return water.Add(new Surface(Rgb(0x7CCBEA)) { Gloss = 2, Roughness = .1f, Emission = .15f },
            BentRod(V(14, 9.3, 8.2), V(16, 9.3, 8.2), V(16, 9.3, 6.2), .7 * strength, .9 * strength),
            Ring(V(16, 9.3, 6.3), 2.2 + 1.4 * time, .2 * strength));
    }

    /// <summary>
    /// A square lantern with a light in its middle. The paper reaches from z = 4 to 21, which is
    /// into the frames that start at 3 and 20.4, so no gap shows.
    /// </summary>
    public static Model3D HareLantern()
    {
        var lamp = Model3D.OnFloor(104884, SubTab.Lamp, 12, 12).AddLight(6, 6, 13, style: LightStyle.Hares).MarkAsRound();
        foreach (var x in new[] { 1.6, 10.4 })
            foreach (var y in new[] { 1.6, 10.4 })
                lamp.Add(Wood.Upright(cedar), Block(V(x - .7, y - .7, 0), V(x + .7, y + .7, 22), .35));
        foreach (var z in new[] { 3, 20.4 })
            lamp.Add(cedar, Block(V(1, 1, z), V(11, 11, z + 1.4), .4));
        lamp.Add(cedar,
            Block(V(.2, .2, 21.6), V(11.8, 11.8, 23.2), .6),
            Lathe(V(6, 6, 23), .4, (4, 0), (2, 1.6)),
            BentRod(V(3.4, 6, 23), V(6, 6, 30.4), V(8.6, 6, 23), .45, .45));
        // The hare is never added to the lantern. It serves as a silhouette: Pattern asks for the
        // distance to it at y = 0, and a negative one means inside.
        var hare = Blend(.2,
            Ball(V(-.7, 0, 2.3), 2.3), Egg(V(.7, 0, 3.2), V(1.5, 1, 2)), Egg(V(1.7, 0, 5.6), V(1.5, 1, 1.2)), Ball(V(-2.9, 0, 1.3), .8),
            Rod(V(1, 0, 6.3), V(-.9, 0, 8.6), .6), Rod(V(1.5, 0, 6.4), V(.7, 0, 9.3), .6), Rod(V(-1.2, 0, .5), V(2, 0, .5), .5));
        lamp.Add(Surfaces.Lampshade(0xFFEBC0) with
        {
            Emission = .3f,
            Pattern = p =>
            {
                // All four sides of the lantern show the same picture.
                var off = new Vector2(p.X - 6, p.Y - 6);
                // x runs along the side that the point is on, with signs that repeat the picture
                // at each quarter turn. Offsets of (2, 4.1) on the front and (4.1, -2) on the next
                // side both give x = -2.
                float x = MathF.Abs(off.Y) > MathF.Abs(off.X) ? -MathF.Sign(off.Y) * off.X : MathF.Sign(off.X) * off.Y, z = p.Z;
                // Multiplying by 1.12 draws the hare smaller by that factor, and z - 6.9 sets it
                // on the ground, which ends at z = 7. Only the sign of the distance counts, so the
                // scale does not matter.
                return Rgb(hare.Distance(new Vector3(x + .1f, 0, z - 6.9f) * 1.12f) < 0 ? 0xFFFBF0u
                    : z < 7 ? 0x9CC08Au
                    : (x + 1.6f) * (x + 1.6f) + (z - 17.4f) * (z - 17.4f) < 3 ? 0xFFE27Au
                    : 0x7FA9DCu);
            },
        }, Block(V(1.9, 1.9, 4), V(10.1, 10.1, 21), .2));
        return lamp;
    }

    /// <summary>A scroll with an ink drawing of a sleeping cat.</summary>
    public static Model3D CatScroll()
    {
        var scroll = Model3D.OnWall(104885, SubTab.Picture, 18, 3);
        var (paper, silk, ink) = (Rgb(0xFFEFCF), Rgb(0x8FAE78), Rgb(0x5B4038));
        var body = Curve(a => P(Math.Cos(a) * 4.9, Math.Sin(a) * 3.6));
        var head = Curve(a =>
        {
            // ear is 1 at .72 radians to either side of the top and falls to 0 at .38 and 1.06.
            // IEEERemainder first brings the angle between -π and π, so both ears appear. At a tip
            // the radii grow from 2.8 and 2.2 to 4 and 3.9.
            var ear = MathF.Max(1 - MathF.Abs(MathF.Abs(MathF.IEEERemainder(a, MathF.Tau)) - .72f) / .34f, 0);
            return P(Math.Sin(a) * (2.8 + ear * 1.2), Math.Cos(a) * (2.2 + ear * 1.7));
        }, 72);
        // Returns the color at a point relative to the scroll's middle. The head is tested before
        // the body, and both before the letters and the background, so the order of the returns
        // decides what hides what.
        Vector3 Drawn(Vector2 p)
        {
            var (face, back) = (p - new Vector2(-2.3f, -5.4f), p - new Vector2(.7f, -4));
            // brush is half the width of a line. The noise varies it along the outline, as with a
            // real brush.
            float brush = .2f + .16f * Noise(V(p.X * .5, p.Y * .5, 2)), inHead = head.Distance(face), inBody = body.Distance(back);
            var eye = new Vector2(MathF.Abs(face.X) - 1.2f, face.Y + .1f);
            if (MathF.Abs(inHead) < brush || inHead < 0 && eye.Y < 0 && MathF.Abs(eye.Length() - .62f) < .17f)
                return ink;
            if (inHead < 0)
                return Rgb(face.X * face.X + (face.Y + .9f) * (face.Y + .9f) < .14f ? 0xEE7F7Fu
                    : face.X > .3f && face.Y > .6f ? 0xF2A765u
                    : 0xFFFAEEu);
            // The cat's tail is wrapped around its body.
            if (MathF.Abs(inBody) < brush || inBody < 0 && back is { X: > -.6f, Y: < .4f } && MathF.Abs(inBody + 1.5f) < brush * .7f)
                return ink;
            if (inBody < 0)
                return Rgb((back - new Vector2(1.4f, 1.8f)).Length() < 1.9f ? 0xF2A765u
                    : (back - new Vector2(-1.4f, 2.4f)).Length() < 1.2f ? 0x8A6250u
                    : 0xFFFAEEu);
            // Three letters "Z" rise from the sleeping cat.
            for (var i = 0; i < 3; i++)
            {
                var size = .75f + i * .3f;
                var sign = (p - new Vector2(.6f + i * 1.7f, 1.6f + i * 2.5f)) / size;
                // sign runs from -1 to 1 across a letter. The bars are the parts beyond .66 in Y,
                // and the diagonal is where X and Y nearly agree.
                if (MathF.Abs(sign.X) < 1 && MathF.Abs(sign.Y) < 1 && (MathF.Abs(sign.Y) > .66f || MathF.Abs(sign.X - sign.Y) < .42f))
                    return ink;
            }
            return p is { X: > 4.2f and < 5.6f, Y: > -9.9f and < -8.5f } ? Rgb(0xDB4F3F)
                : (p - new Vector2(-2.6f, 5.2f)).Length() < 2.6f ? Rgb(0xF7B37E)
                : paper;
        }
        // Pattern measures the point from the scroll's middle, (9, 15). The arms are tried in
        // order: the drawing, a border .5 wide, then silk, so the smaller rectangle has to stay
        // first.
        scroll.Add(Cloth.Felt(0x8FAE78) with
        {
            Fuzz = .1f,
            Emission = .14f,
            Pattern = p => (p.X - 9, p.Z - 15) switch
            {
                ( > -6.4f and < 6.4f, > -10.6f and < 10.4f) => Drawn(new(p.X - 9, p.Z - 15)),
                ( > -6.9f and < 6.9f, > -11.1f and < 10.9f) => Rgb(0xE8C77E),
                _ => silk,
            },
        }, Block(V(1.6, .5, 2), V(16.4, 1.1, 28), .2));
        scroll.Add(cedar, Rod(V(.9, 1.2, 2), V(17.1, 1.2, 2), 1), Rod(V(1.4, 1.1, 28), V(16.6, 1.1, 28), .65))
            .Add(Surfaces.Gold, Ball(V(.8, 1.2, 2), 1.15), Ball(V(17.2, 1.2, 2), 1.15));
        return scroll.Add(Cloth.Felt(Persimmon), Rod(V(4, 1, 28), V(9, .8, 32), .25), Rod(V(14, 1, 28), V(9, .8, 32), .25));
    }
}
