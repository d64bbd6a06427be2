namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class ChildrensDenFurniture
{
    static readonly uint[] patches = [0xF4A6B4, 0xFFF3DF, 0x8FB8E8, 0xF6CD6C, 0x93D2C0, 0xC4B0EC];

    /// <summary>A tent that children built from two chairs and a quilt, with a teddy bear.</summary>
    public static Model3D BlanketFort()
    {
        var fort = Model3D.OnFloor(104410, SubTab.Toy, 30, 26).AddPetSeat(18, 25.5, 0);
        foreach (var x in new[] { 1.8f, 28.2f })
        {
            fort.Add(Wood.Honey, Rod(V(x, 4, .7), V(x, 3, 25), .8), Rod(V(x, 20, .7), V(x, 20, 25), .8));
            foreach (var z in new[] { 20.6f, 24 })
                fort.Add(Wood.Honey, Block(V(x - .6, 3.4, z - .9), V(x + .6, 20, z + .9), .5));
        }
        var quilt = Cloth.Felt(0xFFF3DF) with
        {
            Grain = p => .15f * Noise(p * 1.3f),
            Pattern = p =>
            {
                var (x, y, z) = ((int)MathF.Floor((p.X + 1) / 4.3f), (int)MathF.Floor(p.Y / 4.3f), (int)MathF.Floor((p.Z + 1) / 4.3f));
                return Rgb(patches[(x + y * 2 + z * 3 + 60) % 6]);
            },
        };
        // The quilt sags between the chairs.
        static float Sag(Vector3 p) => -2.6f * MathF.Sin(Math.Clamp((p.X - 2) / 26, 0, 1) * MathF.PI) * SmoothStep(10, 18, p.Z);
        var cloth = Emboss(
            Block(V(.2, 1, -3), V(29.8, 23, 19.6), 2.4), 2.7,
            p => Sag(p) + .35f * MathF.Sin(p.X * .9f + p.Y * .9f) * SmoothStep(16, 2, p.Z));
        var inside = Emboss(Block(V(1.2, 2, -6), V(28.8, 22, 18.6), 2), 2.7, Sag);
        var door = Blend(3, Rod(V(15, 16, 9.6), V(15, 30, 9.6), 3.4), Rod(V(13, 16, 2), V(13, 30, 2), 6), Rod(V(17, 16, 2), V(17, 30, 2), 6));
        fort.Add(quilt, Both(Cut(Cut(cloth, inside, .3), door, .6), Block(V(-1, -1, .2), V(31, 27, 30), .1), .2));
        fort.Add(Cloth.Felt(0xF3C65B), Cushion(V(15, 14, 1.3), 9.4, 7, 1.4));
        fort.AddTeddyBear(V(11.6, 18, 1.2));
        for (var i = 0; i < 9; i++)
        {
            var along = i / 8f * 2 - 1;
            fort.Add(Surfaces.Lit(0xFFE49A, .9f), Ball(V(15 + along * 12.4, 23.6, 15.4 - 2 * (1 - along * along)), .75));
        }
        return fort;
    }

    /// <summary>A shelf with four crayons as its posts.</summary>
    public static Model3D CrayonShelf()
    {
        var shelf = Model3D.OnFloor(104413, SubTab.Shelf, 26, 10);
        uint[] wax = [0xEE7F8C, 0x6FB3E6, 0xF6C455, 0x74C7A8];
        for (var i = 0; i < 4; i++)
        {
            float x = i % 2 == 0 ? 2 : 24, y = i < 2 ? 2 : 8.2f;
            var color = wax[i];
            shelf.Add(Surfaces.Painted(color) with
            {
                Gloss = .3f,
                Pattern = p => Rgb(p.Z is > 23.6f and < 24.6f or > 3.4f and < 4.4f ? 0xFFF3DFu : color),
            }, Lathe(V(x, y, 0), .3, (1.8, 0), (1.8, 27), (1.3, 27.4), (.5, 31)));
        }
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
        for (var i = 0; i < squares.Length; i++)
        {
            var (x, y) = squares[i];
            rug.Add(Cloth.Felt(patches[i == 4 ? 0 : i % 2 == 0 ? 3 : 1]), Block(V(x - 3.9, y - 3.8, .2), V(x + 3.9, y + 3.8, .85), .3));
            foreach (var stroke in strokes[i])
            {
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
                if (i == 0)
                    (from, to) = stroke == 'c' ? (P(0, -2), P(0, 2)) : (P(0, -2), P(-.9, -1.2));
                rug.Add(Cloth.Felt(0x5F86C9), Rod(V(x + from.X, y + from.Y, .6), V(x + to.X, y + to.Y, .6), .42));
            }
        }
        rug.Add(Cloth.Felt(0xF4A6B4), Slab(Star(1.5), .5, .2).Turn(Vector3.UnitX, 90).Move(15.2, 38, .8));
        rug.Add(Cloth.Felt(0xFFF3DF), Slab(Star(1.7), .5, .2).Turn(Vector3.UnitX, 90).Move(9, 2.4, .6));
        return rug;
    }
}
