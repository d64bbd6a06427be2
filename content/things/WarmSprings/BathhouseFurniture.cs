using Casolet.Content.Things.Gifts;
using static Casolet.Content.Things.WarmSprings.SpringParts;

namespace Casolet.Content.Things.WarmSprings;

[ObtainedBy(WayToObtain.Pack)]
public static class BathhouseFurniture
{
    const uint Aqua = 0x7CCFC6;

    /// <summary>A bamboo ladder with rolled towels. One of the rolls is a sleeping owl.</summary>
    public static Model3D TowelLadder()
    {
        var ladder = Model3D.OnFloor(105027, SubTab.Shelf, 20, 9);
        foreach (var x in new[] { 1.4, 18.6 })
        {
            ladder.AddBamboo(V(x, 7.8, .2), V(x, 2.1, 38.5), 1.1);
            ladder.AddBamboo(V(x, 1.1, 0), V(x, 1.1, 34), .8);
        }
        foreach (var (z, front) in new[] { (4.0, 8.6), (15.6, 7), (28.4, 5.4) })
            ladder.Add(Cedar, Block(V(1, .5, z - 1.2), V(19, front, z), .4));
        ladder.AddBamboo(V(.8, 2.6, 36), V(19.2, 2.6, 36), .8);
        // A towel hangs over the highest rung.
        ladder.Add(Cloth.Striped(Cream, Coral, Vector3.UnitX, 3.4, .4), Block(V(5, 1.2, 32.6), V(15, 4, 37.2), .8));
        foreach (var (x, z, front, color) in new[]
        {
            (5.1, 4.0, 8.4, Cream), (10, 4, 8.4, Aqua), (14.9, 4, 8.4, Cream), (7.55, 8.2, 8, Aqua), (12.45, 8.2, 8, Cream),
            (15, 15.6, 7.4, Aqua), (15, 20.4, 7.2, Cream),
            (5.1, 28.4, 6.4, Cream), (10, 28.4, 6.4, Aqua), (14.9, 28.4, 6.4, Cream),
        })
            ladder.Put(RolledTowel(color, front - .9), V(x, .9, z + 2.4));
        return ladder.Put(SleepingOwl(), V(7.3, 4.4, 15.6));
    }

    /// <summary>A towel that is rolled up along y. Its ends show a spiral.</summary>
    static Model3D RolledTowel(uint color, double length)
    {
        var (cloth, gap) = (Rgb(color), Rgb(color) * .72f);
        return Model3D.Part().Add(Cloth.Felt(color) with
        {
            Pattern = p =>
            {
                var spiral = new Vector2(p.X, p.Z).Length() / .95f - MathF.Atan2(p.Z, p.X) / MathF.Tau;
                return MathF.Min(p.Y, (float)length - p.Y) < .35f && MathF.Abs(spiral - MathF.Round(spiral)) < .17f ? gap : cloth;
            },
        }, Drum(Vector3.Zero, 2.4, length, .5).Turn(Vector3.UnitX, -90));
    }

    static Model3D SleepingOwl()
    {
        var (feathers, down) = (Cloth.Dotted(0xA5745A, 0x83543F, Vector3.UnitX, Vector3.UnitZ, 1.8, .45), Cloth.Felt(0xFFE9CC));
        var head = Egg(V(0, .2, 7.6), V(3.9, 3.1, 3));
        var face = Blend(.4, Egg(V(-1.35, 1.7, 7.5), V(1.9, 1.9, 2)), Egg(V(1.35, 1.7, 7.5), V(1.9, 1.9, 2)), Egg(V(0, 1.5, 8.2), V(2, 1.9, 1.7)));
        var owl = Model3D.Part().Add(feathers, Egg(V(0, 0, 4), V(4, 3.2, 4.2)), head,
            Rod(V(-2.2, .2, 9.2), V(-2.8, .2, 10.8), 1.1, .6), Rod(V(2.2, .2, 9.2), V(2.8, .2, 10.8), 1.1, .6));
        owl.Add(down, Egg(V(0, 1.2, 3), V(2.6, 2.5, 2.8)), face);
        foreach (var side in new[] { -1, 1 })
            owl.Add(feathers, Egg(V(side * 3.5, .6, 3.6), V(1, 2.2, 2.8)));
        owl.Face(face, V(0, 1, 7.4), .52, .46, .08, asleep: true);
        return owl.Add(Surfaces.Painted(0xF0903F), Rod(V(0, 3.3, 6.9), V(0, 4, 6), .6, .25),
            Egg(V(-1.4, 2.8, .4), V(.9, 1, .5)), Egg(V(1.4, 2.8, .4), V(.9, 1, .5)));
    }

