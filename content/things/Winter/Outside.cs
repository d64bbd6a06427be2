using static Casolet.Content.Things.Winter.LodgeFurniture;

namespace Casolet.Content.Things.Winter;

/// <summary>Furniture with a winter theme: a sled, skis and a window with snow.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class Outside
{
    /// <summary>A dog bed that is made of a sled.</summary>
    public static Model3D SledBed()
    {
        var bed = Model3D.OnFloor(104683, SubTab.PetObj, 30, 18).AddPetSeat(13, 9, 7.6);
        var red = Surfaces.Painted(Red) with { Gloss = .9f };
        foreach (var y in new[] { 2.2f, 15.8f })
        {
            bed.Add(red, Rod(V(1.6, y, .9), V(22, y, .9), .9), BentRod(V(22, y, .9), V(31, y, .8), V(27.4, y, 9.6), .9, .8));
            foreach (var x in new[] { 5f, 20 })
                bed.Add(Wood.Honey, Rod(V(x, y, 1), V(x, y + (9 - y) * .12f, 4), .85));
        }
        bed.Add(red, Rod(V(27.4, 2.2, 9.6), V(27.4, 15.8, 9.6), .8));
        bed.Add(Wood.Honey, Block(V(1, 1, 3.4), V(25, 17, 5.2), .6));
        bed.Add(Cloth.Felt(0x7FB3E6), Cut(Block(V(.6, .6, 4.8), V(25.4, 17.4, 11.9), 2.8), Block(V(4.8, 4.4, 6.6), V(21.2, 24, 20), 1.6), 1.2));
        bed.Add(Cloth.Felt(0xFFD98F), Cushion(V(13, 9, 7.2), 9.4, 5.6, 2));
        // A pillow in the shape of a bone
        bed.Add(Cloth.Felt(Snow), Blend(.6,
            Rod(V(10, 9, 9.4), V(16, 9, 9.4), 1.1),
            Ball(V(9.4, 7.8, 9.4), 1.5), Ball(V(9.4, 10.2, 9.4), 1.5), Ball(V(16.6, 7.8, 9.4), 1.5), Ball(V(16.6, 10.2, 9.4), 1.5)));
        return bed;
    }

    public static Model3D SkisOnWall()
    {
        var skis = Model3D.OnWall(104684, SubTab.WallOrnament, 24, 5);
        var outline = new Outline([
            .. Enumerable.Range(0, 13).Select(static i => P(1.7 * Math.Cos(i * Math.PI / 12), 17 + 2.6 * Math.Sin(i * Math.PI / 12))),
            P(-1.35, 0), P(-1.7, -16), P(-1, -17.4), P(1, -17.4), P(1.7, -16), P(1.35, 0)]);
        foreach (var side in new[] { -1, 1 })
        {
            var ski = Model3D.Part();
            ski.Add(Surfaces.Painted(Red) with
            {
                Gloss = 1,
                Pattern = static p => Rgb(MathF.Abs(p.X) < .42f && p.Z < 15 || p.Z is > 9 and < 10.2f or > 11 and < 12.2f ? Snow : Red),
            }, Slab(outline, 1, .4));
            ski.Add(Wood.Honey, Block(V(-1.3, .2, -4), V(1.3, 1.3, 3.4), .4))
                .Add(Surfaces.Gold, BentRod(V(-1.4, .8, 1.4), V(0, 3.6, 1.4), V(1.4, .8, 1.4), .42, .42));
            skis.Put(Tilted(ski, side * 22), V(12, 1 + (side > 0 ? 1.1 : 0), 18));
        }
        var tip = V(18.2, 2.4, 34);
        skis
            .Add(Cloth.Knitted(Ice) with { Pattern = static p => Rgb((int)(p.Z / 1.2f) % 3 == 0 ? Snow : Ice) },
                Egg(tip + V(0, .4, .8), V(3.5, 2.5, 3.6)))
            .Add(Cloth.Knitted(Snow), Ring(Vector3.Zero, 2.7, 1).Move(tip + V(0, .4, -1)))
            .Add(Cloth.Velvet(Red), Ball(tip + V(.5, .6, 5), 1.7));
        return skis;
    }

    /// <summary>Returns a copy of the model that is tilted sideways. Its patterns are tilted, too.</summary>
    static Model3D Tilted(Model3D part, double degrees)
    {
        var (sin, cos) = MathF.SinCos((float)degrees * MathF.PI / 180);
        var tilted = Model3D.Part();
        foreach (var solid in part.Solids)
        {
            var surface = solid.Surface;
            tilted.Add(
                surface.Pattern is { } print ? surface with { Pattern = p => print(V(p.X * cos - p.Z * sin, p.Y, p.Z * cos + p.X * sin)) } : surface,
                solid.Shape.Turn(Vector3.UnitY, degrees));
        }
        return tilted;
    }

    /// <summary>A window with a view of snow. At night, it shows the northern lights.</summary>
    public static Model3D SnowWindow()
    {
        var window = SnowWindow(Day);
        window.AtNight = SnowWindow(Night);
        return window;
    }

    static Model3D SnowWindow(Func<float, float, Vector3> view)
    {
        const float tall = 27, left = 8, right = 30;
        var window = Model3D.OnWall(104685, SubTab.Window, 38, 5);
        window.Add(new Surface(Vector3.One) { Emission = .32f, Pattern = p => GetPaneColor(view, p.X, p.Z) },
            Block(V(left, 0, 1), V(right, .3, tall - 1), .05));
        window.Add(Wood.Upright(Wood.Honey),
            Block(V(left - 1.2, 0, 0), V(left + 1, 1.8, tall), .5), Block(V(right - 1, 0, 0), V(right + 1.2, 1.8, tall), .5),
            Block(V(18.3, 0, 1), V(19.7, 1.2, tall - 1), .4));
        window.Add(Wood.Honey,
            Block(V(left, 0, 13.6), V(right, 1.1, 14.9), .4),
            Block(V(left - 2, 0, tall - 1.6), V(right + 2, 2.6, tall + 1), .6), Block(V(left - 2, 0, -1), V(right + 2, 4.6, .8), .6));
        foreach (var first in new[] { true, false })
        {
            var x = first ? 0 : right + 1.4f;
            var shutter = Cut(Block(V(x, 0, .6), V(x + 6.6, 1.5, tall - 1), .5), Slab(Parts.Heart(1.7), 9, 0).Move(x + 3.3, 0, 19.4), .25);
            window.Add(
                Surfaces.Painted(Red) with
                {
                    Grain = static p => -.2f * SmoothStep(.38f, .5f, MathF.Abs(p.X / 2.2f - MathF.Floor(p.X / 2.2f) - .5f)),
                },
                shutter);
            window.Add(Surfaces.Painted(Snow),
                Block(V(x + .5, .8, 3.4), V(x + 6.1, 2.1, 5.2), .35),
                Block(V(x + .5, .8, 12), V(x + 6.1, 2.1, 13.8), .35));
        }
        // The window has a short curtain, and a cup of cocoa stands on the sill.
        var check = Cloth.Checked(Snow, Red, Vector3.UnitX, Vector3.UnitZ, 2.6) with { Translucency = .4f, Emission = .1f };
        window.Add(check, new Shape(p =>
        {
            float hem = 22.4f - 1.1f * MathF.Abs(MathF.Sin((p.X - left) * MathF.PI / 4.4f)), fold = .45f * MathF.Sin(p.X * 2.2f);
            return MathF.Max(
                (MathF.Abs(p.Y - 2.6f - fold) - .3f) * .6f,
                MathF.Max(MathF.Max(hem - p.Z, p.Z - tall + .6f), MathF.Abs(p.X - 19) - 12) * .7f);
        }, V(6.6, 1.6, 21), V(31.4, 3.8, tall)));
        window.Add(Surfaces.China(Ice),
            Lathe(V(13, 2.8, .8), .2, (1.2, 0), (1.5, 2.9), (1.2, 2.9), (1.1, 2)),
            Ring(Vector3.Zero, .85, .28).Turn(Vector3.UnitX, 90).Move(15, 2.8, 2.3));
        window.Add(Surfaces.Paper, Ball(V(12.6, 2.8, 3.6), .65), Ball(V(13.5, 3, 3.6), .6), Ball(V(13, 2.3, 3.7), .6));
        return window;
    }

    /// <summary>Returns the color of the window at a point: the view, or the snow in the lower corners of each pane.</summary>
    static Vector3 GetPaneColor(Func<float, float, Vector3> view, float x, float z)
    {
        float from = x < 19 ? 9 : 19.7f, foot = z < 14 ? .8f : 14.9f, along = (x - from) / 9.3f;
        return z - foot < -.2f + 2 * (along - .45f) * (along - .45f) * 4 ? Rgb(Snow) : view((x - 8) / 22, z / 27);
    }

    static Vector3 Scene(float x, float z, Vector3 sky, Vector3 far, Vector3 cap, Vector3 slope, Vector3 firs, bool lit)
    {
        var hill = .24f + .05f * MathF.Sin(x * 5 + 2);
        // The point is on the wall or the window of a hut in the landscape.
        if (MathF.Abs(x - .72f) < .14f && z > hill - .03f && z < .33f)
            return Rgb(MathF.Abs(MathF.Abs(x - .72f) - .06f) < .032f && z is > .22f and < .29f ? lit ? 0xFFE08Au : 0xFFEDB8u : 0xB9734Eu);
        if (z is >= .33f and < .45f && MathF.Abs(x - .72f) < .2f - (z - .33f) * 1.2f)
            return Vector3.Lerp(cap, Vector3.One, .3f);
        for (var i = 0; i < 4; i++)
        {
            float at = .07f + i * .135f, foot = .22f + .03f * HashNoise(i, 2), tall = .2f + .09f * HashNoise(i, 8), up = (z - foot) / tall;
            if (up is > 0 and < 1 && MathF.Abs(x - at) < .075f * (1 - up) + .018f * (1 - up * 3 + MathF.Floor(up * 3)))
                return up * 3 - MathF.Floor(up * 3) < .2f ? cap : firs;
        }
        if (z < hill)
            return slope;
        var ridge = .74f - MathF.Min(MathF.Abs(x - .4f) * 1.05f, .12f + MathF.Abs(x - .86f) * .9f);
        return z < ridge ? z > ridge - .07f + .035f * MathF.Sin(x * 42) ? cap : far : sky;
    }

    static Vector3 Day(float x, float z) =>
        Scene(x, z, Vector3.Lerp(Rgb(0xD6EFFA), Rgb(0x8CC8F0), z), Rgb(0x8DB0E2), Rgb(0xFFFDF8), Rgb(0xEAF4FB), Rgb(0x5E9E83), lit: false);

    static Vector3 Night(float x, float z)
    {
        var band = z - .72f - .07f * MathF.Sin(x * 6 + 1);
        var sky = Vector3.Lerp(Rgb(0x5A66BE), Rgb(0x39459A), z);
        if (band > 0)
            sky = Vector3.Lerp(sky, Rgb(0x8FF0C4), .85f * SmoothStep(.2f, 0, band) * (.75f + .25f * MathF.Sin(x * 46)));
        return Scene(x, z, sky, Rgb(0x5C6CB8), Rgb(0xC9D6F6), Rgb(0x9DB0E4), Rgb(0x3D6B86), lit: true);
    }
}
