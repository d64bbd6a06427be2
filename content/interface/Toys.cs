using Casolet.Content.Things;

namespace Casolet.Content.Interface;

/// <summary>3D models for the icons of the interface. They are about 10 units high, with the origin in their center.</summary>
static class Toys
{
    static readonly Camera view = Camera.FromAngles(-24, 20, 1);

    /// <param name="size">The scale, in pixels per 10 units of the model.</param>
    public static Picture Draw(Model3D icon, float size, int samples)
    {
        var light = Light.Room with { SunDirection = Vector3.Normalize(view.Right * -.55f - view.Forward * .85f + Vector3.UnitZ * .75f) };
        return new Renderer(icon.Solids, view with { PixelsPerUnit = size / 10 }, light, samples).Draw();
    }

    static readonly Surface white = Surfaces.Painted(0xFFFAF2);

    public static Model3D Phone()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.China(0x6FA6E0), Block(V(-3.1f, -.7f, -5.2f), V(3.1f, .7f, 5.2f), .68f));
        icon.Add(new Surface(Rgb(0xFFF3E2)) { Emission = .25f }, Block(V(-2.5f, .3f, -3.7f), V(2.5f, .78f, 4.3f), .2f));
        icon.Add(Surfaces.Painted(0xF2889B), Heart(1.9f).Move(0, .9f, 1.5f));
        icon.Add(Surfaces.Painted(0x8FD3C1), Block(V(-1.9f, .6f, -1.9f), V(1.9f, 1, -1.1f), .2f));
        icon.Add(Surfaces.Painted(0xF3C65B), Block(V(-1.9f, .6f, -3.1f), V(.7f, 1, -2.3f), .2f));
        icon.Add(white, Drum(Vector3.Zero, .42f, .2f, .05f).Turn(Vector3.UnitX, -90).Move(0, .62f, -4.5f));
        return icon;
    }

    /// <summary>A ballot box with a card: the icon for contests, in which players vote.</summary>
    public static Model3D Vote()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.Painted(0xF2889B), Block(V(-4.3f, -2.9f, -4.8f), V(4.3f, 2.9f, 1), .8f));
        icon.Add(Surfaces.Painted(0xFBB4BF), Block(V(-4.8f, -3.4f, .5f), V(4.8f, 3.4f, 2), .6f));
        icon.Add(Surfaces.Ink, Block(V(-3.2f, -.6f, 1.6f), V(3.2f, .6f, 2.1f), .1f));
        icon.Add(white, Block(V(-2.6f, -.25f, 1), V(2.6f, .25f, 6.4f), .2f).Turn(Vector3.UnitY, 6));
        icon.Add(Surfaces.Painted(0xEE5F72), Heart(1.6f).Turn(Vector3.UnitY, 6).Move(.5f, .4f, 4.3f));
        icon.Add(white, Slab(Star(1.7f), .6f, .15f).Move(0, 3, -1.9f));
        return icon;
    }

    /// <summary>Two houses: the icon for the town.</summary>
    public static Model3D Houses()
    {
        var icon = Model3D.Part(10, 10);
        House(-1.9f, -1, 2.3f, .9f, 0xF2796B, 0x5FB5A4);
        House(2.5f, 1.2f, 1.8f, -1.5f, 0x6F9FD8, 0xF3A25F);
        return icon;

        void House(float x, float y, float halfWidth, float eaves, uint roof, uint door)
        {
            const float foot = -4.4f, depth = 1.8f;
            var gable = Slab(
                new([new(-halfWidth, foot - eaves), new(-halfWidth, 0), new(0, halfWidth), new(halfWidth, 0), new(halfWidth, foot - eaves)]),
                2 * depth, .1f);
            icon.Add(white, gable.Move(x, y, eaves));
            foreach (var side in new[] { -1, 1 })
                icon.Add(Surfaces.Painted(roof),
                    Block(V(-.4f, -depth - .6f, Math.Min(side, 0) * .8f), V(halfWidth * 1.42f + .8f, depth + .6f, Math.Max(side, 0) * .8f), .3f)
                        .Turn(Vector3.UnitY, side < 0 ? 135 : 45).Move(x, y, eaves + halfWidth));
            icon.Add(Surfaces.Painted(door), Block(V(x - .7f, y + depth - .3f, foot), V(x + .7f, y + depth + .3f, foot + 2.4f), .2f));
        }
    }

    public static Model3D Tasks()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Wood.Honey, Block(V(-3.9f, -.6f, -5), V(3.9f, .5f, 5), .5f));
        icon.Add(white, Block(V(-3.1f, .2f, -4.3f), V(3.1f, .8f, 3.9f), .2f));
        icon.Add(Surfaces.Gold, Block(V(-1.7f, .2f, 3.6f), V(1.7f, 1.4f, 5.6f), .5f));
        uint[] marks = [0x62B56E, 0x62B56E, 0xF3C65B];
        for (var i = 0; i < 3; i++)
        {
            var z = 2 - i * 2.5f;
            icon.Add(Surfaces.Painted(marks[i]),
                Rod(V(-2.5f, 1, z), V(-1.9f, 1, z - .6f), .32f), Rod(V(-1.9f, 1, z - .6f), V(-.8f, 1, z + .8f), .32f));
            icon.Add(Surfaces.Painted(0xC9AF9D), Rod(V(.1f, .9f, z), V(2.4f, .9f, z), .28f));
        }
        return icon;
    }

    /// <summary>A small shop with a striped awning: the icon for the store.</summary>
    public static Model3D Store()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.Painted(0xFFF1DC), Block(V(-4.1f, -2.6f, -4.8f), V(4.1f, 2.2f, 2.6f), .4f));
        icon.Add(new Surface(Rgb(0x9FD6F2)) { Emission = .2f, Gloss = 1 }, Block(V(-3.3f, 1.8f, -2.8f), V(.4f, 2.5f, .8f), .25f));
        icon.Add(Wood.Honey, Block(V(1.1f, 1.8f, -4.7f), V(3.4f, 2.6f, .8f), .3f), Block(V(-4.6f, -2.8f, -5.4f), V(4.6f, 3, -4.5f), .3f));
        for (var i = 0; i < 5; i++)
        {
            var x = -3.9f + i * 1.95f;
            icon.Add(Surfaces.Painted(i % 2 == 0 ? 0x5FC0A8u : 0xFFFAF2u),
                Blend(.2f, Rod(V(x, .4f, 4.2f), V(x, 4, 1.9f), .98f), Ball(V(x, 4.2f, 1.5f), .98f)));
        }
        return icon;
    }

    /// <summary>A party dress on a hanger: the icon for the dress-up page.</summary>
    public static Model3D Dress()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.Gold,
            BentRod(V(0, 0, 4.2f), V(.1f, 0, 5.2f), V(.9f, 0, 5.2f), .26f, .26f),
            BentRod(V(.9f, 0, 5.2f), V(1.5f, 0, 6.4f), V(0, 0, 6.5f), .26f, .26f),
            Rod(V(0, 0, 4.2f), V(-2.6f, 0, 3), .3f), Rod(V(0, 0, 4.2f), V(2.6f, 0, 3), .3f));
        var cloth = Surfaces.Painted(0xB48BDB) with { Gloss = .2f, Fuzz = .4f };
        icon.Add(cloth, Blend(.5f,
            Both(
                Lathe(V(0, 0, 0), .4f, (4.3f, -5), (3.2f, -2.4f), (1.5f, .6f), (1.9f, 3)),
                Emboss(Block(V(-6, -2, -6), V(6, 2, 4), .6f), .4f, p => .35f * MathF.Sin(p.X * 3.2f) * SmoothStep(.5f, -4, p.Z)), .5f),
            Rod(V(-1.6f, 0, 2.6f), V(-2.2f, 0, 3.3f), .6f), Rod(V(1.6f, 0, 2.6f), V(2.2f, 0, 3.3f), .6f)));
        icon.Add(Surfaces.Painted(0xF7D27A),
            Block(V(-1.75f, -1.75f, .3f), V(1.75f, 1.75f, 1), .3f),
            Ball(V(0, 1.8f, .65f), .65f),
            Egg(V(-1, 1.8f, .7f), V(.9f, .4f, .6f)), Egg(V(1, 1.8f, .7f), V(.9f, .4f, .6f)));
        return icon;
    }

    /// <summary>Creates the icon for decorating a home.</summary>
    public static Model3D ArmchairIcon()
    {
        var icon = Model3D.Part(10, 10);
        var cloth = Cloth.Felt(0x7CCDB8) with { Grain = null };
        icon.Add(cloth, Block(V(-4.4f, -2.6f, -3.6f), V(4.4f, 3, -.6f), .8f), Block(V(-4, -3, -3), V(4, -.9f, 4.6f), 1.3f),
            Block(V(-5, -2.4f, -3.4f), V(-2.9f, 3.2f, 1.4f), 1), Block(V(2.9f, -2.4f, -3.4f), V(5, 3.2f, 1.4f), 1));
        icon.Add(Cloth.Felt(0xFFF6E6) with { Grain = null }, Block(V(-2.9f, -1.4f, -1.1f), V(2.9f, 3.2f, .6f), .7f));
        icon.Add(Cloth.Felt(0xF3C65B) with { Grain = null },
            Cushion(Vector3.Zero, 1.7f, 1.7f, .8f).Turn(Vector3.UnitX, 68).Turn(Vector3.UnitY, 12).Move(-.6f, .2f, 2.1f));
        foreach (var x in new[] { -3.8f, 3.8f })
            icon.Add(Wood.Walnut, Rod(V(x, 2.4f, -3.4f), V(x, 2.4f, -4.8f), .42f, .3f), Rod(V(x, -2, -3.4f), V(x, -2, -4.8f), .42f, .3f));
        return icon;
    }

    public static Model3D PaintRollerIcon(uint color = 0xF2889B)
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Cloth.Felt(color) with { Grain = p => .1f * Noise(p * 3) }, Rod(V(-2.7f, 0, 3.4f), V(2.7f, 0, 3.4f), 1.45f));
        icon.Add(Surfaces.Painted(0x8C86A6),
            Rod(V(2.7f, 0, 3.4f), V(4.6f, 0, 3.4f), .42f), Rod(V(4.6f, 0, 3.4f), V(4.6f, 0, .9f), .42f),
            Rod(V(4.6f, 0, .9f), V(0, 0, .3f), .42f), Rod(V(0, 0, .3f), V(0, 0, -1), .42f));
        icon.Add(Surfaces.Painted(0xF3B33B), Rod(V(0, 0, -1.2f), V(0, 0, -4.8f), .72f, .9f));
        return icon;
    }

    public static Model3D Padlock()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.Painted(0xF6C455) with { Gloss = 1.4f }, Block(V(-3.9f, -1.7f, -5), V(3.9f, 1.7f, 1.4f), 1.3f));
        icon.Add(Surfaces.Painted(0xF1ECF2) with { Gloss = 2 },
            BentRod(V(-2.3f, 0, 1), V(-2.4f, 0, 5.8f), V(0, 0, 5.6f), .72f, .72f),
            BentRod(V(2.3f, 0, 1), V(2.4f, 0, 5.8f), V(0, 0, 5.6f), .72f, .72f));
        icon.Add(Surfaces.Ink, Ball(V(0, 1.5f, -1.2f), .85f), Rod(V(0, 1.6f, -1.4f), V(0, 1.6f, -3), .4f, .55f));
        return icon;
    }

    /// <summary>A key with a heart, which stands for a newly unlocked room.</summary>
    public static Model3D Key()
    {
        var key = Model3D.Part(10, 10);
        var gold = Surfaces.Painted(0xF4AE3C) with { Gloss = 1.4f, Roughness = .24f };
        key.Add(gold, Cut(Slab(Parts.Heart(2.9f), 1.5f, .5f), Slab(Parts.Heart(1.35f), 4, .2f), .25f).Move(0, 0, 3));
        key.Add(gold, Rod(V(0, 0, .6f), V(0, 0, -4.8f), .62f), Ring(V(0, 0, .3f), .78f, .34f));
        key.Add(gold, Block(V(.2f, -.45f, -4.9f), V(2.5f, .45f, -3.8f), .3f), Block(V(.2f, -.45f, -3.1f), V(1.9f, .45f, -2.1f), .3f));
        return key;
    }

    /// <summary>A tear-off calendar with a present on it: the icon for the daily gifts.</summary>
    public static Model3D GiftCalendar()
    {
        var calendar = Model3D.Part(10, 10);
        calendar.Add(Surfaces.Painted(0xE9D3C0), Block(V(-4.2f, -1.1f, -5), V(4.2f, .4f, 4.2f), .6f));
        calendar.Add(white, Block(V(-4.2f, -.4f, -4.7f), V(4.2f, .8f, 4.2f), .5f));
        calendar.Add(Surfaces.Painted(0xF2788C), Block(V(-4.4f, -1.2f, 2), V(4.4f, 1.1f, 4.6f), .6f));
        foreach (var x in new[] { -2.3f, 2.3f })
            calendar.Add(Surfaces.Gold, Ring(Vector3.Zero, 1.3f, .38f).Turn(Vector3.UnitY, 90).Move(x, 0, 4.5f));
        var (box, ribbon) = (Surfaces.Painted(0x7CCBB5), Surfaces.Painted(0xF9CB62));
        calendar.Add(box, Block(V(-2.3f, .3f, -3.9f), V(2.3f, 2, -.9f), .4f), Block(V(-2.7f, .3f, -1.3f), V(2.7f, 2.3f, -.2f), .35f));
        calendar.Add(ribbon,
            Block(V(-.5f, .4f, -3.95f), V(.5f, 2.45f, -.1f), .2f),
            Egg(V(-.95f, 1.5f, .45f), V(1, .55f, .65f)), Egg(V(.95f, 1.5f, .45f), V(1, .55f, .65f)),
            Ball(V(0, 1.7f, .3f), .5f));
        return calendar;
    }

    /// <summary>An arrow for the button that hides other buttons.</summary>
    public static Model3D Fold()
    {
        var fold = Model3D.Part(10, 10);
        fold.Add(white, Blend(.3f, Rod(V(-3.6f, 0, -1.7f), V(0, 0, 1.9f), 1.2f), Rod(V(3.6f, 0, -1.7f), V(0, 0, 1.9f), 1.2f)));
        return fold;
    }

    public static Model3D Unfold()
    {
        var unfold = Model3D.Part(10, 10);
        unfold.Add(white, Blend(.3f, Rod(V(-3.6f, 0, 1.7f), V(0, 0, -1.9f), 1.2f), Rod(V(3.6f, 0, 1.7f), V(0, 0, -1.9f), 1.2f)));
        return unfold;
    }

    public static Model3D LevelStarIcon()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.Painted(0xF9C74F) with { Gloss = 1 }, Slab(Star(5.2f), 1.6f, .7f));
        return icon;
    }

    public static Model3D HeartIcon()
    {
        var icon = Model3D.Part(10, 10);
        icon.Add(Surfaces.Painted(0xF4677C) with { Gloss = 1 }, Heart(5));
        return icon;
    }

    static Shape Heart(float size)
    {
        var outline = new Vector2[36];
        for (var i = 0; i < outline.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / outline.Length);
            outline[i] = new Vector2(
                16 * sin * sin * sin,
                13 * cos - 5 * MathF.Cos(2 * MathF.Atan2(sin, cos)) - 2 * MathF.Cos(3 * MathF.Atan2(sin, cos))
                    - MathF.Cos(4 * MathF.Atan2(sin, cos)) + 2) * (size / 17);
        }
        return Slab(new(outline), size * .5f, size * .2f);
    }

    public static Outline Star(float size) => new([.. Enumerable.Range(0, 10).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
        return new Vector2(sin, cos) * (i % 2 == 0 ? size : size * .56f);
    })]);
}
