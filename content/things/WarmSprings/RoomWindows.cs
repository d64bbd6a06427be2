using static Casolet.Content.Things.WarmSprings.SpringParts;

namespace Casolet.Content.Things.WarmSprings;

[ObtainedBy(WayToObtain.Pack)]
public static class RoomWindows
{
    /// <summary>The places of the lanterns on the hills, and their sizes.</summary>
    static readonly (float X, float Z, float Size)[] lanterns =
        [(25.6f, 4, 1.3f), (18.4f, 4.6f, 1.2f), (21.4f, 7.6f, 1.1f), (14, 7.8f, 1), (17.4f, 10.6f, .9f)];

    /// <summary>A window with a sliding paper screen and a view of misty hills. Somebody has hung up the washing beside a hut.</summary>
    public static Model3D MistWindow()
    {
        var window = CreateWindow(static color => color, isNight: false);
        window.AtNight = CreateWindow(NightDimming.Dim, isNight: true);
        return window;
    }

    static Model3D CreateWindow(Func<Vector3, Vector3> dimAtNight, bool isNight)
    {
        const float wide = 34, tall = 27;
        var window = Model3D.OnWall(105031, SubTab.Window, 34, 5);
        Surface Outside(uint hex) => new(dimAtNight(Rgb(hex))) { Emission = .3f };
        AddHills(window, Block(V(2, 0, 2), V(wide - 2, 2, tall - 1), .05), dimAtNight, isNight);
        AddHut(window, V(13, .6, 11.6), Outside, isNight);
        AddWashing(window, V(15.8, 1.4, 18.8), Outside);
        window.Add(Cedar, Block(V(.6, 0, 0), V(wide - .6, 4.4, 2.2), .6), Block(V(1, 0, tall - 2), V(wide - 1, 2.4, tall), .5));
        window.Add(Wood.Upright(Cedar), Block(V(1, 0, 1), V(3, 2.4, tall), .5), Block(V(wide - 3, 0, 1), V(wide - 1, 2.4, tall), .5));
        // The sliding screen is open.
        window.Add(new Surface(Rgb(0xFFF5E0)) { Emission = .2f, Translucency = .5f }, Block(V(2.6, 1.6, 2), V(9, 2, tall - 1), .1));
        window.Add(Cedar, Block(V(8.2, 1.3, 2), V(9.4, 2.6, tall - 1), .3), Block(V(5.2, 1.5, 2), V(5.9, 2.3, tall - 1), .2));
        for (var z = 6.6f; z < 22; z += 4.6f)
            window.Add(Cedar, Block(V(2.6, 1.5, z), V(9, 2.3, z + .7f), .2));
        // A short curtain with a wavy hem hangs from a bamboo cane.
        window.AddBamboo(V(.2, 3.4, tall + 1), V(wide - .2, 3.4, tall + 1), .75);
        for (var i = 0; i < 4; i++)
        {
            var middle = 5.2f + i * 7.87f;
            window.Add(Cloth.Linen(Coral) with
            {
                Pattern = p => Rgb(p.Z < tall - 1.7f + .5f * MathF.Sin(p.X * 1.6f) ? Cream : Coral),
            }, Emboss(Block(V(middle - 3.7, 3.1, tall - 3), V(middle + 3.7, 3.8, tall + 1.4), .3), .3, p => .3f * MathF.Sin((p.X - middle) * 1.3f)));
        }
        if (isNight)
            window.Add(new Surface(Rgb(0xFFE9A0)) { Emission = 1 }, [.. lanterns.Select(static lantern =>
                Egg(V(lantern.X, 1.8, lantern.Z), V(lantern.Size * .9, lantern.Size * .6, lantern.Size)))]);
        return window;
    }

