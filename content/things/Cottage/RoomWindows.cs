namespace Casolet.Content.Things.Cottage;

public static class RoomWindows
{
    /// <summary>A white window with thin curtains and a view of hills, by day and at night.</summary>
    public static Model3D Window()
    {
        var window = Window(GetDayViewColor);
        window.AtNight = Window(Night);
        return window;
    }

    static Model3D Window(Func<float, float, Vector3> view)
    {
        const float wide = 34, tall = 27;
        var window = Model3D.OnWall(103080, SubTab.Window, 34, 5);
        var frame = Surfaces.Painted(0xFFFAF0) with { Emission = .12f };
        window.Add(new Surface(Vector3.One) { Emission = .3f, Pattern = p => view((p.X - 5) / (wide - 10), p.Z / tall) },
            Block(V(5, 0, 1), V(wide - 5, .2, tall - 2), .05));
        Shape Bar(float x0, float z0, float x1, float z1, float deep) => Block(V(x0, 0, z0), V(x1, deep, z1), .3);
        window.Add(frame,
            Bar(4, 0, 6, tall - 1, 1.5f), Bar(wide - 6, 0, wide - 4, tall - 1, 1.5f),
            Bar(4, tall - 3, wide - 4, tall - 1, 1.5f), Bar(4, 0, wide - 4, 2, 1.5f),
            Bar(wide / 2 - .7f, 1, wide / 2 + .7f, tall - 2, 1.1f), Bar(5, 16.4f, wide - 5, 17.4f, .9f),
            Block(V(3, 0, -.9), V(wide - 3, 4.2, .5), .4));
        window.Add(Wood.Pale, Rod(V(.4, 3.4, tall + 1.6), V(wide - .4, 3.4, tall + 1.6), .4));
        window.Add(Surfaces.Gold, Ball(V(.2, 3.4, tall + 1.6), .85), Ball(V(wide - .2, 3.4, tall + 1.6), .85));

        var linen = Cloth.Felt(0xFFF8EA) with { Translucency = .5f, Fuzz = .2f, Emission = .3f };
        Surface Striped(Func<float, float> across) => linen with
        {
            // The stripes follow the folds of the curtain.
            Pattern = p => Rgb((int)(across(p.X) / CurtainEdge(p.Z, tall) * 8) % 2 == 0 ? 0xFFF8EAu : 0xFBDC95u),
        };
        var curtain = Curtain(tall);
        window.Add(Striped(x => x), curtain);
        window.Add(Striped(x => wide - x), curtain.Mirror().Move(wide, 0, 0));
        window.Put(Leaves.Posy(0xF2A2B0, 0xFFF2C8, 1), V(11, 1, .5), .8);
        window.Put(Leaves.Posy(0x8FB8E8, 0xF7A9B6, 3), V(18.6, 1, .5), .8);
        window.Add(Cloth.Felt(0xF2A2B0),
            Ring(V(0, 0, 0), 2.15, .5).Turn(Vector3.UnitX, 12).Move(3.2, 3.2, 9.6),
            Ring(V(0, 0, 0), 2.15, .5).Turn(Vector3.UnitX, 12).Move(wide - 3.2, 3.2, 9.6));
        return window;
    }

    /// <summary>Returns the color of a point in the landscape behind the window, by day.</summary>
    static Vector3 GetDayViewColor(float x, float z)
    {
        float far = .34f + .07f * MathF.Sin(x * 5 + 1), near = .2f + .08f * MathF.Sin(x * 7 + 4);
        if (z < near)
            return Rgb(0x8CCB84);
        if (z < far)
            return Rgb(0xB2DDA6);
        bool Puff(float cx, float cz, float r) => (x - cx) * (x - cx) * 1.3 + (z - cz) * (z - cz) < r * r;
        var cloud = z > .52
            && (Puff(.2f, .56f, .09f) || Puff(.3f, .59f, .12f) || Puff(.42f, .56f, .09f)
                || Puff(.68f, .72f, .07f) || Puff(.77f, .74f, .1f) || Puff(.87f, .72f, .07f));
        return cloud ? Rgb(0xFFFFFF) : Vector3.Lerp(Rgb(0xC9ECFA), Rgb(0x86C5F2), (z - far) / (1 - far));
    }

    static Vector3 Night(float x, float z)
    {
        float far = .34f + .07f * MathF.Sin(x * 5 + 1), near = .2f + .08f * MathF.Sin(x * 7 + 4);
        if (z < near)
            return Rgb(0x4E7C92);
        if (z < far)
            return Rgb(0x6A93B4);
        bool Disc(float cx, float cz, float r) => (x - cx) * (x - cx) * 1.3 + (z - cz) * (z - cz) < r * r;
        if (Disc(.74f, .74f, .1f) && !Disc(.69f, .78f, .085f))
            return Rgb(0xFFF6D2);
        foreach (var (cx, cz, r) in new[]
        {
            (.2f, .8f, .016f), (.33f, .62f, .013f), (.42f, .86f, .018f), (.12f, .6f, .012f),
            (.58f, .58f, .014f), (.88f, .54f, .013f), (.6f, .88f, .012f), (.28f, .9f, .011f),
        })
            if (Disc(cx, cz, r))
                return Rgb(0xFFFBE6);
        return Vector3.Lerp(Rgb(0x7F8CDE), Rgb(0x3C4BA6), (z - far) / (1 - far));
    }

    /// <summary>Returns the width of a curtain at height z. The curtain is narrowest where a ribbon ties it, a third of the way up.</summary>
    static float CurtainEdge(float z, float tall) => z > 9.6 ? 5 + 4.5f * SmoothStep(9.6f, tall, z) : 5 + 1.8f * SmoothStep(9.6f, -2, z);

    static Shape Curtain(float tall) => new(p =>
    {
        float edge = CurtainEdge(p.Z, tall), fold = MathF.Sin(p.X / edge * 20) * .55f;
        var thick = MathF.Abs(p.Y - 3.3f - fold) - .22f;
        var side = MathF.Max(MathF.Abs(p.X - edge / 2) - edge / 2, MathF.Max(p.Z - tall - 1.4f, -2.6f - p.Z));
        return MathF.Max(thick * .5f, side * .8f);
    }, V(0, 2.3, -2.6), V(9.5, 4.3, tall + 1.4));
}
