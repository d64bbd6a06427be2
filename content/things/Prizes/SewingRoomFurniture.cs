/*
 * Builds sewing-room furniture as 3D models, with x and y running across the floor and z upwards
 * from it. Each method works alone: it starts a floor model with a number, a SubTab and a
 * footprint, adds shapes one surface at a time, and returns the model. Shapes join up because
 * their coordinates match or overlap slightly, so moving one usually means moving its neighbours
 * too.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class SewingRoomFurniture
{
    public static Model3D SewingTable()
    {
        var table = Model3D.OnFloor(104415, SubTab.Desk, 28, 15);
        var iron = Surfaces.Painted(0x6FBFAE) with { Gloss = .8f };
        foreach (var x in new[] { 3.4f, 24.6f })
        {
            // The first rod arches up from the floor and the second sags from the table top, and
            // the ball links the two.
            table.Add(iron,
                BentRod(V(x, 1.8, .8), V(x, 7.5, 10), V(x, 13.2, .8), .8, .8),
                BentRod(V(x, 2.4, 13.4), V(x, 7.5, 3), V(x, 12.6, 13.4), .75, .75),
                Ball(V(x, 7.5, 6.8), 1.2));
        }
        // The long rod joins the balls of both side frames at height 6.8. The short rods hang the
        // foot plate from it, so they must start at that same height.
        table.Add(iron,
            Rod(V(3.4, 7.5, 6.8), V(24.6, 7.5, 6.8), .6),
            Block(V(9, 4.6, 1.4), V(19, 11, 2.4), .4),
            Rod(V(10.6, 7.5, 6.8), V(10.6, 7.5, 2), .45), Rod(V(17.4, 7.5, 6.8), V(17.4, 7.5, 2), .45));
        table.Add(Wood.Honey, Block(V(0, 0, 13), V(28, 14.6, 14.6), .6));
        var body = Surfaces.China(0x5B6FA8) with { Gloss = 1.2f };
        table.Add(body,
            Block(V(7, 4, 14.4), V(23, 9, 16), .7),
            Blend(1,
                Block(V(18.4, 4.6, 15), V(21.8, 8.4, 23.4), 1.3),
                Rod(V(9.4, 6.5, 22.6), V(20, 6.5, 22.6), 1.6),
                Rod(V(9.2, 6.5, 22.6), V(9.2, 6.5, 19.6), 1.5, 1.2)));
        // The wheel is shaped at the origin and turned before it is moved, because a turn after
        // the move would swing it away from the machine.
        table.Add(Surfaces.Gold,
            Rod(V(9.2, 6.5, 19), V(9.2, 6.5, 16), .3),
            Ring(Vector3.Zero, 2.1, .55).Turn(Vector3.UnitY, 90).Move(23, 6.5, 21.6),
            Rod(V(21.6, 6.5, 21.6), V(23.4, 6.5, 21.6), .7),
            Slab(Heart(1), .4, .15).Move(14.4, 8.1, 22.6));
        table.Add(Cloth.Felt(0xF3C65B), Drum(V(16.4, 6.5, 24.2), 1.1, 2, .3)).Add(Wood.Pale, Drum(V(16.4, 6.5, 26), 1.3, .5, .2));
        // The cloth runs under the needle of the sewing machine and down to the floor.
        var print = Cloth.Dotted(0xF4A0B0, 0xFFF6E8, Vector3.UnitX, V(0, .7, .7), 2.4, .65);
        // Both sheets use the point at y 13.6 and z 15.2, where the flat part meets the hanging
        // part. Change it in both, or the cloth tears open.
        table.Add(print,
            Parts.Sheet(4.6, 13.6, V(0, 3, 16.3), V(0, 9, 16.5), V(0, 13.6, 15.2), .35),
            Parts.Sheet(4.6, 13.6, V(0, 13.6, 15.2), V(0, 17, 13.6), V(0, 14.8, 2), .35));
        table.Add(print, Egg(V(9, 14.4, 1.2), V(5.4, 2.6, 1.2)));
        return table;
    }

    /// <summary>A dressmaker's dummy with an unfinished ball gown.</summary>
    public static Model3D DressForm()
    {
        var form = Model3D.OnFloor(104418, SubTab.Ornament, 15, 15);
        var middle = V(7.5, 7.5, 0);
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + .5f);
            form.Add(Wood.Walnut, BentRod(middle + V(0, 0, 4.6), middle + V(cos * 3, sin * 3, 3), middle + V(cos * 5.4, sin * 5.4, .7), .8, .7));
        }
        form.Add(Wood.Walnut, Rod(middle + V(0, 0, 3), middle + V(0, 0, 16), .8));
        form.Add(Cloth.Linen(0xFBE6C6), Lathe(middle, .5, (3.4, 14), (2.9, 16.4), (4, 21), (3.8, 23.4), (1.5, 25), (1.4, 26.6)));
        form.Add(Wood.Walnut, Lathe(middle, .3, (1.6, 26.4), (1.7, 27), (.7, 27.6), (1, 28.6), (.3, 29.4)));
        // Eleven waves run around the skirt. The count must be whole, so that the waves meet where
        // Atan2 jumps from pi to -pi. SmoothStep gets its higher edge first: folds are full at
        // height 8 and below and fade to nothing at 16, near the waist.
        float Fold(Vector3 p) => .55f * MathF.Sin(MathF.Atan2(p.Y - 7.5f, p.X - 7.5f) * 11) * SmoothStep(16, 8, p.Z);
        var skirt = Cloth.Felt(0xF08FA8);
        form.Add(skirt, Emboss(Lathe(middle, .5, (6.9, 4), (6, 8), (3.2, 16.8)), .6, Fold));
        // The overskirt reuses Fold and adds .15, so it follows the same waves just outside the
        // skirt below.
        form.Add(Cloth.Felt(0xFBC4CF), Emboss(Lathe(middle, .5, (5.7, 9.4), (3.5, 16.6)), .6, p => Fold(p) + .15f));
        // The wide second lathe is a cutter: Both keeps just the part of the bodice between
        // heights 15.6 and 21.6.
        form.Add(skirt, Both(Lathe(middle, .4, (3.3, 16), (4.4, 21), (4.2, 22)).Grow(.1), Lathe(middle, .3, (9, 15.6), (9, 21.6)), .4));
        // The gown has a sash with a bow. A tape measure hangs around the dummy's neck.
        form.Add(Cloth.Felt(0xF6CB62),
            Ring(middle + V(0, 0, 16.6), 3.2, .7),
            Egg(V(5.8, 11, 16.6), V(1.7, .8, 1.2)), Egg(V(9.2, 11, 16.6), V(1.7, .8, 1.2)),
            Ball(V(7.5, 11.4, 16.6), .7));
        var tape = Cloth.Felt(0x8FD0BE) with { Pattern = p => Rgb(p.Z % 1.2f < .3f ? 0x4C8E84u : 0x9ADCCBu) };
        form.Add(tape,
            BentRod(V(5.6, 7, 24.8), V(4.2, 11.4, 24.6), V(4.6, 11.6, 15.4), .42, .42),
            BentRod(V(9.4, 7, 24.8), V(10.8, 11.4, 24.6), V(10.4, 11.8, 18.4), .42, .42),
            BentRod(V(5.6, 7, 24.8), V(7.5, 4.4, 25.6), V(9.4, 7, 24.8), .42, .42));
        return form;
    }

    /// <summary>A stool in the shape of a spool of thread.</summary>
    public static Model3D SpoolStool()
    {
        // The spool's axis is at (6, 6) rather than the middle of the footprint, which leaves room
        // for the loose thread and the needle.
        var stool = Model3D.OnFloor(104417, SubTab.Stool, 13, 13).Sit(6, 6, 10);
        stool.Add(Wood.Pale, Drum(V(6, 6, 0), 5.7, 1.6, .6), Drum(V(6, 6, 8), 5.7, 1.6, .6));
        // Adding the angle to the height turns the ridges into one spiral: a full turn shifts the
        // wave by one ridge, about .79 high, so there is no seam.
        stool.Add(Cloth.Felt(0x7FA9E4) with { Grain = p => .22f * MathF.Sin(p.Z * 8 + MathF.Atan2(p.Y - 6, p.X - 6)) },
            Lathe(V(6, 6, 1), .7, (4.2, 0), (4.9, 2), (4.9, 5.4), (4.2, 7.4)));
        stool.Add(Cloth.Felt(0xFFF3DF), Cushion(V(6, 6, 9.9), 4.3, 4.3, .9));
        stool.Add(Cloth.Felt(0x7FA9E4),
            BentRod(V(9.6, 9, 3), V(12.6, 12.4, 3), V(11.4, 10.6, .4), .4, .4),
            BentRod(V(11.4, 10.6, .4), V(9, 12.6, .4), V(12.6, 12.4, .4), .4, .4));
        stool.Add(Surfaces.Silver,
            Rod(V(11.9, 5, 1.6), V(8.6, 8.2, 14.6), .3, .55),
            Ring(Vector3.Zero, .75, .3).Turn(Vector3.UnitX, 80).Turn(Vector3.UnitZ, 45).Move(8.4, 8.4, 15.4));
        return stool;
    }
}
