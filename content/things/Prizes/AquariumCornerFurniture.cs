/*
 * Builds an aquarium on a cupboard and a diving helmet used as a fish bowl, both with moving fish.
 * The public methods each return a new model, and both get their fish from one helper, which draws
 * it around the origin so that it can be placed, scaled and turned. Water is a solid, faintly
 * glowing surface here, so whatever should be seen in it has to lie in front of that surface.
 * Moving parts are separate small models that are wrapped in a MovingPart before they are added.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class AquariumCornerFurniture
{
    /// <summary>
    /// Returns a fish that looks along x, with its middle at the origin. Callers rely on both when
    /// they place and turn it, above all the swimming fish, whose heading is calculated.
    /// </summary>
    static Model3D Fish(uint scales, uint fins)
    {
        var fish = Model3D.Part();
        // The body has one stripe in the color of the fins, from x = -.05 to .65.
        var body = Surfaces.Painted(scales) with { Emission = .15f, Pattern = p => Rgb(MathF.Abs(p.X - .3f) < .35f ? fins : scales) };
        fish.Add(body, Egg(Vector3.Zero, V(1.9, .8, 1.3)));
        fish.Add(Surfaces.Painted(fins) with { Emission = .15f },
            Blend(.3, Egg(V(-2.4, 0, .7), V(.9, .3, .8)), Egg(V(-2.4, 0, -.7), V(.9, .3, .8))),
            Egg(V(0, 0, 1.3), V(.9, .25, .6)));
        fish.Add(Surfaces.Ink, Ball(V(1.1, .55, .3), .42), Ball(V(1.1, -.55, .3), .42));
        return fish;
    }

    public static Model3D CastleAquarium()
    {
        var tank = Model3D.OnFloor(104440, SubTab.PetObj, 32, 14).AddTopSurface(29.6, 23, 1, 31, 12)
            .AddLight(16, 8, 24, 0xBFEAFF, 18, style: LightStyle.Water).AddEffect("AirBubbles", 17.8, 9.4, 16, size: 1.3);
        tank.Add(Wood.Honey, Block(V(.4, .4, 1.4), V(31.6, 13.6, 12), .8));
        foreach (var x in new[] { 1, 16.4f })
        {
            tank.Add(Surfaces.Painted(0xFFF3DF), Block(V(x + .6, 12.8, 2.6), V(x + 14, 14, 11), .5));
            // The left door has its knob at its right edge and the right door at its left edge, so
            // that they meet in the middle.
            tank.Add(Surfaces.Gold, Ball(V(x < 2 ? 13.4 : 18.6, 14.2, 7), .65));
        }
        foreach (var x in new[] { 2.6f, 29.4f })
            foreach (var y in new[] { 2.6f, 11.4f })
                tank.Add(Wood.Walnut, Ball(V(x, y, 1), 1));
        // The water gets lighter from z = 13 to 28. The sine shifts the height by up to 1.2, which
        // makes the transition wavy.
        var sea = new Surface(Rgb(0x8FD4EE))
        {
            Gloss = .8f,
            Roughness = .1f,
            Emission = .5f,
            Pattern = p => Vector3.Lerp(Rgb(0x5FB4E2), Rgb(0xBDEBF6), SmoothStep(13, 28, p.Z + 1.2f * MathF.Sin(p.X * .6f + p.Z * .3f))),
        };
        // The renderer has no transparent glass, so the front of the aquarium is open.
        tank.Add(sea, Cut(Block(V(1.2, 1, 12), V(30.8, 13, 28.6), 1), Block(V(2, 3, 12.8), V(30, 20, 40), .9), .2));
        // Base and lid of the tank. The hollow in the water is cut through the top, and the lid
        // covers that opening.
        tank.Add(Surfaces.Painted(0x6FA8DC),
            Block(V(.6, .6, 11.6), V(31.4, 13.6, 13), .6),
            Block(V(.6, .6, 27.6), V(31.4, 13.6, 29.6), .7),
            Block(V(10, 3, 29), V(22, 9, 30.6), .5));
        foreach (var x in new[] { 1.4f, 30.6f })
            tank.Add(Surfaces.Painted(0x6FA8DC), Rod(V(x, 12.8, 12.4), V(x, 12.8, 28.6), .6));
        // The sine along x presses soft ripples into the sand, and the grain adds the roughness of
        // single grains.
        tank.Add(new Surface(Rgb(0xFBE3B4)) { Grain = p => .2f * Noise(p * 3), Emission = .1f },
            Emboss(Block(V(1.8, 2.4, 12.6), V(30.2, 12.6, 14.6), .8), .5, p => .4f * MathF.Sin(p.X * .5f)));
        var stone = Surfaces.Painted(0xF4A6B4) with { Emission = .15f };
        foreach (var (x, high) in new[] { (20f, 7f), (26, 9) })
        {
            tank.Add(stone, Lathe(V(x, 6.4, 14), .3, (2, 0), (1.8, high)));
            // The roof starts .2 below the top of its tower so that no gap opens between them.
            tank.Add(Surfaces.Painted(0x7F8FDC) with { Emission = .15f }, Lathe(V(x, 6.4, 14 + high - .2), .25, (2.5, 0), (.3, 3.6)));
            tank.Add(Surfaces.Ink, Egg(V(x, 8.2, 14 + high * .7), V(.6, .35, .9)));
        }
        // The wall runs from the middle of one tower to the middle of the other, so its ends are
        // hidden in the stone.
        tank.Add(stone, Block(V(20, 5.4, 14), V(26, 7.6, 18.4), .4)).Add(Surfaces.Ink, Egg(V(23, 7.5, 14.6), V(1.2, .4, 2.2)));
        for (var i = 0; i < 5; i++)
        {
            // The height comes from the index, which varies the plants without random numbers.
            float x = 4 + i * 1.7f, high = 6 + 5 * HashNoise(i, 6);
            tank.Add(Surfaces.Leaf(i % 2 == 0 ? 0x5FBF7Au : 0x8AD47Au) with { Emission = .1f },
                BentRod(V(x, 5 + i % 3, 14), V(x + 2, 5 + i % 3, 14 + high * .5), V(x - .6, 5 + i % 3, 14 + high), .75, .35));
        }
        tank.Put(Fish(0xF9CB52, 0xF2788C), V(9.4, 10.4, 17.6), 1, 160);
        tank.Put(Fish(0xF59AB4, 0xFFF3DF), V(23.4, 10.6, 21.6), .9, 8);
        tank.Add(Wood.Walnut, Block(V(11.4, 9.4, 14), V(14.6, 11.8, 15.8), .4))
            .Add(Surfaces.Gold, Ball(V(12.4, 10.6, 16), .75), Ball(V(13.6, 10.8, 15.9), .7));
        // The largest fish swims in an ellipse.
        var fish = Fish(0xF98F4C, 0xFFF6E6);
        // The fish is created once, outside the function, and only its place and heading are
        // worked out for each position.
        tank.Add(MovingPart.Change(position =>
        {
            // A whole turn lies between positions 0 and 1, so both give the same point and
            // heading, and the round closes without a jump.
            var (sin, cos) = Math.SinCos(position * Math.Tau);
            // The heading is the direction of the ellipse at that point, from its derivative (3
            // cos, 1.2 sin). At position 0 the fish is at y = 9.4 and looks along x. At .25 it is
            // at x = 17.6 and has turned by 90 degrees.
            return Model3D.Part().Put(fish, V(14.6 + 3 * sin, 10.6 - 1.2 * cos, 22), 1.35, Math.Atan2(1.2 * sin, 3 * cos) * 180 / Math.PI);
        }, travel: 10, (0, 0), (8, 1), (13, 1)));
        return tank;
    }

    /// <summary>A diving helmet that is used as a fish bowl.</summary>
    public static Model3D DivingHelmetBowl()
    {
        var helmet = Model3D.OnTables(104443, SubTab.PetObj, 12, 12).AddEffect("AirBubbles", 7, 9.4, 6.8, size: .4);
        helmet.IsAlwaysOn = true;
        var copper = Surfaces.Gold with { Color = Rgb(0xC9693F) };
        var middle = V(6, 5.6, 6.6);
        // The rod cuts a round window into the front of the hollow-looking ball, and the golden
        // ring below covers the cut edge.
        helmet.Add(copper,
            Lathe(V(6, 5.6, 0), .4, (5.4, 0), (5.6, 1), (4.4, 2.4), (3.8, 3)),
            Cut(Ball(middle, 5), Rod(middle, middle + V(0, 9, 0), 3.3), .3));
        // The water is smaller than the ball, so it shows only through the window. Its front is at
        // y = 9.2.
        helmet.Add(Surfaces.Lit(0x7FCBEA, .35f) with { Gloss = 1 }, Egg(middle + V(0, 1, 0), V(4.2, 2.6, 4.2)));
        helmet.Add(Surfaces.Gold, Ring(Vector3.Zero, 3.5, .7).Turn(Vector3.UnitX, 90).Move(6, 9.8, 6.6));
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + .5f);
            helmet.Add(Surfaces.Gold, Ball(V(6 + cos * 3.5, 10.5, 6.6 + sin * 3.5), .42));
        }
        // Each side has a window with a grille.
        foreach (var side in new[] { -1, 1 })
            helmet.Add(Surfaces.Gold, Ring(Vector3.Zero, 2.2, .5).Turn(Vector3.UnitY, 90).Move(6 + side * 4.5, 5.6, 7),
                    Rod(V(6 + side * 5, 5.6, 4.9), V(6 + side * 5, 5.6, 9.1), .32), Rod(V(6 + side * 5, 3.5, 7), V(6 + side * 5, 7.7, 7), .32))
                .Add(Surfaces.Lit(0x7FCBEA, .3f), Egg(V(6 + side * 3.9, 5.6, 7), V(1, 2.1, 2.1)));
        // A band with rivets runs over the back.
        helmet.Add(Surfaces.Gold, Both(Ring(Vector3.Zero, 4.8, .5).Turn(Vector3.UnitY, 90).Move(middle), Block(V(5, 0, 2), V(7, 5.6, 12), .1), .1));
        // At this height the sloping foot has narrowed from 5.6 to about 4.9, so rivets at that
        // distance sit half sunk in the copper.
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            helmet.Add(Surfaces.Gold, Ball(V(6 + cos * 4.9, 5.6 + sin * 4.9, 1.8), .5));
        }
        helmet.Add(Surfaces.Gold, Drum(V(6, 5.6, 11.2), 1.3, 1.2, .4));
        // The fish is at y = 10.2, in front of the water, which would hide it otherwise.
        var fish = Model3D.Part().Put(Fish(0xFFD348, 0xF9A03C), V(5.7, 10.2, 6.2), .95, 28);
        helmet.Add(MovingPart.Slide(fish, V(.4, 0, .8), (0, 0), (2.4, 1), (3.6, 1), (6, 0), (8, 0)));
        return helmet;
    }
}
