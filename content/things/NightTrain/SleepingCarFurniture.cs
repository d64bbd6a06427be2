/*
 * Builds the furniture of a sleeping compartment: a berth, a bench, a window and a rug. Each
 * public method makes a model, adds surfaces with their shapes to it in the model's own
 * coordinates, and returns it. The colours, the lacquer, the emblem and the suitcase are internal,
 * because TrainTravelFurniture builds with them too. The window and the rug get their pictures
 * from functions that return a colour for a point, and there the first test that matches wins, so
 * the order of the tests decides what lies in front.
 */
using Casolet.Content.Things.Prizes;

namespace Casolet.Content.Things.NightTrain;

/// <summary>Furniture for the compartment of a night train.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class SleepingCarFurniture
{
    /// <summary>
    /// TrainTravelFurniture uses these colours as well, so a change here recolours both sets.
    /// </summary>
    internal const uint Green = 0x4C9A84, Cream = 0xFFF3DC, Wine = 0xD0566A, Night = 0x5B74C8, Sun = 0xF6C75E, Leather = 0xC98650;

    internal static readonly Surface Lacquer = Surfaces.Painted(Green) with { Gloss = 1.1f };

    /// <summary>Adds the emblem of the railway: a wheel with wings.</summary>
    internal static void AddRailwayEmblem(this Model3D on, Vector3 at, double size)
    {
        // The ring is turned while it is still at the origin and moved afterwards, because a turn
        // after the move would swing it away from its position.
        on.Add(Surfaces.Gold, Ring(Vector3.Zero, size, size * .3).Turn(Vector3.UnitX, 90).Move(at), Ball(at, size * .45));
        // Each side gets three feathers that get shorter from the highest tip to the lowest. With
        // size 1.7 their tips lie about 5.8, 4.8 and 3.7 from the middle.
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 3; i++)
                on.Add(Surfaces.Gold, Rod(
                    at + V(side * size * 1.2, 0, (i - 1) * size * .55),
                    at + V(side * size * (3.4 - i * .6), 0, (1.5 - i) * size * .62), size * .26, size * .16));
    }

    /// <summary>Adds a suitcase that stands on its long side. The position is the lower left corner of its back.</summary>
    internal static void AddSuitcase(this Model3D on, Vector3 at, double wide, double deep, double high, uint color)
    {
        // Details are placed as shares of the case's size, so that they fit cases of other
        // proportions. The front is the side with the larger Y, and buckles and handle stick out
        // beyond deep there.
        on.Add(Surfaces.Painted(color) with { Gloss = .8f, Grain = static p => .05f * Noise(p * 2.4f) }, Block(at, at + V(wide, deep, high), .9));
        on.Add(Wood.Walnut, Block(at + V(-.1, -.1, high * .58), at + V(wide + .1, deep + .1, high * .58 + .5), .2));
        // The straps sit at 20% and 80% of the width and rise .2 above the case. Whatever is
        // stacked on top has to start that much higher.
        foreach (var x in new[] { wide * .2, wide * .8 })
            on.Add(Cloth.Felt(0x8F5F42), Block(at + V(x - .7, -.25, -.05), at + V(x + .7, deep + .25, high + .2), .35))
                .Add(Surfaces.Gold, Block(at + V(x - .9, deep, high * .44), at + V(x + .9, deep + .6, high * .44 + 1.5), .3));
        on.Add(Cloth.Felt(0x8F5F42), BentRod(
            at + V(wide * .38, deep + .3, high * .66),
            at + V(wide * .5, deep + 1.7, high * .5),
            at + V(wide * .62, deep + .3, high * .66), .42, .42));
        // Only the four front corners get a gold ball.
        foreach (var x in new[] { .5, wide - .5 })
            foreach (var z in new[] { .5, high - .5 })
                on.Add(Surfaces.Gold, Ball(at + V(x, deep - .5, z), .85));
    }

    public static Model3D SleeperBerth()
    {
        // OnFloor repeats 32 and 44 as plain numbers, so the footprint has to be changed together
        // with these constants.
        const float wide = 32, length = 44, x = wide / 2;
        var bed = Model3D.OnFloor(104960, SubTab.Bed, 32, 44).Sit(x, 21, 12.6);
        bed.Add(Lacquer,
            Block(V(.8, 1, 2.6), V(wide - .8, length - .8, 9), 1.3),
            Block(V(.2, .2, 0), V(wide - .2, 3.2, 29), 1.5),
            Block(V(.2, length - 2.8, 0), V(wide - .2, length, 13.6), 1.4));
        bed.Add(Surfaces.Gold,
            Block(V(.6, 2, 7.4), V(wide - .6, length - .6, 8.4), .4),
            Rod(V(1.6, length - 1.4, 13.8), V(wide - 1.6, length - 1.4, 13.8), .75),
            Rod(V(1.6, 1.7, 29), V(wide - 1.6, 1.7, 29), .8));
        bed.Add(Surfaces.Painted(Cream) with { Gloss = .8f },
            Slab(Rounded(12.4, 3.2), .8, .3).Move(x, length, 7.4),
            Slab(Rounded(12.6, 4.6), .8, .3).Move(x, 3.2, 19.2));
        bed.AddRailwayEmblem(V(x, length + .5, 7.4), 1.7);
        // A luggage net hangs above the pillows.
        foreach (double px in new[] { 3, wide - 3 })
            bed.Add(Surfaces.Gold, BentRod(V(px, 2.6, 24.4), V(px, 7, 25), V(px, 11, 28.4), .6, .5));
        // The bars climb .62 for every 2.2 they come forward. The suitcase and the hat below have
        // fixed heights just above them, so they need to move along when the net does.
        for (var i = 0; i < 4; i++)
            bed.Add(Surfaces.Gold, Rod(V(2.4, 4.4 + i * 2.2, 26.1 + i * .62), V(wide - 2.4, 4.4 + i * 2.2, 26.1 + i * .62), .38));
        bed.AddSuitcase(V(4.6, 3.6, 27.4), 13.4, 5.4, 7.6, Leather);
        var hat = V(23.4, 6.6, 27.6);
        bed.Add(Cloth.Felt(Night), Lathe(hat, .4, (4.4, 0), (4.4, .8), (2.9, .9), (2.6, 4.6)))
            .Add(Cloth.Felt(Sun), Drum(hat + V(0, 0, .8), 3.05, 1.4, .3));
        bed.Add(Cloth.Felt(Cream), Block(V(2, 2.6, 7.4), V(wide - 2, length - 2.8, 12), 1.9));
        // The test on px tells the two pillows apart: the one at 9.6 is pale, the one at 22.4 is
        // wine red.
        foreach (var px in new[] { 9.6, wide - 9.6 })
            bed.Add(Cloth.Felt(px < 12 ? 0xFFFAF0u : Wine), Cushion(V(px, 8.2, 13.2), 5.8, 4.1, 2.2));
        // The same two corners go to the cloth's pattern and to the block, which keeps the stars
        // fitted to the blanket.
        var (low, high) = (V(1.2, 15, 6), V(wide - 1.2, length - 2.6, 13));
        bed.Add(Cloth.Spread(SurfacePatterns.Stars(SurfacePatterns.Plain(Night), Sun, 6.4f, 1.7f), low, high),
            Emboss(Block(low, high, 2.1), .3, static p => .2f * MathF.Sin(p.X * .7f) * MathF.Sin(p.Y * .6f)));
        bed.Add(Cloth.Felt(Cream), Block(V(1, 13.6, 6.4), V(wide - 1, 17.4, 13.5), 2));
        return bed;
    }

    /// <summary>A bench for two with a cat on it.</summary>
    public static Model3D CompartmentSeat()
    {
        const float wide = 42, deep = 19;
        var seat = Model3D.OnFloor(104961, SubTab.Sofa, 42, 19).Sit(10.4, 11, 10.8).Sit(31.6, 11, 10.8);
        var velvet = Cloth.Velvet(Wine);
        seat.Add(Lacquer, Block(V(1, 1.6, 1), V(wide - 1, deep - 1.4, 7), .9))
            .Add(Surfaces.Gold, Block(V(.8, 1.4, 5.8), V(wide - .8, deep - 1, 6.8), .4));
        foreach (var x in new[] { 3.4, wide - 3.4 })
            foreach (var y in new[] { 3.4, deep - 3.4 })
                seat.Add(Surfaces.Gold, Ball(V(x, y, 1), 1.2));
        foreach (var i in new[] { 0, 1 })
        {
            // The first half runs from 2.6 to 20.8 with its middle at 11.7, the second from 21.2
            // to 39.4 with its middle at 30.3. That leaves a gap of .4 and mirrors the halves
            // around 21.
            float left = 2.6f + i * 18.6f, right = left + 18.2f, middle = (left + right) / 2;
            // The nearest of four points decides the depth of the quilting: .7 at the point
            // itself, fading to nothing about 1.5 away from it.
            seat.Add(velvet, Emboss(Block(V(left, .8, 8), V(right, 6, 28), 2.2), .8,
                p => -.7f * MathF.Max(0, 1 - 1.1f * MathF.Min(Off(p, middle - 4, 15),
                    MathF.Min(Off(p, middle + 4, 15), MathF.Min(Off(p, middle, 19.6f), Off(p, middle, 10.4f)))))));
            seat.Add(velvet, Block(V(left, 3.6, 6.4), V(right, deep - .4, 10.9), 1.9));
            // Only three of the four dents get a button. The lowest one, at height 10.4, lies
            // below the top of the seat cushion at 10.9.
            foreach (var (x, z) in new[] { (-4f, 15f), (4, 15), (0, 19.6f) })
                seat.Add(Surfaces.Gold, Ball(V(middle + x, 5.7, z), .5));
            seat.Add(Cloth.Linen(0xFFFAF0) with { Grain = static p => .08f * MathF.Sin(p.X * 3) * MathF.Sin(p.Z * 3) },
                Block(V(middle - 5, .6, 21.6), V(middle + 5, 6.5, 28.5), 1.9));
            for (var tip = 0; tip < 5; tip++)
                seat.Add(Cloth.Linen(0xFFFAF0), Drum(Vector3.Zero, 1.05, .7, .3).Turn(Vector3.UnitX, -90).Move(middle - 4 + tip * 2, 5.8, 21.8));
        }
        foreach (var x in new[] { .2, wide - 3.2 })
            seat.Add(Lacquer, Block(V(x, .6, 0), V(x + 3, deep - 2, 13.6), 1.2), Block(V(x, .4, 8), V(x + 3, 5.4, 29.4), 1.3))
                .Add(Wood.Cherry, Block(V(x - .2, 3, 13), V(x + 3.2, deep - 1, 14.9), .8));
        seat.Put(FurnitureAnimals.SleepingCat(0xFFF3E2, 0xD99A6C), V(21, 9.6, 10.8), 1.05);
        // The card is centred on the origin, so the turn by 20 spins it in place before it is laid
        // on the cushion at height 10.9.
        return seat.Add(Surfaces.Painted(Sun), Block(V(-1.6, -.9, 0), V(1.6, .9, .3), .1).Turn(Vector3.UnitZ, 20).Move(22.6, 15, 10.9));

        // Y is left out, so a dent depends only on where a point lies across the face of the
        // backrest.
        static float Off(Vector3 p, float x, float z) => new Vector2(p.X - x, p.Z - z).Length() * .6f;
    }

    /// <summary>A train window that shows hills by day, and a house with a lit window at night.</summary>
    public static Model3D PassingWindow()
    {
        // The whole window is built twice and only the view differs, so frame and curtains stay in
        // place when day changes to night.
        var window = CreateWindow(Day);
        window.AtNight = CreateWindow(GetNightViewColor);
        return window;
    }

    /// <summary>
    /// The view function receives positions on the glass as shares of its size, from 0 at the left
    /// and bottom to just over 1 at the right and top.
    /// </summary>
    static Model3D CreateWindow(Func<float, float, Vector3> view)
    {
        const float wide = 38, tall = 26;
        var window = Model3D.OnWall(104962, SubTab.Window, (int)wide, 5);
        // The pane is .2 larger on each side than the opening cut into the frame below, so no gap
        // shows around the glass.
        var pane = Slab(Rounded(15.6, 10.6, .4), .4, .05).Move(wide / 2, .4, tall / 2);
        window.Add(Lacquer, Cut(
            Slab(Rounded(18.4, 13, .4), 1.8, .6).Move(wide / 2, .9, tall / 2),
            Slab(Rounded(15.4, 10.4, .4), 9, 0).Move(wide / 2, 0, tall / 2), .4));
        // X 3.4 becomes 0 and X 34.4 becomes 1; in height, 2.4 becomes 0 and 23.4 becomes 1. These
        // numbers follow from the pane's size and position and have to change with it.
        window.Add(new Surface(Vector3.One) { Emission = .32f, Pattern = p => view((p.X - 3.4f) / 31, (p.Z - 2.4f) / 21) }, pane);
        window.Add(Surfaces.Gold,
            Rod(V(3.6, 1, 17.4), V(wide - 3.6, 1, 17.4), .5),
            Block(V(2, 0, -1), V(wide - 2, 4.4, .9), .6),
            Rod(V(.6, 3, tall - .6), V(wide - .6, 3, tall - .6), .6),
            Ball(V(.4, 3, tall - .6), 1), Ball(V(wide - .4, 3, tall - .6), 1));
        // The curtains are tied back.
        foreach (var side in new[] { -1, 1 })
        {
            var curtain = new Shape(p =>
            {
                // The distance from the window's outer edge on this side, which lets one formula
                // serve both curtains: on the left it equals p.X, on the right 38 - p.X.
                float away = (wide / 2 - side * (p.X - wide / 2)), z = p.Z;
                // The curtain is narrowest at the tie, 3 wide at height 9. It widens to 6.6 at
                // height 25 and to 4.4 at height 1, and both branches give 3 at 9, so the edge has
                // no step.
                float edge = z > 9 ? 3 + 3.6f * MathF.Pow((z - 9) / 16, 1.6f) : 3 + 1.4f * (9 - z) / 8, fold = .45f * MathF.Sin(away * 3.2f);
                // The largest value wins, so a point is inside only if it lies within the cloth's
                // thickness, width and height at once. The factors .55 and .6 change no sign and
                // so leave the outline where it is. The two corners after the function have to
                // enclose the whole curtain.
                return MathF.Max(
                    (MathF.Abs(p.Y - 2.8f - fold) - .45f) * .55f,
                    MathF.Max(MathF.Max(away - edge, -away), MathF.Max(1 - z, z - 25.4f)) * .6f);
            }, V(side < 0 ? -.2 : wide - 7.4, 1.4, .8), V(side < 0 ? 7.4 : wide + .2, 4.2, 25.6));
            window.Add(Cloth.Velvet(Wine) with { Translucency = .3f }, curtain)
                .Add(Surfaces.Gold, Rod(V(wide / 2 + side * 15.6, 3.6, 9), V(wide / 2 + side * 19, 3.4, 9.8), .55));
        }
        return window;
    }

    /// <summary>
    /// Row 0 is the nearest hill. It stays between .16 and .28, row 1 between .29 and .47, and row
    /// 2 between .43 and .69, so the farther rows show above the nearer ones.
    /// </summary>
    static float GetHillHeight(float x, int row) =>
        row == 0 ? .22f + .06f * MathF.Sin(x * 7 + 1)
        : row == 1 ? .38f + .09f * MathF.Sin(x * 5 + 3)
        : .56f + .13f * MathF.Sin(x * 8 + 2) * MathF.Sin(x * 3);

    /// <summary>
    /// The weight 2.2 makes up for the glass being wider than it is high. With r = .09 the shape is
    /// about 1.9 in radius both ways on the 31 by 21 pane, so it looks round.
    /// </summary>
    static bool IsInEllipse(float x, float z, float cx, float cz, float r) => (x - cx) * (x - cx) * 2.2f + (z - cz) * (z - cz) < r * r;

    /// <summary>
    /// Goes from front to back: post, bushes, hills, sun, clouds and sky. The sky stays pale up to
    /// about .23 of the height and then blends to full blue at the top.
    /// </summary>
    static Vector3 Day(float x, float z)
    {
        if (MathF.Abs(x - .22f) < .008f && z < .74f || MathF.Abs(z - .68f) < .012f && MathF.Abs(x - .22f) < .04f)
            return Rgb(0x9A6B4A);
        if (IsInEllipse(x, z, .62f, .34f, .07f) || IsInEllipse(x, z, .68f, .31f, .06f))
            return Rgb(0x5FA86A);
        for (var row = 0; row < 3; row++)
            if (z < GetHillHeight(x, row))
                return Rgb(row == 0 ? 0x8CCB86u : row == 1 ? 0xB4DFA4u : 0xB9CCEEu);
        if (IsInEllipse(x, z, .8f, .8f, .09f))
            return Rgb(0xFFE08A);
        return IsInEllipse(x, z, .42f, .84f, .07f) || IsInEllipse(x, z, .48f, .87f, .08f) || IsInEllipse(x, z, .55f, .84f, .06f)
            ? Rgb(0xFFFDF6)
            : Vector3.Lerp(Rgb(0xFFE9C9), Rgb(0x9CD0F0), Math.Clamp(z * 1.3f - .3f, 0, 1));
    }

    static Vector3 GetNightViewColor(float x, float z)
    {
        // The wall is .11 wide and the lit window lies inside it. Both come before the hills, or
        // the hills would cover the house.
        if (MathF.Abs(x - .64f) < .055f && z is > .2f and < .36f)
            return Rgb(MathF.Abs(x - .65f) < .016f && z is > .25f and < .31f ? 0xFFDB7Au : 0x3F4C86u);
        // The roof is .075 to each side at its foot, a little more than the wall's .055, and
        // narrows to a point at .46.
        if (z is >= .36f and < .46f && MathF.Abs(x - .64f) < (.46f - z) * .75f)
            return Rgb(0x6B4C7E);
        for (var row = 0; row < 3; row++)
            if (z < GetHillHeight(x, row))
                return Rgb(row == 0 ? 0x3E6A78u : row == 1 ? 0x4A7590u : 0x5566A8u);
        // A second disc, shifted to the upper left, takes a bite out of the first and leaves a
        // crescent.
        if (IsInEllipse(x, z, .8f, .8f, .09f) && !IsInEllipse(x, z, .77f, .83f, .08f))
            return Rgb(0xFFF2C4);
        // The sky is split into 12 by 9 cells. HashNoise picks the cells that get a star, which
        // then sits in the middle of its cell.
        int column = (int)MathF.Floor(x * 12), line = (int)MathF.Floor(z * 9);
        return HashNoise(column, line, 5) > .66f && IsInEllipse(x, z, (column + .5f) / 12, (line + .5f) / 9, .016f)
            ? Rgb(0xFFFBE6)
            : Vector3.Lerp(Rgb(0x7683D6), Rgb(0x35439C), z);
    }

    public static Model3D RailwayRug()
    {
        const float wide = 52, deep = 20;
        return Model3D.Rug(104967, 52, 20).Add(Cloth.Felt(Green) with
        {
            Pattern = static p =>
            {
                // Here y is the distance from the rug's long middle line, so both halves mirror
                // each other, and sleeper is the position within a stretch of 4, from 0 to 1.
                float y = MathF.Abs(p.Y - deep / 2), sleeper = p.X / 4 - MathF.Floor(p.X / 4);
                if (MathF.Min(MathF.Min(p.X, wide - p.X), deep / 2 - y) < 1.1f)
                    return Rgb(Cream);
                // The rails are tested before the sleepers, so they run across them without a
                // break.
                if (MathF.Abs(y - 3.4f) < .55f)
                    return Rgb(Sun);
                if (y < 5.6f && sleeper is > .25f and < .72f)
                    return Rgb(0xB77B52);
                // Poppies grow along the railway line.
                var patch = (int)MathF.Floor(p.X / 5.2f);
                // Each stretch of 5.2 holds one flower, 7.3 from the middle line; the first is at
                // X 2.6. Even and odd stretches alternate between wine and cream petals.
                var off = new Vector2(p.X - (patch + .5f) * 5.2f, y - 7.3f).Length();
                return off < .45f ? Rgb(Sun) : off < 1.1f ? Rgb(patch % 2 == 0 ? Wine : Cream) : Rgb(y < 6 ? 0x79BCA4u : Green);
            },
        }, Block(V(0, 0, 0), V(wide, deep, .85), .4));
    }
}
