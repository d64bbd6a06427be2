using Casolet.Content.Things.Gifts;

namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class KettlesAndPancakes
{
    const uint Red = 0xE9656B, Yellow = 0xF3C65B, Blue = 0x6FA6E2;

    /// <summary>A stove with three kettles that look like singers.</summary>
    public static Model3D KettleChoir()
    {
        var stove = Model3D.OnFloor(105001, SubTab.Kitchen, 27, 13).AddEffect("Steam", 6.6, 12.8, 19, size: 1.4);
        var enamel = Surfaces.China(0x86C7B5) with { Gloss = 1, Roughness = .2f };
        foreach (var x in new[] { 4, 23 })
            foreach (var y in new[] { 3, 9.6f })
                stove.Add(Surfaces.Gold, Lathe(V(x, y, 0), .4, (1.5, 0), (1, 1.4), (1.5, 3.4)));
        Shape Oval(double wide, double deep, double thick, double round) =>
            Slab(Rounded(wide, deep, .5), thick, round).Turn(Vector3.UnitX, 90).Move(13.5, 6.4, 0);
        stove.Add(enamel, Oval(12.8, 6, 9, 1.6).Move(0, 0, 7));
        stove.Add(Surfaces.Painted(0x5B4160) with { Gloss = .8f }, Oval(13.4, 6.4, 1.6, .6).Move(0, 0, 12.2));
        stove.Add(Surfaces.Gold, Oval(13.1, 6.3, .9, .4).Move(0, 0, 3.4));
        Shape Facing(Shape shape) => shape.Turn(Vector3.UnitX, -90).Move(9, 11.6, 7.6);
        stove.Add(Surfaces.Gold, Facing(Ring(V(0, 0, .8), 3.2, .7)))
            .Add(Surfaces.Painted(0x5B4160) with { Gloss = 1.4f }, Facing(Drum(Vector3.Zero, 3.2, .9, .3)));
        AddNote(stove, V(8.4, 12.6, 6.4), .95);
        foreach (var (x, color) in new[] { (16.4, Red), (19.8, Yellow), (23.2, Blue) })
            stove.Add(Surfaces.China(color), Ball(V(x, 11.9 - (x > 23 ? .6 : 0), 8), 1.2));
        AddNote(stove, V(9, .5, 5.4), 1.3, turn: 180);
        AddNote(stove, V(20, .5, 6), 1.3, turn: 180);
        Kettle(stove, V(6.6, 5.8, 13), 1.25, Red);
        Kettle(stove, V(16.2, 5.8, 13), 1, Yellow);
        Kettle(stove, V(23.2, 6.4, 13), .76, Blue);
        return stove;
    }

    static void AddNote(Model3D on, Vector3 at, double size, double turn = 0) => on.Put(Model3D.Part().Add(Surfaces.Gold,
        Egg(Vector3.Zero, V(1.2, .5, .9)), Rod(V(.9, 0, 0), V(.9, 0, 3.6), .42),
        BentRod(V(.9, 0, 3.6), V(1.2, 0, 2.6), V(2.3, 0, 2.2), .45, .4)), at, size, turn);

    static void Kettle(Model3D on, Vector3 at, double size, uint color)
    {
        var enamel = Surfaces.China(color);
        var kettle = Model3D.Part();
        var body = Blend(1, Egg(V(0, 0, 3.6), V(4.3, 4.3, 3.9)), Drum(Vector3.Zero, 3.5, 2, .7));
        kettle.Add(enamel, body, Lathe(V(0, 0, 6.6), .4, (2.6, 0), (2, 1.1), (.8, 1.5)));
        kettle.Add(Surfaces.Gold, Ball(V(0, 0, 8.8), .9));
        kettle.Add(Wood.Walnut, BentRod(V(-3.7, 0, 5), V(0, 0, 16.4), V(3.7, 0, 5), .55, .55));
        // The spout is the open mouth of the singer.
        Shape Singing(Shape shape) => shape.Turn(Vector3.UnitX, -66).Move(0, 3.3, 2.5);
        kettle.Add(enamel, Singing(Cut(Lathe(Vector3.Zero, .3, (1.5, 0), (1.3, 1.4), (2, 3)), Lathe(V(0, 0, 1), 0, (.9, 0), (1.7, 3)), .3)));
        kettle.Add(new Surface(Rgb(0x8A3440)), Singing(Drum(V(0, 0, .9), 1.2, .6, .1)));
        kettle.Face(body, V(0, 0, 4), apart: .44, eye: .6, up: .3, asleep: true);
        on.Put(kettle, at, size);
    }

    /// <summary>A stool made of pancakes, with a pat of butter as its cushion. One of the pancakes has a bite out of it.</summary>
    public static Model3D PancakeStool()
    {
        const int count = 4;
        const float thick = 2.35f, top = .8f + count * thick;
        var stool = Model3D.OnFloor(105008, SubTab.Stool, 14, 14).Sit(7, 6, 11.4);
        stool.Add(Surfaces.China(0x7FA9E0), Lathe(V(7, 7, 0), .3, (4.4, 0), (6.9, 1), (6.9, 1.5), (4, .9)));
        var (brown, pale) = (Rgb(0xD98B3C), Rgb(0xFBDDA0));
        static Shape ToothMark(double x, double y) => Drum(V(x, y, 0), 1.9, 14, 0);
        var bite = Blend(.1, ToothMark(4, 12.9), ToothMark(7, 11.7), ToothMark(10, 12.9), Block(V(3.4, 11.6, 0), V(10.6, 20, 14), .2));
        for (var i = 0; i < count; i++)
        {
            // The third pancake stands out at the front, so that the bite is visible.
            var middle = V(7 + (HashNoise(i, 3) - .5) * .7, i == 2 ? 7.9 : i == 3 ? 5.6 : 6.3, .8 + i * thick);
            var cake = Drum(middle, i == 3 ? 4.9 : 5.9, thick + .1, 1.1);
            if (i == 2)
                cake = Cut(cake, bite, .2);
            stool.Add(new Surface(brown)
            {
                Gloss = .15f,
                Grain = static p => .06f * Noise(p * 3),
                Pattern = p => Vector3.Lerp(pale, brown, SmoothStep(.5f, .9f, MathF.Abs(p.Z - middle.Z - thick / 2) + .2f * Noise(p * .9f) - .05f)),
            }, cake);
        }
        var syrup = new Surface(Rgb(0xB4561E)) { Gloss = 2, Roughness = .1f };
        var drips = new List<Shape> { Egg(V(7, 5.6, top), V(4.2, 4.2, .6)) };
        foreach (var (turn, length) in new[] { (0, 5.2), (50, .8), (130, 1), (178, 4.6), (222, 2.4), (264, 5.6), (315, 3) })
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            var edge = V(7 + cos * 5, 5.6 + sin * 5, top - .6);
            drips.Add(BentRod(V(7 + cos * 3.2, 5.6 + sin * 3.2, top), edge + V(0, 0, .8), edge - V(0, 0, length), .7, .8));
        }
        stool.Add(syrup, Blend(.8, [.. drips]));
        stool.Add(Cloth.Velvet(0xFFE27A), Block(V(-3, -3, 0), V(3, 3, 1.9), .9).Turn(Vector3.UnitZ, 12).Move(7, 5.6, top + .2));
        return stool;
    }
}
