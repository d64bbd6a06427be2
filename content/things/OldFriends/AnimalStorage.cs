using Casolet.Content.Things.Gifts;

namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class AnimalStorage
{
    /// <summary>A wardrobe in the shape of a bear that holds its breath. The doors are its coat.</summary>
    public static Model3D BearWardrobe()
    {
        var bear = Model3D.OnFloor(105014, SubTab.Cabinet, 28, 17);
        var fur = Cloth.Velvet(0xC98B5C) with { Grain = p => .14f * Noise(p * 2.6f) };
        var cream = Cloth.Felt(0xFBE6C8);
        var coat = Cloth.Checked(0x4E9C95, 0x3B7F80, Vector3.UnitX, Vector3.UnitZ, 4.6);
        // Returns the outline of the coat, larger by the given distance.
        static Outline GetCoat(double by) => new(
            P(-12 - by, 2.6 - by), P(12 + by, 2.6 - by), P(12.2 + by, 9), P(10.6 + by, 21), P(7 + by, 26.6 + by), P(-7 - by, 26.6 + by),
            P(-10.6 - by, 21), P(-12.2 - by, 9));
        bear.Add(coat, Slab(GetCoat(0), 12.4, 2.6).Move(14, 7.4, 0));
        foreach (var side in new[] { -1, 1 })
        {
            Shape Half(Shape shape, double gap) => Both(shape, Block(V(side < 0 ? 0 : 14 + gap, 0, 0), V(side < 0 ? 14 - gap : 28, 20, 40), .1), .4);
            bear.Add(cream, Half(Slab(GetCoat(-1), 2.4, .6).Move(14, 13, 0), .15));
            bear.Add(coat, Half(Slab(GetCoat(-1.9), 3.2, .8).Move(14, 13.1, 0), 1));
            bear.Add(cream, Slab(new(P(0, -4), P(3.6, 0), P(2.6, 3.4), P(0, 3.6)), 1.2, .4).Scale(1.1).Turn(Vector3.UnitZ, side < 0 ? 180 : 0)
                .Move(14 + side * .5, 14.8, 22.4));
            bear.Add(Surfaces.Gold, Ball(V(14 + side * 2.6, 15.2, 17), 1.25));
            bear.Add(fur, Egg(V(14 + side * 6.2, 10.8, 2.2), V(4.7, 6, 2.5)), Egg(V(14 + side * 7, 4, 1.4), V(3, 3, 1.6)));
            bear.Add(coat, BentRod(V(14 + side * 9, 7.6, 22.4), V(14 + side * 14, 8, 18), V(14 + side * 11.8, 10.4, 12), 2.6, 2.3));
            bear.Add(cream, Ball(V(14 + side * 11.7, 10.7, 11.4), 2.5)).Add(fur, Ball(V(14 + side * 11.5, 11.2, 9.8), 2.4));
        }
        var head = Egg(V(14, 7.8, 32), V(8, 6.6, 6.8));
        bear.Add(fur, head);
        foreach (var side in new[] { -1, 1 })
        {
            bear.Add(fur, Ball(V(14 + side * 6.2, 6.6, 38), 2.7)).Add(cream, Egg(V(14 + side * 6.2, 8.6, 38), V(1.6, 1.1, 1.6)));
            bear.Add(Cloth.Felt(0xF2907F), Egg(V(14 + side * 5.6, 12, 30), V(2.9, 2.5, 2.7)));
            bear.Add(Surfaces.Ink, Egg(V(14 + side * 3.2, 13.7, 33.6), V(.95, .6, 1.2)));
        }
        bear.Add(cream, Egg(V(14, 13.6, 30.6), V(3.2, 2.2, 2.4)))
            .Add(Surfaces.Ink, Egg(V(14, 15.5, 31.8), V(1.3, .8, .9)), Ball(V(14, 15.6, 29.6), .5));
        // A scarf is caught between the doors.
        bear.Add(Cloth.Knitted(0xE8606C) with { Pattern = static p => Rgb(p.Z is > 7 and < 8.4f ? 0xFFF3DFu : 0xE8606Cu) },
            Sheet(14.3, 19, V(0, 14.2, 14), V(0, 17, 13.8), V(0, 15.9, 6), .6));
        for (var i = 0; i < 4; i++)
            bear.Add(Cloth.Felt(0xFFF3DF), Rod(V(14.9 + i * 1.16, 15.9, 5.6), V(14.9 + i * 1.16, 16, 4.5), .42));
        return bear;
    }

    /// <summary>A desk with many small drawers. A mouse sleeps in one of them.</summary>
    public static Model3D DrawerDesk()
    {
        var desk = Model3D.OnFloor(105015, SubTab.Desk, 32, 18).AddTopSurface(15, 0, 8, 32, 18);
        desk.IsAlwaysOn = true;
        var paint = Surfaces.Painted(0xFFEFD6);
        desk.Add(Wood.Honey,
            Block(V(0, 0, 13.4), V(32, 18, 15), .7),
            Slab(new(P(-16, 0), P(16, 0), P(16, 1.8), P(9, 2.6), P(5.6, 6), P(-5.6, 6), P(-9, 2.6), P(-16, 1.8)), 7, .7).Move(16, 3.7, 25.6));
        desk.Add(paint, Block(V(.6, .4, 14), V(31.4, 6.9, 26.4), .6));
        foreach (var x in new[] { 1f, 21.4f })
            desk.Add(paint, Block(V(x, 1, 1.4), V(x + 9.6, 16.4, 14), .6)).Add(Wood.Honey, Block(V(x - .4, .8, 0), V(x + 10, 16.8, 1.8), .5));
        // The back is a panel with a painted heart.
        desk.Add(Surfaces.Painted(0x86C7B5), Block(V(2.4, .1, 16.4), V(29.6, 1, 24.6), .3))
            .Add(Surfaces.Painted(0xFFF3DF), Slab(Heart(3), .9, .2).Move(16, .2, 20.6));

        uint[] colors = [0xEF8A9C, 0xF7C866, 0x8FD3C1, 0x8FB8E8, 0xC4B0EC, 0xF59A6B, 0xFFF0D8];
        var count = 0;
        void AddDrawer(double x, double y, double z, double wide, double high)
        {
            var color = count * 3 % 7;
            desk.Add(Surfaces.Painted(colors[color]), Block(V(x, y - .8, z), V(x + wide, y + .6, z + high), .45));
            var knob = V(x + wide / 2, y + 1, z + high / 2);
            desk.Add(count % 2 == 0 ? Surfaces.Gold : Surfaces.China(colors[(color + 3) % 7]), (count++ % 4) switch
            {
                0 => Ball(knob, .95),
                1 => Slab(Heart(1.15), 1, .3).Move(knob),
                2 => Slab(Star(1.35), 1, .3).Move(knob),
                _ => Egg(knob, V(1.4, .8, .7)),
            });
        }
        for (var row = 0; row < 3; row++)
            foreach (var x in new[] { 1.7f, 6, 22.1f, 26.4f })
                AddDrawer(x, 16.4, 2.4 + row * 3.7, 4, 3.4);
        for (var row = 0; row < 2; row++)
            foreach (var x in new[] { 1.2f, 6.2f, 21.2f, 26.2f })
                AddDrawer(x, 7, 15.4 + row * 5.2, 4.6, 4.8);
        AddDrawer(11.2, 7, 15.4, 9.6, 4.8);
        desk.Add(Surfaces.Ink, Block(V(11.4, 5.4, 20.8), V(20.6, 7.1, 29.4), 1.6));
        desk.Add(MovingPart.Slide(DrawerWithMouse(), V(0, .8, 0), (0, 0), (1.4, 1), (4.4, 1), (5.8, 0), (13, 0)));
        return desk;
    }

    static Model3D DrawerWithMouse()
    {
        var drawer = Model3D.Part();
        drawer.Add(Surfaces.Painted(0x8FB8E8), Cut(
            Block(V(11.2, 2, 20.6), V(20.8, 13, 24), .5), Block(V(12, 2.6, 21.4), V(20, 12.2, 28), .3), .2));
        drawer.Add(Surfaces.Gold, Ball(V(16, 13.5, 22), .95));
        var fur = Cloth.Velvet(0xB7A3CF);
        var at = V(16, 10.2, 26);
        var head = Egg(at, V(3.3, 2.9, 2.7));
        drawer.Add(fur, head);
        drawer.Face(head, at, apart: .42, eye: .55, up: .16, asleep: true);
        drawer.Add(Surfaces.Painted(0xE9506E), Ball(at + V(0, 3, -.2), .65));
        foreach (var side in new[] { -1, 1 })
        {
            drawer.Add(fur, Egg(at + V(side * 3, -.8, 2.8), V(2.2, .8, 2.2)))
                .Add(Cloth.Felt(0xF9B5BE), Egg(at + V(side * 3, -.2, 2.8), V(1.5, .5, 1.5)));
            drawer.Add(fur, Egg(V(16 + side * 2.6, 12.9, 24.2), V(.95, .9, .8)));
        }
        drawer.Add(Cloth.Dotted(0xE8606C, 0xFFF3DF, Vector3.UnitX, Vector3.UnitY, 1.8, .5), Egg(V(16, 7, 23.8), V(3.9, 2.6, 2.4)));
        return drawer;
    }
}
