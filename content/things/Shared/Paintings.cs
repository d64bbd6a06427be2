/*
 * Computes paintings as functions from a point to a color in the form 0xRRGGBB, without images or
 * stored state. Y runs upwards. The methods don't call each other: each tests its shapes in turn
 * and returns the color of the first one that contains the point. What is tested first therefore
 * covers what comes later, and the last color is the background.
 */
namespace Casolet.Content.Things.Shared;

/// <summary>Paintings for walls. Each method returns the color at a point, whose coordinates are from 0 to 1.</summary>
public static class Paintings
{
    public static uint Tulip(float x, float y)
    {
        float dx = x - .5f, dy = y - .68f;
        // The sine cuts the top of the ellipse into three tips: the limit is y = .8 in the middle,
        // .68 where dx is .087, and higher again at the edges.
        if (dx * dx * 2.4 + dy * dy < .035 && y < .8 - .12 * MathF.Abs(MathF.Sin(dx * 18)))
            return dx < 0 ? 0xF2788Cu : 0xF58C9Cu;
        // The leaf is widest at y = .3 and shrinks to nothing at .1 and .5.
        if (MathF.Abs(dx) < .025f && y < .62f && y > .1f || MathF.Abs(dx - .12f + (y - .2f) * .2f) < .05f * (1 - MathF.Abs(y - .3f) * 5) && y < .5f)
            return 0x6DB36B;
        return 0xFFF1D6;
    }

    /// <summary>Returns the color at a point of a painting with a sailing boat.</summary>
    public static uint Sea(float x, float y)
    {
        // The hull is tested before the water, so it hides the waves down to y = .24.
        if (y is > .24f and < .4f && MathF.Abs(x - .5f) < .12f + y * .5f)
            return 0xB9683F;
        if (y is > .44f and < .92f && x > .47f && x < .5f + (.92f - y) * .75f)
            return 0xEE7F74;
        if (y is > .44f and < .8f && x < .43f && x > .43f - (.8f - y) * .7f)
            return 0xFFF8EC;
        return y < .32f + .025f * MathF.Sin(x * 20) ? 0x5FA9DAu : new Vector2(x - .86f, y - .84f).Length() < .1f ? 0xFFD768u : 0xBFE6F6u;
    }

    /// <summary>Returns the color at a point of a painting with a lighthouse and a gull. X and y range from 0 to 1.</summary>
    public static uint Lighthouse(float x, float y)
    {
        float dx = x - .6f, wide = .13f - .06f * (y - .25f);
        // Y * 11.2 runs from 2.8 to 7.8 here, which gives six bands.
        if (MathF.Abs(dx) < wide && y is > .25f and < .7f)
            return (int)(y * 11.2f) % 2 == 0 ? 0xF4877Au : 0xFFF8ECu;
        if (MathF.Abs(dx) < .075f && y is > .7f and < .78f)
            return 0xFFE08A;
        if (MathF.Abs(dx) < .1f - (y - .78f) && y is > .78f and < .88f)
            return 0x4C8BC9;
        // Each wing is one arch of the sine, because .125 * 24 = 3 is just below pi.
        if (MathF.Abs(y - .78f - .05f * MathF.Abs(MathF.Sin((x - .26f) * 24))) < .016f && MathF.Abs(x - .26f) < .125f)
            return 0xFFFFFF;
        return (x - .62) * (x - .62) * .5 + (y - .16) * (y - .16) < .022 ? 0xE3C08Fu
            : y < .3 + .015 * MathF.Sin(x * 22) ? 0x6FB9E0u : y < .34 + .015 * MathF.Sin(x * 22) ? 0xFFFFFFu : 0xD5EEF6u;
    }