    /// <summary>Adds the sky, hills with a path, and mist between them.</summary>
    /// <param name="pane">The landscape doesn't extend beyond this block.</param>
    static void AddHills(Model3D window, Shape pane, Func<Vector3, Vector3> dimAtNight, bool isNight)
    {
        Surface Outside(Func<Vector3, Vector3> color) => new(Vector3.One)
        {
            Emission = .3f,
            Pattern = p => isNight ? AddLanternLight(dimAtNight(color(p)), p) : color(p),
        };
        void AddHill(uint grass, Vector3 middle, double wide, double high, float thick) =>
            window.Add(Outside(p => Rgb(IsPath(p) ? 0xF6DDA6u : grass)),
                Both(Block(pane.Low, pane.High with { Y = thick }, .1), Egg(middle, V(wide, 40, high)), .5));
        window.Add(Outside(static p => Vector3.Lerp(Rgb(0xE4F5FA), Rgb(0x86CBEF), SmoothStep(10, 23, p.Z))),
            Block(pane.Low, pane.High with { Y = .3f }, .05));
        AddHill(0xA5D99A, V(27, 0, 3), 14, 10.6, .7f);
        AddHill(0x7CC67B, V(13, 0, 1), 12, 11, 1.1f);
        AddHill(0x57AE69, V(27, 0, -1), 13, 8.4, 1.6f);
        window.Add(Outside(static _ => Rgb(0xFBFBF0)), Both(pane, Blend(.5,
            Egg(V(24.4, 1, 8.8), V(2.6, .6, 1)), Egg(V(27, 1, 9.6), V(2.8, .7, 1.6)), Egg(V(30.4, 1, 8.8), V(3, .6, 1.1))), .1));
        window.Add(Outside(static _ => Rgb(0x3F9560)), Egg(V(28.6, 1.6, 5.6), V(1.6, .5, 1.5)), Egg(V(26.6, 1.6, 6), V(1.2, .5, 1.1)),
            Egg(V(10.8, 1.2, 8.4), V(1.7, .5, 1.6)), Egg(V(11.4, 1.2, 5.8), V(1.4, .5, 1.3)));
    }

    /// <summary>Returns whether a point of the hills is on the path, which winds up to the hut.</summary>
    static bool IsPath(Vector3 p)
    {
        var down = 12 - p.Z;
        return MathF.Abs(p.X - 13 - down * .9f - 2 * MathF.Sin(down * .9f)) < .6f + down * .12f;
    }

    static Vector3 AddLanternLight(Vector3 color, Vector3 at)
    {
        foreach (var (x, z, size) in lanterns)
            color = Vector3.Lerp(color, Rgb(0xFF9C4A), .8f * MathF.Exp(-new Vector2(at.X - x, at.Z - z).LengthSquared() / (size * size * 3)));
        return color;
    }

    static void AddHut(Model3D window, Vector3 foot, Func<uint, Surface> outside, bool isNight)
    {
        window.Add(outside(0xFFE3B5), Block(foot - V(2.4, .6, 1), foot + V(2.4, .6, 4), .2));
        window.Add(outside(0x2F8F96), Slab(new(P(-3.7, 0), P(3.7, 0), P(1.2, 3.2), P(-1.2, 3.2)), 1.8, .4).Move(foot + V(0, .2, 3.8)));
        window.Add(new Surface(Rgb(isNight ? 0xFFDF8Eu : 0x8A5A42u)) { Emission = isNight ? .9f : .3f },
            Block(foot + V(-.9, 0, 0), foot + V(.9, .9, 2.8), .2));
    }

    /// <summary>Adds a shirt, a towel and trousers on a line.</summary>
    static void AddWashing(Model3D window, Vector3 start, Func<uint, Surface> outside)
    {
        var end = start + V(14.8, 0, 0);
        window.Add(outside(0xA0694A), Rod(end - V(0, .4, 8), end + V(0, -.4, .8), .45))
            .Add(outside(0xFFF3DF), Rod(start, end, .25));
        window.Add(outside(0xEE5F55), Slab(new(P(-1.7, -6), P(1.7, -6), P(1.7, -2.8), P(2.3, -3.3), P(3.3, -1.7), P(1.2, .3), P(-1.2, .3),
            P(-3.3, -1.7), P(-2.3, -3.3), P(-1.7, -2.8)), .8, .3).Move(start + V(3.7, .1, 0)));
        window.Add(outside(0xFFFAEE), Block(start + V(7.3, -.2, -5.6), start + V(10.3, .4, .3), .2));
        foreach (var z in new[] { -4.6, -2.6, -.6 })
            window.Add(outside(0x3F82D0), Block(start + V(7.25, -.25, z - .5), start + V(10.35, .5, z + .5), .1));
        window.Add(outside(0xF9BE3A), Slab(new(P(-1.7, .3), P(1.7, .3), P(2.2, -6), P(.5, -6), P(0, -2.4), P(-.5, -6), P(-2.2, -6)), .8, .3)
            .Move(start + V(12.6, .1, 0)));
    }
}
