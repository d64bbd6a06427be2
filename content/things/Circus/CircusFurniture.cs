/*
 * Builds circus furniture: a bed, a table, a popcorn cart, a swing, an armchair and a string of
 * lights. The public methods are items for Catalogue and create a new model from solids, with x
 * along the item, y from the back to the front and z up. The private methods are shared helpers:
 * two return striped surfaces whose pattern depends on the position in the item, and AddFlag and
 * AddWheel draw into the model they get. Later parts often rely on numbers of earlier ones, such
 * as the top of an awning on which a flag stands.
 */
namespace Casolet.Content.Things.Circus;

[ObtainedBy(WayToObtain.Pack)]
public static class CircusFurniture
{
    const uint Red = 0xE65A5C, Cream = 0xFFF3DC, Teal = 0x4DB3B2, Sun = 0xF6C34E, Blue = 0x5C86D0;

    static readonly Surface scarlet = Surfaces.Painted(Red) with { Gloss = .9f };

    /// <summary>Creates tent cloth with red and white stripes that meet at the tip of the tent. X and y are the position of the tip.</summary>
    static Surface Canvas(double x, double y, int stripes)
    {
        // The count is that of the red stripes, with as many cream ones between them. It has to be
        // whole, or the pattern would break where the angle jumps from 180 to -180 degrees. Height
        // plays no part, so the stripes run straight down from the tip.
        var (red, cream) = (Rgb(Red), Rgb(Cream));
        return Cloth.Felt(Red) with
        {
            Fuzz = .3f,
            Pattern = p => MathF.Sin(MathF.Atan2((float)(p.Y - y), (float)(p.X - x)) * stripes) > 0 ? red : cream,
        };
    }

    /// <summary>Creates the surface of a pole with diagonal red and white stripes.</summary>
    static Surface CreateStripedPoleSurface(double pitch)
    {
        // A red and a cream band together are as high as the pitch: 4 gives 2 of each. The 100
        // keeps the value positive, because % keeps the sign in C#, and negative values would all
        // be red. X and y shift the bands, which makes them diagonal.
        var (red, cream) = (Rgb(Red), Rgb(Cream));
        return Surfaces.Painted(Red) with
        {
            Gloss = .9f,
            Pattern = p => ((p.Z + p.X * .7f - p.Y * .7f) / (float)pitch + 100) % 1 < .5f ? red : cream,
        };
    }

    static void AddFlag(this Model3D on, Vector3 at, uint color)
    {
        on.Add(Surfaces.Gold, Rod(at, at + V(0, 0, 5), .35), Ball(at + V(0, 0, 5.2), .65));
        on.Add(Cloth.Felt(color), Slab(new(P(0, 0), P(5, 1.5), P(0, 3)), .7, .25).Move(at + V(.2, 0, 1.8)));
    }

    /// <summary>
    /// Draws a wheel around its middle. With a turn of 0 its flat side faces the front, with 90 it
    /// faces sideways. The callers pass a height equal to the radius, so that the wheel stands on
    /// the floor.
    /// </summary>
    static void AddWheel(this Model3D on, Vector3 at, double radius, double turn)
    {
        Shape Set(Shape shape) => shape.Turn(Vector3.UnitX, 90).Turn(Vector3.UnitZ, turn).Move(at);
        on.Add(Surfaces.Painted(Sun) with { Gloss = .9f }, Set(Ring(Vector3.Zero, radius - .6, .7)), Set(Drum(V(0, 0, -.8), 1.3, 1.6, .5)));
        for (var i = 0; i < 4; i++)
        {
            // Each rod goes through the hub to the opposite side, so four rods at steps of 45
            // degrees make eight spokes.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            on.Add(Surfaces.Painted(Sun), Set(Rod(V(cos, sin, 0) * (float)(radius - .8), V(-cos, -sin, 0) * (float)(radius - .8), .42)));
        }
    }

