/*
 * Builds the kitchen furniture of a cottage: a fridge, a counter, a wall shelf and a round table.
 * Each method creates a model, adds shapes with their surfaces and returns it, with y growing
 * toward the front. Where other items can stand on top, the free area leaves out the space that
 * the model's own crockery takes, so moving such a piece may require a new area.
 */
namespace Casolet.Content.Things.Cottage;

public static class Kitchen
{
    static readonly Surface cream = Surfaces.Painted(0xFFF6E6);

    public static Model3D Fridge()
    {
        // Items stand at height 34, where the upper door's block ends. The area keeps a distance
        // of 1 from the sides, because the edges are strongly rounded.
        var fridge = Model3D.OnFloor(103100, SubTab.Kitchen, 14, 12).AddTopSurface(34, 1, 1, 13, 10);
        var mint = Surfaces.China(0x8FD3C1) with { Gloss = 1 };
        // The gap between 22 and 22.3 separates the two compartments.
        fridge.Add(mint, Block(V(0, 0, 1.4), V(14, 11, 22), 1.8), Block(V(0, 0, 22.3), V(14, 11, 34), 1.8));
        fridge.Add(Surfaces.Gold, Rod(V(2.2, 11.9, 15), V(2.2, 11.9, 20), .4), Rod(V(2.2, 11.9, 24.4), V(2.2, 11.9, 28), .4));
        // These are the rods on the back, at heights from 4 to 15.
        for (var i = 0; i < 6; i++)
            fridge.Add(Surfaces.Silver, Rod(V(2.4, .1, 4 + i * 2.2), V(11.6, .1, 4 + i * 2.2), .4));
        fridge.Add(Surfaces.Paper, Block(V(6, 10.9, 25.4), V(9.4, 11.2, 29.4), .05));
        // The magnet overlaps the upper edge of the note, which ends at 29.4, so it seems to hold
        // it.
        fridge.Add(Surfaces.Painted(0xEE7F8C), Ball(V(7.7, 11.2, 29.2), .55));
        fridge.Add(Surfaces.Painted(0xF3C65B), Ball(V(10.8, 11.1, 27.4), .6));
        return fridge;
    }

    /// <summary>Kitchen cupboards with a wooden top. A pot, a chopping board and a potted herb stand on it.</summary>
    public static Model3D Counter()
    {
        const float length = 52;
        // The free area starts at x 29, since the last pot reaches 26.6. The steam starts at 20.2,
        // exactly at the top of the lid's knob: 19.7 plus its radius of .5.
        var counter = Model3D.OnFloor(103101, SubTab.Kitchen, 52, 12).AddTopSurface(15, 29, 0, 52, 12).AddEffect("Steam", 8, 6, 20.2, size: 1.3);
        counter.Add(Surfaces.Painted(0xF6B7A4), Block(V(0, 0, 0), V(length, 11, 13.6), .5));
        counter.Add(Wood.Honey, Block(V(-.3, 0, 13.4), V(length + .3, 12, 15), .5));
        for (var i = 0; i < 5; i++)
        {
            // Doors of 9.6 with gaps of .6 fill the length: the first starts at .8 and the fifth
            // ends at 51.2, which leaves .8 at both ends.
            var x = .8f + i * 10.2f;
            counter.Add(cream, Block(V(x, 10.4, 1.4), V(x + 9.6, 11.4, 12.6), .4));
            counter.Add(Surfaces.Gold, Ball(V(x + 1.6, 11.8, 10.6), .45));
        }
        counter.Add(Surfaces.China(0xEE7F74),
            Lathe(V(8, 6, 15), .4, (2.6, 0), (3, 1.2), (3, 3.6)),
            Egg(V(8, 6, 18.6), V(2.8, 2.8, .8)),
            Ball(V(8, 6, 19.7), .5));
        counter.Add(Wood.Pale, Block(V(14, 2, 15), V(15, 8, 21.5), .4));
        counter.Add(Surfaces.China(0xFFF8EC), Lathe(V(20, 6, 15), .3, (1.6, 0), (2, 3.4)), Lathe(V(25, 5, 15), .3, (1.3, 0), (1.6, 4.4)));
        // The leaves belong to the pot at x 20; the other one stays empty.
        counter.Add(Surfaces.Leaf(0x6DB36B), Ball(V(20, 6, 19.6), 1.9), Ball(V(21.4, 6.6, 18.9), 1.2), Ball(V(18.8, 6.4, 18.9), 1.2));
        return counter;
    }

