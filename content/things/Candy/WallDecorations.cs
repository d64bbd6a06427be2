/*
 * Builds things that hang on a wall: a clock, a garland, a stocked shelf and two framed pictures.
 * Y = 0 is the wall and larger Y stands out into the room, so layers are stacked by giving the
 * later ones a larger Y. Flat pieces are slabs centred on their own thickness, and moving one by
 * half of it puts its back against the wall. The shelf borrows its jars and its gingerbread man
 * from the builders of other furniture, and the pictures share one frame that takes the painting
 * as a function.
 */
namespace Casolet.Content.Things.Candy;

public static class WallDecorations
{
    public static Model3D BiscuitClock()
    {
        const float r = 6.4f;
        var clock = Model3D.OnWall(103483, SubTab.WallOrnament, 13, 3);
        // The radius swings between 5.9 and 6.4 and makes 16 scallops. It never exceeds r, so
        // after the move the clock starts at 0 and does not pass 12.8.
        clock.Add(Bakery.Biscuit,
            Slab(Curve(a => P(Math.Cos(a), Math.Sin(a)) * (r - .5f + .5f * MathF.Abs(MathF.Cos(a * 8))), 160), 1.5, .5).Move(r, .75, r));
        clock.Add(Bakery.Glaze(Bakery.Rose),
            Slab(Curve(a => P(Math.Cos(a), Math.Sin(a)) * (4.8f + .3f * MathF.Sin(a * 7)), 90), 1, .45).Move(r, 1.4, r));
        uint[] drops = [Bakery.Cherry, Bakery.Lemon, Bakery.Mint, 0xC4A6EC];
        for (var i = 0; i < 12; i++)
        {
            // Sine is used for X and cosine for Z, so mark 0 is at the top. Marks 0, 3, 6 and 9
            // are larger and take the four colours in turn through i / 3.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            clock.Add(i % 3 == 0 ? Bakery.Glaze(drops[i / 3]) : Bakery.Glaze(Bakery.Cream),
                Ball(V(r + sin * 3.7, 1.8, r + cos * 3.7), i % 3 == 0 ? .68 : .34));
        }
        // Both hands start at the centre, in front of the glaze, and the ball covers the point
        // where they meet.
        clock.Add(Bakery.Chocolate,
            Rod(V(r, 2.1, r), V(r - 2.6, 2.1, r + .1), .34, .26),
            Rod(V(r, 2.1, r), V(r + 1.5, 2.1, r + 1.4), .36, .3),
            Ball(V(r, 2.1, r), .55));
        return clock;
    }

    public static Model3D BiscuitGarland()
    {
        const int wide = 46, count = 9;
        var garland = Model3D.OnWall(103484, SubTab.WallOrnament, 46, 2);
        var cord = garland.AddCordAndGetHeightFunction(wide);
        uint[] glazes = [Bakery.Rose, Bakery.Cream, Bakery.Mint, Bakery.Lemon];
        for (var i = 0; i < count; i++)
        {
            // Each biscuit hangs in the middle of one of nine equal sections, the first at about
            // 2.56. Its height comes from the cord at that x, so it follows the sag.
            float x = wide * (i + .5f) / count, z = cord(x) - 3.2f;
            // Three shapes combined with four glazes repeat only after 12 biscuits, so the nine
            // here are all different.
            var shape = (i % 3) switch
            {
                0 => Heart(2.1),
                1 => Star(2.5),
                _ => Curve(a => P(Math.Cos(a), Math.Sin(a)) * (2.1f + .2f * MathF.Abs(MathF.Cos(a * 5))), 90),
            };
            Shape Hung(double thick, double outwards, double grow) =>
                Slab(shape, thick, .3).Scale(grow).Turn(Vector3.UnitY, i * 31 % 20 - 10).Move(x, .7 + outwards, z);
            garland.Add(Cloth.Felt(Bakery.Cherry), Rod(V(x, .6, cord(x)), V(x, .7, z + 2), .14));
            // Biscuit and glaze both come from Hung, so they share the same tilt of -10 to 9
            // degrees, which is derived from i and thus the same on each build. The scales 1.12
            // and .88 leave a rim of bare biscuit, and the glaze sits .4 farther out.
            garland.Add(Bakery.Biscuit, Hung(.9, 0, 1.12));
            garland.Add(Bakery.Sprinkled(glazes[i % 4], 1.3f), Hung(.7, .4, .88));
        }
        return garland;
    }

    /// <summary>A wall shelf in the shape of a wafer, with jars of sweets and a gingerbread man.</summary>
    public static Model3D WaferShelf()
    {
        const float wide = 26;
        var shelf = Model3D.OnWall(103482, SubTab.WallShelf, 26, 6);
        var board = Block(V(0, 0, 0), V(wide, 5.4, 1.6), .6);
        shelf.Add(Bakery.Biscuit, board);
        shelf.Add(Bakery.Glaze(Bakery.Cream), Bakery.CreateDrippingGlaze(board, .6, 1.9, 2.9, .35));
        // The canes act as brackets, running from near the wall at height -4 up and outwards to
        // just under the board.
        foreach (var x in new[] { 3.6f, wide - 3.6f })
            shelf.AddCandyCane(V(x, .7, -4), V(x, 4, -.4), .6);
        Storage.AddSweetJar(shelf, V(4.4f, 2.8f, 1.9f), 2, 4.6f, Bakery.Cherry, .8f);
        Storage.AddSweetJar(shelf, V(9.4f, 2.8f, 1.9f), 1.8f, 3.8f, Bakery.Lemon, .5f);
        // At half size the man is 6.5 wide and fills X 11.8 to 18.3, between jars that end at 11.2
        // and begin at 19.3.
        shelf.Put(Toys.GingerbreadMan(), V(11.8, .9, 1.9), .5);
        Storage.AddSweetJar(shelf, V(21.4f, 2.8f, 1.9f), 2.1f, 5.2f, Bakery.Mint, .9f);
        return shelf;
    }

    /// <summary>
    /// The paint function gets coordinates that run from 0 to 1 across the opening of the frame.
    /// With wide 14, X 1.9 gives 0, 7 gives .5 and 12.1 gives 1. The paper extends .3 behind the
    /// frame, so the function is also asked for values slightly below 0 and above 1.
    /// </summary>
    static Model3D Framed(int key, double wide, double tall, Surface baked, Func<float, float, uint> paint)
    {
        var picture = Model3D.OnWall(key, SubTab.Picture, (int)wide, 2);
        var frame = Slab(Bakery.Toothed(wide / 2, tall / 2, 1.7), 1.4, .4).Move(wide / 2, .7, tall / 2);
        // The opening is cut only down to Y .6, so the back of the biscuit remains. The paper
        // reaches .8 and therefore shows in front of it.
        picture.Add(baked, Cut(frame, Block(V(1.9, .6, 1.9), V(wide - 1.9, 4, tall - 1.9), .3), .2));
        picture.Add(Surfaces.Paper with { Pattern = p => Rgb(paint((p.X - 1.9f) / ((float)wide - 3.8f), (p.Z - 1.9f) / ((float)tall - 3.8f))) },
            Block(V(1.6, 0, 1.6), V(wide - 1.6, .8, tall - 1.6), .02));
        foreach (var (x, z) in new[] { (1, 1), (wide - 1, 1d), (1, tall - 1), (wide - 1, tall - 1) })
            picture.Add(Bakery.Glaze(Bakery.Cream), Ball(V(x, 1.4, z), .6));
        return picture;
    }

    public static Model3D CupcakePicture() => Framed(103480, 14, 16, Bakery.Biscuit, Paintings.Cupcake);

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D CherryPicture() => Framed(103481, 12, 12, Bakery.Gingerbread, Paintings.Cherries);
}