    public static Model3D CircusWagonBed()
    {
        // The middle of the tent is at y 12.5 and not at the bed's middle of 22, because the tent
        // covers just the end with the pillows. Its roof goes from the height of the rim to that
        // of the tip.
        const float wide = 32, length = 44, x = wide / 2, y = 12.5f, rim = 32.6f, tip = rim + 13;
        var bed = Model3D.OnFloor(104920, SubTab.Bed, 32, 44).Sit(x, 21, 12.6);
        bed.Add(scarlet,
            Block(V(1.4, 1, 4), V(wide - 1.4, length - .8, 9), 1),
            Block(V(1.4, .4, 4), V(wide - 1.4, 2.6, 19), 1),
            Block(V(1.2, length - 2.6, 3.4), V(wide - 1.2, length - .2, 13), 1.1));
        bed.Add(Surfaces.Gold,
            Block(V(1, 1, 8.2), V(wide - 1, length - .4, 9.2), .45),
            Rod(V(2, length - 1.4, 13), V(wide - 2, length - 1.4, 13), .8),
            Slab(Star(3), 1, .35).Move(x, length, 8.4));
        foreach (var side in new[] { -1, 1 })
        {
            bed.Add(Surfaces.Gold, Slab(Star(1.7), .8, .3).Move(x + side * 8, length, 8));
            foreach (var along in new[] { 8, 36.4 })
                bed.AddWheel(V(x + side * 15.2, along, 4.8), 4.8, 90);
        }
        bed.Add(Surfaces.Gold, Slab(Star(5), 1, .4).Move(x, .4, 12.4), Rod(V(2, 1.5, 19), V(wide - 2, 1.5, 19), .9));
        // Two poles hold the tent over the pillows. The front of the tent is open.
        foreach (var px in new[] { 1.4, wide - 1.4 })
            bed.Add(CreateStripedPoleSurface(4), Rod(V(px, 1.7, 5), V(px, 1.7, rim), 1.1))
                .Add(Surfaces.Gold, BentRod(V(px, 2, 20), V(px, 5, 31), V(px, 20, rim), .8, .7), Ring(V(px, 1.7, 20), 1.1, .5));
        const int points = 12;
        // Fourth powers make the round corners. In the middle of a side, u = 1 and v = 0 give 1.
        // Toward a corner, the edge is reached at about u = v = .84, where a plain ellipse would
        // already end at .71.
        static float Square(float px, float py)
        {
            // Seen from above, the tent is a rectangle with very round corners. Return 0 in its middle and 1 at its edge.
            float u = MathF.Abs(px - x) / 15.6f, v = MathF.Abs(py - y) / 12.2f;
            return MathF.Sqrt(MathF.Sqrt(u * u * u * u + v * v * v * v));
        }
        var roof = new Shape(p =>
        {
            // Up is 0 at the rim and 1 at the tip. The line below is the share of the full width
            // that the roof has at this height: 1 at the rim, .06 at the tip and about .39
            // halfway, where a straight cone would have .53.
            float distance = Square(p.X, p.Y), up = (p.Z - rim) / (tip - rim);
            // The tent's cloth sags between the tip and the edge.
            float left = Math.Clamp(1 - up, 0, 1), line = .06f + .94f * left * MathF.Sqrt(left);
            // A point is inside when the three terms are all negative: within the line, above the
            // lower edge and below the tip. The two corners that follow enclose the roof, so a
            // wider outline in Square needs a larger box here.
            return MathF.Max((distance - line) * 9.5f, MathF.Max(rim - .2f - p.Z, p.Z - tip)) * .55f;
        }, V(0, 0, rim - .5), V(wide, 25, tip + .2));
        bed.Add(Canvas(x, y, points / 2), roof);
        bed.Add(Surfaces.Gold, Ball(V(x, y, tip), 1.2));
        bed.AddFlag(V(x, y, tip), Teal);
        // The edge of the tent is scalloped.
        for (var i = 0; i < 7; i++)
            foreach (var py in new[] { .8, 24.2 })
                bed.Add(Cloth.Felt(i % 2 == 0 ? Teal : Cream),
                    Drum(Vector3.Zero, 2.45, 1.2, .5).Turn(Vector3.UnitX, -90).Move(2.8 + i * 4.4, py - .6, rim));
        // These scallops face sideways, while those above face the front and the back. Moving them
        // by -.6, half their thickness, centers them on the edge.
        for (var i = 0; i < 5; i++)
            foreach (var px in new[] { .9, wide - .9 })
                bed.Add(Cloth.Felt(i % 2 == 0 ? Teal : Cream),
                    Drum(Vector3.Zero, 2.5, 1.2, .5).Turn(Vector3.UnitY, 90).Move(px - .6, 3.3 + i * 4.6, rim));
        bed.Add(Cloth.Felt(Cream), Block(V(2, 2.2, 7.6), V(wide - 2, length - 2.6, 12), 1.9));
        foreach (var px in new[] { 9.6, wide - 9.6 })
            bed.Add(Cloth.Felt(px < 12 ? 0xFFFAF0u : Sun), Cushion(V(px, 8, 13.2), 5.8, 4.1, 2.2));
        var (low, high) = (V(1.2, 15, 6), V(wide - 1.2, length - 2.2, 13));
        bed.Add(Cloth.Spread((u, v) =>
        {
            // Two sets of diagonals divide the blanket into diamonds. The 100 keeps the values
            // positive, because the cast rounds toward zero and would make the cells around 0 too
            // large. For u = 0 and v = 6, a is 100 and b is 99: the sum is odd and a is even, so
            // the color is Teal.
            int a = (int)(u / 9 + v / 12 + 100), b = (int)(u / 9 - v / 12 + 100);
            return Rgb((a + b) % 2 == 0 ? Cream : a % 2 == 0 ? Teal : Sun);
        }, low, high), Emboss(Block(low, high, 2.1), .3, p => .2f * MathF.Sin(p.X * .7f) * MathF.Sin(p.Y * .6f)));
        bed.Add(Cloth.Felt(Red), Block(V(1, 13.6, 6.4), V(wide - 1, 17.4, 13.5), 2));
        return bed;
    }

