using static Casolet.Content.Things.WarmSprings.SpringParts;

namespace Casolet.Content.Things.WarmSprings;

[ObtainedBy(WayToObtain.Pack)]
public static class RoomWindows
{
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
        // A short curtain with a wavy hem hangs from a bamboo cane.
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

    static Vector3 GetDayViewColor(float x, float z) =>
        GetWashingColor(x, 17 - z)
        ?? GetHutColor(x, z, 0xF8D9AC, 0xD9604E, 0x8A5A42)
        ?? GetHillColor(x, z, Rgb(0xF2F7E6), 0x5FAF6C, 0x83C47E, 0xA9D69B)
        ?? Vector3.Lerp(Rgb(0xFFF3D9), Rgb(0xA9DDEE), SmoothStep(12, 22, z));

    /// <summary>Returns the color of a hut on the furthest hill, or null beside it.</summary>
    static Vector3? GetHutColor(float x, float z, uint wall, uint roof, uint door)
    {
        float side = MathF.Abs(x - 14.6f), up = z - 12;
        return up is > 0 and < 2.4f && side < 1.5f ? Rgb(up < 1.8f && side < .55f ? door : wall)
            : up is >= 2.4f and < 4.4f && side < (4.5f - up) * 1.1f ? Rgb(roof)
            : null;
    }

    /// <summary>Returns the color of the washing on its line, or null beside it.</summary>
    /// <param name="down">How far the point is below the line.</param>
    static Vector3? GetWashingColor(float x, float down)
    {
        if (MathF.Min(MathF.Abs(x - 17.6f), MathF.Abs(x - 30)) < .25f && down is > -.6f and < 6 || MathF.Abs(down) < .2f && x is > 17.6f and < 30)
            return Rgb(0x8A5A42);
        float shirt = MathF.Abs(x - 20.4f), towel = MathF.Abs(x - 24), dress = MathF.Abs(x - 27.5f), sleeve = .7f * (shirt - 1);
        if (shirt < 1.1f && down is > .2f and < 3.4f || shirt is >= 1.1f and < 2 && down > .2f + sleeve && down < 1.5f + sleeve)
            return Rgb(Coral);
        if (towel < 1 && down is > 0 and < 3.6f)
            return Rgb(down % 1.2f < .6f ? 0x4B87CFu : 0xFFFAEEu);
        return down is > 0 and < 3.8f && dress < (down < 1.4f ? 1 - .3f * down : .5f * down - .1f) ? Rgb(0xF7B733) : null;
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
