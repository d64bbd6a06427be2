/*
 * Builds a tent made of a quilt, a shelf with crayons as posts and a hopscotch rug. Each public
 * method returns a new model. The tent and the rug take their colors from one shared list of
 * patches by index, so its order and its length matter to both. Surfaces are often painted by
 * functions that get a point and return a color, which saves adding a shape for each patch or
 * stripe.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class ChildrensDenFurniture
{
    /// <summary>
    /// The quilt divides by the length 6 as a fixed number, and the rug uses entries 0, 1 and 3.
    /// </summary>
    static readonly uint[] patches = [0xF4A6B4, 0xFFF3DF, 0x8FB8E8, 0xF6CD6C, 0x93D2C0, 0xC4B0EC];

    /// <summary>A tent that children built from sticks and a quilt, with a teddy bear.</summary>
    public static Model3D BlanketFort()
    {
        var fort = Model3D.OnFloor(104410, SubTab.Toy, 30, 26).AddPetSeat(18, 25.5, 0);
        var quilt = Cloth.Felt(0xFFF3DF) with
        {
            Grain = p => .15f * Noise(p * 1.3f),
            Pattern = p =>
            {
                // The back wall of the tent is counted along x and the slopes along y, because the
                // other coordinate hardly changes there. Patches are 4.4 wide and 4 high.
                var (along, up) = ((int)MathF.Floor((p.Y < 2.4f ? p.X : p.Y) / 4.4f), (int)MathF.Floor(p.Z / 4));
                // The next patch along is 2 colors on and the next one up is 3 on, so neighbors
                // differ, even diagonally. Adding 60 keeps the index from being negative near the
                // edges, as % keeps the sign in C#. For example, along = 1 and up = 2 give 68 % 6
                // = 2.
                return Rgb(patches[(along * 2 + up * 3 + 60) % 6]);
            },
        };
        // The quilt sags between the ridge and the floor.
        static Shape Tent(float half, float high, float back, float front) => Slab(new([.. Enumerable.Range(-8, 17).Select(i =>
        {
            // Runs from 0 at the ridge to 1 at the floor, on both sides.
            var down = MathF.Abs(i) / 8f;
            // The sine is 0 at both ends and largest halfway, so ridge and hem stay in place while
            // the middle sags inwards. With half = 15.3, the halfway point is at 5.8 instead of
            // 7.65.
            return P(Math.Sign(i) * half * (down - .12f * MathF.Sin(down * MathF.PI)), high * (1 - down));
        })]), front - back, .3).Move(15, (back + front) / 2, 0);
        // Hollows the tent, lowers it by 1.2 and cuts it off just above the floor, which leaves
        // walls with a flat hem.
        static Shape Hollow(Shape tent, Shape inside) =>
            Both(Cut(tent, inside, .3).Move(0, 0, -1.2), Block(V(-1, -1, .1), V(31, 27, 30), .1), .2);
        // The inner tent starts 1.4 behind the back wall's outside but reaches past the front, so
        // the tent is closed at the back and open at the front.
        fort.Add(quilt, Emboss(Hollow(Tent(15.3f, 25, 1.8f, 23), Tent(13.8f, 22.6f, 3.2f, 30)), .3,
            static p => .25f * MathF.Sin(p.Y * .9f + p.X * .4f)));
        // The lining looks as if a lamp were on in the tent.
        fort.Add(Surfaces.Lit(0xFFD27A, .6f), Hollow(Tent(13.9f, 22.7f, 3.1f, 22.8f), Tent(13.3f, 21.8f, 3.8f, 30)));
        // Each stick leans past the middle, so that the two of a pair cross near the ridge, just
        // outside the quilt.
        foreach (var y in new[] { 1, 24 })
            foreach (var side in new[] { -1, 1 })
                fort.Add(Wood.Honey, Rod(V(15 + side * 13.8, y, .8), V(15 - side * 1.8, y, 25.2), .8));
        fort.Add(Cloth.Felt(0xF3869A), Cushion(V(15, 14, 1.3), 10.4, 9, 1.4));
        fort.AddTeddyBear(V(13.6, 19, 1.6));
        for (var i = -4; i <= 4; i++)
            fort.Add(Surfaces.Lit(0xFFE49A, .9f), Ball(V(15 + i * 2.9, 25, 23.4 - Math.Abs(i) * 5.2), .8));
        return fort;
    }

    /// <summary>A shelf with four crayons as its posts.</summary>
    public static Model3D CrayonShelf()
    {
        var shelf = Model3D.OnFloor(104413, SubTab.Shelf, 26, 10);
        uint[] wax = [0xEE7F8C, 0x6FB3E6, 0xF6C455, 0x74C7A8];
        for (var i = 0; i < 4; i++)
        {
            // Goes through the corners: back left, back right, front left, front right.
            float x = i % 2 == 0 ? 2 : 24, y = i < 2 ? 2 : 8.2f;
            // The pattern needs a copy for each post. A for loop has a single i, which would be 4
            // by the time a later call read it.
            var color = wax[i];
            shelf.Add(Surfaces.Painted(color) with
            {
                Gloss = .3f,
                Pattern = p => Rgb(p.Z is > 23.6f and < 24.6f or > 3.4f and < 4.4f ? 0xFFF3DFu : color),
            }, Lathe(V(x, y, 0), .3, (1.8, 0), (1.8, 27), (1.3, 27.4), (.5, 31)));
        }
        // The boards are 1.3 thick, so their tops are at 3.3, 12.9 and 22.5. The things below are
        // placed at these heights and must move with the boards.
        foreach (var z in new[] { 2, 11.6f, 21.2f })
            shelf.Add(Wood.Pale, Block(V(.4, .4, z), V(25.6, 9.8, z + 1.3), .5));
        shelf.AddBasket(V(8.6, 5, 3.3));
        shelf.Add(Surfaces.Painted(0xEF9BAA), Ball(V(18.4, 5.2, 6.1), 2.8));
        shelf.Add(Surfaces.Painted(0xFFF3DF), Ring(Vector3.Zero, 2.75, .3).Turn(Vector3.UnitX, 28).Move(18.4, 5.2, 6.1));
        shelf.AddBooks(4.2f, 14, 12.9f, 17);
        shelf.AddTeddyBear(V(18.4, 4.8, 12.9));
        // A tower of toy blocks stands on the shelf.
        for (var i = 0; i < 6; i++)
            shelf.Add(Surfaces.Painted(wax[(i + i / 3) % 4]),
                Block(V(-1.5, -1.5, 0), V(1.5, 1.5, 3), .5).Turn(Vector3.UnitZ, i * 17)
                    .Move(i < 3 ? 7.4 + i * 3.8 : i < 5 ? 9.3 + (i - 3) * 3.8 : 11.2, 5, 22.5 + (i < 3 ? 0 : i < 5 ? 3 : 6)));
        return shelf;
    }

    public static Model3D HopscotchRug()
    {
        var rug = Model3D.Rug(104412, 18, 46);
        (float X, float Y)[] squares = [(9, 41.6f), (9, 33.4f), (4.7f, 25.2f), (13.3f, 25.2f), (9, 17), (4.7f, 8.8f), (13.3f, 8.8f)];
        // The lines of the digits 1 to 7. Each letter stands for one line, which is defined below.
        string[] strokes = ["cf", "abged", "abgcd", "fgbc", "afgcd", "afgedc", "abc"];
        rug.Add(Cloth.Felt(0x93CFE0), Block(V(0, 0, 0), V(18, 46, .6), .3));
        // Squares and strokes belong together by index, so both lists must have the same length.
        for (var i = 0; i < squares.Length; i++)
        {
            var (x, y) = squares[i];
            // Squares that lie side by side get an odd and an even index and so differ in color.
            rug.Add(Cloth.Felt(patches[i == 4 ? 0 : i % 2 == 0 ? 3 : 1]), Block(V(x - 3.9, y - 3.8, .2), V(x + 3.9, y + 3.8, .85), .3));
            foreach (var stroke in strokes[i])
            {
                // Lines in a box 2 wide and 4 high around the middle of the square. The top of a
                // digit has the smaller y, so it reads upright from the front.
                var (from, to) = stroke switch
                {
                    'a' => (P(-1, -2), P(1, -2)),
                    'b' => (P(1, -2), P(1, 0)),
                    'c' => (P(1, 0), P(1, 2)),
                    'd' => (P(-1, 2), P(1, 2)),
                    'e' => (P(-1, 0), P(-1, 2)),
                    'f' => (P(-1, -2), P(-1, 0)),
                    _ => (P(-1, 0), P(1, 0)),
                };
                // The digit 1 would otherwise be two separate lines at the sides. Its c becomes a
                // long line in the middle, and its f the short slanted one at the top.
                if (i == 0)
                    (from, to) = stroke == 'c' ? (P(0, -2), P(0, 2)) : (P(0, -2), P(-.9, -1.2));
                // The lines rise to 1.02, just above the squares at .85.
                rug.Add(Cloth.Felt(0x5F86C9), Rod(V(x + from.X, y + from.Y, .6), V(x + to.X, y + to.Y, .6), .42));
            }
        }
        rug.Add(Cloth.Felt(0xF4A6B4), Slab(Star(1.5), .5, .2).Turn(Vector3.UnitX, 90).Move(15.2, 38, .8));
        rug.Add(Cloth.Felt(0xFFF3DF), Slab(Star(1.7), .5, .2).Turn(Vector3.UnitX, 90).Move(9, 2.4, .6));
        return rug;
    }
}