    /// <summary>A low table that looks like the podium of a circus elephant.</summary>
    public static Model3D ElephantPodium()
    {
        var table = Model3D.OnFloor(104921, SubTab.Table, 22, 22).AddTopSurface(10, 4, 11, 18, 19);
        var middle = V(11, 11, 0);
        var (blue, cream, red) = (Rgb(Blue), Rgb(Cream), Rgb(Red));
        table.Add(Surfaces.Painted(Blue) with
        {
            Gloss = .9f,
            Pattern = p =>
            {
                // Twelve segments go around the podium, and u is the position within one, from 0
                // to 1. Adding 12 keeps it positive for negative angles. The cream part starts as
                // a point at the foot and widens with the height: at z 4.9, up is .5 and half of
                // the segment is cream.
                float u = (MathF.Atan2(p.Y - 11, p.X - 11) / MathF.Tau * 12 + 12) % 1, up = (p.Z - 1.4f) / 7;
                return MathF.Abs(u - .5f) * 2 < up ? cream : red;
            },
        }, Lathe(middle, .5, (10.4, .6), (8.8, 9.2)));
        table.Add(Surfaces.Gold, Ring(middle + V(0, 0, 1), 10.2, .8), Ring(middle + V(0, 0, 9), 8.9, .85));
        var star = Star(7);
        table.Add(Surfaces.Painted(Blue) with { Gloss = .6f, Pattern = p => star.Distance(new(p.X - 11, 11 - p.Y)) < 0 ? Rgb(Sun) : blue },
            Drum(middle + V(0, 0, 8.6), 8.7, 1.4, .4));
        for (var i = 0; i < 6; i++)
            table.Add(Surfaces.Gold, Ball(V(9.5, 0, 5), .8).Turn(Vector3.UnitZ, i * 60 + 15).Move(middle));
        // A rabbit sits in a hat on the table.
        var hat = V(11, 5.6, 10);
        // The hole begins at 3 and goes past the top of the hat at 5, which leaves the hat open
        // with a wall .6 thick at the top.
        table.Add(Cloth.Felt(0x514470), Cut(Lathe(hat, .35, (3.9, 0), (3.9, .8), (2.6, .9), (3, 5)), Drum(hat + V(0, 0, 3), 2.4, 5, .1), .2))
            .Add(Cloth.Felt(Red), Drum(hat + V(0, 0, .9), 2.95, 1.3, .3));
        var fur = Cloth.Felt(0xFFF8EE);
        Shape Ear(int side) => Egg(Vector3.Zero, V(1.2, .5, 2.8)).Turn(Vector3.UnitY, side * 17).Move(hat + V(side * 1.6, 0, 9.2));
        table.Add(fur, Ear(-1), Ear(1),
            Egg(hat + V(0, .2, 5.6), V(2.1, 1.9, 1.9)),
            Ball(hat + V(-1.4, 2.3, 5), .6), Ball(hat + V(1.4, 2.3, 5), .6));
        return table.Add(Surfaces.Ink, Ball(hat + V(-.8, 1.85, 6.2), .3), Ball(hat + V(.8, 1.85, 6.2), .3))
            .Add(Surfaces.Painted(0xF28C9C), Ball(hat + V(0, 2.1, 5.6), .32));
    }