    public static uint Cupcake(float x, float y)
    {
        var dx = x - .5f;
        if (dx * dx + (y - .82) * (y - .82) < .0045)
            return 0xEE5A6C;
        foreach (var (up, wide) in new[] { (.5f, .3f), (.6f, .23f), (.7f, .14f) })
            if (dx * dx / (wide * wide) + (y - up) * (y - up) / .0064f < 1)
                return (int)((x * 2 + y) * 16) % 7 == 0 ? 0xFFF6E6u : 0xFBA3BAu;
        // Dividing dx by the half width at this height gives nine stripes that narrow with the
        // cup.
        if (y is > .16f and < .46f && MathF.Abs(dx) < .17f + (y - .16f) * .3f)
            return (int)((dx / (.17f + (y - .16f) * .3f) + 1) * 4.5f) % 2 == 0 ? 0x7CCBB5u : 0xFFF8ECu;
        return y < .16f ? 0xF9D78Cu : 0xFDEBD8u;
    }

    public static uint Cherries(float x, float y)
    {
        foreach (var (cx, cy) in new[] { (.32f, .34f), (.66f, .28f) })
        {
            var away = new Vector2(x - cx, y - cy).Length();
            if (new Vector2(x - cx + .05f, y - cy - .06f).Length() < .035f)
                return 0xFFD9DC;
            if (away < .165f)
                return 0xEE5A6C;
            // The stalks of both cherries end at the leaf.
            var up = (y - cy - .15f) / (.82f - cy - .15f);
            // Squaring makes the stalk start upright and then bend towards x = .56.
            if (up is > 0 and < 1 && MathF.Abs(x - cx - (.56f - cx) * up * up) < .018f)
                return 0x6DB36B;
        }
        return (x - .68) * (x - .68) * .5 + (y - .82) * (y - .82) * 2 < .009 ? 0x7CC07Au : 0xDDF2EAu;
    }

    public static uint Pear(float x, float y)
    {
        var dx = x - .5f;
        // A circle and a narrower ellipse overlap. The stalk begins inside them and shows only
        // above.
        var pear = dx * dx + (y - .36) * (y - .36) < .05 || dx * dx * 1.8 + (y - .58) * (y - .58) < .026;
        return pear ? 0xC9D66Bu : MathF.Abs(dx - .02f) < .02f && y is > .6f and < .82f ? 0x8A5A3Cu : 0xFBD3C6u;
    }

    /// <summary>
    /// The near hill must come before the far one, whose condition is also true there.
    /// </summary>
    public static uint Hills(float x, float y) =>
        (x - .65) * (x - .65) + (y - .7) * (y - .7) < .018 ? 0xF7A08Cu
        : y < .3 + .1 * MathF.Sin(x * 5) ? 0x8FC48Eu : y < .5 + .1 * MathF.Sin(x * 4 + 2) ? 0xB8DDB0u : 0xFDEBD0u;

    /// <summary>Returns the color at a point of a painting: an unfinished portrait of the player's cat.</summary>
    public static uint Cat(float x, float y)
    {
        // Using the distance from the middle mirrors the face.
        float side = MathF.Abs(x - .5f), up = y - .46f;
        bool IsNear(float dx, float dy, float radius) => new Vector2(side - dx, up - dy).Length() < radius;
        // The glint is measured from .48, not .5, so it sits left of the center in both eyes.
        if (IsNear(.17f, .02f, .075f))
            return new Vector2(MathF.Abs(x - .48f) - .17f, up - .05f).Length() < .028f ? 0xFFFDF6u : 0x5A3630u;
        if (IsNear(0, -.08f, .045f))
            return 0xF2788C;
        if (up < -.12f && IsNear(.06f, -.12f, .07f) && !IsNear(.06f, -.12f, .04f))
            return 0x5A3630;
        // The cosine peaks at side 0 and .11, which gives three stripes when mirrored.
        if (side * side / .144 + up * up / .096 < 1 || up > .1f && MathF.Abs(side - .22f) < (.4f - up) * .6f)
            return up > .17f - side * .3f && side < .15f && MathF.Cos(side * 57) > .3f ? 0xE58F48u : 0xF8BC7Au;
        return y < .12f ? 0xFDF6E8u : 0x9AD8C8u;
    }
}