    /// <summary>A wall shelf with plates, mugs and jars.</summary>
    public static Model3D Crockery()
    {
        var board = Model3D.OnWall(103102, SubTab.WallShelf, 34, 5);
        board.Add(Surfaces.Painted(0x86C7B5), Block(V(.4, 0, .4), V(33.6, .6, 10.6), .2));
        // Two shelves and two sides form the frame. The rod in front of the plates keeps them from
        // sliding, and ends at 20.6, just past the last plate at 20.4.
        board.Add(Wood.Honey, Block(V(0, 0, 0), V(34, 5, 1.1), .35), Block(V(0, 0, 10), V(34, 5, 11.1), .35),
            Block(V(0, 0, 0), V(.9, 5, 11), .3), Block(V(33.1, 0, 0), V(34, 5, 11), .3), Rod(V(.5, 3.2, 2.6), V(20.6, 3.2, 2.6), .35));
        uint[] glaze = [0xF2919B, 0x8FB8E8, 0xF7D27A];
        for (var i = 0; i < 3; i++)
        {
            // A turn of 80 degrees instead of 90 makes the plate lean back slightly. The smaller
            // disc is .2 further forward, so it shows as the plate's light middle.
            Shape Plate(double radius, double y) => Drum(Vector3.Zero, radius, .5, .2).Turn(Vector3.UnitX, -80).Move(4.4f + i * 6.2f, (float)y, 4.9f);
            board.Add(Surfaces.China(glaze[i]), Plate(3.6, 1)).Add(Surfaces.China(0xFFF8EC), Plate(2.2, 1.2));
        }
        for (var i = 0; i < 2; i++)
            board.Add(Surfaces.China(glaze[i]),
                Lathe(V(24 + i * 5.6, 2.6, 1.1), .3, (1.5, 0), (1.7, 3.8), (1.3, 3.8), (1.2, 1)),
                Ring(Vector3.Zero, 1, .35).Turn(Vector3.UnitX, 90).Move(26 + i * 5.6f, 2.6f, 3));
        uint[] jam = [0xEE6F78, 0xF3A85F, 0xB08AD8, 0xEE6F78, 0xF3A85F];
        for (var i = 0; i < jam.Length; i++)
        {
            // The jars stand at 11.1, on top of the upper shelf.
            var foot = V(4.2 + i * 6.4, 2.5, 11.1);
            board.Add(Surfaces.China(jam[i]), Lathe(foot, .5, (1.9, 0), (2.1, 1), (2.1, 4), (1.4, 5.4)));
            // The lid starts .4 below the top of the jar. The label's middle is inside the glass,
            // so only a thin patch of it stands out.
            board.Add(Wood.Pale, Drum(foot + V(0, 0, 5), 1.8, 1.5, .4)).Add(Surfaces.Paper, Egg(foot + V(0, 1.9, 2.4), V(1.2, .5, 1.1)));
        }
        return board;
    }

    /// <summary>A round table. The fruit bowl is at the back, so that there is space for other items.</summary>
    public static Model3D DiningTable()
    {
        // Both areas start at y 8, because the bowl reaches 7.8. Crossing them leaves out the
        // front corners: the point 3, 19 would be 11.3 from the middle, beyond the radius of 11.
        var table = Model3D.OnFloor(103103, SubTab.Table, 22, 22).AddTopSurface(14.2, 3, 8, 19, 17).AddTopSurface(14.2, 5, 8, 17, 19);
        table.Add(Cloth.Checked(0xFFF6E6, 0xF08A8A, Vector3.UnitX, Vector3.UnitY, 3), Drum(V(11, 11, 13), 11, 1.2, .5));
        table.Add(cream, Lathe(V(11, 11, 0), .3, (6, 0), (5.4, 1), (1.3, 2), (1.3, 13)));
        table.Add(Surfaces.China(0x8FB8E8), Lathe(V(11, 4.4, 14.2), .2, (1.6, 0), (3.4, 1.8), (3, 1.8), (1.2, .5)));
        foreach (var (x, y, color) in new[] { (10, 3.8, 0xE9605Au), (12.2, 4.1, 0xF7C25Cu), (11, 5.8, 0x8CC46Au) })
            table.Add(Surfaces.China(color), Ball(V(x, y, 16.4), 1.25));
        return table;
    }
}
