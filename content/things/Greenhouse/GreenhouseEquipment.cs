using static Casolet.Content.Things.Greenhouse.Benches;

namespace Casolet.Content.Things.Greenhouse;

/// <summary>Plants and garden equipment for a greenhouse.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class GreenhouseEquipment
{
    public static Model3D LemonTree()
    {
        var tree = Model3D.OnFloor(104721, SubTab.Plant, 17, 17);
        var middle = V(8.5, 8.5, 0);
        tree.Add(Surfaces.Terracotta, Leaves.Pot(middle, 4.4f, 6, 9), Ring(middle + V(0, 0, 4.2), 5.4, .5));
        tree.Add(Surfaces.Soil, Drum(middle + V(0, 0, 7.6), 5.2, .8, .2));
        tree.Add(new Surface(Rgb(0xB98A62)) { Grain = p => .2f * Noise(p * 1.6f) }, Blend(.8,
            BentRod(middle + V(0, 0, 7), middle + V(-1.2, .4, 14), middle + V(.2, 0, 22), 1.1, .9),
            Rod(middle + V(0, 0, 17), middle + V(4, 1, 24), .7, .5),
            Rod(middle + V(-.2, 0, 18), middle + V(-4, 0, 25), .7, .5)));
        Vector3[] crown = [V(4.6, 6.4, 25.6), V(12.2, 5.6, 25), V(8.4, 12, 24.6), V(5, 10.4, 29.6), V(11.8, 9.6, 30), V(8.4, 6, 31), V(8.4, 8.6, 34)];
        tree.AddFoliage(crown, 4.4f, 0x63AE66, 0xFFF8EA, seed: 6);
        for (var i = 0; i < 26; i++)
        {
            float up = 1 - (i + .5f) / 26 * 1.7f, turn = i * 2.4f, flat = MathF.Sqrt(1 - up * up);
            var way = V(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up);
            var at = V(8.5, 8.4, 28.6) + way * V(7.2, 7, 7.6);
            if (i % 2 == 0)
                tree.Add(Leaves.Greens[i % 3], Egg(Vector3.Zero, V(1.7, .85, .4)).Turn(Vector3.UnitY, -30).Turn(Vector3.UnitZ, turn * 57).Move(at));
            else
                AddLemon(tree, at - V(0, 0, .8), turn * 57, 1.35);
        }
        AddLemon(tree, V(14.6, 15.2, 1.1), 30, 1.1, lies: true);
        return tree;
    }

    static void AddLemon(Model3D on, Vector3 at, double turn, double size, bool lies = false)
    {
        var lemon = Blend(.3,
            Egg(Vector3.Zero, V(1.05, 1.05, 1.3) * (float)size),
            Rod(V(0, 0, -1.2 * size), V(0, 0, -1.55 * size), .4 * size, .25 * size));
        on.Add(Surfaces.China(0xFCD53F) with { Gloss = .7f, Roughness = .3f, Grain = static p => .04f * Noise(p * 6) },
            lemon.Turn(Vector3.UnitX, lies ? 84 : 14).Turn(Vector3.UnitZ, turn).Move(at));
    }

    /// <summary>A miniature greenhouse for orchids.</summary>
    public static Model3D OrchidHouse()
    {
        const float wide = 25, deep = 12, foot = 9, eaves = 29, ridge = 36;
        var house = Model3D.OnFloor(104723, SubTab.Cabinet, 25, 13);
        house.Add(Iron, Block(V(.2, .2, foot - 1.8), V(wide - .2, deep + .4, foot), .6), Block(V(1, 1, 2.4), V(wide - 1, deep - 1, 3.4), .4));
        house.AddLegs(Iron, 1.4, wide - 1.4, 1.4, deep - 1.4, foot - 1, .95);
        // The renderer has no transparency, so only the reflections on the glass are drawn.
        var pane = new Surface(Rgb(0xD2F0EA))
        {
            Gloss = 1.2f,
            Roughness = .08f,
            Emission = .16f,
            Pattern = static p =>
                Rgb(MathF.Abs((p.X * .8f + p.Z + 3) % 13 - 6) < 1.1f || MathF.Abs((p.X * .8f + p.Z + 3) % 13 - 8.4f) < .5f ? 0xF4FFFBu : 0xC6EAE4u),
        };
        house.Add(pane, Block(V(.9, .6, foot), V(wide - .9, 1, eaves), .1));
        house.Add(pane, Block(V(.9, 0, 0), V(wide - .9, 8.8, .4), .15).Turn(Vector3.UnitX, 53).Move(0, .96, eaves - .12));
        void Bars(double thick, params (Vector3 From, Vector3 To)[] rods) => house.Add(Iron, [.. rods.Select(rod => Rod(rod.From, rod.To, thick))]);
        foreach (var x in new[] { .9f, wide - .9f })
            Bars(.6,
                (V(x, .8, foot), V(x, .8, eaves)), (V(x, deep - .6, foot), V(x, deep - .6, eaves)), (V(x, .8, eaves), V(x, deep - .6, eaves)),
                (V(x, .8, eaves), V(x, 6.2, ridge)), (V(x, deep - .6, eaves), V(x, 6.2, ridge)));
        Bars(.6,
            (V(.9, .8, eaves), V(wide - .9, .8, eaves)), (V(.9, deep - .6, eaves), V(wide - .9, deep - .6, eaves)),
            (V(.9, 6.2, ridge), V(wide - .9, 6.2, ridge)));
        Bars(.38,
            (V(wide / 2, .8, foot), V(wide / 2, .8, eaves)),
            (V(wide / 2, .8, eaves), V(wide / 2, 6.2, ridge)), (V(wide / 2, deep - .6, eaves), V(wide / 2, 6.2, ridge)));
        house.Add(Surfaces.Gold, Ball(V(.9, 6.2, ridge + 1), 1), Ball(V(wide - .9, 6.2, ridge + 1), 1));
        for (var i = 1; i < 6; i++)
            house.Add(Surfaces.Gold, Rod(V(i * 4.17, 6.2, ridge), V(i * 4.17, 6.2, ridge + 1.3), .35, .25));
        house.Add(Wood.Pale, Block(V(1, 1, 18.6), V(wide - 1, 7.4, 19.6), .35));
        AddPottedOrchid(house, V(6.2, 7.8, foot), .98, 0xFFF6EA, Orchid, 0xF9D04F);
        AddPottedOrchid(house, V(18.8, 7.8, foot), .98, 0xF4B58F, 0xFFF6EE, 0xF08FB8, side: -1);
        AddPottedOrchid(house, V(12.4, 5.6, foot), .8, 0x86C7B5, Lilac, 0xFFE9A0);
        AddPottedOrchid(house, V(5.4, 4.4, 19.6), .92, 0xF4B58F, 0xFFE08A, 0xEE7F72);
        AddPottedOrchid(house, V(19.6, 4.4, 19.6), .92, 0xFFF6EA, Orchid, 0xFFF3C8, side: -1);
        AddPottedOrchid(house, V(12.5, 4.2, 19.6), .95, 0x86C7B5, 0xFFF6EE, 0xF9D04F);
        // Pots stand on the lower shelf.
        house.Add(Surfaces.Terracotta, Leaves.Pot(V(7, 6, 3.4), 1.7f, 2.2f, 3))
            .Add(Copper, Lathe(V(17, 6, 3.4), .3, (2.2, 0), (2.4, 2.8), (1.8, 3)));
        return house;
    }

    /// <summary>Three watering cans. A frog sits on the largest one.</summary>
    public static Model3D FrogCans()
    {
        var cans = Model3D.OnFloor(104724, SubTab.Ornament, 21, 14).AddEffect("Drip", 18.1, 3.3, 9.2);
        Can(cans, V(7.4, 6, 0), 1.5, Copper, -14);
        Can(cans, V(15, 9.8, 0), .95, Surfaces.China(0x86C7B5) with { Gloss = 1 }, 22);
        Can(cans, V(4.4, 11.4, 0), .6, Surfaces.China(0xF9CF55) with { Gloss = 1 }, 30);
        // The frog that sits on the watering can
        var skin = Surfaces.China(0x8FCB62) with { Gloss = .8f, Roughness = .3f };
        var at = V(7.4, 6, 9.6);
        cans.Add(skin,
            Blend(.7, Egg(at + V(0, 0, .5), V(2.9, 2.5, 2.1)), Ball(at + V(-1.6, .6, 2.3), 1.15), Ball(at + V(1.6, .6, 2.3), 1.15)),
            Egg(at + V(-2.2, 2.2, -.6), V(.9, .8, .6)), Egg(at + V(2.2, 2.2, -.6), V(.9, .8, .6)));
        cans.Add(Surfaces.Paper, Ball(at + V(-1.6, 1.2, 2.5), .8), Ball(at + V(1.6, 1.2, 2.5), .8))
            .Add(Surfaces.Ink, Ball(at + V(-1.55, 1.75, 2.55), .45), Ball(at + V(1.65, 1.75, 2.55), .45));
        cans.Add(Surfaces.Ink, BentRod(at + V(-1.3, 2.25, .5), at + V(0, 2.9, -.5), at + V(1.3, 2.25, .5), .16, .16))
            .Add(Cloth.Felt(0xF5A08F), Egg(at + V(-2, 1.85, .4), V(.45, .25, .35)), Egg(at + V(2, 1.85, .4), V(.45, .25, .35)));
        return cans;
    }

    static void Can(Model3D on, Vector3 at, double size, Surface tin, double turn)
    {
        var can = Model3D.Part();
        can.Add(tin,
            Cut(Lathe(Vector3.Zero, .3, (2.9, 0), (2.9, .5), (2.5, 5.6), (2.7, 6.2)), Lathe(V(0, 0, 4), .2, (2, 0), (2.2, 5)), .2),
            Ring(V(0, 0, 2.4), 2.75, .2),
            Rod(V(2, 0, 1.4), V(5.6, 0, 6.4), .65, .42),
            BentRod(V(-2.4, 0, 5.4), V(-6, 0, 5.6), V(-2.6, 0, 1.4), .36, .36),
            Rod(V(2.2, 0, 5), V(4.6, 0, 5), .24));
        can.Add(Surfaces.Gold, Drum(V(0, 0, -.4), 1.3, 1, .3).Turn(Vector3.UnitY, 42).Move(5.9, 0, 6.7));
        on.Put(can, at, size, turn);
    }

    /// <summary>An open birdcage with a fern and a bird.</summary>
    public static Model3D OpenBirdcage()
    {
        var cage = Model3D.OnFloor(104725, SubTab.Ornament, 17, 16);
        var middle = V(9, 8, 0);
        const float foot = 13, radius = 6.2f, wall = 24, top = 31;
        cage.Add(Iron, Lathe(middle, .4, (5, 0), (4.6, 1), (1.2, 2.2), (.85, 7), (1.4, 10), (3.4, 12.6)), Ring(middle + V(0, 0, 7), 1, .45));
        cage.Add(Surfaces.Gold,
            Lathe(middle, .4, (radius + .3, foot - .8), (radius + .6, foot + 1), (radius - .2, foot + 1)),
            Ring(middle + V(0, 0, 19), radius, .3), Ring(middle + V(0, 0, wall), radius, .35));
        cage.Add(Surfaces.Soil, Drum(middle + V(0, 0, foot), radius - .6, 1.2, .3));
        const int count = 14;
        for (var i = 0; i < count; i++)
        {
            // Three of the cage's bars are cut short to make room for the door.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count + .1f);
            var at = middle + V(cos * radius, sin * radius, 0);
            var door = i is 2 or 3 or 4;
            cage.Add(Surfaces.Gold,
                Rod(at + V(0, 0, door ? wall - 2 : foot + .8), at + V(0, 0, wall), .27),
                BentRod(at + V(0, 0, wall), at + V(0, 0, wall + 6.4), middle + V(0, 0, top), .27, .27));
        }
        cage.Add(Surfaces.Gold, Ball(middle + V(0, 0, top + .2), .9), Ring(Vector3.Zero, 1.5, .35).Turn(Vector3.UnitX, 90).Move(9, 8, top + 2.4));
        // The cage's open door
        var door1 = Model3D.Part();
        door1.Add(Surfaces.Gold,
            Rod(V(0, 0, 0), V(0, 0, 7.4), .32), Rod(V(5, 0, 0), V(5, 0, 7.4), .32),
            Rod(V(0, 0, 0), V(5, 0, 0), .32), Rod(V(0, 0, 7.4), V(5, 0, 7.4), .32),
            Rod(V(1.7, 0, 0), V(1.7, 0, 7.4), .24), Rod(V(3.4, 0, 0), V(3.4, 0, 7.4), .24));
        cage.Put(door1, V(5.4, 13.2, foot + 1.3), 1, 150);
        // A fern grows in the cage, and a bird sits on the door.
        for (var i = 0; i < 11; i++)
            cage.Add(Leaves.Greens[i % 3],
                Leaves.Frond(6.6f + 1.6f * HashNoise(i, 6), 1.5f, .08f)
                    .Turn(Vector3.UnitY, -46 - i % 3 * 12).Turn(Vector3.UnitZ, i * 137).Move(9, 8, foot + .9f));
        AddBlossom(cage, V(10.4, 12.4, 18.4), .9, Orchid, 0xFFE08A);
        AddBlossom(cage, V(7.6, 12.2, 16.4), .8, 0xFFF6EE, 0xF9D04F);
        cage.Put(Model3D.Part().With(static part => part.AddBird(Vector3.Zero, 0x7FB8EC)), V(3.4, 14.2, 21.9), 1.1, -25);
        return cage;
    }

    static Model3D With(this Model3D part, Action<Model3D> add)
    {
        add(part);
        return part;
    }
}