    public static Model3D PopcornCart()
    {
        var cart = Model3D.OnFloor(104922, SubTab.Kitchen, 27, 17).AddEffect("Popcorn", 15, 8.5, 17);
        cart.Add(scarlet, Block(V(5, 2.6, 5), V(23, 14.4, 14), .9))
            .Add(Surfaces.Gold, Block(V(4.4, 2, 13.4), V(23.6, 15, 14.8), .5), Block(V(4.6, 2.2, 4.6), V(23.4, 14.8, 5.8), .5));
        cart.Add(Surfaces.Painted(Cream), Slab(Rounded(6.6, 2.6), .7, .3).Move(14, 14.6, 9.6), Slab(Rounded(6.6, 2.6), .7, .3).Move(14, 2.4, 9.6));
        for (var i = 0; i < 3; i++)
            foreach (double y in new[] { 15, 2 })
                cart.Add(Surfaces.Painted(i == 1 ? Red : Sun), Slab(Star(1.5), .5, .2).Move(10.4 + i * 3.6, y, 9.6));
        foreach (var y in new[] { 15.4, 1.6 })
            cart.AddWheel(V(18.4, y, 5), 5, 0);
        cart
            .Add(Surfaces.Gold,
                Rod(V(7, 4, 0), V(7, 4, 5), .6, .8), Rod(V(7, 13, 0), V(7, 13, 5), .6, .8),
                Rod(V(1, 3.4, 13), V(5, 3.4, 12), .5), Rod(V(1, 13.6, 13), V(5, 13.6, 12), .5))
            .Add(Wood.Honey, Rod(V(1, 2.4, 13), V(1, 14.6, 13), .8));
        // A heap of popcorn fills the upper part of the cart.
        var corn = new Surface(Rgb(0xFFEDBB))
        {
            Pattern = p => Noise(p * 1.9f) > .62f ? Rgb(0xF8CC6A) : Rgb(0xFFF1CC),
            Grain = p => .35f * Noise(p * 2.6f),
        };
        cart.Add(corn,
            Emboss(Blend(1.4, Block(V(6, 3.6, 14), V(22, 13.4, 18), 1.2), Egg(V(15, 8.5, 18), V(6.4, 4.6, 3.2))), .7,
                p => 1.1f * Noise(p * 1.15f) - .5f));
        for (var i = 0; i < 34; i++)
        {
            // The constant angle and the square root spread the pieces evenly. The half keeps the
            // first one off the exact middle and the last one inside the edge. The pieces follow
            // the dome of the heap, from about 21.2 in the middle down to 18.3 at the edge.
            float turn = i * 2.4f, away = MathF.Sqrt((i + .5f) / 34);
            var at = V(14.2 + MathF.Cos(turn) * away * 7.4, 8.5 + MathF.Sin(turn) * away * 4.4, 18.3 + 2.9 * (1 - away * away));
            cart.Add(corn, Blend(.3, Ball(at, .72), Ball(at + V(.6, .2, .3), .55), Ball(at + V(-.4, .4, .4), .5)));
        }
        foreach (var x in new[] { 5.8, 22.2 })
            foreach (var y in new[] { 3.4, 13.6 })
                cart.Add(Surfaces.Gold, Rod(V(x, y, 14), V(x, y, 30), .6));
        cart.Add(Surfaces.Silver, Lathe(V(10, 8.5, 23), .5, (1.6, 0), (2.6, 1.4), (2.6, 3.4)), Rod(V(10, 8.5, 26), V(10, 8.5, 31), .3));
        // The cart's striped awning
        var (red, cream) = (Rgb(Red), Rgb(Cream));
        var stripes = Cloth.Felt(Red) with { Fuzz = .3f, Pattern = p => (p.X + 100) % 5 < 2.5f ? red : cream };
        // Keeps what the block and the cylinder share, for a round top. It is highest at 21.6 +
        // 13.6 = 35.2, so the flag, whose foot is at 35, stands in the cloth without a gap.
        cart.Add(stripes, Both(Block(V(3.4, 1, 29.4), V(24.4, 16, 38), 1), Rod(V(-10, 8.5, 21.6), V(40, 8.5, 21.6), 13.6), .6));
        for (var i = 0; i < 8; i++)
            foreach (var y in new[] { 15, .9 })
                cart.Add(Cloth.Felt(i % 2 == 0 ? Cream : Red),
                    Drum(Vector3.Zero, 1.5, 1.1, .45).Turn(Vector3.UnitX, -90).Move(5 + i * 2.55, y, 29.8));
        cart.AddFlag(V(14, 8.5, 35), Sun);
        // A full bag of popcorn
        cart
            .Add(Surfaces.Paper with { Pattern = p => (p.X * 1.1f + 100) % 1.6f < .8f ? red : cream },
                Cut(Block(V(20.2, 13.2, 14.6), V(23.6, 16.4, 19), .3), Block(V(20.6, 13.6, 16), V(23.2, 16, 22), .1), .1))
            .Add(corn, Egg(V(21.9, 14.8, 19), V(1.5, 1.4, 1)), Ball(V(21.2, 15.2, 19.8), .7), Ball(V(22.6, 14.6, 19.9), .7));
        return cart;
    }

