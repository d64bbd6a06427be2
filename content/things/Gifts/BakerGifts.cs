/*
 * Builds a loaf in a basket, snail-shaped rolls on a board and a pie, all with the same baked
 * crust. The crust is a shared static surface; the loaf and the rolls use copies with a pattern of
 * their own, so it stays unchanged. Patterns get a point in the coordinates of the model that they
 * are added to, so their constants match the moves of the shapes. Wedge makes a shape from a plain
 * distance function, which CherryPie cuts from each layer of the filling and crust.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts that the baker, a neighbour, brings to the player.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class BakerGifts
{
    static readonly Surface crust = Surfaces.Painted(0xDE9A4E) with { Gloss = .35f, Grain = static p => .06f * Noise(p * 3) };

    /// <summary>A loaf of bread with a heart pattern, in a basket.</summary>
    public static Model3D HeartLoaf()
    {
        var basket = Model3D.OnTables(104210, SubTab.Ornament, 10, 10);
        var middle = V(5, 5, 0);
        var straw = Surfaces.Painted(0xD9A060) with { Gloss = .3f, Grain = p => .12f * MathF.Sin(MathF.Atan2(p.Y - 5, p.X - 5) * 30 + p.Z * 3) };
        for (var i = 0; i < 4; i++)
            basket.Add(straw, Ring(middle + V(0, 0, .6 + i * .95), 3.7 + i * .25, .62));
        basket.Add(straw, Drum(middle, 3.8, 1, .3));
        var cloth = Cloth.Checked(0xFFF8EE, 0x7CC4B4, Vector3.UnitX, Vector3.UnitY, 1.8);
        basket.Add(cloth, Emboss(
            Lathe(middle + V(0, 0, 2.9), .5, (3.6, 0), (5, 1), (4.9, 1.7), (3.4, 1.7)), .2,
            p => .13f * MathF.Sin(MathF.Atan2(p.Y - 5, p.X - 5) * 7)));
        var (pale, brown) = (Rgb(0xFFF0D2), Rgb(0xDE9A4E));
        basket.Add(crust with
        {
            Pattern = p =>
            {
                // The loaf has a heart of flour on the side that faces the viewer.
                float x = (p.X - 5) / 1.5f, y = ((p.Z - 6.4f) * .75f - (p.Y - 7) * .66f) / 1.35f, round = x * x + y * y - 1;
                // Inside the heart curve, (x² + y² - 1)³ is less than x²y³: at x = y = 0, -1 < 0
                // gives flour. Here y rises with the height and falls towards the front, so the
                // heart leans with the top of the loaf; p.Y > 4 keeps it off the back.
                return p.Y > 4 && round * round * round < x * x * y * y * y ? pale : Vector3.Lerp(brown, Rgb(0xC67F3A), SmoothStep(6, 4.4f, p.Z));
            },
        }, Egg(middle + V(0, 0, 4.6), V(3.6, 3.6, 2.9)));
        return basket;
    }

    /// <summary>Two cinnamon rolls that look like snails.</summary>
    public static Model3D CinnamonSnails()
    {
        var board = Model3D.Part();
        board.Add(Wood.Honey, Block(V(0, .2, 0), V(15, 6.8, .8), .4));
        board.Put(CinnamonSnail(), V(9.2, 3.4, .7));
        board.Put(CinnamonSnail(), V(3.2, 3.9, .7), .62);
        // At .8, the board of 15 by 6.8 becomes 12 by 5.4 and fits the item.
        return Model3D.OnTables(104211, SubTab.Ornament, 12, 6).Put(board, V(0, 0, 0), .8);
    }

    static Model3D CinnamonSnail()
    {
        var snail = Model3D.Part();
        var dough = Surfaces.Painted(0xF3CC92) with { Gloss = .4f };
        snail.Add(dough, Blend(.5, Rod(V(-3, 0, .7), V(2.4, 0, .9), .7, 1), BentRod(V(2.2, 0, 1), V(4, 0, 1), V(4, 0, 3.6), 1, 1.15)),
            BentRod(V(3.9, .5, 4), V(4, .7, 5.2), V(4.4, .9, 5.9), .26, .24), BentRod(V(3.9, -.5, 4), V(4, -.7, 5.2), V(4.4, -.9, 5.9), .26, .24));
        snail.Add(Surfaces.Ink, Ball(V(4.4, .9, 6.1), .42), Ball(V(4.4, -.9, 6.1), .42), Ball(V(4.6, .9, 3.9), .22), Ball(V(4.6, -.9, 3.9), .22));
        var (bread, spice) = (Rgb(0xEDB66C), Rgb(0xA55F34));
        var rolled = crust with
        {
            Pattern = p =>
            {
                float x = p.X + .4f, z = p.Z - 3.6f, r = MathF.Sqrt(x * x + z * z), turns = r / 1.05f - MathF.Atan2(z, x) / MathF.Tau;
                // The spice follows a spiral that moves out by 1.05 with each turn. Atan2 jumps by
                // a whole turn, which the fractional part hides. The offsets .4 and 3.6 undo the
                // move of the drum below.
                return r < 2.7f && turns - MathF.Floor(turns) < .36f ? spice : bread;
            },
        };
        snail.Add(rolled, Drum(V(0, 0, -1.5), 2.9, 3, .8).Turn(Vector3.UnitX, -90).Move(-.4, 0, 3.6));
        snail.Add(Surfaces.China(0xFFF8EC),
            BentRod(V(-2.2, .9, 5.6), V(-.4, 0, 7.4), V(1.4, -.8, 5.8), .5, .5),
            BentRod(V(-1.9, -.8, 5.9), V(-.2, .6, 7.3), V(1.6, 1, 5.4), .45, .45));
        return snail;
    }

    public static Model3D CherryPie()
    {
        var pie = Model3D.OnTables(104212, SubTab.Ornament, 11, 11);
        var middle = V(5.5, 5.5, 0);
        pie.Add(Surfaces.China(0x8FD3C1), Lathe(middle, .2, (3.8, 0), (5.4, 2.2), (4.9, 2.3), (3.6, .6)));
        var slice = Wedge(middle + V(0, -.3, 0), 58, 118);
        var fruit = Surfaces.China(0xDC3F52) with { Grain = p => .25f * Noise(p * 2) };
        pie.Add(fruit, Cut(Lathe(middle + V(0, 0, .6), .4, (3.5, 0), (4.5, 2.2)), slice, .2));
        var top = Drum(middle + V(0, 0, 1.6), 4.5, 2.2, .5);
        // The strips are at 2, 3.75, 5.5, 7.25 and 9. Those along x lie .1 higher, so that they
        // show on top where they cross.
        for (var i = -2; i <= 2; i++)
        {
            var at = 5.5 + i * 1.75;
            pie.Add(crust,
                Cut(Both(Block(V(at - .5, 0, 2.3), V(at + .5, 11, 3.3), .35), top, .1), slice, .2),
                Cut(Both(Block(V(0, at - .5, 2.4), V(11, at + .5, 3.45), .35), top, .1), slice, .2));
        }
        var rim = Emboss(Ring(middle + V(0, 0, 2.7), 4.5, .72), .2, p => .16f * MathF.Sin(MathF.Atan2(p.Y - 5.5f, p.X - 5.5f) * 20));
        pie.Add(crust, Cut(rim, slice, .2));
        return pie;
    }

    /// <summary>Returns a wedge between two directions in degrees, seen from above. It is used to cut a slice out of the pie.</summary>
    static Shape Wedge(Vector3 tip, float from, float to)
    {
        var (a, b) = (MathF.SinCos(from * MathF.PI / 180), MathF.SinCos(to * MathF.PI / 180));
        return new(p =>
        {
            p -= tip;
            // Each term is negative on the inner side of one edge, and the larger one demands
            // both, so the angle must be below 180 degrees. For 58 to 118, a point straight ahead
            // at (0, 1) gives -.53 and -.47, so it is inside.
            return MathF.Max(a.Sin * p.X - a.Cos * p.Y, b.Cos * p.Y - b.Sin * p.X);
        }, tip - new Vector3(20), tip + new Vector3(20));
    }
}
