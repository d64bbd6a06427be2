using System.Numerics;
using SkiaSharp;

namespace Casolet.Solids;

/// <summary>What the rays of one pixel saw, on average.</summary>
readonly record struct Seen(Vector3 Colour, Vector3 Light, Vector3 Normal, float Grain, float Cover);

/// <summary>Turns gathered light into pixels.</summary>
static class Film
{
    /// <summary>How much colours are strengthened in the end: bounced light pales them.</summary>
    const float Vivid = .12f;

    /// <summary>
    /// A few rays leave grain in the shade. Neighbours that lie the same way and are lit alike, within that
    /// grain, share their light; colours and edges stay as sharp as they were seen.
    /// </summary>
    public static SKBitmap Develop(Seen[] film, SKSizeI size)
    {
        const int reach = 3;
        var picture = new SKBitmap(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Parallel.For(0, size.Height, y =>
        {
            for (int x = 0; x < size.Width; x++)
            {
                var here = film[y * size.Width + x];
                if (here.Cover == 0)
                    continue;
                var (light, weight) = (Vector3.Zero, 0f);
                for (int j = Math.Max(y - reach, 0); j <= Math.Min(y + reach, size.Height - 1); j++)
                    for (int i = Math.Max(x - reach, 0); i <= Math.Min(x + reach, size.Width - 1); i++)
                    {
                        ref readonly var there = ref film[j * size.Width + i];
                        if (there.Cover == 0)
                            continue;
                        float alike = MathF.Max(Vector3.Dot(here.Normal, there.Normal), 0);
                        alike *= alike;
                        alike *= alike;
                        alike = alike * alike * alike * alike * alike;
                        float unlike = (there.Light - here.Light).LengthSquared() / (2.5f * (here.Grain + there.Grain) + 1e-4f);
                        alike *= MathF.Exp(-unlike) * there.Cover;
                        (light, weight) = (light + there.Light * alike, weight + alike);
                    }
                Put(picture, x, y, here.Colour * (weight > 0 ? light / weight : here.Light), here.Cover);
            }
        });
        return picture;
    }

    public static unsafe void Put(SKBitmap to, int x, int y, Vector3 colour, float cover)
    {
        byte* at = (byte*)to.GetPixels() + (y * to.Width + x) * 4;
        float grey = Vector3.Dot(colour, new(.21f, .72f, .07f));
        colour = Vector3.Max(colour + (colour - new Vector3(grey)) * Vivid, Vector3.Zero);
        cover = Math.Clamp(cover, 0, 1);
        at[0] = (byte)(Shown(colour.X) * cover * 255 + .5f);
        at[1] = (byte)(Shown(colour.Y) * cover * 255 + .5f);
        at[2] = (byte)(Shown(colour.Z) * cover * 255 + .5f);
        at[3] = (byte)(cover * 255 + .5f);
    }

    /// <summary>Straight up to the middle, then bending gently towards white: sunlit cream never burns out.</summary>
    static float Shown(float light)
    {
        const float knee = .5f;
        if (light > knee)
            light = knee + (1 - knee) * (1 - MathF.Exp(-(light - knee) / (1 - knee)));
        return Paint.Shown(light);
    }
}
