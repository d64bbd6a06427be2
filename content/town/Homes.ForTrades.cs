using Casolet.Content.Things;
using static Casolet.Content.Town.Mason;

namespace Casolet.Content.Town;

static partial class Homes
{
    public static Model3D Lighthouse()
    {
        var home = Model3D.Part(28, 24);
        var build = new Mason(home);
        var plaster = Plaster(0xFFFAF2);
        build.AddWalls(V(11, 4, 0), V(27, 18, 10), plaster);
        build.AddRoof(V(11, 4, 0), V(27, 18, 10), 7, 0x5FA9CF, plaster, alongX: true);
        build.AddWindow(new(18, Side.Front), 20, 3.8f, 4.6f, 4.8f, 0xF7A3B4);
        build.AddWindow(new(27, Side.Right), 8.4f, 3.8f, 4.8f, 4.8f, 0xF7A3B4);
        var foot = V(9.4, 12.4, 0);
        var bands = plaster with { Pattern = p => Rgb((int)MathF.Floor((p.Z + 1) / 6.4f) % 2 == 0 ? 0xFFFAF2u : 0xEE6F6Bu) };
        home.Add(new Surface(Rgb(0xD9CBBF)) { Grain = p => .12f * Noise(p * 1.6f) }, Lathe(foot, .4, (8.8, 0), (8.6, 1.6)));
        home.Add(bands, Lathe(foot, .5, (7.8, 1), (5.2, 31)));
        home.Add(Surfaces.Painted(0xFFFAF2), Lathe(foot + V(0, 0, 30.4), .3, (7, 0), (7, 1.2)));
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            home.Add(Surfaces.Painted(0x6E8FA6), Rod(foot + V(cos * 6.6, sin * 6.6, 31), foot + V(cos * 6.6, sin * 6.6, 34), .25));
        }
        home.Add(Surfaces.Painted(0x6E8FA6), Ring(foot + V(0, 0, 34), 6.6, .3));
        home.Add(Surfaces.Lit(0xFFE9AE, .5f), Lathe(foot + V(0, 0, 31.4), .2, (3.6, 0), (3.6, 5.4)));
        home.Add(Surfaces.Painted(0xEE6F6B), Lathe(foot + V(0, 0, 36.4), .4, (5, 0), (3.4, 2.8), (.6, 4.6)));
        home.Add(Surfaces.Gold, Ball(foot + V(0, 0, 41.4), .8));
        build.AddDoor(new(foot.Y + 7.2f, Side.Front), 6.6f, 0x5FA9CF, 5.6f, 9);
        build.AddWindow(new(foot.Y + 5.8f, Side.Front), 7.8f, 17.4f, 3.2f, 4.2f);
        return home;
    }

    public static Model3D Teapot()
    {
        var home = Model3D.Part(30, 24);
        var middle = V(14, 11.6, 0);
        var china = Surfaces.China(0xFFF6EA) with
        {
            Gloss = .9f,
            Pattern = p =>
            {
                var away = p - middle;
                float turn = MathF.Atan2(away.Y, away.X) / MathF.Tau * 14, up = (p.Z - 11.6f) / 4.6f;
                // Paints a garland of blossoms around the teapot.
                float x = (turn - MathF.Floor(turn) - .5f) * 4.6f, y = up * 4.2f + .5f * MathF.Sin(MathF.Floor(turn) * 2.4f);
                var petal = MathF.Sqrt(x * x + y * y) - 1.1f - .36f * MathF.Cos(5 * MathF.Atan2(y, x));
                return Rgb(p.Z is > 17.6f and < 18.8f ? 0x8FD3C1u : petal < -.9f ? 0xF7C866u : petal < 0 ? 0xF7A3B4u : 0xFFF6EAu);
            },
        };
        home.Add(china, Lathe(middle, .4, (6.8, 0), (6.8, 1.8)), Egg(middle + V(0, 0, 11), V(11.4, 10.8, 10.2)));
        var mouth = middle + V(17, 0, 18.6);
        home.Add(Surfaces.China(0x8FD3C1) with { Gloss = .9f },
            BentRod(middle + V(8.6, 0, 6.4), middle + V(15.4, 0, 7), mouth, 3, 1), Ring(Vector3.Zero, 1.3, .5).Turn(Vector3.UnitY, 40).Move(mouth + V(.3, 0, .6)));
        home.Add(Surfaces.Ink, Drum(Vector3.Zero, 1.2, .4, .1).Turn(Vector3.UnitY, 40).Move(mouth + V(.3, 0, .6)));
        home.Add(Surfaces.Painted(0x8FD3C1), BentRod(middle + V(-9.6, 0, 17), middle + V(-19, 0, 18), middle + V(-10.2, 0, 6), 1.2, 1.2));
        home.Add(Surfaces.China(0x8FD3C1) with { Gloss = .9f }, Lathe(middle + V(0, 0, 18.8), .6, (7.4, 0), (6, 2.6), (2, 4.4)));
        home.Add(Surfaces.Gold, Ball(middle + V(0, 0, 24.6), 1.7));
        var build = new Mason(home);
        build.AddDoor(new(21.4f, Side.Front), 10.8f, 0xF2917F, 6, 9.6f);
        home.AddPorthole(V(6, 18.4, 10.4), V(-.72, .72, 0));
        home.AddPorthole(V(22, 18.4, 10.4), V(.72, .72, 0));
        return home;
    }

    public static Model3D BigTop()
    {
        var home = Model3D.Part(27, 27);
        var foot = V(13.5, 12.6, 0);
        uint Stripe(Vector3 p) => (int)MathF.Floor(MathF.Atan2(p.Y - foot.Y, p.X - foot.X) / MathF.Tau * 18 + 36) % 2 == 0 ? 0xFFF8ECu : 0xF2798Bu;
        var cloth = Cloth.Felt(0xF2798B) with
        {
            Pattern = p => Rgb(Stripe(p)),
            Grain = p => .3f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - foot.Y, p.X - foot.X) * 9)),
        };
        home.Add(cloth, Lathe(foot, .4, (11.4, 0), (11, 11)), Lathe(foot + V(0, 0, 10.6), .5, (13, 0), (7.4, 5.4), (3.2, 11), (.8, 17)));
        // The roof has a scalloped edge.
        for (var i = 0; i < 18; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 18);
            home.Add(Cloth.Felt(i % 2 == 0 ? 0xF9CB62u : 0x8FD3C1u), Egg(foot + V(cos * 12.7, sin * 12.7, 10.4), V(1.9, 1.9, 1.8)));
        }
        home.Add(Wood.Honey, Rod(foot + V(0, 0, 26), foot + V(0, 0, 33), .4));
        home.Add(Surfaces.Gold, Ball(foot + V(0, 0, 33.4), .9));
        home.Add(Cloth.Felt(0x8FB8E8), Slab(new(P(0, 0), P(0, 4), P(6, 2)), .4, .1).Move(foot.X + .3f, foot.Y, 28.6));
        var build = new Mason(home);
        build.AddDoor(new(23.8f, Side.Front), 10.5f, 0x8FB8E8, 6, 9);
        foreach (var x in new[] { 6.4f, 20.6f })
            home.Add(Surfaces.Painted(0xF9CB62), Drum(V(x, 24.6, 0), 1.7, 2.6, .3))
                .Add(Surfaces.Leaf(0x6DB36B), Ball(V(x, 24.6, 4), 1.9))
                .Add(Cloth.Felt(0xFFC3CC), Ball(V(x + .8f, 25.6, 5), .7), Ball(V(x - .9f, 25.4, 4.6), .7));
        return home;
    }

    /// <summary>An igloo with warm light inside.</summary>
    public static Model3D SnowHouse()
    {
        var home = Model3D.Part(26, 28);
        var foot = V(13, 11.4, 0);
        float Joint(Vector3 p)
        {
            float up = p.Z / 3.4f, row = MathF.Floor(up), around = MathF.Atan2(p.Y - foot.Y, p.X - foot.X) / MathF.Tau * (18 - row * 2) + row * .5f;
            return MathF.Min(
                MathF.Min(up - row, 1 - up + row) * 3.4f,
                MathF.Min(around - MathF.Floor(around), 1 - around + MathF.Floor(around)) * 3.6f);
        }
        var snow = new Surface(Rgb(0xF4FAFF))
        {
            Fuzz = .15f,
            Pattern = p => Rgb(0xF4FAFF) * (.86f + .14f * SmoothStep(.05f, .4f, Joint(p))),
            Grain = p => .3f * SmoothStep(0, .45f, Joint(p)) + .05f * Noise(p * 3),
        };
        home.Add(snow,
            Cut(Egg(foot, V(11.6, 11.2, 15)), Block(V(-9, -9, -20), V(40, 40, 0), .1), .2),
            Cut(Egg(V(13, 20, 0), V(6.4, 6.6, 11.4)), Block(V(-9, -9, -20), V(40, 40, 0), .1), .2));
        var build = new Mason(home, 0xFFFFFF);
        build.AddDoor(new(25.6f, Side.Front), 10.4f, 0xF2798B, 5.2f, 8.6f);
        home.Add(Surfaces.Lit(0xFFE9AE, .45f), Ball(V(23.2, 12.6, 7), 1.9), Ball(V(2.8, 12.6, 7), 1.9));
        // A knitted scarf is tied around the chimney.
        home.Add(snow, Lathe(foot + V(-3, -3, 12), .4, (2.4, 0), (2.2, 6.4)));
        home.Add(Cloth.Knitted(0x8FB8E8), Ring(foot + V(-3, -3, 14.8), 2.4, .9), Rod(foot + V(-1.6, -1, 14.6), foot + V(-1, .4, 10.4), .9, 1.1));
        home.Add(Cloth.Felt(0xFFFFFF), Blend(1, Ball(V(4.6, 24.4, 1.9), 2.1), Ball(V(4.6, 24.4, 4.9), 1.5)));
        home.Add(Surfaces.Painted(0xF59A4C), Rod(V(4.6, 25.8, 5), V(4.6, 27.2, 4.9), .35, .1));
        home.Add(Surfaces.Ink, Ball(V(4.1, 25.7, 5.5), .22), Ball(V(5.1, 25.7, 5.5), .22));
        return home;
    }

    /// <summary>A house in the shape of a pumpkin.</summary>
    public static Model3D Pumpkin()
    {
        var home = Model3D.Part(28, 27);
        var middle = V(14, 12, 9.6);
        var ribs = new Shape[10];
        for (var i = 0; i < ribs.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / ribs.Length);
            ribs[i] = Egg(middle + V(cos * 6.2, sin * 6.2, 0), V(6.2, 6.2, 10));
        }
        var rind = new Surface(Rgb(0xF3A25A))
        {
            Gloss = .35f,
            Roughness = .4f,
            Grain = p => .06f * Noise(p * 1.4f),
            Pattern = p => Vector3.Lerp(Rgb(0xEE8F49), Rgb(0xF9B870), SmoothStep(2, 19, p.Z)),
        };
        home.Add(rind, Cut(Blend(.6, ribs), Block(V(-9, -9, -20), V(40, 40, 0), .1), .2));
        home.Add(Surfaces.Leaf(0x7DAF62) with { Translucency = 0 }, Blend(1,
            Lathe(middle + V(0, 0, 8.2), .4, (3.2, 0), (1.8, 3)),
            BentRod(middle + V(0, 0, 10), middle + V(0, 0, 15), middle + V(3.6, 1, 16.4), 1.6, 1.1)));
        home.Add(Surfaces.Leaf(0x86C983),
            Leaves.Blade(8, 3, 1.6f).Turn(Vector3.UnitZ, 60).Move(middle.X, middle.Y, middle.Z + 9.4f),
            Leaves.Blade(7, 2.8f, 1.4f).Turn(Vector3.UnitZ, 170).Move(middle.X, middle.Y, middle.Z + 9.4f));
        home.Add(Surfaces.Leaf(0x7DAF62), BentRod(middle + V(1, 2, 9.4), middle + V(5, 9, 12), middle + V(9, 9, 6), .4, .3));
        var build = new Mason(home);
        build.AddDoor(new(23.4f, Side.Front), 11, 0x6DB08A, 6, 9.6f);
        home.AddPorthole(V(5.6, 20.4, 10), V(-.7, .75, 0));
        home.AddPorthole(V(22.4, 20.4, 10), V(.7, .75, 0));
        return home;
    }

    /// <summary>A photographer's house, in the shape of a camera.</summary>
    public static Model3D Camera()
    {
        const float length = 28, deep = 19, tall = 17;
        var home = Model3D.Part((int)length, (int)deep + 6);
        var build = new Mason(home);
        build.AddWalls(V(1, 3, 0), V(length - 1, deep, tall), Plaster(0xBFDDF2));
        var leather = Surfaces.Painted(0x7E8FC8) with { Gloss = .2f, Grain = p => .12f * Noise(p * 4) };
        home.Add(leather, Block(V(.4, 2.4, 4.4), V(length - .4, deep + .6, 13.4), .6));
        home.Add(Surfaces.Painted(0xFFF8EC),
            Block(V(.2, 2.2, tall - .6), V(length - .2, deep + .8, tall + 1.8), .8),
            Block(V(8, 5, tall), V(20, deep - 2, tall + 6), 1));
        home.Add(new Surface(Rgb(0xBFE6FA)) { Gloss = 1.4f, Roughness = .1f, Emission = .25f },
            Block(V(9.6, deep - 2.6, tall + 2.4), V(18.4, deep - 1.4, tall + 5), .3));
        home.Add(Surfaces.Painted(0xF2798B), Drum(V(4.8, 10, tall + 1.4), 2.4, 2, .6));
        home.Add(Surfaces.Gold, Drum(V(23.6, 10, tall + 1.4), 2, 1.4, .4));
        // The house looks like a camera. Its round window is the lens.
        Shape Round(double radius, double from, double to) =>
            Drum(V(0, 0, 0), radius, to - from, .3).Turn(Vector3.UnitX, -90).Move(18.6, deep + from, 9.2);
        home.Add(Surfaces.Painted(0xFFF8EC), Round(6.2, 0, 2.4));
        home.Add(Surfaces.Painted(0x6F7FB8), Round(5.2, 1, 3.4));
        home.Add(new Surface(Rgb(0x9AD2EE))
        {
            Gloss = 1.6f,
            Roughness = .08f,
            Emission = .25f,
            Pattern = p => Rgb((p.X + p.Z) % 6 < 1.6f ? 0xEAF8FDu : 0x8CCBEAu),
        }, Round(4, 2, 3.8));
        build.AddDoor(new(deep + .6f, Side.Front), 3.6f, 0xF6C455, 6, 9.6f);
        build.AddWindow(new(length - .4f, Side.Right), 7.4f, 6, 5.6f, 5.2f, 0xF7A3B4);
        return home;
    }

    /// <summary>Adds a round window. It fits curved walls, too.</summary>
    static void AddPorthole(this Model3D home, Vector3 at, Vector3 outwards)
    {
        home.Add(Surfaces.Painted(0xFFF8EC), Rod(at - outwards * 2, at, 2.5));
        home.Add(new Surface(Rgb(0x9AD2EE)) { Gloss = 1.4f, Roughness = .1f, Emission = .25f }, Rod(at - outwards * 2, at + outwards * 1.1f, 2));
    }
}
