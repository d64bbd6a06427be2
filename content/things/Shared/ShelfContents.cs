/*
 * Builds small objects from simple shapes and adds them to the model that is passed in. X runs
 * along the shelf, y towards the front and z upwards. Sizes are fixed or come from HashNoise, so
 * the same arguments give the same objects. The methods are independent of each other, but both
 * kinds of books take their colors from one shared palette.
 */
namespace Casolet.Content.Things.Shared;

/// <summary>Methods that add small objects to shelves, such as books, a basket, a teddy bear or a globe.</summary>
public static class ShelfContents
{
    static readonly uint[] covers = [0xEE95A6, 0x8FD3C1, 0xFBEBD3, 0x7FA9DC, 0xF3C65B, 0xE98A6B, 0xB79AD6, 0x7DB686, 0xFDF6E8];

    /// <summary>
    /// Fills the shelf from x to end, and stops when less than 1 unit is left. The seed and the
    /// number of the book determine its size and color.
    /// </summary>
    public static void AddBooks(this Model3D on, float x, float end, float z, int seed)
    {
        for (var i = 0; x < end - 1; i++)
        {
            float thick = 1 + HashNoise(i, seed) * .9f, tall = 5.2f + HashNoise(i, seed, 1) * 2.1f, deep = 4.6f + HashNoise(i, seed, 2);
            // The index stays within the palette only while HashNoise returns at least 0 and less
            // than 1.
            var cover = Surfaces.Painted(covers[(int)(HashNoise(i, seed, 3) * covers.Length)]) with { Gloss = .2f };
            // The book is built at the origin so that it can turn around its own lower edge before
            // it moves to its place.
            var book = Block(V(0, 1, 0), V(thick, 1 + deep, tall), .22);
            // The last book leans against the others.
            on.Add(cover, x + thick > end - 1.6 ? book.Turn(Vector3.UnitY, -11).Move(x + .9, 0, z) : book.Move(x, 0, z));
            on.Add(Surfaces.Gold, Block(V(x + .18, 1 + deep - .1, z + tall * .72), V(x + thick - .18, 1.06 + deep, z + tall * .8), .03));
            // X is the left side of the next book, so it may change only after the cover and the
            // gold band are placed.
            x += thick + .06f;
        }
    }

