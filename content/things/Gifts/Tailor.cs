/*
 * Builds a hedgehog pincushion and a toy sewing machine. Both methods create a Model3D, add shapes
 * with their surfaces and return it, without shared state. The hedgehog searches its back for the
 * points where pins go in, so pins follow its shape, while the parts of the sewing machine have
 * fixed positions that must fit each other.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts from the tailor, one of the player's neighbours.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class Tailor
{
    /// <summary>A pincushion in the shape of a hedgehog.</summary>
    public static Model3D PinHedgehog()
    {
        var hedgehog = Model3D.OnTables(104310, SubTab.Ornament, 9, 7);
        var (middle, snout) = (V(4.5, 2.9, 3), V(4.5, 4.8, 2.4));
        var back = Egg(middle, V(3.5, 2.9, 2.7));
        var (red, seam) = (Rgb(0xE8606C), Rgb(0xFFF3DF));
        // The seam is a band around the body, .25 above and below z = 2.1.
        hedgehog.Add(Cloth.Felt(0xE8606C) with { Pattern = p => MathF.Abs(p.Z - 2.1f) < .25f ? seam : red }, back);
        var face = Blend(.5, Egg(snout, V(2, 1.3, 1.6)), Rod(snout, V(4.5, 6.4, 2), 1, .4));
        var skin = Cloth.Felt(0xFFE0BC);
        hedgehog.Add(skin, face).Add(Surfaces.Ink, Ball(V(4.5, 6.8, 2.1), .5));
        // Face gets the blend of snout and nose, so the features lie on the joined surface and not
        // on the egg alone.
        hedgehog.Face(face, snout, .7, .32, .4);
        foreach (var side in new[] { -1, 1 })
            hedgehog.Add(skin, Egg(V(4.5 + side * 1.7, 5.1, 4.1), V(.7, .5, .8)),
                Egg(V(4.5 + side * 1.6, 4.6, .8), V(.9, 1.1, .8)), Egg(V(4.5 + side * 1.6, 1.7, .8), V(.9, 1.1, .8)));
        uint[] heads = [0xFFF8EC, 0xF7C04E, 0x5FA8D8];
        // The 21 pins are split by i / 7 into three rows and by i % 7 into seven places. Other
        // counts need both numbers changed.
        for (var i = 0; i < 21; i++)
        {
            // The pins are in three rows, from ear to ear and down the back.
            var (behind, up) = MathF.SinCos(i / 7 * .62f - .1f);
            // The places in a row run from -1.2 to 1.2 radians, with the middle pin at 0.
            var (right, along) = MathF.SinCos((i % 7 - 3) * .4f);
            // Two pairs of sine and cosine give a direction of length 1 without normalizing. For i
            // = 3 it is about (0, .1, 1), almost straight up and a little towards the face.
            var foot = Leaves.FindSurfacePoint(back, middle, V(right, -behind * along, up * along));
            // The added vector bends the pins up and backwards from the direction of the surface.
            // Normalizing afterwards gives them the same length.
            var way = Vector3.Normalize(foot - middle + V(0, -1.4, 2));
            hedgehog.Add(Surfaces.Silver, Rod(foot, foot + way * 1.2f, .16)).Add(Surfaces.China(heads[i % 3]), Ball(foot + way * 1.3f, .38));
        }
        return hedgehog;
    }

    /// <summary>
    /// A small sewing machine with a spool of thread and a piece of cloth under the needle.
    /// </summary>
    public static Model3D LittleSewingMachine()
    {
        var machine = Model3D.OnTables(104311, SubTab.Ornament, 14, 8);
        machine.Add(Wood.Honey, Block(V(0, .6, 0), V(14, 6.4, 1.4), .5));
        var paint = Surfaces.China(0x5FB8AE);
        machine.Add(paint, Blend(.8,
            Block(V(9.2, 2, 1.2), V(12, 5, 8), .9),
            Block(V(1.6, 2.2, 6), V(12, 4.8, 8.8), 1),
            Block(V(1.6, 2.2, 4.4), V(4, 4.8, 8.8), .9)));
        // The drum is turned to lie along x and forms the handwheel, from x = 12 to 12.9, with the
        // knob at its outer end.
        machine.Add(Surfaces.Gold,
            Drum(Vector3.Zero, 1.9, .9, .3).Turn(Vector3.UnitY, 90).Move(12, 3.5, 7),
            Rod(V(2.8, 3.5, 1.6), V(2.8, 3.5, 4.8), .28),
            Block(V(2, 2.8, 1.8), V(3.6, 4.8, 2.3), .2),
            Ball(V(13.1, 3.5, 7), .6));
        machine.Add(Surfaces.Painted(0xFFF3DF), Slab(Heart(1.05), .5, .15).Move(7, 4.85, 7.5));
        machine.Add(Wood.Pale, Drum(V(9.4, 3.5, 8.7), 1, .4, .15), Drum(V(9.4, 3.5, 10.7), 1, .4, .15));
        // The thread fills the space between the two wooden discs and reaches .1 into both. Its
        // grain depends on z, which gives the look of wound thread.
        machine.Add(Surfaces.Painted(0xE8606C) with { Grain = p => .1f * MathF.Sin(p.Z * 14) }, Drum(V(9.4, 3.5, 9), .85, 1.8, .15));
        machine.Add(Surfaces.Painted(0xE8606C), BentRod(V(8.6, 3.6, 10), V(5, 3.8, 10.6), V(2.8, 4.6, 8.4), .15, .15));
        var cloth = Cloth.Spread(SurfacePatterns.Dots(SurfacePatterns.Plain(0xF7B3BE), 0xFFF8EC, 1.7f, .42f), V(.6, 1, 1), V(8, 7.6, 1.9));
        // Both pieces share one surface. The second overlaps the first from y = 6.2 and hangs down
        // in front of the base, which ends at y = 6.4, so the cloth seems to fold over the edge.
        machine.Add(cloth,
            Emboss(Block(V(.6, 1.2, 1.2), V(8, 6.8, 1.85), .25), .2, p => .12f * MathF.Sin(p.X * 1.6f)),
            Emboss(Block(V(.6, 6.2, .1), V(8, 7.2, 1.85), .3), .25, p => .2f * MathF.Sin(p.X * 1.8f)));
        return machine;
    }
}
