/*
 * Builds items that hang on a wall, with y as the distance from the wall and z as the height.
 * Repeated parts are placed in loops, by angle or by their share of the width. The clock adds a
 * moving part for its second hand, and the plant shelf is assembled as a separate part before it
 * is put into the wall item.
 */
namespace Casolet.Content.Things.Cottage;

public static class WallDecorations
{
    public static Model3D Clock()
    {
        var clock = Model3D.OnWall(103084, SubTab.WallOrnament, 10, 2);
        // A drum stands upright, so it is made at the origin, turned by -90 degrees to point away
        // from the wall, and then moved. It fills the depths from y0 to y1.
        Shape Disc(float r, float y0, float y1) => Drum(Vector3.Zero, r, y1 - y0, .2).Turn(Vector3.UnitX, -90).Move(5, y0, 5);
        clock.Add(Wood.Pale, Disc(5, 0, 1.2f));
        clock.Add(Surfaces.Paper, Disc(4.2f, .6f, 1.35f));
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            // The marks at 12, 3, 6 and 9 o'clock are larger.
            clock.Add(Surfaces.Painted(0xE98A6B), Ball(V(5 + cos * 3.4, 1.35, 5 + sin * 3.4), i % 3 == 0 ? .34 : .2));
        }
        clock.Add(Surfaces.Ink, Rod(V(5, 1.5, 5), V(3.6, 1.5, 6.6), .26), Rod(V(5, 1.5, 5), V(6.9, 1.5, 7), .2), Ball(V(5, 1.5, 5), .42));
        var secondHand = Model3D.Part().Add(Surfaces.Painted(0xE0525E), Rod(V(5, 1.8, 4), V(5, 1.8, 8.2), .15), Ball(V(5, 1.8, 5), .28));
        return clock.Add(MovingPart.Rotate(secondHand, V(5, 2, 5), Vector3.UnitY, seconds: 60));
    }

    /// <summary>A wall shelf with pots and hanging ivy.</summary>
    public static Model3D PlantShelf()
    {
        var shelf = Model3D.Part();
        shelf.Add(Wood.Honey, Block(V(0, 0, 0), V(18, 5, 1.1), .35));
        shelf.Add(Surfaces.Gold, Rod(V(2.4, .4, -2.6), V(2.4, 4, -.2), .25), Rod(V(15.6, .4, -2.6), V(15.6, 4, -.2), .25));
        shelf.Add(Surfaces.China(0xF5A9B6), Leaves.Pot(V(13.6, 2.6, 1.1), 1.3f, 1.7f, 3));
        shelf.Add(Surfaces.China(0xFFF6E8), Leaves.Pot(V(4.4, 2.6, 1.1), 1.4f, 1.9f, 3.4f));
        // Steps of 137 degrees, close to the golden angle, keep later leaves from lying exactly
        // over earlier ones.
        for (var i = 0; i < 9; i++)
            shelf.Add(Surfaces.Leaf(i % 2 == 0 ? 0x7CC08Au : 0x5FA86Au),
                Leaves.Blade(3.6f, .75f, .05f).Turn(Vector3.UnitY, -35 - i % 3 * 18).Turn(Vector3.UnitZ, i * 137).Move(13.6, 2.6, 3.6));
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            shelf.Add(Surfaces.Leaf(i % 2 == 0 ? 0x6DB36Bu : 0x8ACB7Cu), Egg(V(4.4 + cos * 1.7, 2.6 + sin * 1.7, 5 + i % 3 * .5), V(1.05, 1.05, .6)));
        }
        shelf.Add(Surfaces.Leaf(0x5FA86A), Egg(V(4.4, 2.6, 4.9), V(1.7, 1.7, 1)));
        (float X, float End)[] strands = [(2.6f, -5), (4.6f, -8.5f), (6.4f, -2.5f)];
        // A strand gets a leaf every 1.35 as long as the leaf's height is above the end. For -8.5
        // these are ten leaves, the last at 4 - 9 * 1.35 = -8.15.
        foreach (var (x, end) in strands)
            for (var i = 0; 4 - i * 1.35 > end; i++)
                shelf.Add(Surfaces.Leaf(i % 2 == 0 ? 0x7CC08Au : 0x5FA86Au),
                    Egg(Vector3.Zero, V(.95, .35, .7)).Turn(Vector3.UnitY, i % 2 == 0 ? 35 : -35).Move(x + (i % 2 - .5) * 1.1, 5.2, 4 - i * 1.35));
        // The longest strand of ivy hangs below the shelf. Move the shelf up, so that the lower edge of the whole item is at 0.
        return Model3D.OnWall(103085, SubTab.WallShelf, 18, 5).Put(shelf, V(0, 0, 8.6));
    }

    /// <summary>Small flags on a cord that sags in the middle.</summary>
    public static Model3D Bunting()
    {
        const int wide = 54, flags = 12;
        var bunting = Model3D.OnWall(103086, SubTab.WallOrnament, 54, 1);
        uint[] colors = [0xF5A9B6, 0xFFF6E6, 0x8FC4E8, 0xF7D27A, 0x9AD8C8];
        var cord = bunting.AddCordAndGetHeightFunction(wide);
        var flag = Slab(new(new(-1.9f, 0), new(1.9f, 0), new(0, -4.4f)), .35, .1);
        for (var i = 0; i < flags; i++)
        {
            // The flag is tilted like the cord. The slope is the derivative of 20 * (x / wide -
            // .5) squared, turned into degrees by 57.3; the first flag, at x = 2.25, gets about
            // -19.5. It isn't read from the cord function, so the two have to be kept in line.
            float x = wide * (i + .5f) / flags, slope = 40 * (x / wide - .5f) / wide * 57.3f;
            bunting.Add(Cloth.Felt(colors[i % colors.Length]), flag.Turn(Vector3.UnitY, -slope).Move(x, .6, cord(x)));
        }
        return bunting;
    }
}
