namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class WritersCornerFurniture
{
    /// <summary>A writing desk with letters in its compartments, and a pot of ink.</summary>
    public static Model3D LetterDesk()
    {
        var desk = Model3D.OnFloor(104400, SubTab.Desk, 32, 16).AddTopSurface(15, 1, 6, 23, 16);
        desk.Add(Wood.Honey, Block(V(0, 0, 13.4), V(32, 16, 15), .6));
        foreach (var y in new[] { 2.2f, 13.8f })
            desk.Add(Wood.Honey, Lathe(V(2.4, y, 0), .2, (.8, 0), (1.25, 13.6)), Ball(V(22.6, y, 1), 1), Ball(V(29.4, y, 1), 1));
        desk.Add(Surfaces.Painted(0x86C7B5), Block(V(20.6, 1, 1.6), V(31.2, 14.6, 13.8), .8));
        for (var i = 0; i < 3; i++)
        {
            desk.Add(Surfaces.Painted(0xFFF3DF), Block(V(21.6, 14, 2.5 + i * 3.7), V(30.2, 15.3, 5.7 + i * 3.7), .5));
            desk.Add(Surfaces.Gold, Ball(V(25.9, 15.5, 4.1 + i * 3.7), .6));
        }
        var holes = new Shape[10];
        for (var i = 0; i < 10; i++)
        {
            float x = 2 + i % 5 * 5.7f, z = 16 + i / 5 * 5;
            holes[i] = Block(V(x, 1.4, z), V(x + 5, 9, z + 4.2), .5);
        }
        desk.Add(Wood.Pale, Cut(Block(V(.6, .2, 14.8), V(31.4, 5.6, 26), .8), Blend(0, holes), .25));
        uint[] envelopes = [0xFFF8EA, 0xEF9BAA, 0xFFF8EA, 0x8FB8E8, 0xFFF8EA, 0xF3C65B, 0xFFF8EA, 0xC4B0EC];
        for (var i = 0; i < 10; i++)
            for (var j = 0; j < 1 + i * 7 % 4 && i != 7; j++)
                desk.Add(new Surface(Rgb(envelopes[(i + j * 3) % 8])),
                    Block(V(-1.9, 0, 0), V(1.9, 3.9, .75), .2)
                        .Turn(Vector3.UnitZ, j % 2 * 8 - 4).Move(4.5 + i % 5 * 5.7, 1.9, 16 + i / 5 * 5 + j * .8));
        desk.Add(Surfaces.China(0x6F8FD8), Lathe(V(27.4, 10.4, 15), .35, (1.9, 0), (2, 1.8), (1, 2.6), (1.1, 3.2)));
        desk.Add(Cloth.Felt(0xFFF6E8) with { Translucency = .3f },
            Leaves.Blade(10, 1.5f, .03f).Turn(Vector3.UnitY, -66).Turn(Vector3.UnitZ, 25).Move(27.4, 10.4, 17));
        desk.Add(Surfaces.Painted(0xEE7F8C), Slab(Heart(1.2), .5, .2).Turn(Vector3.UnitX, 90).Move(24.4, 13, 15.4));
        return desk;
    }

    public static Model3D OpenBookChair()
    {
        var chair = Model3D.OnFloor(104403, SubTab.Chair, 14, 14).Sit(7, 8, 10.8);
        foreach (float x in new[] { 2, 12 })
            chair.Add(Wood.Walnut, Rod(V(x, 2, .7), V(x * .8 + 1.4, 3, 9), .7, .9), Rod(V(x, 12.4, .7), V(x * .8 + 1.4, 11.6, 9), .7, .9));
        chair.Add(Wood.Walnut, Block(V(.8, 1, 8), V(13.2, 13.4, 9.6), .7), Block(V(5, .8, 9), V(9, 2.6, 13), .5));
        chair.Add(Cloth.Felt(0xF3C65B), Cushion(V(7, 7.8, 10), 5.6, 5.4, 1.5));
        var lines = Surfaces.Paper with
        {
            Emission = .05f,
            Pattern = p => Rgb(
                p.Z is > 14.4f and < 22.6f && (p.Z - 14) % 1.7f < .5f && MathF.Abs(MathF.Abs(p.X - 7) - 3.8f) < 2.4f ? 0xC9A893u : 0xFFF8EAu),
        };
        foreach (var side in new[] { -1, 1 })
        {
            Shape Page(double thick, double wide, double tall, double front) =>
                Block(V(side < 0 ? -wide : 0, 0, 0), V(side < 0 ? 0 : wide, thick, tall), Math.Min(thick * .45, .5))
                    .Turn(Vector3.UnitZ, side * 14).Move(7, front, 12.4);
            chair.Add(Surfaces.Painted(0xE77C7C) with { Gloss = .3f }, Page(1.1, 7.1, 12.4, .4));
            chair.Add(lines, Page(1.3, 6.5, 11.2, 1.3).Move(0, 0, .6));
        }
        chair.Add(Surfaces.Painted(0xE77C7C) with { Gloss = .3f }, Rod(V(7, .9, 13), V(7, .9, 24.2), .8));
        chair.Add(Cloth.Felt(0x6FBFAE), BentRod(V(7.2, 2.4, 24), V(7.4, 3.4, 18), V(8.2, 3.2, 13.4), .4, .45));
        return chair;
    }

    public static Model3D Typewriter()
    {
        var machine = Model3D.OnTables(104402, SubTab.Ornament, 12, 10);
        var mint = Surfaces.Painted(0x7CCBB5) with { Gloss = 1.1f, Roughness = .2f };
        machine.Add(mint, Blend(1, Block(V(.8, 1, .4), V(11.2, 5.6, 5), 1.3), Block(V(.8, 3, .4), V(11.2, 9.8, 2), .8)));
        uint[] keys = [0xFFF3DF, 0xFFF3DF, 0xF59AA8, 0xFFF3DF];
        for (var i = 0; i < 15; i++)
            machine.Add(Surfaces.China(keys[i * 3 % 4]), Drum(V(2.2 + i % 5 * 1.9, 8.9 - i / 5 * 1.6, 1.7 + i / 5 * .75), .72, .8, .3));
        machine.Add(Surfaces.Ink, Rod(V(1.2, 2.6, 5.9), V(10.8, 2.6, 5.9), 1.1));
        machine.Add(Surfaces.Gold, Rod(V(.5, 2.6, 5.9), V(1.3, 2.6, 5.9), .8), Rod(V(10.7, 2.6, 5.9), V(11.5, 2.6, 5.9), .8));
        machine.Add(Surfaces.Paper with { Pattern = p => Rgb(heart.Distance(new(p.X - 6, p.Z - 10.4f)) < 0 ? 0xEE6F80u : 0xFFFAEEu) },
            Parts.Sheet(2.6, 9.4, V(0, 3, 6.6), V(0, 2, 9), V(0, .7, 13), .25));
        return machine;
    }

    static readonly Outline heart = Heart(1.35);
}
