/*
 * Builds a ticket booth, a poster and a penguin lamp from solids, with the colors and lacquers of
 * AuditoriumFurniture, which the static import brings in. The public methods are the items for
 * Catalogue. The mole, the sign and the hen are private parts with an origin of their own, which
 * the items place with Put, while AddAwning draws straight into the model that it gets. Many
 * numbers depend on each other across calls, such as the position of a light and that of its lamp,
 * and have to change together.
 */
using static Casolet.Content.Things.Cinema.AuditoriumFurniture;

namespace Casolet.Content.Things.Cinema;

/// <summary>The ticket booth, the film poster and the usher of a small cinema.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class FoyerFurniture
{
    const uint MolePink = 0xF7A1A6;

    /// <summary>A ticket booth with a mole in it. Its roll of tickets reaches down to the floor.</summary>
    public static Model3D TicketDesk()
    {
        const float wide = 26, x = wide / 2;
        var booth = Model3D.OnFloor(105023, SubTab.Desk, 26, 18);
        booth.IsAlwaysOn = true;
        booth.Add(RedLacquer, Block(V(1.4, .8, .8), V(wide - 1.4, 13.6, 13), 1))
            .Add(Surfaces.Gold, Block(V(1, .4, 0), V(wide - 1, 14, 1.8), .6))
            .Add(NightLacquer, Block(V(1.4, .8, 12), V(wide - 1.4, 2.4, 38), .7))
            .Add(Surfaces.Painted(0xFFE3A6) with { Emission = .2f }, Block(V(2.4, 1.6, 13), V(wide - 2.4, 2.9, 37), .4))
            .Add(Wood.Honey, Block(V(.4, .4, 12.6), V(wide - .4, 15.6, 14.6), .8));
        // The front has just two panels, because the strip of tickets hangs at x 19.7 to 23.5,
        // where a third one would be. The back has three.
        foreach (var (px, y) in new[] { (6.2, 13.6), (13.2, 13.6), (5.6, .8), (13, .8), (20.4, .8) })
            booth.Add(Surfaces.Painted(Cream), Slab(Rounded(3, 4.2, .4), .7, .3).Move(px, y, 7.2))
                .Add(Surfaces.Gold, Slab(Star(2), 1.2, .25).Move(px, y, 7.2));
        booth.Put(TicketSign(), V(x, .7, 25));
        booth.AddAwning(wide, 36);

        // The roll of tickets
        var paper = Surfaces.Painted(Sun) with { Pattern = static p => Rgb((p.Z + 100) % 3.4f < .45f ? 0xE08A3Cu : Sun) };
        booth.Add(Surfaces.Painted(Sun), Drum(V(0, 0, -2), 2.6, 4, .4).Turn(Vector3.UnitY, 90).Move(21.6, 13.4, 17.2))
            .Add(RedLacquer, Drum(V(0, 0, -2.2), 1, 4.4, .3).Turn(Vector3.UnitY, 90).Move(21.6, 13.4, 17.2));
        // The strip leaves the roll at its front, y 13.4 + 2.6 = 16, and so passes just in front
        // of the counter, which ends at 15.6. Its pattern draws a darker line every 3.4 units, the
        // first one from z 2 to 2.45.
        booth.Add(paper, Block(V(19.7, 15.7, 1), V(23.5, 16.3, 17.2), .25));
        booth.Add(paper, Parts.Sheet(19.7, 23.5, V(0, 16, 1.2), V(0, 16, .2), V(0, 17.8, .4), .3));

        // The paws are added to the booth and not to the mole, so that they stay on the counter
        // while the mole nods. The middle between them, x 10.3, is also the mole's.
        foreach (var px in new[] { 4.6, 16 })
            booth.Add(Cloth.Felt(MolePink), Blend(.4, [
                Egg(V(px, 14.2, 15.5), V(2.2, 2, 1.1)), .. Enumerable.Range(-1, 3).Select(i => Ball(V(px + i * 1.4, 15.7, 15.2), .77))]));
        // In the movement below, each pair is a time and a share of the turn of -7. The last two
        // pairs both have the share 0, which makes the mole rest from 2.6 to 12.
        var mole = Model3D.Part().Put(Mole(), V(10.3, 9.8, 14.4), 1.25);
        // The mole nods twice, and then waits.
        return booth.Add(MovingPart.Turn(mole, V(10.3, 9, 16), Vector3.UnitX, -7, (0, 0), (.6, 1), (1.2, 0), (1.8, 1), (2.6, 0), (12, 0)));
    }

    /// <summary>Adds a striped awning that two brackets hold at the back wall. It is narrow, so that it doesn't hide the mole.</summary>
    static void AddAwning(this Model3D on, float wide, double z)
    {
        var (red, cream) = (Rgb(Red), Rgb(Cream));
        // Since 100.75 is 15.5 times the period of 6.5, a cream stripe begins at x 0, and eight
        // stripes fit exactly into the booth's width of 26. The eight scallops below begin with
        // cream too. Another width needs other numbers here and there.
        var stripes = Cloth.Felt(Red) with { Fuzz = .3f, Pattern = p => (p.X + 100.75f) % 6.5f < 3.25f ? red : cream };
        // What the block and the cylinder have in common remains, which gives the awning a round
        // top, 12 above the cylinder's axis. The cylinder is longer than the awning, so that its
        // ends don't show.
        on.Add(stripes, Both(Block(V(.2, .2, z), V(wide - .2, 11.6, z + 8), 1), Rod(V(-10, 4.6, z - 6.4), V(40, 4.6, z - 6.4), 12), .6));
        for (var i = 0; i < 8; i++)
            foreach (var y in new[] { 10.7, .2 })
                on.Add(Cloth.Felt(i % 2 == 0 ? Cream : Red),
                    Drum(Vector3.Zero, 1.75, 1.1, .45).Turn(Vector3.UnitX, -90).Move(1.7 + i * 3.23, y, z + .4));
        foreach (var x in new[] { 1.8, wide - 1.8 })
            on.Add(Surfaces.Gold, Rod(V(x, 2.4, z - 8), V(x, 9.6, z + .4), .8), Ball(V(x, 2.6, z - 8), 1.3));
    }

    /// <summary>A sign that looks like a ticket with a star.</summary>
    static Model3D TicketSign()
    {
        // The rods have a radius of 2 and their middle is .6 outside the edge at 8.4, so each of
        // them bites 1.4 into a short side of the ticket.
        var notches = Blend(.1, Rod(V(-9, -2, 0), V(-9, 2, 0), 2), Rod(V(9, -2, 0), V(9, 2, 0), 2));
        return Model3D.Part().Add(Surfaces.Painted(Sun), Cut(Slab(Rounded(8.4, 4.8, .3), .8, .3), notches, .2))
            .Add(RedLacquer, Slab(Star(3.4), 1.2, .3));
    }

    /// <summary>A mole that looks over a counter. The origin is the top of the counter.</summary>
    static Model3D Mole()
    {
        var mole = Model3D.Part();
        var (fur, pink) = (Cloth.Felt(0xC18B78), Cloth.Felt(MolePink));
        mole.Add(fur, Blend(1.2, Egg(V(0, -1, 1), V(5, 3.6, 4)), Egg(V(0, 0, 5.4), V(4.6, 3.8, 4.2)), Egg(V(0, 3.2, 4.6), V(2.4, 2, 1.8))))
            .Add(Cloth.Felt(0xFFE6CF), Egg(V(0, 3.9, 3.5), V(2.2, 1.7, 1.5)));
        mole.Add(pink, Egg(V(0, 5.4, 5), V(1.4, 1, 1.1)));
        foreach (var side in new[] { -1, 1 })
        {
            mole.Add(Surfaces.Paper, Egg(V(side * 1.9, 3.1, 6.9), V(1.5, .7, 1.5)), Ball(V(side * 1.8 - .3, 4.1, 7.4), .32))
                .Add(Surfaces.Ink, Egg(V(side * 1.8, 3.6, 6.9), V(.95, .6, 1.1))).Add(pink, Egg(V(side * 3.2, 2.9, 4.6), V(1, .8, .7)));
            mole.Add(Surfaces.Gold, Ring(Vector3.Zero, 1.6, .35).Turn(Vector3.UnitX, 90).Move(side * 1.9, 3.4, 6.9));
        }
        mole.Add(RedLacquer, Lathe(V(0, -.4, 8.6), .4, (3, 0), (3.2, 2.4))).Add(Surfaces.Gold, Ring(V(0, -.4, 9), 3.05, .45));
        return mole;
    }

    /// <summary>A film poster in a frame of light bulbs. A hen with a cape flies over a town, in front of the moon.</summary>
    public static Model3D BulbPoster()
    {
        const float wide = 20, tall = 27;
        var poster = Model3D.OnWall(105024, SubTab.Picture, 20, 4).AddLight(wide / 2, 3, 1.4, reach: 24);
        var (sky, ray) = (Rgb(0x1450D0), Rgb(0x2688F2));
        // Nine times the angle around x 10 and z 15 gives nine light and nine dark rays of 20
        // degrees each.
        poster.Add(RedLacquer, Block(V(0, 0, 0), V(wide, 1.8, tall), 1.2))
            .Add(Surfaces.Gold, Block(V(2.6, .8, 2.6), V(wide - 2.6, 2.3, tall - 2.6), .5))
            .Add(Surfaces.Painted(0x1450D0) with
            {
                Pattern = p => MathF.Sin(MathF.Atan2(p.Z - 15, p.X - 10) * 9) > 0 ? ray : sky,
            }, Block(V(3.2, 1, 3.2), V(wide - 3.2, 2.5, tall - 3.2), .2));
        // The depth y orders the layers of the picture: the sky ends at 2.5, the moon and the
        // houses at 2.8, and the lit windows at 2.95. The hen's origin is at 2.8, so its body
        // covers the moon.
        poster.Add(Surfaces.Painted(0xFFBE3D), Drum(Vector3.Zero, 5.9, .5, .2).Turn(Vector3.UnitX, -90).Move(10, 2.3, 16.4));
        foreach (var (left, right, high) in new[] { (3.2, 6.4, 6.6), (6.4, 8.8, 8), (8.8, 12.4, 5.6), (12.4, 14.4, 7.4), (14.4, 16.8, 6) })
            poster.Add(Surfaces.Painted(0x2A2F6B), Block(V(left, 1.8, 3.2), V(right, 2.8, high), .15))
                .Add(Surfaces.Lampshade(Sun), Block(V((left + right) / 2 - .5, 2.4, high - 1.9), V((left + right) / 2 + .5, 2.95, high - .9), .1));
        poster.Put(FlyingHen(), V(10, 2.8, 13.4));
        var bulb = Surfaces.Lampshade(0xFFC95C, 1) with { Translucency = .15f, Gloss = 2, Roughness = .15f };
        // The seven bulbs on each long side include the corners. The loop for the short sides
        // therefore leaves out 0 and 5, which would put a second bulb into each corner.
        for (var i = 0; i < 7; i++)
            foreach (var x in new[] { 1.4, wide - 1.4 })
                poster.Add(bulb, Ball(V(x, 2.5, 1.4 + i * (tall - 2.8) / 6), 1.05));
        for (var i = 1; i < 5; i++)
            foreach (var z in new[] { 1.4, tall - 1.4 })
                poster.Add(bulb, Ball(V(1.4 + i * (wide - 2.8) / 5, 2.5, z), 1.05));
        return poster;
    }

    /// <summary>A flat hen that flies towards the viewer, with a mask and a cape. The origin is the middle of its body.</summary>
    static Model3D FlyingHen()
    {
        var hen = Model3D.Part();
        var (white, red, orange) = (Cloth.Felt(0xFFF4E0), Cloth.Felt(0xDB2A3C), Surfaces.Painted(0xF58A1F));
        hen.Add(red, Slab(new(P(-2.4, 3), P(2.4, 3), P(6.2, -3.8), P(3.6, -3.2), P(0, -4.8), P(-3.6, -3.2), P(-6.2, -3.8)), .6, .25));
        hen.Add(white, Blend(.6, Egg(V(0, .4, 0), V(3, 1.1, 2.9)), Egg(V(0, .7, 4.4), V(2.9, 1.2, 2.7))));
        hen.Add(red, Blend(.2, Ball(V(-1.2, .5, 7), .85), Ball(V(0, .5, 7.5), 1), Ball(V(1.2, .5, 7), .85)));
        hen.Add(Surfaces.Painted(0x2A2F6B), Blend(.3, Egg(V(-1.25, 1.6, 5), V(1.45, .45, 1.1)), Egg(V(1.25, 1.6, 5), V(1.45, .45, 1.1))));
        foreach (var side in new[] { -1, 1 })
        {
            hen.Add(white, Blend(.3, Rod(V(side * 2, .4, .6), V(side * 5.4, .4, 2), 1.2, .8), Rod(V(side * 2, .4, -.2), V(side * 5, .4, .6), 1, .7)));
            hen.Add(Surfaces.Paper, Egg(V(side * 1.25, 1.95, 5), V(.8, .3, .8))).Add(Surfaces.Ink, Ball(V(side * 1.1, 2.1, 5), .42));
            hen.Add(orange, Rod(V(side * 1.1, .5, -2.6), V(side * 1.3, .5, -4.2), .42));
        }
        hen.Add(orange, Egg(V(0, 2, 3.8), V(.95, .8, .65)));
        hen.Add(red, Egg(V(0, 1.7, 2.7), V(.6, .5, .8)));
        return hen.Add(Surfaces.Painted(0xFFB21F), Slab(Star(1.6), .5, .15).Move(0, 1.5, 0));
    }

    /// <summary>A floor lamp: a penguin that works as an usher and holds up its torch.</summary>
    public static Model3D PenguinUsher()
    {
        const float x = 6.4f;
        var lamp = Model3D.OnFloor(105025, SubTab.Lamp, 17, 12).AddLight(14.4, 8, 22, reach: 15);
        var (navy, orange) = (Cloth.Velvet(Night), Surfaces.Painted(0xF7A23B));
        lamp.Add(orange, Egg(V(x - 2.5, 8, .9), V(2.2, 3.4, .9)), Egg(V(x + 2.5, 8, .9), V(2.2, 3.4, .9)));
        lamp.Add(navy with
        {
            Pattern = static p =>
            {
                // The distance from the middle has no sign, so one ellipse serves both sides of
                // the face. The condition on y limits the white to the front. At height 7, the
                // middle gives 0 and is white, while a distance of 5 gives about 1.49 and stays
                // navy.
                var side = MathF.Abs(p.X - x);
                var isWhite = p.Y > 5.5f && (Square(side, 4.1f) + Square(p.Z - 7, 5.8f) < 1
                    || Square(side - 1.8f, 2.1f) + Square(p.Z - 17.6f, 2.5f) < 1 || Square(side, 3.2f) + Square(p.Z - 15.6f, 1.9f) < 1);
                return Rgb(isWhite ? 0xFFF8EA : Night);
            },
        }, Blend(1.4, Egg(V(x, 5.6, 8), V(5.6, 4.9, 7.6)), Egg(V(x, 5.8, 16.8), V(4.9, 4.3, 4.7))));
        lamp.Add(navy, Egg(V(x, 1.4, 2.4), V(1.8, 1.4, 1.2)));
        lamp.Add(orange, Egg(V(x, 10.6, 16.2), V(1.3, 1.7, .8)));
        foreach (var side in new[] { -1, 1 })
            lamp.Add(Surfaces.Ink, Egg(V(x + side * 1.9, 10.1, 17.7), V(.75, .4, 1.05)))
                .Add(Surfaces.Paper, Ball(V(x + side * 1.9 - .25, 10.45, 18.1), .28))
                .Add(Cloth.Felt(0xF9B0AC), Egg(V(x + side * 3, 9.6, 15.8), V(.8, .4, .5)))
                .Add(RedLacquer, Egg(V(x + side * 1.7, 10.6, 12.4), V(1.7, .8, 1.3)));
        lamp.Add(Surfaces.Gold, Ball(V(x, 11, 12.4), .85), Ball(V(x, 11.2, 9.2), .65), Ball(V(x, 11.1, 6.4), .65));
        lamp.Add(RedLacquer, Lathe(V(x, 5.4, 20), .6, (3.6, 0), (3.9, 3.6)))
            .Add(Surfaces.Gold, Ring(V(x, 5.4, 20.6), 3.75, .55), Ball(V(x, 5.4, 23.8), .9), Slab(Star(1.5), .8, .2).Move(x, 9.2, 22));
        // One flipper rests on its hip, the other holds the torch.
        lamp.Add(navy, BentRod(V(x - 4.4, 5.6, 12.6), V(x - 8.2, 5.6, 10), V(x - 5.2, 6, 6.4), 1.3, .9),
            Blend(.8, BentRod(V(x + 4, 5.8, 11.6), V(13.6, 6, 10.6), V(12.6, 6.4, 15.4), 1.4, 1.2), Ball(V(12.6, 6.4, 15.6), 1.7)));
        // Tilts the torch around its grip and then moves it to the flipper. This puts the glass at
        // about 14.4, 7.9, 21.4, close to the light that the lamp adds at 14.4, 8, 22. Change the
        // tilt and the light together.
        Shape Held(Shape shape) => shape.Turn(Vector3.UnitX, -14).Turn(Vector3.UnitY, 18).Move(12.6, 6.4, 15.8);
        lamp.Add(RedLacquer, Held(Drum(V(0, 0, -3), 1.15, 6.6, .4)))
            .Add(Surfaces.Gold, Held(Lathe(Vector3.Zero, .3, (1.3, 2.4), (1.3, 3.2), (2.5, 4.8), (2.5, 6.2))), Held(Ball(V(0, 1.1, 1.8), .45)));
        return lamp.Add(Surfaces.Lampshade(0xFFF0C4, 1), Held(Egg(V(0, 0, 6.1), V(2.1, 2.1, .7))));

        // Gives 0 in the middle and 1 at the radius. The sum for two directions is below 1 inside
        // an ellipse, which saves the square root.
        static float Square(float distance, float radius) => distance * distance / (radius * radius);
    }
}