    /// <summary>A tortoise under a daisy. Its shell is a cushion of moss.</summary>
    public static Model3D MossStones()
    {
        var stool = Model3D.OnFloor(105028, SubTab.Stool, 18, 13).Sit(6, 6.4, 9.2);
        var shell = Both(Egg(V(6.6, 6.5, 3), V(6, 6, 6.2)), Block(V(0, 0, 1.6), V(14, 14, 12), .5), 1);
        stool.Add(Moss with { Fuzz = .5f, Grain = static p => .2f * Noise(p * 3) }, Emboss(shell, .2, static p => .2f * Noise(p * .8f)));
        stool.Add(Surfaces.Painted(0xC98950), Ring(V(6.6, 6.5, 2.8), 5.6, 1));
        var skin = Surfaces.Painted(0xFFD08A);
        foreach (var (x, y) in new[] { (2.4, 2.4), (2.4, 10.6), (10.8, 2.4), (10.8, 10.6) })
            stool.Add(skin, Rod(V(x, y, 1.3), V(x, y, 2.6), 1.7));
        var (head, middle) = (Ball(V(0, 0, 0), 3), V(14.4, 8, 6.4));
        var face = Model3D.Part().Add(skin, head);
        face.Face(head, Vector3.Zero, .42, .6, .15);
        face.Add(Surfaces.Ink, BentRod(V(-.7, 2.85, -.6), V(0, 3, -1.4), V(.7, 2.85, -.6), .22, .22));
        stool.Add(skin, Rod(V(11, 6.5, 3.4), middle, 1.6));
        return stool.Put(face, middle, turn: -15).Put(Parasol(), V(10.4, 3.2, 5));
    }

    /// <summary>A tall daisy that leans to the right.</summary>
    static Model3D Parasol()
    {
        Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitX, -20).Move(3.8, 1.2, 9);
        var daisy = Model3D.Part().Add(Leaves.Greens[0], BentRod(Vector3.Zero, V(3.6, -1, 3), V(3.8, 1.2, 9), .7, .6));
        for (var i = 0; i < 8; i++)
            daisy.Add(Surfaces.Paper, Tilted(Egg(V(2.2, 0, .2), V(1.6, 1, .6)).Turn(Vector3.UnitZ, i * 45)));
        return daisy.Add(Surfaces.Painted(Sun), Tilted(Egg(V(0, 0, .5), V(1.5, 1.5, .9))));
    }

    /// <summary>A paper umbrella that is a lampshade. Below it, a hare hugs the moon.</summary>
    public static Model3D RainLampion()
    {
        var lamp = Model3D.OnFloor(105030, SubTab.Lamp, 14, 14).AddLight(7, 7, 15, style: LightStyle.Hares);
        lamp.Add(Stones[1], Emboss(Egg(V(7, 7, .6), V(6, 6, 1.6)), .2, static p => .2f * Noise(p * .5f)));
        lamp.AddBamboo(V(10.8, 8.4, 1), V(7, 7, 24), .7);
        var (paper, band, rib) = (Rgb(Coral), Rgb(0xFFE6B8), Rgb(0xC74A3C));
        static float AcrossRibs(Vector3 p) => MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 7, p.X - 7) * 6));
        var canopy = Cut(
            Lathe(V(7, 7, 16.4), .3, (6.8, 0), (6.8, .8), (4.2, 4.4), (.6, 7.2)),
            Lathe(V(7, 7, 15.8), .1, (6.4, 0), (3.8, 4), (.2, 6.6)), .2);
        lamp.Add(Surfaces.Lampshade(Coral) with
        {
            Pattern = p =>
            {
                var away = new Vector2(p.X - 7, p.Y - 7).Length();
                return AcrossRibs(p) * away < .7f ? rib : away is > 3.6f and < 5.4f ? band : paper;
            },
        }, Emboss(canopy, .4, static p => .4f * AcrossRibs(p) - .4f));
        lamp.Add(Cedar, Lathe(V(7, 7, 23), .3, (1.2, 0), (.7, 2.6)));
        return lamp.Put(Hare(), V(6.4, 7, 1.6));
    }

    static Model3D Hare()
    {
        var fur = Cloth.Felt(0xFFF1DE);
        var head = Egg(V(0, .4, 6), V(2.5, 2.2, 2.2));
        var hare = Model3D.Part().Add(fur, Egg(V(0, -.2, 2.4), V(2.8, 2.6, 2.9)), head, Ball(V(0, -3, 1.6), 1.1));
        foreach (var side in new[] { -1, 1 })
            hare.Add(fur, Rod(V(side * 1, 0, 7.4), V(side * 1.7, -.6, 10.6), .8, .95), Egg(V(side * 1.9, 2.4, .6), V(1, 1.7, .7)))
                .Add(Cloth.Felt(0xF7A9A6), Rod(V(side * 1.05, .55, 8), V(side * 1.7, .1, 10.4), .45, .55));
        // One paw holds the umbrella, and the other one the moon.
        hare.Add(fur, Rod(V(2.2, .6, 3.6), V(3.9, 1.3, 4.8), .8), Rod(V(-2.2, .6, 3.6), V(-1.8, 3, 2.8), .8));
        hare.Face(head, V(0, .4, 6), .45, .36, .1);
        hare.Add(Cloth.Felt(0xF08A84), Egg(V(0, 2.6, 5.8), V(.45, .3, .3)));
        return hare.Add(Surfaces.Lampshade(0xFFDF8C) with { Pattern = static p => Rgb(Noise(p * .9f) > .58f ? 0xFACD74u : 0xFFDF8Cu) },
            Ball(V(-.4, 3.4, 2.3), 2.2));
    }
}
