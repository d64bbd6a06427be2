/*
 * Builds a pigeon on a parcel, a line of postcards and a letter box for savings. The pigeon and
 * the box are composed directly on their table models. The postcards are first hung in a separate
 * part, at the heights that the cord's own function returns, and the whole line is then put on the
 * wall model. Their pictures come from functions in Paintings that give a colour for a position.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts from the postwoman, one of the player's neighbours.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class PostwomanGifts
{
    public static Model3D PigeonOnParcel()
    {
        var post = Model3D.OnTables(104290, SubTab.Ornament, 9, 8);
        post.Add(Surfaces.Painted(0xE3B27C) with { Gloss = .15f }, Block(V(0, .2, 0), V(9, 7.8, 4.6), .45));
        // The ribbons end at 4.85 and 4.8, not at one height, so their surfaces don't coincide
        // where they cross. Both stand out from the parcel, whose top is at 4.6.
        post.Add(Surfaces.Painted(0xE8606C), Block(V(4.1, 0, 0), V(4.9, 8, 4.85), .2), Block(V(-.15, 3.6, 0), V(9.15, 4.4, 4.8), .2));
        post.Add(Surfaces.Painted(0xFFF6E8), Block(V(5.6, 7.4, 2.2), V(8.2, 8, 4), .1), Block(V(8.6, 5, 2), V(9.15, 7.2, 3.9), .1));
        post.Add(Surfaces.Painted(0x5FB39C), Block(V(6.2, 7.6, 2.6), V(7.6, 8.15, 3.6), .1));
        var (down, belly) = (Cloth.Felt(0x9DB4EE), Cloth.Felt(0xFFF3DF));
        var head = Ball(V(4.5, 4.9, 9.4), 1.7);
        post.Add(down,
            Blend(.8, Egg(V(4.5, 3.6, 6.8), V(2.3, 2.9, 2.2)), head),
            Egg(V(4.5, .9, 7.4), V(1, 1.9, .5)),
            Egg(V(2.2, 3.2, 7), V(.6, 2, 1.3)), Egg(V(6.8, 3.2, 7), V(.6, 2, 1.3)));
        post.Add(belly, Egg(V(4.5, 5.1, 6.6), V(1.7, 1.6, 1.6)));
        post.Face(head, V(4.5, 4.9, 9.4), .6, .26, .2);
        post.Add(Surfaces.Painted(0xF3A24F), Rod(V(4.5, 6.4, 9.3), V(4.5, 7.4, 9.1), .42, .2));
        // The pigeon has a letter in its beak and wears a postman's cap.
        post.Add(Surfaces.Painted(0xFFFBF2), Block(V(-1.6, -.22, -1), V(1.6, .22, 1), .12).Turn(Vector3.UnitY, 8).Move(4.5, 7.6, 8.3));
        // The heart seals the letter. It is thicker and sits .1 further forward, so it shows on
        // the front.
        post.Add(Surfaces.Painted(0xE8606C), Slab(Heart(.62), .6, .15).Move(4.5, 7.7, 8.2));
        post.Add(Cloth.Felt(0x3F6FB8), Lathe(V(4.5, 4.7, 10.3), .3, (1.5, 0), (1.9, 1.2), (1.2, 1.6)), Egg(V(4.5, 6.1, 10.5), V(1.2, .9, .28)));
        post.Add(Surfaces.Gold, Ball(V(4.5, 6.3, 11.1), .36));
        return post;
    }

    public static Model3D PostcardsOnLine()
    {
        const int wide = 36;
        var line = Model3D.Part();
        var cord = line.AddCordAndGetHeightFunction(wide);
        Func<float, float, uint>[] views = [Paintings.Sea, Paintings.Tulip, Paintings.Lighthouse, Paintings.Cherries];
        uint[] pegs = [0xE8606C, 0xF7C04E, 0x5FA8D8, 0x62B58A];
        for (var i = 0; i < 4; i++)
        {
            // The cards hang in the middle of four equal stretches, at x 4.5, 13.5, 22.5 and 31.5.
            // The .5f also keeps the division from being done in whole numbers. Each card is as
            // high as the cord is at its x.
            float x = wide * (i + .5f) / 4, z = cord(x);
            double tilt = i % 2 == 0 ? 5 : -6;
            Shape Hung(Shape shape) => shape.Turn(Vector3.UnitY, tilt).Move(x, .8, z);
            line.Add(Surfaces.Paper, Hung(Block(V(-3.6, -.25, -6), V(3.6, .25, .4), .15)));
            // The pattern must capture this copy and not views[i]. A for loop has a single i,
            // which is 4 after the loop, so a pattern called later would read past the end of the
            // array.
            var view = views[i];
            // The picture area, 6.2 wide and 5.4 high, is mapped to 0 to 1 in both directions. The
            // tilt isn't taken into account, so a view also gets values slightly outside that
            // range near the corners.
            line.Add(Surfaces.Painted(0xFFFFFF) with { Gloss = .4f, Pattern = p => Rgb(view((p.X - x + 3.1f) / 6.2f, (p.Z - z + 5.5f) / 5.4f)) },
                Hung(Block(V(-3.1, 0, -5.5), V(3.1, .4, -.1), .1)));
            line.Add(Surfaces.Painted(pegs[i]), Hung(Block(V(-.5, -.2, -1), V(.5, .9, 1.2), .25)));
        }
        return Model3D.OnWall(104291, SubTab.WallOrnament, wide, 2).Put(line, V(0, 0, 5.4));
    }

    /// <summary>A money box that looks like a letter box.</summary>
    public static Model3D PillarBoxBank()
    {
        var box = Model3D.OnTables(104292, SubTab.Ornament, 6, 6);
        var red = Surfaces.Painted(0xE0505A) with { Gloss = 1.1f };
        box.Add(Surfaces.Painted(0x4A4A78), Lathe(V(3, 3, 0), .25, (2.7, 0), (2.6, 1)));
        // The column ends at z 8.2 and the domed top starts at 8, so they overlap and leave no
        // gap.
        box.Add(red,
            Lathe(V(3, 3, .8), .3, (2.3, 0), (2.3, 7.4)),
            Lathe(V(3, 3, 8), .35, (2.8, 0), (2.8, .8), (2.5, 1.3), (1.9, 1.8), (1.1, 2.15), (.3, 2.3)));
        box.Add(Surfaces.Gold, Ring(V(3, 3, 8), 2.4, .3), Ball(V(3, 3, 10.5), .55));
        // The column's front is at y 5.3, so the slot and the plate below it have to reach 5.45 to
        // be seen. The letter leans through the slot at almost the same height.
        box.Add(Surfaces.Ink, Block(V(1.5, 4.6, 6.2), V(4.5, 5.45, 6.9), .2));
        box.Add(Surfaces.Paper, Block(V(-1.2, -1.5, -.15), V(1.2, 1.5, .15), .12).Turn(Vector3.UnitX, 14).Move(3, 5.7, 6.6));
        box.Add(Surfaces.Painted(0xFFF3DF), Block(V(1.7, 4.9, 2.6), V(4.3, 5.45, 4.9), .2));
        box.Add(red, Slab(Heart(.8), .5, .15).Move(3, 5.5, 3.8));
        return box;
    }
}