    public static Model3D TrapezeSwing()
    {
        var swing = Model3D.OnFloor(104923, SubTab.Sofa, 30, 15).Sit(15, 7.5, 12);
        foreach (double x in new[] { 3, 27 })
        {
            swing.Add(Surfaces.Painted(Blue) with { Gloss = .9f }, Lathe(V(x, 7.5, 0), .5, (3, 0), (2.7, 1.6), (1.2, 3)))
                .Add(CreateStripedPoleSurface(6), Rod(V(x, 7.5, 1.4), V(x, 7.5, 41), 1.05))
                .Add(Surfaces.Gold, Ring(V(x, 7.5, 1.4), 2.9, .5), Ball(V(x, 7.5, 42), 1.8));
            swing.Add(Surfaces.Painted(Blue), Block(V(x - 1, .4, 0), V(x + 1, 14.6, 1.4), .6));
        }
        swing.Add(Surfaces.Gold, Rod(V(3, 7.5, 39), V(27, 7.5, 39), .85));
        var rope = new Surface(Rgb(0xF5DFB5)) { Grain = p => .12f * MathF.Sin(p.Z * 7 + MathF.Atan2(p.Y - 7.5f, p.X % 4 - 2)) };
        foreach (var x in new[] { 8.2, 21.8 })
            swing.Add(rope, Rod(V(x, 7.5, 39), V(x, 7.5, 10), .42), Ring(Vector3.Zero, 1.1, .4).Turn(Vector3.UnitY, 90).Move(x, 7.5, 39))
                .Add(Surfaces.Gold, Ball(V(x, 7.5, 10.2), .95));
        swing.Add(Surfaces.Gold, Rod(V(6.4, 7.5, 9.6), V(23.6, 7.5, 9.6), .95), Ball(V(6.2, 7.5, 9.6), 1.3), Ball(V(23.8, 7.5, 9.6), 1.3));
        swing.Add(Cloth.Velvet(Red), Block(V(9.2, 3.8, 9.2), V(20.8, 11.2, 12), 1.35)).Add(Surfaces.Gold, Ball(V(15, 7.5, 12), .5));
        // Small flags hang between the poles.
        uint[] colors = [Teal, Sun, Red, Cream, Blue];
        for (var i = 0; i < 5; i++)
        {
            // The flags follow the string that is added below: t goes from .1 to .9, and the
            // middle flag is at 39.4 - 2.25 = 37.15. The string's middle point of 34.6 only pulls
            // the curve down and doesn't lie on it.
            float t = (i + .5f) / 5, z = 39.4f - 9 * t * (1 - t);
            swing.Add(Cloth.Felt(colors[i]), Slab(new(P(-1.9, 0), P(1.9, 0), P(0, -3.8)), .7, .25).Move(4.4 + t * 21.2, 8.8, z - .4));
        }
        return swing.Add(Surfaces.Paper, BentRod(V(3.6, 8.8, 39.6), V(15, 8.8, 34.6), V(26.4, 8.8, 39.6), .28, .28));
    }

