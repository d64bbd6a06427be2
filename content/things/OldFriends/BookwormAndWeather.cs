/*
 * Builds a bookshelf with a worm in it and a cabinet of weather jars. Each public method creates a
 * model on the floor and fills it with parts that private methods model around an origin of their
 * own, except the worm, which is built at the place it is given. Numbers are shared between steps:
 * the tunnel, the paper color around it and the worm use one height, and the cabinet's
 * compartments serve both to cut the body and to color it. A change to one measure therefore often
 * needs a look at the steps after it.
 */
namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class BookwormAndWeather
{
    /// <summary>A bookshelf. A worm with glasses lives in a tunnel through three of its books.</summary>
    public static Model3D BookwormShelf()
    {
        // The eaves are the height at which the sides end and the roof begins.
        const float wide = 26, middle = wide / 2, eaves = 32.6f;
        var shelf = Model3D.OnFloor(105003, SubTab.Shelf, 26, 12);
        shelf.IsAlwaysOn = true;
        var stars = SurfacePatterns.Stars(SurfacePatterns.Plain(0x5E8FBF), 0xFFE3A0, 5, 1.2f);
        shelf.Add(Surfaces.Painted(0x5E8FBF) with { Pattern = p => stars(p.X, p.Z) }, Block(V(.8, .2, 1), V(wide - .8, 1.2, eaves), .2));
        foreach (var x in new[] { 0, wide - 1.6f })
            shelf.Add(Wood.Upright(Wood.Honey), Block(V(x, 0, 0), V(x + 1.6, 8.6, eaves), .6));
        // Each board is 1.4 thick, so the upper sides are at 2.2, 13.4, 26.6 and 32.8. The books
        // below are placed by these heights, and the top board reaches .2 into the roof.
        foreach (var z in new[] { .8f, 12, 25.2f, eaves - 1.2f })
            shelf.Add(Wood.Honey, Block(V(.6, 0, z), V(wide - .6, 8.8, z + 1.4), .5));
        shelf.Put(BookRoof(), V(middle, 0, eaves));

        var row = Model3D.Part();
        // The row is a part of its own so that it can be enlarged. 16.2 units times 1.38 make
        // 22.4, which fits between the sides, 22.8 apart.
        row.AddBooks(0, 16.2f, 0, 17);
        shelf.Put(row, V(1.9, -.4, 2.2), 1.38);
        shelf.AddBookPile(V(4.6, 4.8, 26.4), 3);
        shelf.AddBooks(9, 23.8f, 26.4f, 31);

        const float hole = 18.4f;
        // The tunnel has a radius of 4 around x 13, so it spans 9 to 17 and meets only the second,
        // third and fourth book.
        var (tunnel, paper) = (Rod(V(middle, 0, hole), V(middle, 12, hole), 4), Rgb(0xFFF3DC));
        foreach (var (i, cover) in new uint[] { 0xF3C65B, 0xEF8F9E, 0x7CCBB5, 0xB79AD6, 0xF0905E }.Index())
        {
            // Both variables belong to one pass of the loop, so each Pattern keeps the color of
            // its own book. Declared outside the loop, they would give all books the last color.
            var (x, color) = (1.8f + i * 4.5f, Rgb(cover));
            // Points within .5 of the tunnel get the color of paper, which covers its wall and a
            // thin rim on the covers. The term i * 7 % 3 gives 0, 1, 2, 0, 1, so the books are
            // 23.8, 24.3, 24.8, 23.8 and 24.3 high.
            shelf.Add(Surfaces.Painted(cover) with { Gloss = .2f, Pattern = p => tunnel.Distance(p) < .5f ? paper : color },
                Cut(Block(V(x, 1.2, 13.4), V(x + 4.4, 8.2, 23.8f + i * 7 % 3 * .5f), .7), tunnel, .4));
            // Only the outer books have bands, since those at 15 and 21 would cross the hole,
            // which spans 14.4 to 22.4.
            if (i is 0 or 4)
                shelf.Add(Surfaces.Gold, Block(V(x + .4, 8, 15), V(x + 4, 8.4, 16), .1), Block(V(x + .4, 8, 21), V(x + 4, 8.4, 22), .1));
        }
        // Closes the tunnel at y 3. Without it, the starry back panel would show through the hole.
        shelf.Add(new Surface(Rgb(0x6B4038)), Block(V(8, 1, 14), V(18, 3, 24), .1));
        // A bookmark is the worm's doormat.
        shelf.Add(Cloth.Felt(0xE2606C), Cut(
            Parts.Sheet(middle - 2.3, middle + 2.3, V(0, 4, 14.8), V(0, 9.8, 15.4), V(0, 9.5, 7.4), .35),
            Slab(new(P(-1.9, -2), P(1.9, -2), P(0, 2)), 9, 0).Move(middle, 9, 8), .1));
        // The worm rests until 8, has ducked by .8 at 9.4, stays down until 10.8 and is up again
        // at 12.
        return shelf.Add(MovingPart.Slide(Worm(V(middle, 8.2, hole)), V(0, -.3, -.8), (0, 0), (8, 0), (9.4, 1), (10.8, 1), (12, 0)));
    }

    /// <summary>An open book that lies on its pages, as a roof. Its origin is in the middle of the back edge.</summary>
    static Model3D BookRoof()
    {
        var (leather, gold) = (Rgb(0xE2606C), Rgb(0xF6CB62));
        var cover = Surfaces.Painted(0xE2606C) with
        {
            Gloss = .4f,
            Pattern = p =>
            {
                // The absolute value of x folds both covers onto one. The larger of the two shares
                // has rectangles as contours, so the test around .74 draws a gold frame on each
                // cover.
                var outward = MathF.Max(MathF.Abs(p.Y - 4.6f) / 4.7f, MathF.Abs(MathF.Abs(p.X) - 6.6f) / 6.4f);
                return MathF.Abs(outward - .74f) < .05f ? gold : leather;
            },
        };
        var roof = Model3D.Part();
        // The factor .42 is about the tangent of 23 degrees, the tilt of the covers, so the lines
        // of the pages run parallel to them.
        roof.Add(Surfaces.Paper with { Grain = static p => .1f * MathF.Sin((p.Z + MathF.Abs(p.X) * .42f) * 9) },
            Slab(new(P(-12.4, 0), P(12.4, 0), P(.4, 5.8), P(-.4, 5.8)), 8, .3).Move(0, 4.4, 0));
        foreach (var side in new[] { -1, 1 })
            roof.Add(cover, Block(V(-7.4, -.2, -.6), V(7.4, 9.4, .7), .5).Turn(Vector3.UnitY, side * 23).Move(side * 6.7, 0, 3.5));
        // The tilted covers meet at about 3.5 + 6.7 * .42 = 6.3, and the spine covers that joint.
        return roof.Add(Surfaces.Gold, Rod(V(0, .3, 6.4), V(0, 8.9, 6.4), .8));
    }

    /// <summary>
    /// The given point is the mouth of the tunnel. The body starts 4 behind it, bends out and down,
    /// and rises to the head.
    /// </summary>
    static Model3D Worm(Vector3 at)
    {
        var worm = Model3D.Part();
        var (skin, ring, head) = (Rgb(0xC9E86E), Rgb(0x8FC44A), at + V(0, 1.5, 4.6));
        // Rings appear only more than 2 below the head's center, which keeps the face plain.
        worm.Add(Cloth.Felt(0xC9E86E) with { Pattern = p => p.Z < head.Z - 2 && MathF.Sin(p.Z * 3.6f) > .3f ? ring : skin },
            Blend(.6, BentRod(at - V(0, 4, 2), at + V(0, 4, -4.4), head, 1.9, 1.8), Ball(head, 2.6)));
        foreach (var side in new[] { -1, 1 })
        {
            var eye = head + V(side * 1.4, 1.9, .6);
            worm.Add(Surfaces.Paper, Egg(eye, V(1.2, .8, 1.2))).Add(Surfaces.Ink, Ball(eye + V(0, .55, 0), .58));
            worm.Add(Surfaces.Painted(0x4B4FA8), Ring(Vector3.Zero, 1.4, .34).Turn(Vector3.UnitX, 90).Move(eye + V(0, .5, 0)));
        }
        return worm.Add(Surfaces.Ink, BentRod(head + V(-.8, 2.3, -1.1), head + V(0, 2.8, -2), head + V(.8, 2.3, -1.1), .2, .2));
    }

    /// <summary>A cabinet with four large jars that contain a rainbow, a cloud, a sunbeam and some winter.</summary>
    public static Model3D WeatherCabinet()
    {
        // The light and the snow belong to the two lower jars, the sunbeam on the left and the
        // snowman on the right, and have to move with them.
        var cabinet = Model3D.OnFloor(105007, SubTab.Cabinet, 26, 11).AddLight(7, 9, 9.4, reach: 18).AddEffect("Snow", 18.8, 6.4, 9.4, size: .75);
        foreach (var x in new[] { 5, 21 })
            foreach (var y in new[] { 2, 7.4f })
                cabinet.Add(Surfaces.Gold, Ball(V(x, y, 1.3), 1.3));
        var compartments = new Shape[4];
        // The remainder picks the column and the whole-number division the row: i = 3 gives x from
        // 13.4 and z from 17.4. The depth of 20 goes far past the front, so the compartments are
        // open there.
        for (var i = 0; i < 4; i++)
            compartments[i] = Block(V(1.6 + i % 2 * 11.8, 1.4, 3.4 + i / 2 * 14), V(12.6 + i % 2 * 11.8, 20, 16.2 + i / 2 * 14), 3);
        var inner = Blend(.05, compartments);
        var (low, high, paper, white) = (Rgb(0x8CC0EE), Rgb(0x4F68C0), Rgb(0xFFF0D2), Rgb(0xFFFBF4));
        // Ignores across, but needs it to fit the signature that Scattered takes.
        Vector3 Sky(float across, float up) => Vector3.Lerp(low, high, up / 32);
        // A cloud is three circles. The signs differ, yet both smaller circles lie .4 below the
        // middle one, at 1.7 to either side. Null leaves the sky as it is.
        var cloudySky = SurfacePatterns.Scattered(Sky, 8.6f, 9, (off, _) =>
            off.Length() < 1.6f || (off - new Vector2(1.7f, -.4f)).Length() < 1.1f || (off + new Vector2(1.7f, .4f)).Length() < 1.1f ? white : null);
        // The order of the tests matters: surfaces next to a compartment are paper first, then
        // clouds go on the back only, and the rest is plain sky.
        cabinet.Add(Surfaces.Painted(0x5F7FC6) with
        {
            Pattern = p => inner.Distance(p) < .25f ? paper : p.Y < .8f && p.Z is > 7 and < 29.5f ? cloudySky(p.X, p.Z) : Sky(p.X, p.Z),
        }, Cut(Slab(Rounded(13, 15.6, .4), 6.6, 1).Move(13, 3.4, 17.4), inner, .4));
        foreach (var z in new[] { 2.4f, 16.4f })
            cabinet.Add(Surfaces.Painted(0xFFF6E4), Slab(Rounded(12, 5, .35), 1.9, .8).Turn(Vector3.UnitX, 90).Move(13, 5.8, z + .6));
        cabinet.Add(Cloth.Felt(0xFFFBF4), Blend(.8,
            Egg(V(6.4, 4.4, 32), V(4, 3.8, 2.4)), Ball(V(10.4, 4, 33.8), 3.6), Ball(V(15.8, 4, 34.4), 4), Egg(V(20, 4.4, 32.4), V(3.8, 3.8, 2.8))));

        // Put returns the jar, so its contents are placed in the jar's coordinates and travel with
        // it into the compartment.
        cabinet.Put(Jar(0xBFE0F6, 0xE9656B).Put(Rainbow(), V(0, .3, .8), 1.05), V(7.2, 6, 18.2));
        cabinet.Put(Jar(0x9CC4EC, 0xF3C65B).Put(RainCloud(), V(0, .6, -.1), 1.1), V(18.8, 6, 18.2));
        cabinet.Put(Jar(0xFFE08A, 0xF0905E).Put(Sunbeam(), V(0, .6, .2), 1.1), V(7.2, 6, 4.2));
        cabinet.Put(Jar(0xC4C0F2, 0x7CCBB5).Put(Snowman(), V(0, .3, .8), 1.05), V(18.8, 6, 4.2));
        return cabinet;
    }

    /// <summary>Creates a jar, 11 units high. The renderer doesn't support transparency, so only the back of the glass is there.</summary>
    static Model3D Jar(uint glass, uint lid)
    {
        var jar = Model3D.Part();
        var shine = Surfaces.Lampshade(glass, .3f) with { Gloss = 1.6f, Roughness = .08f };
        var round = Lathe(Vector3.Zero, .6, (4.4, 0), (4.6, 1), (4.6, 7.4), (3.6, 9));
        // The block takes away everything in front of y -2.4 and above .8, which leaves a base and
        // a back. The ring keeps the neck whole under the lid.
        jar.Add(shine, Cut(round, Block(V(-6, -2.4, .8), V(6, 6, 12), .3), .2), Ring(V(0, 0, 8.9), 3.6, .4));
        return jar.Add(Surfaces.Painted(lid), Drum(V(0, 0, 9), 4, 1.5, .5)).Add(Surfaces.Gold, Ball(V(0, 0, 10.9), .8));
    }

    static Model3D Rainbow()
    {
        var rainbow = Model3D.Part();
        // The radius shrinks by .62 per band while a band is .84 thick, so they overlap without
        // gaps. The rings are complete, and the clouds stand in front of their lower halves.
        foreach (var (i, color) in new uint[] { 0xEE5F6C, 0xF9B04A, 0xFBE07A, 0x6CC08A, 0x5E8FE0 }.Index())
            rainbow.Add(Surfaces.Painted(color), Ring(Vector3.Zero, 3.6 - i * .62, .42).Turn(Vector3.UnitX, 90).Move(0, 0, 2.8));
        return rainbow.Add(Cloth.Felt(0xFFFBF4), Blend(.4, Ball(V(-2.2, .4, 1.3), 1.7), Ball(V(.2, .8, 1), 1.5), Ball(V(2.3, .4, 1.3), 1.6)));
    }

    static Model3D RainCloud()
    {
        var cloud = Model3D.Part();
        cloud.Add(Cloth.Felt(0xFFFBF4), Blend(.4, Ball(V(-1.9, 0, 5.4), 1.7), Ball(V(.2, 0, 6), 2.2), Ball(V(2.1, 0, 5.2), 1.6)));
        for (var i = 0; i < 5; i++)
            cloud.Add(Surfaces.China(0x3F7FD0), Egg(V((i - 2) * 1.2, .4, i % 2 == 0 ? 2.6 : 1.4), V(.5, .5, .9)));
        return cloud;
    }

    static Model3D Sunbeam()
    {
        var sun = Model3D.Part().Add(Surfaces.Lampshade(0xFFB53C), Ball(V(0, 0, 4), 2));
        // Each ray is turned around the origin before it moves up to the sun's center. In the
        // other order it would circle the jar's floor. Eight steps of 45 degrees close the circle.
        for (var i = 0; i < 8; i++)
            sun.Add(Surfaces.Painted(0xF59A3E), Rod(V(0, 0, 2.5), V(0, 0, 3.3), .5).Turn(Vector3.UnitY, i * 45).Move(0, 0, 4));
        return sun;
    }

    /// <summary>
    /// The flat egg is the snow on the ground. The scarf at 3.9 covers the joint of the two balls,
    /// which overlap from 3.6 to 4.5.
    /// </summary>
    static Model3D Snowman() => Model3D.Part()
        .Add(Cloth.Felt(0xFFFBF4), Egg(V(0, 0, 0), V(4, 4, 1)), Ball(V(0, 0, 2.4), 2.1), Ball(V(0, .2, 5.2), 1.6))
        .Add(Surfaces.Painted(0xF08A3C), Rod(V(0, 1.7, 5.1), V(0, 3, 4.9), .42, .2))
        .Add(Surfaces.Ink, Ball(V(-.65, 1.55, 5.7), .3), Ball(V(.65, 1.55, 5.7), .3))
        .Add(Cloth.Knitted(0xE4556A), Ring(V(0, .1, 3.9), 1.4, .55), Drum(V(0, .1, 6.3), 1.2, 1.2, .4));
}
