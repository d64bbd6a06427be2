/*
 * Builds a cloud-shaped wall shelf with a moon and a bear below it, and a bed whose quilt is a
 * landscape. MoonOnString places its figures with coordinates that depend on the moon's shape.
 * HillsOfQuilt raises the quilt into hills, has it colored by Fields, and calls AddHouse for each
 * house of the village on top. Several surfaces get their colors from functions of the position,
 * so moving a shape can also change its colors.
 */
namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class MoonAndHills
{
    /// <summary>A wall shelf in the shape of a cloud. A bear with a star sits on the moon that hangs below it.</summary>
    public static Model3D MoonOnString()
    {
        const float wide = 26, top = 26;
        var shelf = Model3D.OnWall(105005, SubTab.WallShelf, 26, 8).AddTopSurface(top).AddLight(9, 6, 9, reach: 20);
        // Odd puffs are taller and sit lower than even ones, which gives the cloud a wavy lower
        // edge.
        var cloud = new Shape[7];
        for (var i = 0; i < 7; i++)
            cloud[i] = Egg(V(3.1 + i * 3.3, 4.2, 23.2 - i % 2 * .5), V(3, 4.2, 2.5 + i % 2 * .7));
        // The block cuts the cloud flat at height 25, inside the board that begins at 24.4, and
        // keeps the blended puffs from reaching into the wall.
        shelf.Add(Cloth.Felt(0xFFF9F0), Both(Blend(1, cloud), Block(V(0, 0, 0), V(wide, 8.4, 25), 0), .1));
        var stars = SurfacePatterns.Stars(SurfacePatterns.Plain(0x7C9BE6), 0xFFEDB0, 5.2f, 1.1f);
        // On the top, the stars follow x and y. Further down, the second coordinate stays 0, so
        // the color there changes with x only.
        shelf.Add(Surfaces.Painted(0x7C9BE6) with { Pattern = p => stars(p.X, p.Z > top - .2f ? p.Y + 1 : 0) },
            Block(V(0, 0, top - 1.6), V(wide, 7.8, top), .7));

        var moon = V(11.4, 4, 10.4);
        shelf.Add(Surfaces.Paper,
            Rod(V(9, 4, 18), V(9, 4, 23), .36), Rod(V(20.4, 4, 9.6), V(20.4, 4, 23), .36), Rod(V(24, 4, 15), V(24, 4, 23), .3));
        shelf.Add(Surfaces.Gold, Slab(Star(2), 1, .4).Move(24, 4, 14));
        // The rod is longer than the moon is deep, so it cuts right through. As it is shifted to
        // the upper right, it leaves a crescent that is open there.
        shelf.Add(Surfaces.Lampshade(0xFFDD82),
            Cut(Egg(moon, V(9.2, 3, 9.2)), Rod(moon + V(2.7, -9, 3.2), moon + V(2.7, 9, 3.2), 7.3), 1));
        // Solves the moon's ellipsoid for y, to find its front surface. Points must be less than
        // 9.2 from the center, since the root of a negative number is NaN, and outside the cut,
        // which isn't considered here.
        Vector3 OnMoon(float x, float z) => V(x, moon.Y + 3 * MathF.Sqrt(1 - new Vector2(x - moon.X, z - moon.Z).LengthSquared() / (9.2f * 9.2f)), z);
        shelf.Add(Surfaces.Ink, BentRod(OnMoon(5.9f, 8.4f), OnMoon(7.1f, 6.2f), OnMoon(8.4f, 7.4f), .34, .34))
            .Add(Cloth.Felt(0xF9A88C), Egg(OnMoon(9.2f, 4.4f), V(1.1, .35, .8)));

        var plush = Cloth.Felt(0xB97F58);
        // The bear's parts are all offsets from this point. At x = 15.6, the inner edge of the
        // crescent is at about 6.5, so the bear sinks into it a little.
        var (pale, bear) = (Cloth.Felt(0xF6DDBB), V(15.6, 4.4, 6));
        shelf.Add(plush,
            Egg(bear + V(0, 0, 2.2), V(2.4, 2.1, 2.7)), Egg(bear + V(.3, .3, 6.6), V(2.5, 2.2, 2.2)),
            Ball(bear + V(-1.7, 0, 8.5), .95), Ball(bear + V(2.3, 0, 8.5), .95),
            Egg(bear + V(-1.6, 2.1, .6), V(1.1, 1.6, 1.1)), Egg(bear + V(1.7, 2.1, .6), V(1.1, 1.6, 1.1)),
            BentRod(bear + V(-1.8, .4, 3.8), bear + V(-2.8, 2, 2.8), bear + V(-1.3, 3, 2.6), 1, .8),
            BentRod(bear + V(1.8, .4, 3.8), bear + V(2.8, 2, 2.8), bear + V(1.3, 3, 2.6), 1, .8));
        shelf.Add(Surfaces.Gold, Slab(Star(1.9), 1, .4).Move(bear + V(0, 2.6, 3)));
        shelf.Add(pale, Egg(bear + V(.3, 2.1, 5.9), V(1.2, .8, .9)),
            Egg(bear + V(-1.6, 3.5, .8), V(.7, .3, .7)), Egg(bear + V(1.7, 3.5, .8), V(.7, .3, .7)));
        // The head is shifted by .3, so the eyes at -.6 and 1.2 are centered on .3 too.
        shelf.Add(Surfaces.Ink, Ball(bear + V(.3, 2.9, 6.2), .38), Ball(bear + V(-.6, 2.2, 7.3), .36), Ball(bear + V(1.2, 2.2, 7.3), .36));
        return shelf;
    }

    /// <summary>A bed whose patchwork quilt is a landscape with fields, a river, and a village at its foot.</summary>
    public static Model3D HillsOfQuilt()
    {
        const float wide = 32, length = 44, x = wide / 2;
        var bed = Model3D.OnFloor(105006, SubTab.Bed, 32, 44).Sit(x, 21, 12.6).AddLight(x, 41, 15, reach: 18);
        bed.Add(Wood.Honey, Block(V(1, 1, 3), V(wide - 1, length - 1, 8.6), 1));
        foreach (var px in new[] { 3.4, wide - 3.4 })
            foreach (var py in new[] { 3.4, length - 3.4 })
                bed.Add(Wood.Honey, Lathe(V(px, py, 0), .4, (1.5, 0), (2, 4)));
        // The headboard is the sky at sunrise. Its back is the sky at night.
        var (low, high) = (Rgb(0xFFE3B8), Rgb(0x7DB9EC));
        var night = SurfacePatterns.Stars(SurfacePatterns.Plain(0x5F74C8), 0xFFE9A8, 6, 1.4f);
        bed.Add(Surfaces.Painted(0x8FC4EC) with { Pattern = p => p.Y < .9f ? night(p.X, p.Z) : Vector3.Lerp(low, high, SmoothStep(12, 24, p.Z)) },
            Both(Slab(Rounded(15.6, 23, .7), 2.6, .9).Move(x, 1.7, 4), Block(V(0, 0, 4), V(wide, 9, 30), .5), .3));
        bed.Add(Surfaces.China(0xFFB84A) with { Gloss = .8f }, Drum(Vector3.Zero, 6, 1.6, .7).Turn(Vector3.UnitX, -90).Move(x, 2.6, 15.6));
        // Seven rays from -75 to 75 degrees. They are turned around the origin first and then
        // moved to the center of the sun.
        for (var i = -3; i <= 3; i++)
            bed.Add(Surfaces.Gold, Rod(V(0, 0, 7.4), V(0, 0, 9.4), .7).Turn(Vector3.UnitY, i * 25).Move(x, 3.2, 15.6));
        bed.Add(Cloth.Felt(0xDCEFFA), Block(V(2, 2.6, 7.6), V(wide - 2, length - 3, 12), 1.8));
        foreach (var px in new[] { 9.4, wide - 9.4 })
            bed.Add(Cloth.Felt(0xFFFCF6), Blend(.8,
                Egg(V(px, 8, 13), V(6, 4, 2)), Ball(V(px - 3, 7, 13.6), 2.5), Ball(V(px + .6, 6.4, 14.2), 2.9), Ball(V(px + 3.6, 7.4, 13.4), 2.3)));

        var (from, to) = (V(.8, 13.6, 5.6), V(wide - .8, length - .4, 13));
        // The height stays between -.1 and 2, the number that is also passed to Emboss. The last
        // term raises the foot of the bed, where the village stands.
        var hills = Emboss(Block(from, to, 2.2), 2,
            p => .5f + .6f * MathF.Sin(p.X * .42f + 1) * MathF.Sin(p.Y * .36f) + .9f * SmoothStep(34, 42, p.Y));
        bed.Add(Cloth.Spread(Fields, from, to), hills);
        // The heights of the houses are set by hand to match the hills. Their walls begin below
        // the given point, so small differences don't leave a gap.
        AddHouse(bed, V(5, 40.4, 14.2), 1.2, 0xE8656A, 0xFFF3DF);
        AddHouse(bed, V(12.2, 41, 14.4), .95, 0x5E8FD0, 0xFFE3A6);
        AddHouse(bed, V(19.4, 40.2, 14.2), 1.3, 0xE98A4B, 0xFFF3DF);
        AddHouse(bed, V(27.2, 40.8, 14.2), 1.1, 0xB07CC6, 0xFFE3D0);
        return bed;
    }

    static void AddHouse(Model3D on, Vector3 at, double size, uint roof, uint wall)
    {
        var house = Model3D.Part();
        house.Add(Cloth.Felt(wall), Block(V(-2.4, -2, -1), V(2.4, 2, 4.2), .4));
        // The roof begins at 3.6, below the top of the walls at 4.2, so that the two overlap.
        house.Add(Cloth.Felt(roof), Slab(new(P(-3.3, 3.6), P(3.3, 3.6), P(0, 7.4)), 5, .9));
        house.Add(Surfaces.Lampshade(0xFFD872), Block(V(-1.2, 1.4, .9), V(1.2, 2.3, 3.3), .3));
        on.Put(house, at, size);
    }

    /// <summary>Returns the color of the quilt at a point: a river, or one of the fields with their different prints.</summary>
    static Vector3 Fields(float across, float along)
    {
        // The river winds around the middle of the bed. Where the sine is 1, its center is at 22,
        // with water from 20.4 to 23.6 and a pale bank of .5 on both sides. It is tested first, so
        // it covers seams and fields.
        var river = MathF.Abs(across - 16 - 6 * MathF.Sin(along * .17f));
        if (river < 2.1f)
            return Rgb(river > 1.6f ? 0xFFF6E0u : 0x64AEE6u);
        // The cast to int cuts towards zero, so the 20 keeps the values positive. For across =
        // -3.8, u is 19.5, which gives column 19 and inX .5. Without it, column 0 would be twice
        // as wide.
        float u = across / 7.6f + 20, v = along / 7.2f + 20;
        int column = (int)u, row = (int)v;
        float inX = u - column, inY = v - row;
        if (MathF.Min(MathF.Min(inX, 1 - inX), MathF.Min(inY, 1 - inY)) < .035f)
            return Rgb(0xFFF3D0);
        // One column further adds 2 and one row further adds 3, so fields that share an edge never
        // have the same print. Column 22 and row 22 give 110 % 5 = 0, the next column gives 2, and
        // the next row gives 3.
        return Rgb(((column * 2 + row * 3) % 5) switch
        {
            0 => MathF.Sin(inX * 26) > .2f ? 0x7CC07Au : 0x9AD48Eu,
            1 => MathF.Sin(inY * 26) > .2f ? 0xF6CB5Eu : 0xFBDD8Cu,
            2 => new Vector2(inX * 3 % 1 - .5f, inY * 3 % 1 - .5f).Length() < .24f ? 0xEE7F72u : 0xA9DC9Au,
            3 => 0x62B08Eu,
            _ => new Vector2(inX * 4 % 1 - .5f, inY * 4 % 1 - .5f).Length() < .2f ? 0xFFFFFFu : 0xC4E08Au,
        });
    }
}
