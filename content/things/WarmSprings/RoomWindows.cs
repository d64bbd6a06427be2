using static Casolet.Content.Things.WarmSprings.SpringParts;

namespace Casolet.Content.Things.WarmSprings;

[ObtainedBy(WayToObtain.Pack)]
public static class RoomWindows
{
    /// <summary>The places of the lanterns beside the path to the hut.</summary>
    static readonly Vector3[] lanterns = [V(16.4, 1.6, 6), V(10, 1.6, 8), V(15.2, 1.6, 10.4)];

    /// <summary>A window with a sliding paper screen and a view of misty hills. Lanterns lead up to a hut, and the washing hangs on a line.</summary>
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
        AddHut(window, V(12, 1, 12.6), Outside, isNight);
        AddWashing(window, V(18.8, 2, 10.6), Outside);
        foreach (var lantern in lanterns)
        {
            window.Add(Outside(0x7A4A35), Block(lantern - V(.6, .4, 1.4), lantern + V(.6, .4, 1.4), .2));
            window.Add(new Surface(Rgb(isNight ? 0xFF7610u : 0xFFAE5Cu)) { Emission = isNight ? .9f : .3f }, Egg(lantern, V(1.15, .7, 1.05)));
        }
        window.Add(Cedar, Block(V(.6, 0, 0), V(wide - .6, 4.4, 2.2), .6), Block(V(1, 0, tall - 2), V(wide - 1, 2.4, tall), .5));
        window.Add(Wood.Upright(Cedar), Block(V(1, 0, 1), V(3, 2.4, tall), .5), Block(V(wide - 3, 0, 1), V(wide - 1, 2.4, tall), .5));
        // The sliding screen is open.
        window.Add(new Surface(Rgb(0xFFF5E0)) { Emission = .2f, Translucency = .5f }, Block(V(2.6, 1.6, 2), V(6, 2, tall - 1), .1));
        window.Add(Cedar, Block(V(5.6, 1.3, 2), V(6.8, 2.6, tall - 1), .3));
        for (var z = 6.6f; z < 22; z += 4.6f)
            window.Add(Cedar, Block(V(2.6, 1.5, z), V(6, 2.3, z + .7f), .2));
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
        return window;
    }

    /// <summary>Adds the sky, a mountain, two hills, and mist between them.</summary>
    /// <param name="pane">The landscape doesn't extend beyond this block.</param>
    static void AddHills(Model3D window, Shape pane, Func<Vector3, Vector3> dimAtNight, bool isNight)
    {
        Surface Outside(Func<Vector3, Vector3> color) => new(Vector3.One)
        {
            Emission = .3f,
            Pattern = p => isNight ? AddLanternLight(dimAtNight(color(p)), p) : color(p),
        };
        // The foot of each hill disappears in the mist.
        Surface Misty(uint color, float low, float high) => Outside(p => Vector3.Lerp(Rgb(0xF4FBF6), Rgb(color), SmoothStep(low, high, p.Z)));
        Shape Layer(float thick, Shape shape) => Both(Block(pane.Low, pane.High with { Y = thick }, .1), shape, .2);

        window.Add(Misty(0x8AD0F0, 10, 20), Layer(.3f, pane));
        window.Add(Misty(0x5FB4C0, 10, 17), Layer(.6f, Slab(new(P(8, 0), P(38, 0), P(26.2, 21.4), P(22.8, 21.4)), 1.2, .6)));
        window.Add(Outside(static _ => Rgb(0xFFFFFF)), Layer(.9f, Slab(new(P(20.6, 18), P(22.3, 18.9), P(24, 17.4), P(26, 18.9), P(28.4, 18),
            P(26.3, 21.8), P(22.7, 21.8)), 1.8, .5)));
        window.Add(Outside(static p => IsPath(p) ? Rgb(0xFBE3AE) : Vector3.Lerp(Rgb(0xE6F6E4), Rgb(0x5DBE84), SmoothStep(2, 10, p.Z))),
            Layer(1.1f, Egg(V(10.6, 0, 0), V(12.4, 40, 13.6))));
        window.Add(Outside(static _ => Rgb(0x2F9158)), Layer(1.7f, Egg(V(26, 0, -2), V(15, 40, 8.6))));
        var mist = Outside(static _ => Rgb(0xFCFEFA));
        window.Add(mist, Layer(1.3f, Blend(.6, Rod(V(18.4, .8, 11.6), V(36, .8, 11.6), 1.1), Rod(V(23.4, .8, 13.5), V(36, .8, 13.5), 1.1))));
        window.Add(mist, Layer(1.5f, Blend(.6, Rod(V(0, 1, 3.2), V(16.4, 1, 3.2), 1.1), Rod(V(0, 1, 5), V(10.4, 1, 5), 1))));
    }

    /// <summary>Returns whether a point of the hills is on the path, which winds up to the hut.</summary>
    static bool IsPath(Vector3 p)
    {
        var down = 13.4f - p.Z;
        return MathF.Abs(p.X - 12 - down * .2f - 1.3f * MathF.Sin(down * .8f)) < .6f + down * .1f;
    }

    static Vector3 AddLanternLight(Vector3 color, Vector3 at)
    {
        foreach (var lantern in lanterns)
            color = Vector3.Lerp(color, Rgb(0xF07A30), .6f * MathF.Exp(-new Vector2(at.X - lantern.X, at.Z - lantern.Z).LengthSquared() / 2.2f));
        return color;
    }

    static void AddHut(Model3D window, Vector3 foot, Func<uint, Surface> outside, bool isNight)
    {
        window.Add(outside(0xFFE9C4), Block(foot - V(2.7, .6, 1), foot + V(2.7, .6, 4), .2));
        window.Add(outside(0xD9573F), Slab(new(P(-4.4, 0), P(4.4, 0), P(1.4, 3.4), P(-1.4, 3.4)), 2, .5).Move(foot + V(0, .2, 3.6)));
        window.Add(new Surface(Rgb(isNight ? 0xFF9420u : 0x8A5A42u)) { Emission = isNight ? 1 : .3f },
            Block(foot + V(-1.1, 0, 0), foot + V(1.1, .9, 2.9), .2));
    }

    /// <summary>Adds a shirt and a towel on a line between two poles.</summary>
    static void AddWashing(Model3D window, Vector3 start, Func<uint, Surface> outside)
    {
        var end = start + V(10.4, 0, 0);
        window.Add(outside(0x9A5F3E), Rod(start - V(0, .2, 6.4), start + V(0, -.2, .8), .4), Rod(end - V(0, .2, 6.4), end + V(0, -.2, .8), .4))
            .Add(outside(0xFFF3DF), Rod(start, end, .25));
        window.Add(outside(0xF2594B), Slab(new(P(-1.6, -5.2), P(1.6, -5.2), P(1.6, -2.5), P(2.1, -3), P(3, -1.5), P(1.2, .3), P(-1.2, .3),
            P(-3, -1.5), P(-2.1, -3), P(-1.6, -2.5)), .8, .3).Move(start + V(3.6, .2, 0)));
        window.Add(outside(0xFFD24A), Block(start + V(7, -.1, -4.8), start + V(9.6, .5, .3), .2));
    }
}
