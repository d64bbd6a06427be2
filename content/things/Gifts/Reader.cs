/*
 * Builds a pair of bookends, a reading mouse and a lamp, each in its own method without shared
 * state. Every method creates its Model3D first, adds shapes with their surfaces, and returns it.
 * The animals look towards +y, and their heads are kept in a variable because Face needs the same
 * shape again after it has been added.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts from one of the player's neighbours, who loves books.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class Reader
{
    /// <summary>Bookends in the shape of a cat. The books between them look like the cat's long body.</summary>
    public static Model3D CatOfManyBooks()
    {
        var cat = Model3D.OnTables(104230, SubTab.Ornament, 18, 7);
        var (fur, cream) = (Surfaces.Painted(0xF2A45E) with { Gloss = .7f }, Surfaces.Painted(0xFFF3DF));
        // The books run between the two halves of the cat, which end in flat cuts at x = 4.5 and x
        // = 12.4. Change these numbers together, or a gap opens.
        cat.AddBooks(4.4f, 13.2f, 0, 21);
        // The block gives the rear half its flat side at x = 4.5 and a flat base at z = 0. The
        // tail consists of two bent rods that share the point (.9, 3, 8.6) and the thickness .6
        // there, so that no step shows.
        cat.Add(fur, Blend(.6,
            Both(Egg(V(4.6, 3.6, 3), V(4.2, 2.9, 3.5)), Block(V(0, 0, 0), V(4.5, 7, 8), .3), .3),
            Egg(V(2.8, 5.6, .9), V(1.6, 1.2, .9)),
            BentRod(V(1.2, 3, 3), V(-.9, 3, 6.4), V(.9, 3, 8.6), .75, .6),
            BentRod(V(.9, 3, 8.6), V(2.2, 3, 9.8), V(2.8, 3, 8.4), .6, .7)));
        cat.Add(fur, Blend(.6,
            Both(Egg(V(12.6, 3.6, 2.9), V(3.9, 2.8, 3.7)), Block(V(12.4, 0, 0), V(18, 7, 8), .3), .3),
            Rod(V(15.2, 4.8, 3), V(15.4, 5.4, .9), .9),
            Rod(V(13.6, 5, 3), V(13.6, 5.6, .9), .9)));
        var head = Egg(V(15, 4, 7.4), V(2.8, 2.4, 2.3));
        cat.Add(fur, head, Rod(V(13.3, 3.9, 8.8), V(12.9, 3.8, 10.2), .9, .3), Rod(V(16.7, 3.9, 8.8), V(17.1, 3.8, 10.2), .9, .3));
        cat.Add(cream, Egg(V(15, 6, 6.7), V(1.2, .7, .8)), Egg(V(13.6, 6.2, .7), V(.9, .8, .65)), Egg(V(15.4, 6, .7), V(.9, .8, .65)));
        cat.Add(Surfaces.Painted(0xF2788C), Ball(V(15, 6.7, 7.1), .34));
        // The second argument repeats the centre of the head egg and has to move with it.
        cat.Face(head, V(15, 4, 7.4), .62, .34, .14);
        return cat;
    }

    /// <summary>A mouse that sits on a pile of books and reads.</summary>
    public static Model3D ReadingMouse()
    {
        var stack = Model3D.OnTables(104231, SubTab.Ornament, 8, 7);
        uint[] covers = [0x6FA8DC, 0xF3C65B, 0xE8707C];
        for (var i = 0; i < 3; i++)
        {
            // Cover and pages of a book both pass through this function, so they stay aligned. The
            // turns are -12, 1 and 14 degrees, and each book lies 1.7 higher, which is exactly the
            // thickness of a cover.
            Shape Turned(Shape shape) => shape.Turn(Vector3.UnitZ, i * 13 - 12).Move(4, 3.5, i * 1.7);
            // The inner block sticks out of the cover on three sides but stops at x = -3. This
            // leaves a spine of .5 and two boards of .35.
            stack.Add(Surfaces.Painted(covers[i]),
                Turned(Cut(Block(V(-3.5, -2.6, 0), V(3.5, 2.6, 1.7), .35), Block(V(-3, -4, .35), V(5, 4, 1.35), .1), .1)));
            // The pages are .05 thicker than the space on each side, so they touch the boards
            // without a gap. The grain depends on z alone and looks like layers of paper.
            stack.Add(Surfaces.Paper with { Grain = p => .06f * MathF.Sin(p.Z * 16) }, Turned(Block(V(-3.2, -2.35, .3), V(3.2, 2.35, 1.4), .1)));
        }
        var fur = Cloth.Velvet(0xF1D3B4);
        var head = Egg(V(4, 3.3, 8.9), V(1.7, 1.6, 1.5));
        // The body reaches down to 6.7 - 1.9 = 4.8, slightly into the stack, whose top is at 3 *
        // 1.7 = 5.1.
        stack.Add(fur,
            Egg(V(4, 2.9, 6.7), V(1.7, 1.6, 1.9)), head,
            Egg(V(3, 4.6, 5.5), V(.6, 1, .5)), Egg(V(5, 4.6, 5.5), V(.6, 1, .5)),
            Rod(V(2.7, 3.3, 7.2), V(2.7, 4.6, 7), .45), Rod(V(5.3, 3.3, 7.2), V(5.3, 4.6, 7), .45));
        // Each drum is centred on its origin, so the turn that makes it face the front does not
        // shift it. The pink drum sits .4 further forward to show in front of the fur.
        foreach (var side in new[] { -1, 1 })
            stack.Add(fur, Drum(V(0, 0, -.3), 1.25, .6, .28).Turn(Vector3.UnitX, -90).Move(4 + side * 1.6, 2.9, 10.3))
                .Add(Cloth.Felt(0xF7A8B4), Drum(V(0, 0, -.1), .8, .3, .12).Turn(Vector3.UnitX, -90).Move(4 + side * 1.6, 3.3, 10.3));
        stack.Add(Surfaces.Painted(0xF2788C), Ball(V(4, 4.9, 8.8), .32), BentRod(V(3, 1.8, 5.5), V(0, 1, 5.2), V(-.2, 3.2, 4.4), .28, .2));
        stack.Face(head, V(4, 3.3, 8.9), .5, .24, .14);
        foreach (var side in new[] { -1, 1 })
            stack
                .Add(Surfaces.Painted(0x5FB39C), Block(V(0, -.15, -1), V(1.5, .15, 1), .12)
                    .Turn(Vector3.UnitX, 25).Turn(Vector3.UnitZ, side > 0 ? -22 : 202).Move(4, 5.6, 7))
                .Add(Surfaces.Paper, Block(V(.05, -.3, -.85), V(1.35, .1, .85), .1)
                    .Turn(Vector3.UnitX, side * 25).Turn(Vector3.UnitZ, side > 0 ? -22 : 202).Move(4, 5.4, 7.05));
        return stack;
    }

    /// <summary>A lamp in the shape of an open book.</summary>
    public static Model3D BookOfLight()
    {
        var book = Model3D.OnTables(104232, SubTab.Lamp, 12, 8).AddLight(6, 4, 4, reach: 18).AddEffect("Twinkle", 6, 4, 7, size: .8);
        book.Add(Surfaces.Painted(0x5A78C8), Block(V(0, 0, 0), V(12, 8, .9), .4));
        // The book has curved pages on both sides of the spine, with lines of text and a ribbon.
        Vector2[] right = [P(0, 2), P(1, 3.1), P(2.4, 3.5), P(4, 3.2), P(5.4, 2.2), P(5.5, .7)];
        // The left half repeats the right points in reverse order with negative x, which closes
        // the outline. Skip(1) leaves out the point on the spine, as it would otherwise occur
        // twice.
        var pages = Slab(new([.. right, .. right.Skip(1).Reverse().Select(static p => p with { X = -p.X })]), 7, .25).Move(6, 4, 0);
        var (paper, ink) = (Rgb(0xFFF0CC), Rgb(0xE0B98C));
        // Taking the distance from the spine at x = 6 lets one condition draw both pages. Lines
        // repeat every 1 / .9 = 1.11 along y: at y = 2.3 the remainder is .07, which is ink, and
        // at y = 2.8 it is .52, which is paper.
        book.Add(Surfaces.Lampshade(0xFFF0CC) with
        {
            Pattern = p =>
                p.Z > 2.1f && MathF.Abs(MathF.Abs(p.X - 6) - 2.9f) < 1.7f && p.Y is > 1.4f and < 6.8f && p.Y * .9f % 1 < .36f ? ink : paper,
        }, pages);
        book.Add(Surfaces.Painted(0xE8606C), BentRod(V(6, 6.8, 2.4), V(6, 8.4, 2.6), V(6.3, 8, .5), .35, .35));
        // The tilt depends on x, so the three stars hang at different angles. Each wire ends size
        // * .6 below the centre of its star, still inside it.
        foreach (var (x, y, z, size) in new[] { (6, 3.6, 8.4, 1.9), (3.6, 4.6, 6, 1.1), (8.5, 3.2, 6.4, 1.3) })
            book.Add(Surfaces.Lampshade(0xFFD35E), Slab(Star(size), .9, .35).Turn(Vector3.UnitY, x * 7).Move(x, y, z))
                .Add(Surfaces.Gold, BentRod(V(6, 4, 2), V(x, y, 2.6), V(x, y, z - size * .6), .17, .17));
        return book;
    }
}
