namespace Casolet.Content.Things.Seaside;

public static class RoomWindows
{
    /// <summary>A window with blue shutters and a view of the sea.</summary>
    public static Model3D SeaWindow() => NightDimming.Over(SeaWindow);

    static Model3D SeaWindow(Func<Vector3, Vector3> dimAtNight)
    {
        const float wide = 36, tall = 28, left = 8, right = wide - left;
        var window = Model3D.OnWall(103270, SubTab.Window, 36, 5);
        var frame = Surfaces.Painted(0xFFFAF0) with { Emission = .12f };
        window.Add(new Surface(Vector3.One) { Emission = .3f, Pattern = p => dimAtNight(GetBayViewColor((p.X - left) / (right - left), p.Z / tall)) },
            Block(V(left, 0, 1), V(right, .2f, tall - 1), .05f));
        Shape Bar(float x0, float z0, float x1, float z1, float deep) => Block(V(x0, 0, z0), V(x1, deep, z1), .3);
        window.Add(frame,
            Bar(left - 1, 0, left + 1, tall, 1.5f), Bar(right - 1, 0, right + 1, tall, 1.5f),
            Bar(left - 1, tall - 2, right + 1, tall, 1.5f), Bar(left - 1, 0, right + 1, 2, 1.5f),
            Bar(wide / 2 - .7f, 1, wide / 2 + .7f, tall - 1, 1.1f), Bar(left, 17.4f, right, 18.4f, .9f),
            Block(V(left - 2, 0, -1), V(right + 2, 4.6, .5), .4));
        var blue = Surfaces.Painted(SeasideParts.Sea);
        foreach (var side in new[] { -1, 1 })
        {
            var shutter = Model3D.Part();
            float hinge = side < 0 ? -7 : 0;
            shutter.Add(blue,
                Cut(Block(V(hinge, 0, 0), V(hinge + 7, 1, tall - .6), .3), Block(V(hinge + 1.1, .3, 1.2), V(hinge + 5.9, 3, tall - 1.8), .2), .1));
            for (var i = 0; i < 10; i++)
                shutter.Add(blue, Block(V(hinge + .9, -.5, -.2), V(hinge + 6.1, .5, .2), .15).Turn(Vector3.UnitX, -40).Move(0, .6, 2.6 + i * 2.44));
            window.Put(shutter, V(side < 0 ? left - 1.1 : right + 1.1, .4, .3), turn: side * 9);
        }
        // Shells lie on the window sill.
        window.Add(SeasideParts.Shell(0xF9B3A6), SeasideParts.Scallop(3.6).Turn(Vector3.UnitX, 14).Move(13, 2, .4));
        window.Add(SeasideParts.Shell(0xFFE6C8), SeasideParts.Whelk(2.6).Turn(Vector3.UnitZ, 20).Move(22, 3, 1.6));
        window.Add(Surfaces.Painted(0xF7C866), SeasideParts.Starfish(1.7).Turn(Vector3.UnitX, 18).Move(25.2, 1.8, 2));
        return window;
    }

    /// <summary>Returns the color at a point of the landscape behind a window: a bay with a sailing boat. X and z range from 0 to 1.</summary>
    static Vector3 GetBayViewColor(float x, float z)
    {
        const float shore = .44f;
        if (z < .1f + .05f * MathF.Sin(x * 4 + 1))
            return Rgb(0xF8E2B4);
        if (z < .13f + .05f * MathF.Sin(x * 4 + 1))
            return Rgb(0xFFFFFF);
        float dx = x - .7f, dz = z - shore;
        if (dz is > .035f and < .26f && (dx > .006f && dx < (.26f - dz) * .5f || dx < -.006f && -dx < (.22f - dz) * .42f))
            return Rgb(dx > 0 ? 0xFFFFFFu : 0xF9A89Cu);
        if (dz is > -.035f and < .025f && MathF.Abs(dx) < .1f + dz)
            return Rgb(0xE8796C);
        if (z < shore)
            return MathF.Abs(MathF.Sin(z * 60)) < .22f && MathF.Sin(x * 16 + MathF.Floor(z * 19) * 2) > .35f
                ? Rgb(0xD9F1FA)
                : Vector3.Lerp(Rgb(0x8AD0EA), Rgb(0x57A8DC), (z - .1f) / (shore - .1f));
        bool Puff(float cx, float cz, float r) => (x - cx) * (x - cx) * 1.3 + (z - cz) * (z - cz) < r * r;
        return Puff(.16f, .74f, .06f) || Puff(.25f, .76f, .09f) || Puff(.35f, .74f, .06f)
            ? Rgb(0xFFFFFF)
            : Vector3.Lerp(Rgb(0xD9F3FB), Rgb(0x93D0F4), (z - shore) / (1 - shore));
    }

    /// <summary>A porthole with a view of the sea floor and a fish.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D Porthole() => NightDimming.Over(Porthole);

    static Model3D Porthole(Func<Vector3, Vector3> dimAtNight)
    {
        const float r = 10;
        var window = Model3D.OnWall(103271, SubTab.Window, 20, 3).AddEffect("AirBubbles", 6.6, .6, 11.4, .8);
        window.Weather = WeatherView.Light;
        Shape Disc(float radius, float from, float to) => Drum(Vector3.Zero, radius, to - from, .15).Turn(Vector3.UnitX, -90).Move(r, from, r);
        window.Add(new Surface(Vector3.One)
        {
            Emission = .3f,
            Gloss = .7f,
            Roughness = .1f,
            Pattern = p => dimAtNight(GetUnderwaterViewColor((p.X - r) / 7.6f, (p.Z - r) / 7.6f)),
        }, Disc(7.8f, 0, .5f));
        window.Add(Surfaces.Gold, Ring(Vector3.Zero, 8.5, 1.35).Turn(Vector3.UnitX, 90).Move(r, .7, r));
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 8);
            window.Add(Surfaces.Gold, Ball(V(r + cos * 8.5, 2, r + sin * 8.5), .62));
        }
        return window;
    }

    static Vector3 GetUnderwaterViewColor(float x, float z)
    {
        float dx = (x + .12f) / .56f, dz = (z - .02f) / .4f, body = dx * dx + dz * dz;
        if (new Vector2(x + .3f, z - .12f).Length() < .07f)
            return Rgb(0x4A2C2A);
        if (new Vector2(x + .3f, z - .12f).Length() < .13f)
            return Rgb(0xFFFFFF);
        if (body < 1)
            return Rgb(MathF.Abs(x + .02f + .1f * dz * dz) < .07f || MathF.Abs(x - .24f + .1f * dz * dz) < .05f ? 0xFFF6E4u : 0xF98F5Bu);
        if (x is > .36f and < .72f && MathF.Abs(z - .02f) < (x - .28f) * .75f)
            return Rgb(0xF9A972);
        // Seaweed grows on the sea floor.
        float weed = x + .06f * MathF.Sin(z * 9), blade = MathF.Abs(weed / .22f - MathF.Round(weed / .22f));
        return z < -.45f + .2f * MathF.Sin(MathF.Round(weed / .22f) * 2.3f) && blade < .2f
            ? Rgb(0x5CB88F)
            : Vector3.Lerp(Rgb(0x4FA6DA), Rgb(0xA5E2F2), (z + 1) / 2);
    }
}