    public static Model3D LionArmchair()
    {
        var lion = Model3D.OnFloor(104924, SubTab.Sofa, 22, 20).Sit(11, 12.4, 10.4);
        var (fur, mane, pale) = (Cloth.Velvet(0xF6BE62), Cloth.Velvet(0xD9783F), Cloth.Felt(0xFFF0D2));
        // Tufts of the lion's mane surround its face.
        var tufts = new List<Shape> { Egg(V(11, 3.4, 18), V(8.2, 2.8, 8.2)) };
        for (var i = 0; i < 14; i++)
        {
            // The half step makes one tuft point straight up: i = 3 gives 90 degrees. The tufts
            // are collected in a list so that a single Blend call can join them with the egg
            // behind the face.
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 14);
            tufts.Add(Rod(V(11 + cos * 6.8, 3.3, 18 + sin * 6.8), V(11 + cos * 8.6, 3.3, 18 + sin * 8.6), 2.3, 1.7));
        }
        lion.Add(mane, Blend(.6, [.. tufts]));
        lion.Add(fur, Egg(V(11, 5.6, 18), V(6.6, 2.6, 6.3)));
        foreach (var side in new[] { -1, 1 })
        {
            lion.Add(fur,
                Egg(V(11 + side * 5.4, 5.2, 23.6), V(2.1, 1.5, 2.1)),
                Blend(.9,
                    Block(V(11 + side * 8.3 - 2.5, 2.4, 3), V(11 + side * 8.3 + 2.5, 17.6, 11.6), 2.3),
                    Egg(V(11 + side * 8.3, 17, 10.2), V(2.7, 2.7, 2.4))));
            lion.Add(Cloth.Felt(0xF39A88), Egg(V(11 + side * 5.4, 6.4, 23.6), V(1.2, .7, 1.2)))
                .Add(Surfaces.Ink, Egg(V(11 + side * 2.8, 7.95, 19.4), V(.75, .45, .95)));
            lion.Add(pale, Egg(V(11 + side * 1.35, 8, 15.7), V(1.75, .95, 1.4)));
            for (var toe = -1; toe < 2; toe++)
                lion.Add(Cloth.Felt(0xC98A3F), Rod(V(11 + side * 8.3 + toe * 1.15, 19.55, 10), V(11 + side * 8.3 + toe * 1.15, 19.2, 8.8), .24));
            lion.Add(Wood.Walnut,
                Lathe(V(11 + side * 7.8, 16, 0), .2, (.8, 0), (1.3, 3.6)),
                Lathe(V(11 + side * 7.8, 4, 0), .2, (.8, 0), (1.3, 3.6)));
        }
        lion.Add(Surfaces.Painted(0xA5503C), Egg(V(11, 8.8, 17), V(1.3, .7, .85)));
        // The cushion begins at 7, inside the fur block that ends at 8, so that no gap shows
        // between them.
        lion.Add(fur, Block(V(3, 2, 3), V(19, 17.6, 8), 1.8))
            .Add(Cloth.Velvet(Red), Block(V(5.4, 5.6, 7), V(16.6, 18.6, 10.8), 1.7))
            .Add(Surfaces.Gold, Rod(V(6.4, 18.4, 8.8), V(15.6, 18.4, 8.8), .35));
        // The lion's tail
        lion.Add(fur, BentRod(V(17, 2, 5), V(22.6, .6, 4), V(20.6, 1.6, 11.6), .8, .6)).Add(mane, Egg(V(20.6, 1.7, 12.8), V(1.5, 1.4, 2)));
        return lion;
    }

    /// <summary>A string of colored lights.</summary>
    public static Model3D CircusLights()
    {
        const int wide = 60, bulbs = 10;
        var lights = Model3D.OnWall(104925, SubTab.Lamp, 60, 3).AddLight(30, 3, 2, reach: 30);
        for (var i = 0; i < 2; i++)
            lights.Add(Surfaces.Painted(0x5E7F66), BentRod(V(i * 30 + .6, 1, 12), V(i * 30 + 15, 1, -2), V(i * 30 + 29.4, 1, 12), .35, .35));
        uint[] colors = [0xFF8C86, 0xFFD468, 0x86DCC6, 0x9CC0FF, 0xFFB0CC];
        for (var i = 0; i < bulbs; i++)
        {
            // For i = 2, x is 15, t is .5 and z is 5, the lowest point of the first wire. The
            // wire's middle point at -2 pulls it halfway down from 12, so change both together.
            // The half step keeps the bulbs away from the ends of the wires, near 0, 30 and 60.
            float x = (i + .5f) * wide / bulbs, t = x % 30 / 30, z = 12 - 28 * t * (1 - t);
            lights.Add(Surfaces.Gold, Drum(V(x, 1.4, z - 1.5), .85, 1.5, .3))
                .Add(Surfaces.Lampshade(colors[i % 5], .9f) with { Emission = .35f, Gloss = .8f },
                    Blend(.5, Ball(V(x, 1.5, z - 3.1), 1.5), Ball(V(x, 1.5, z - 1.9), .8)));
        }
        // The stars cover the outer ends of the wires and the gap between them at 30.
        foreach (var x in new[] { 1.4, 30, 58.6 })
            lights.Add(Surfaces.Painted(Red), Slab(Star(2.1), 1.2, .4).Move(x, 1, 12));
        return lights;
    }
}
