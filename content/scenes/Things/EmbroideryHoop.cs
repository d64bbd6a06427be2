using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>
/// Draws the embroidery hoop that frames the picture on the loading screen. The model's origin is the center of the hoop, and its front faces +y.
/// </summary>
static class EmbroideryHoop
{
    /// <summary>The radius of the hoop's opening, in units of the model.</summary>
    public const float Open = 40;

    /// <summary>Draws the wooden embroidery hoop around the picture on the loading screen.</summary>
    /// <param name="radius">The radius of the hoop's opening, in pixels.</param>
    /// <param name="rays">Light rays per pixel. More rays give smoother shadows, but take longer.</param>
    public static void Draw(SKCanvas canvas, SKPoint middle, float radius, int rays)
    {
        using (var shadow = Line(Hex(0x7A4A50, 110), 40))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 16);
            canvas.DrawCircle(middle.X + 6, middle.Y + 10, radius + 14, shadow);
        }
        var light = Light.Room with { SunDirection = Vector3.Normalize(new(-.5f, .8f, .8f)) };
        var hoop = new Renderer(Ring().Solids, Camera.FromAngles(0, 0, radius / Open), light, rays).Draw();
        canvas.Stamp(hoop.Bitmap, middle - new SKPoint(hoop.Origin.X, hoop.Origin.Y));
    }

    static Model3D Ring()
    {
        var hoop = Model3D.Part(0, 0);
        Shape Rim(float radius, float wide, float deep) => Cut(
            Drum(V(0, 0, -deep / 2), radius + wide, deep, .6f), Drum(V(0, 0, -deep), radius, deep * 2, 0), .6f).Turn(V(1, 0, 0), 90);
        hoop.Add(Wood.Pale, Rim(Open, 1.6f, 3.4f));
        hoop.Add(Wood.Honey, Rim(Open + 1.7f, 2.1f, 4.6f));
        // The screw that closes the embroidery hoop.
        hoop.Add(Wood.Honey,
            Block(V(-4.2f, -2.3f, Open + 2.6f), V(-1.1f, 2.3f, Open + 8), .6f),
            Block(V(1.1f, -2.3f, Open + 2.6f), V(4.2f, 2.3f, Open + 8), .6f));
        hoop.Add(Surfaces.Gold,
            Rod(V(-6, 0, Open + 5.6f), V(7.4f, 0, Open + 5.6f), .7f),
            Drum(V(0, 0, 0), 2.1f, 1.8f, .4f).Turn(V(0, 1, 0), 90).Move(6.6f, 0, Open + 5.6f));
        return hoop;
    }
}
