/*
 * Builds two things for the wall: a painting that a goose leans out of and a window onto a tree
 * house. Both draw their flat scenery with functions that choose a color for each point from x and
 * z, and solid shapes continue it towards the viewer, so the two have to agree on positions. The
 * window is built twice by the same method, once with plain and once with dimmed colors, and the
 * second model becomes the night version of the first. The landscape, the reader and the basket
 * are separate parts with origins of their own.
 */
namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class GooseAndTreeHouse
{
    /// <summary>A painting of a pond. The goose sticks its neck out of the picture and wears a scarf.</summary>
    public static Model3D GooseLeavesPicture()
    {
        const float wide = 26, tall = 21;
        var picture = Model3D.OnWall(105002, SubTab.Picture, 26, 8);
        // The cut starts at y .8, which leaves a back wall and a border 2.8 wide.
        picture.Add(Surfaces.Gold with { Grain = p => .12f * MathF.Sin(p.X * 2.2f) * MathF.Sin(p.Z * 2.2f) },
            Cut(Block(V(0, 0, 0), V(wide, 2.4, tall), 1), Block(V(2.8, .8, 2.8), V(wide - 2.8, 9, tall - 2.8), .6), .6));
        foreach (var x in new[] { 1.6f, wide - 1.6f })
            foreach (var z in new[] { 1.6f, tall - 1.6f })
                picture.Add(Surfaces.Gold, Ball(V(x, 1.7, z), 1.9));
        // The painting reaches .8 under the border on every side, so its edges stay hidden. Its
        // pattern gets the picture's own coordinates, the same that the neck below uses.
        picture.Add(new Surface(Vector3.One) { Emission = .2f, Pattern = static p => Rgb(GetPondColor(p.X, p.Z)) },
            Block(V(2, .4, 2), V(wide - 2, 1.2, tall - 2), .1));

        // The neck begins in the painted body.
        var down = Cloth.Felt(0xFFFAF0);
        // The start at x 14 and z 9 lies inside the ellipse that GetPondColor paints, in the same
        // white and behind the painted surface, so no joint shows. Each rod begins at the point
        // and radius where the one before ends. If the painted body moves, this has to follow.
        picture.Add(down, Blend(1,
            BentRod(V(14, .6, 9), V(17, 6.4, 7), V(17.4, 4.8, 13.6), 2.1, 1.7),
            BentRod(V(17.4, 4.8, 13.6), V(17.6, 3.8, 17), V(17.2, 4.8, 18.4), 1.7, 1.7),
            Egg(V(17, 5, 18.8), V(2.5, 2.8, 2.4))));
        picture.Add(Surfaces.Painted(0xF59A3E), Rod(V(17, 7, 18.4), V(17, 9.4, 17.6), 1.3, .7));
        foreach (var side in new[] { -1, 1 })
            picture.Add(Surfaces.Ink, Egg(V(17 + side * 2.2, 4.8, 19.4), V(.4, .65, .65)));
        // The ring's inner radius is .9 and the neck's about 1.7, so the scarf sits tight. Its two
        // ends hang to different heights, 4.6 and 7.
        picture.Add(Cloth.Knitted(0xE4556A),
            Ring(Vector3.Zero, 2, 1.1).Turn(Vector3.UnitX, -8).Move(17.5, 4.8, 12.8),
            Parts.Sheet(17.4, 20.2, V(0, 6.6, 12.6), V(0, 8, 10), V(0, 7, 4.6), .6),
            Parts.Sheet(14.6, 17.2, V(0, 6.8, 12.4), V(0, 7.8, 10), V(0, 7.2, 7), .6));
        return picture;
    }

    /// <summary>
    /// Tests go from the nearest thing to the farthest, and the first match wins: goose, reeds,
    /// water, two banks, sky. Moving a test changes what covers what.
    /// </summary>
    static uint GetPondColor(float x, float z)
    {
        // The goose's body, its tail, and a line for its wing
        float dx = (x - 10.6f) / 6.2f, dz = (z - 8.4f) / 2.7f;
        // The body is an ellipse around (10.6, 8.4). The tail is a wedge whose upper edge falls
        // from 11.6 at x 4.2 to about 9.4 at x 7. The wing is the lower arc of a smaller ellipse,
        // drawn only where the body is.
        if (dx * dx + dz * dz < 1 || x is > 4.2f and < 7 && z > 8.4f && z < 11.6f - (x - 4.2f) * .8f)
            return new Vector2((x - 9.4f) / 3.2f, (z - 9) / 1.3f).Length() is > .85f and < 1 && z < 9.4f ? 0xDCCBC0u : 0xFFFAF0u;
        // A stalk .52 wide stands every 1.7 units, and z * .12 makes it lean. At z 5, x 20.6 gives
        // 21.2 % 1.7 = .8, the middle of a stalk. The sine varies the tops between 11 and 15.
        if (x > 19 && MathF.Abs((x + z * .12f) % 1.7f - .8f) < .26f && z < 13 + 2 * MathF.Sin(x * 3))
            return 0x4E9A62;
        // The inner sine bends the light ripples so that they aren't straight lines.
        if (z < 9.6f)
            return MathF.Sin(z * 2.6f + MathF.Sin(x * .7f)) > .8f ? 0xBFE6F2u : 0x6DB5DAu;
        return z < 11.6f + MathF.Sin(x * .5f) ? 0x8CC98Au : z < 13.6f + MathF.Sin(x * .42f + 2) ? 0xB5DEA6u : 0xFDE6C4u;
    }

    /// <summary>
    /// A window with a view of a tree house, from which a rope leads to a basket on the sill. Somebody reads there, at night by lamplight.
    /// </summary>
    public static Model3D TreeHouseWindow()
    {
        // Day and night use the same method, so shapes stay equal and only colors and the glow of
        // the room differ.
        var window = TreeHouseWindow(static color => color, isNight: false);
        window.AtNight = TreeHouseWindow(NightDimming.Dim, isNight: true);
        return window;
    }

    /// <summary>
    /// Only the scenery goes through dimAtNight. The frame, the shutters and the basket keep their
    /// colors in both versions.
    /// </summary>
    static Model3D TreeHouseWindow(Func<Vector3, Vector3> dimAtNight, bool isNight)
    {
        // The shutters are 5.2 wide and stand at 0 and 32.8, so the whole window is 38 wide, as
        // given to OnWall.
        const float left = 6, right = 32, tall = 28;
        var window = Model3D.OnWall(105009, SubTab.Window, 38, 7);
        // The view shares the window's x and z, but its y is 1 less. The rope's start at y 2.8 is
        // therefore 1.8 in the view, within the floor of the tree house.
        window.Put(View(left, right, tall, dimAtNight, isNight), V(0, 1, 0));
        var frame = Surfaces.Painted(0xFFFAF0) with { Emission = .1f };
        window.Add(frame,
            Block(V(left - 1, 0, 0), V(left + 1, 1.9, tall), .5), Block(V(right - 1, 0, 0), V(right + 1, 1.9, tall), .5),
            Block(V(left - 1, 0, tall - 2), V(right + 1, 1.9, tall), .5), Block(V(left - 2, 0, -1.2), V(right + 2, 6.9, .8), .6));
        var shutter = Surfaces.Painted(0x5FA9A0) with { Grain = static p => .2f * MathF.Sin(p.Z * 3.4f) };
        foreach (var x in new[] { 0, right + .8f })
            window.Add(shutter, Block(V(x, 0, 0), V(x + 5.2, 1.4, tall - .4), .6));
        // The rope leads from the tree house over a hook to the basket.
        var hook = V(left + 2.6, 4, 23);
        window.Add(Wood.Honey, Rod(V(left, 1, 23), hook, .5));
        // The rope hangs down 14.6 from 23 to 8.4, the top of the basket's handle: .8 for the
        // sill, 4.8 for the handle's center and 2.8 for its radius.
        window.Add(Surfaces.Paper, BentRod(V(13.4, 2.8, 8.4), V(10.2, 3.4, 11), hook, .26, .26), Rod(hook, hook - V(0, 0, 14.6), .26));
        // Has the same x as the hook, so that the rope hangs straight. The height of .8 is the top
        // of the sill.
        return window.Put(CherryBasket(), V(left + 2.6, 3.8, .8));
    }

    /// <summary>Creates the landscape behind the window: hills, and a cherry tree with a house in it.</summary>
    static Model3D View(float left, float right, float tall, Func<Vector3, Vector3> dimAtNight, bool isNight)
    {
        // Dims the base color only. A surface that gets a Pattern has to dim the colors in it as
        // well, as the landscape does next.
        Surface Outside(uint hex) => new(dimAtNight(Rgb(hex))) { Emission = .3f };
        var view = Model3D.Part();
        // The tree stands out in front of the frame, so it ends before the frame begins.
        var pane = Block(V(left + 1.6, 0, .4), V(right - 1.6, 1.2, tall - 2), .05);
        view.Add(Outside(0xFFFFFF) with { Pattern = p => dimAtNight(GetLandscapeColor(p.X, p.Z)) },
            Block(V(left, 0, .4), V(right, .3, tall - 1), .05));
        view.Add(Outside(0xA9744E), Both(pane, Blend(.5,
            Rod(V(23, .5, 0), V(22.4, .5, 9), 2.9, 2.3), BentRod(V(23, .6, 4), V(28, .6, 6), V(29.2, .6, 15), 1.3, .8)), .5));
        // The centers form an arch from the lower left over the top to the lower right, which
        // leaves the middle free for the house. The puffs are flat, as the pane is only 1.2 deep.
        Vector3[] crown = [V(11.4, .4, 17.4), V(12, .4, 22), V(16, .4, 24.6), V(21.4, .4, 25.4), V(26.4, .4, 24.4), V(29.6, .4, 20.6), V(30, .4, 16)];
        view.Add(Outside(0x6DB96B) with { Grain = static p => .3f * Noise(p * 1.6f) },
            Both(pane, Blend(.8, [.. crown.Select(static puff => Egg(puff, V(3.9, .9, 3.5)))]), .1));
        view.Add(Outside(0xE8505E), Ball(V(11.6, 1.3, 16.6), .8), Ball(V(13.4, 1.3, 21.4), .8), Ball(V(16.6, 1.3, 23.4), .8),
            Ball(V(25.4, 1.3, 23), .8), Ball(V(28.4, 1.3, 20.6), .8), Ball(V(29, 1.3, 15.6), .8));

        view.Add(Outside(0xC98B58), Block(V(12.4, .3, 7.4), V(28.6, 2.2, 8.8), .3));
        // Makes a groove between boards at multiples of 1.7: at x 17 the value is -.2, and at
        // 17.85, the middle of a board, it is 0.
        view.Add(Outside(0xE3B078) with { Grain = static p => -.2f * SmoothStep(.4f, .5f, MathF.Abs(p.X / 1.7f - MathF.Floor(p.X / 1.7f) - .5f)) },
            Block(V(13.8, .3, 8.6), V(27.2, 1.2, 18.6), .2));
        view.Add(Outside(0xE8656A), Slab(new(P(-8.4, 0), P(8.4, 0), P(0, 5.6)), 1.6, .5).Move(20.5, 1.3, 17.9));
        // The inner block rises past the outer one, so only the sides and the bottom remain. The
        // roof covers the open top.
        view.Add(Outside(0xFFF3DF), Cut(Block(V(14.9, .4, 9), V(26.1, 1.8, 18.4), .3), Block(V(15.7, 0, 9.8), V(25.3, 3, 18.8), .3), .1));
        var ladder = Outside(0xF0C58E);
        view.Add(ladder, Rod(V(15, 1.4, 1), V(15.8, 1.9, 8.4), .36), Rod(V(18.6, 1.4, 1), V(19.2, 1.9, 8.4), .36));
        // The small steps in x and y let the rungs follow the rails, which lean to the right and
        // forwards.
        for (var i = 0; i < 3; i++)
            view.Add(ladder, Rod(V(15.3 + i * .24, 1.5 + i * .1, 2.6 + i * 2), V(18.8 + i * .2, 1.5 + i * .1, 2.6 + i * 2), .32));

        // The room has the same colors by day and at night, so that rain and snow don't cover its light.
        view.Add(new Surface(Vector3.One)
        {
            Emission = isNight ? .8f : .1f,
            Pattern = static p => Vector3.Lerp(Rgb(0xFFEFA6), Rgb(0xF9B550), new Vector2(p.X - 20.5f, p.Z - 14).Length() / 6.5f),
        }, Block(V(15.4, .4, 9.4), V(25.6, 1.3, 18.4), .1));
        // Stands on the upper edge of the opening's bottom bar at 9.8, in the middle of the room
        // and in front of its glowing wall.
        return view.Put(Reader(), V(20.5, 1.3, 9.8));
    }

    /// <summary>A child behind an open book. The origin is below the book's spine.</summary>
    static Model3D Reader()
    {
        // The head is built in thin layers, each a little further forward: hair, face, cheeks,
        // then eyes and mouth.
        var reader = Model3D.Part();
        reader.Add(Surfaces.Painted(0x9A5638), Egg(V(0, 0, 4.9), V(2.8, .5, 2.6)), Ball(V(-2.7, 0, 6.4), 1), Ball(V(2.7, 0, 6.4), 1));
        reader.Add(Surfaces.Painted(0xFFD3AC), Egg(V(0, .3, 4.4), V(2.4, .6, 2.2)));
        reader.Add(Surfaces.Painted(0xF9A08C), Egg(V(-1.5, .75, 3.9), V(.5, .2, .4)), Egg(V(1.5, .75, 3.9), V(.5, .2, .4)));
        reader.Add(Surfaces.Ink, Egg(V(-.9, .9, 4.8), V(.36, .2, .48)), Egg(V(.9, .9, 4.8), V(.36, .2, .48)),
            BentRod(V(-.6, .95, 3.8), V(0, .95, 3.1), V(.6, .95, 3.8), .17, .17));
        // The halves tilt in opposite directions and overlap at the spine, so no gap shows. The
        // covers lie in front of the pages, because the child reads from behind.
        foreach (var side in new[] { -1, 1 })
        {
            reader.Add(Surfaces.Paper, Block(V(-1.9, .7, .2), V(1.9, 1.1, 2.5), .1).Turn(Vector3.UnitY, side * -9).Move(side * 1.75, 0, 0));
            reader.Add(Surfaces.Painted(0xE4556A), Block(V(-2, 1, -.2), V(2, 1.4, 2), .2).Turn(Vector3.UnitY, side * -9).Move(side * 1.75, 0, 0));
        }
        return reader;
    }

    /// <summary>
    /// The first match wins, from the sand at the bottom over two hills to the sky. The sky's color
    /// is halfway through its change at z 18.
    /// </summary>
    static Vector3 GetLandscapeColor(float x, float z) =>
        z < 2.6f + .5f * MathF.Sin(x * .4f) ? Rgb(0xF8E6C0)
        : z < 5 + MathF.Sin(x * .3f + 1) ? Rgb(0x8CCB84)
        : z < 8.4f + 1.4f * MathF.Sin(x * .24f) ? Rgb(0xB2DDA6)
        : Vector3.Lerp(Rgb(0xD6F0FB), Rgb(0x86C5F2), (z - 8) / 20);

    /// <summary>
    /// The origin is in the middle of the bottom. The handle is a complete ring whose lower part
    /// vanishes in the basket, and its top at 7.6 is where the rope ends.
    /// </summary>
    static Model3D CherryBasket()
    {
        var basket = Model3D.Part();
        basket.Add(Surfaces.Wicker(0xDDA868), Cut(Lathe(Vector3.Zero, .4, (2.3, 0), (3, 3.4)), Lathe(V(0, 0, .8), .2, (1.8, 0), (2.5, 4)), .3),
            Ring(Vector3.Zero, 2.8, .4).Turn(Vector3.UnitX, 90).Move(0, 0, 4.8), Ring(V(0, 0, 3.3), 2.8, .45));
        basket.Add(Surfaces.China(0xE23E50), Ball(V(-1.2, .6, 3.6), 1.7), Ball(V(1.4, .9, 3.8), 1.7));
        // Both stems end in the same point, which makes the cherries a pair.
        basket.Add(Surfaces.Leaf(0x5FA86A),
            BentRod(V(-1.2, .6, 5), V(-.8, 1, 7), V(.6, .8, 7.6), .22, .22),
            BentRod(V(1.4, .9, 5.2), V(1.4, 1, 7), V(.6, .8, 7.6), .22, .22));
        return basket;
    }
}