    public static void AddBookPile(this Model3D on, Vector3 at, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Steps of 4 through nine colors repeat only after nine books. At.X must be above -1,
            // since a negative remainder is no valid index.
            var cover = Surfaces.Painted(covers[(i * 4 + (int)at.X) % covers.Length]) with { Gloss = .2f };
            // The books turn to alternating sides, and further the higher they lie: 5, -14, 15,
            // -28 degrees.
            float turn = (i % 2 == 0 ? 5 : -7) * (i + 1), z = at.Z + i * 1.3f;
            on.Add(cover, Block(V(-2.6, -1.9, 0), V(2.6, 1.9, .25), .1).Turn(Vector3.UnitZ, turn).Move(at.X, at.Y, z),
                Block(V(-2.6, -1.9, 1), V(2.6, 1.9, 1.25), .1).Turn(Vector3.UnitZ, turn).Move(at.X, at.Y, z));
            // The pages reach .05 into both covers, which leaves no gap, and end .2 before their
            // edges.
            on.Add(Surfaces.Paper, Block(V(-2.4, -1.7, .2), V(2.4, 1.7, 1.05), .05).Turn(Vector3.UnitZ, turn).Move(at.X, at.Y, z));
        }
    }

    public static void AddBasket(this Model3D on, Vector3 at)
    {
        var straw = Surfaces.Wicker(0xDDB27C);
        // The inner block starts at 1, which leaves a floor, and ends above the rim at 5, which
        // keeps the basket open.
        on.Add(straw, Cut(Block(at + V(-4, -3, 0), at + V(4, 3, 5), .9), Block(at + V(-3.3, -2.3, 1), at + V(3.3, 2.3, 7), .7), .3));
        on.Add(Cloth.Felt(0x8FB8E8), Ball(at + V(-1.4, 0, 4.4), 1.8));
        on.Add(Cloth.Felt(0xF2A2B0), Ball(at + V(1.5, .3, 4.2), 1.7));
    }

    public static void AddTeddyBear(this Model3D on, Vector3 at)
    {
        var plush = Cloth.Felt(0xC99066);
        var pale = Cloth.Felt(0xF6DDBB);
        on.Add(plush, Egg(at + V(0, 0, 1.9), V(1.8, 1.6, 1.9)), Ball(at + V(0, .2, 4.6), 1.6),
            Ball(at + V(-1.25, 0, 5.9), .65), Ball(at + V(1.25, 0, 5.9), .65),
            Egg(at + V(-1.3, 1.7, .7), V(.8, 1.1, .75)), Egg(at + V(1.3, 1.7, .7), V(.8, 1.1, .75)),
            Rod(at + V(-1.5, .3, 2.9), at + V(-2.1, 1.4, 1.6), .55), Rod(at + V(1.5, .3, 2.9), at + V(2.1, 1.4, 1.6), .55));
        // The muzzle and the belly reach .2 further forward than the head and the body, or they
        // would be hidden inside.
        on.Add(pale, Egg(at + V(0, 1.5, 4.2), V(.8, .5, .6)), Egg(at + V(0, 1.2, 2), V(1.1, .6, 1.2)));
        on.Add(Surfaces.Ink, Ball(at + V(0, 2, 4.4), .24), Ball(at + V(-.7, 1.6, 5), .22), Ball(at + V(.7, 1.6, 5), .22));
    }

    public static void AddGlobe(this Model3D on, Vector3 at)
    {
        var map = Surfaces.China(0x8FC4E8) with
        {
            Gloss = .8f,
            Pattern = p => Noise(p * .62f + V(3, 1, 7)) > .52f ? Rgb(0x8CC98A) : Rgb(0x8FC4E8),
        };
        on.Add(map, Ball(at + V(0, 0, 4.4), 2.5));
        // The rod joins the foot, which is .6 high, to the lowest point of the ring at 4.4 - 2.9 =
        // 1.5.
        on.Add(Surfaces.Gold, Ring(Vector3.Zero, 2.9, .22).Turn(Vector3.UnitX, 90).Turn(Vector3.UnitZ, 35).Move(at.X, at.Y, at.Z + 4.4),
            Rod(at + V(0, 0, .6), at + V(0, 0, 1.6), .3), Drum(at, 1.5, .6, .2));
    }

    /// <summary>Adds a small bird that faces the front.</summary>
    public static void AddBird(this Model3D on, Vector3 at, uint feathers)
    {
        var (down, belly) = (Cloth.Felt(feathers), Cloth.Felt(0xFFF3DF));
        on.Add(down, Blend(.5, Egg(at + V(0, 0, 1.5), V(1.4, 1.9, 1.4)), Ball(at + V(0, .9, 3), 1.15)), Egg(at + V(0, -2.2, 1.9), V(.6, 1.4, .35)));
        on.Add(belly, Egg(at + V(0, .9, 1.3), V(1, 1.2, 1)));
        on.Add(down, Egg(at + V(-1.3, -.2, 1.6), V(.35, 1.2, .8)), Egg(at + V(1.3, -.2, 1.6), V(.35, 1.2, .8)));
        // The beak starts inside the head, whose front is at .9 + 1.15 = 2.05, so no gap shows.
        on.Add(Surfaces.Painted(0xF3A24F), Rod(at + V(0, 1.9, 2.9), at + V(0, 2.6, 2.8), .3, .1));
        on.Add(Surfaces.Ink, Ball(at + V(-.62, 1.75, 3.3), .2), Ball(at + V(.62, 1.75, 3.3), .2));
    }
}
