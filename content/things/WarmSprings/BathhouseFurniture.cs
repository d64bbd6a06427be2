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
            ladder.AddBamboo(V(x, 7.8, 0), V(x, 2.2, 37.4), 1.1);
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
        return owl.Add(Surfaces.Painted(0xF0903F), Rod(V(0, 3.3, 6.9), V(0, 4, 6), .6, .25), Egg(V(-1.4, 2.8, .4), V(.9, 1, .5)), Egg(V(1.4, 2.8, .4), V(.9, 1, .5)));
    }

    /// <summary>A stool of two flat stones with a cushion of moss. A snail has reserved it with a flag.</summary>
    public static Model3D MossStones()
    {
        var stool = Model3D.OnFloor(105028, SubTab.Stool, 12, 12).Sit(5.2, 5, 9);
        Shape Stone(Vector3 at, Vector3 size) => Emboss(Egg(at, size), .3, static p => .3f * Noise(p * .5f));
        stool.Add(Stones[1], Stone(V(6, 6, 2.4), V(5.8, 5.8, 2.5))).Add(Stones[0], Stone(V(5.2, 5, 5.6), V(4.9, 4.7, 2)));
        stool.Add(Moss, Emboss(Egg(V(5.2, 5, 7.1), V(4.7, 4.5, 1.9)), .3, static p => .3f * Noise(p * .9f)));
        return stool.Put(Snail(), V(9.4, 9.4, 3.3), 1.1, 45);
    }

    static Model3D Snail()
    {
        var skin = Surfaces.Painted(0xFFD9A8);
        var snail = Model3D.Part().Add(skin, Blend(.5, Rod(V(0, -2.6, .5), V(0, 2, .8), .5, 1), Rod(V(0, 2, .8), V(0, 2.6, 2.6), 1, 1)),
            Rod(V(-.5, 2.8, 3), V(-.9, 3, 4.6), .3), Rod(V(.5, 2.8, 3), V(.9, 3, 4.6), .3));
        snail.Add(Surfaces.Ink, Ball(V(-.9, 3, 4.8), .5), Ball(V(.9, 3, 4.8), .5));
        var (shell, spiral) = (Rgb(Teal), Rgb(Cream));
        snail.Add(Surfaces.China(Teal) with
        {
            Pattern = p =>
            {
                float y = p.Y + .4f, z = p.Z - 2.9f, turns = new Vector2(y, z).Length() / 1.1f - MathF.Atan2(z, y) / MathF.Tau * MathF.Sign(p.X);
                return MathF.Abs(turns - MathF.Round(turns)) < .2f ? spiral : shell;
            },
        }, Egg(V(0, -.4, 2.9), V(1.7, 2.3, 2.3)));
        return snail.Add(Wood.Honey, Rod(V(0, -.8, 4.6), V(0, -.8, 10), .3))
            .Add(Cloth.Felt(Coral), Slab(new(P(0, -1.6), P(0, 1.6), P(-4.4, 0)), .7, .25).Turn(Vector3.UnitZ, -45).Move(0, -.8, 8.6));
    }

    /// <summary>A paper umbrella that is a lampshade. Below it, a hare hugs the moon.</summary>
    public static Model3D RainLampion()
    {
        var lamp = Model3D.OnFloor(105030, SubTab.Lamp, 14, 14).AddLight(7, 7, 15, style: LightStyle.Hares);
        lamp.Add(Stones[1], Emboss(Egg(V(7, 7, .6), V(6, 6, 1.6)), .2, static p => .2f * Noise(p * .5f)));
        lamp.AddBamboo(V(10.8, 8.4, 1), V(7, 7, 24), .7);
        var (paper, band, rib) = (Rgb(Coral), Rgb(0xFFE6B8), Rgb(0xC74A3C));
        static float AcrossRibs(Vector3 p) => MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 7, p.X - 7) * 6));
        lamp.Add(Surfaces.Lampshade(Coral) with
        {
            Pattern = p =>
            {
                var away = new Vector2(p.X - 7, p.Y - 7).Length();
                return AcrossRibs(p) * away < .7f ? rib : away is > 3.6f and < 5.4f ? band : paper;
            },
        }, Emboss(Cut(Lathe(V(7, 7, 16.4), .3, (6.8, 0), (6.8, .8), (4.2, 4.4), (.6, 7.2)), Lathe(V(7, 7, 15.8), .1, (6.4, 0), (3.8, 4), (.2, 6.6)), .2),
            .4, static p => .4f * AcrossRibs(p) - .4f));
        lamp.Add(Cedar, Lathe(V(7, 7, 23), .3, (1.2, 0), (.7, 2.6)));
        return lamp.Put(Hare(), V(6.4, 7, 1.6));
    }

    static Model3D Hare()
    {
        var fur = Cloth.Felt(0xFFF1DE);
        var head = Egg(V(0, .4, 6), V(2.5, 2.2, 2.2));
        var hare = Model3D.Part().Add(fur, Egg(V(0, -.2, 2.4), V(2.8, 2.6, 2.9)), head, Ball(V(0, -3, 1.6), 1.1));
        foreach (var side in new[] { -1, 1 })
            hare.Add(fur, Rod(V(side * 1, 0, 7.4), V(side * 1.7, -.6, 10.6), .8, .95), Rod(V(side * 2.2, .6, 3.6), side < 0 ? V(-1.8, 3, 2.8) : V(3.9, 1.3, 4.8), .8),
                Egg(V(side * 1.9, 2.4, .6), V(1, 1.7, .7)))
                .Add(Cloth.Felt(0xF7A9A6), Rod(V(side * 1.05, .55, 8), V(side * 1.7, .1, 10.4), .45, .55));
        hare.Face(head, V(0, .4, 6), .45, .36, .1);
        hare.Add(Cloth.Felt(0xF08A84), Egg(V(0, 2.6, 5.8), V(.45, .3, .3)));
        return hare.Add(Surfaces.Lampshade(0xFFDF8C) with { Pattern = static p => Rgb(Noise(p * .9f) > .58f ? 0xF5BE62u : 0xFFDF8Cu) },
            Ball(V(-.4, 3.4, 2.3), 2.2));
    }

    /// <summary>A window with a sliding paper screen and a view of misty hills. Somebody has hung up the washing on the furthest one.</summary>
    public static Model3D MistWindow()
    {
        var window = CreateWindow(GetDayViewColor);
        window.AtNight = CreateWindow(GetNightViewColor);
        return window;
    }

    static Model3D CreateWindow(Func<float, float, Vector3> view)
    {
        const float wide = 34, tall = 25;
        var window = Model3D.OnWall(105031, SubTab.Window, 34, 5);
        window.Add(new Surface(Vector3.One) { Emission = .3f, Pattern = p => view(p.X, p.Z) }, Block(V(2, 0, 2), V(wide - 2, .3, tall - 1), .05));
        window.Add(Cedar, Block(V(.6, 0, 0), V(wide - .6, 4.4, 2.2), .6), Block(V(1, 0, tall - 2), V(wide - 1, 2.4, tall), .5));
        window.Add(Wood.Upright(Cedar), Block(V(1, 0, 1), V(3, 2.4, tall), .5), Block(V(wide - 3, 0, 1), V(wide - 1, 2.4, tall), .5));
        // The sliding screen is open.
        window.Add(new Surface(Rgb(0xFFF5E0)) { Emission = .2f, Translucency = .5f }, Block(V(2.6, .8, 2), V(11, 1.2, tall - 1), .1));
        window.Add(Cedar, Block(V(10.2, .5, 2), V(11.4, 1.8, tall - 1), .3), Block(V(6.2, .7, 2), V(6.9, 1.5, tall - 1), .2));
        for (var z = 6.6f; z < 20; z += 4.6f)
            window.Add(Cedar, Block(V(2.6, .7, z), V(11, 1.5, z + .7f), .2));
        // A short curtain with rising steam on it
        window.AddBamboo(V(.2, 3, tall + 1), V(wide - .2, 3, tall + 1), .75);
        for (var i = 0; i < 4; i++)
        {
            var middle = 5.2f + i * 7.87f;
            window.Add(Cloth.Linen(Coral) with
            {
                Pattern = p => Rgb(p.Z < 22.9f + .5f * MathF.Sin(p.X * 1.6f) ? Cream : Coral),
            }, Emboss(Block(V(middle - 3.7, 2.7, 21.4), V(middle + 3.7, 3.4, tall + 1.4), .3), .3, p => .3f * MathF.Sin((p.X - middle) * 1.3f)));
        }
        return window;
    }

    static float GetHillHeight(float x, int row) => row switch
    {
        0 => 5.6f + 1.2f * MathF.Sin(x * .3f + 1),
        1 => 8.6f + 1.4f * MathF.Sin(x * .26f + 3.4f),
        _ => 12 + 1.2f * MathF.Sin(x * .2f - 2.4f),
    };

    /// <summary>Returns the color of the hills, whose feet are hidden in mist, or null for the sky.</summary>
    static Vector3? GetHillColor(float x, float z, Vector3 mist, params uint[] hills)
    {
        for (var row = 0; row < hills.Length; row++)
            if (GetHillHeight(x, row) - z is > 0 and var depth)
                return Vector3.Lerp(Rgb(hills[row]), mist, SmoothStep(.6f, 3.6f, depth) * .8f);
        return null;
    }

    static Vector3 GetDayViewColor(float x, float z)
    {
        return GetWashingColor(x, 17 - z) is { } washing ? Rgb(washing)
            : GetHutColor(x, z, 0xF8D9AC, 0xD9604E, 0x8A5A42)
            ?? GetHillColor(x, z, Rgb(0xF2F7E6), 0x5FAF6C, 0x83C47E, 0xA9D69B)
            ?? Vector3.Lerp(Rgb(0xFFF3D9), Rgb(0xA9DDEE), SmoothStep(12, 22, z));
    }

    /// <summary>Returns the color of a hut on the furthest hill, or null beside it.</summary>
    static Vector3? GetHutColor(float x, float z, uint wall, uint roof, uint door)
    {
        float side = MathF.Abs(x - 14.6f), up = z - 12;
        return up is > 0 and < 2.4f && side < 1.5f ? Rgb(up < 1.8f && side < .55f ? door : wall)
            : up is >= 2.4f and < 4.4f && side < (4.5f - up) * 1.1f ? Rgb(roof)
            : null;
    }

    /// <summary>Returns the color of the washing on its line, or null beside it.</summary>
    static uint? GetWashingColor(float x, float down)
    {
        if (MathF.Abs(x - 17.6f) < .25f && down is > -.6f and < 6 || MathF.Abs(x - 30) < .25f && down is > -.6f and < 6)
            return 0x8A5A42;
        float shirt = MathF.Abs(x - 20.4f), towel = MathF.Abs(x - 24), dress = MathF.Abs(x - 27.5f), sleeve = .7f * (shirt - 1);
        if (shirt < 1.1f && down is > .2f and < 3.4f || shirt is >= 1.1f and < 2 && down > .2f + sleeve && down < 1.5f + sleeve)
            return Coral;
        if (towel < 1 && down is > 0 and < 3.6f)
            return down % 1.2f < .6f ? 0x4B87CFu : 0xFFFAEEu;
        if (down is > 0 and < 3.8f && dress < (down < 1.4f ? 1 - .3f * down : .5f * down - .1f))
            return 0xF7B733;
        return MathF.Abs(down) < .2f && x is > 17.6f and < 30 ? 0x8A5A42u : null;
    }

    static Vector3 GetNightViewColor(float x, float z)
    {
        var color = GetHutColor(x, z, 0x565FA6, 0x7A4A72, 0xFFDF8E) ?? GetHillColor(x, z, Rgb(0x8C9BDB), 0x2F6470, 0x3D7486, 0x54809F)
            ?? Vector3.Lerp(Rgb(0x8E92DC), Rgb(0x3C4BA6), SmoothStep(12, 22, z));
        // A row of lanterns leads up to the hut.
        for (var i = 0; i < 8; i++)
        {
            var away = new Vector2(x - 19 + i * .55f - (6 - i * .7f) * MathF.Sin(i * .9f + .6f), z - 4 - i * 1.1f).Length() / (1 - i * .06f);
            color = Vector3.Lerp(color, Rgb(0xFF9C4A), .8f * MathF.Exp(-away * away * .9f));
            if (away < .6f)
                return Rgb(0xFFEDB4);
        }
        return color;
    }
}
