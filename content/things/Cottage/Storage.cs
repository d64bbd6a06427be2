/*
 * Builds a wooden bookshelf and fills it with books and ornaments, whose heights come from the
 * same array as the boards, so that a board and its contents move together.
 */
namespace Casolet.Content.Things.Cottage;

public static class Storage
{
    public static Model3D Bookshelf()
    {
        const float length = 25, deep = 8.6f, tall = 39;
        // Heights of the upper faces on which things stand, 9.2 apart. The first one is the top of
        // the base block, so the loop that adds boards starts at the second.
        float[] boards = [2.2f, 11.4f, 20.6f, 29.8f];
        var shelf = Model3D.OnFloor(103030, SubTab.Shelf, 25, 9).AddTopSurface(tall + .7);
        shelf.Add(Surfaces.Painted(0xFFF3DF), Block(V(.6, 0, 1.4), V(length - .6, .8, tall - .6), .2));
        shelf.Add(Wood.Upright(Wood.Honey), Block(V(0, 0, 0), V(1.6, deep, tall), .45), Block(V(length - 1.6, 0, 0), V(length, deep, tall), .45));
        shelf.Add(Wood.Honey,
            Block(V(-.5, 0, tall - 1), V(length + .5, deep + .5, tall + .7), .5),
            Block(V(.8, 0, .2), V(length - .8, deep - .6, 2.2), .3));
        foreach (var z in boards[1..])
            shelf.Add(Wood.Honey, Block(V(1, .5, z - 1.2), V(length - 1, deep - .1, z), .35));

        shelf.AddBooks(2, 13.2f, boards[0], 3);
        shelf.AddBasket(V(18.6, 4.6, boards[0]));
        shelf.AddBooks(9.5f, 23, boards[1], 12);
        shelf.AddTeddyBear(V(5.6, 5.2, boards[1]));
        shelf.AddBooks(2, 10.4f, boards[2], 31);
        shelf.AddGlobe(V(19.4, 4.6, boards[2]));
        shelf.AddBookPile(V(14, 4.6, boards[2]), 3);
        shelf.AddBooks(8.6f, 20.6f, boards[3], 44);
        shelf.AddBookPile(V(5, 4.6, boards[3]), 2);
        // The pot shares its x and y with the pile of two books, and the 2.6 lifts it onto them.
        shelf.Add(Surfaces.China(0x8FD3C1), Leaves.Pot(V(5, 4.6, boards[3] + 2.6), .9f, 1.2f, 2.2f));
        shelf.Add(Surfaces.Leaf(0x6DB36B),
            Ball(V(5, 4.6, boards[3] + 5.4), 1.1), Ball(V(4, 5, boards[3] + 4.9), .9), Ball(V(6, 4.8, boards[3] + 4.8), .9));
        return shelf;
    }
}
