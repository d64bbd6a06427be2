using System.Numerics;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;
using static Casolet.Solids.ColorMath;

namespace Casolet.Art;

/// <summary>
/// Draws the view through a window in rain and in snow. The game shows these pictures on top of the normal picture of the window.
/// </summary>
public static class WindowWeather
{
    /// <summary>Increase this after changes to the drawing code. Otherwise, the build uses old pictures.</summary>
    public const int Version = 2;

    static readonly Surface white = new(Vector3.One) { Emission = 1 }, black = new(Vector3.Zero);

    /// <summary>Returns whether an item is a window whose view changes with the weather.</summary>
    public static bool IsVisibleThrough(Model3D thing) => thing.AtNight != null && thing.Weather != WeatherView.None;

    /// <summary>Returns the view through a window in rain and in snow. Null if the weather isn't visible through the item.</summary>
    public static (Picture Rain, Picture Snow)? Of(RenderedFurniture thing, int degree)
    {
        if (!IsVisibleThrough(thing.Model))
            return null;
        var (day, mask) = (thing[degree].Picture, RenderViewMask(thing.Model, degree));
        return thing.Model.Weather == WeatherView.Light
            ? (RenderView(day, mask, static color => Desaturate(color, .3f) * new Vector3(.8f, .85f, .92f), null),
                RenderView(day, mask, static color => Desaturate(color, .3f) * new Vector3(.92f, .95f, .98f), null))
            : (RenderView(day, mask, ToRainColor, DrawRaindrops), RenderView(day, mask, ToSnowColor, DrawSnowflakes));
    }

    /// <summary>Renders the window with a white view and a black frame. The view consists of the solids that look different at night.</summary>
    static Picture RenderViewMask(Model3D thing, int degree)
    {
        var solids = thing.Solids.Zip(thing.AtNight!.Solids,
            static (day, night) => new SolidBody(day.Shape, ChangesAtNight(day, night) ? white : black));
        return new Renderer([.. solids], FurnitureRenderer.CameraFor(thing, degree), Light.Room, raysPerPixel: 1).Draw();
    }

    // Returns whether a solid has other colors at night. Compares points on the diagonal of its bounding box.
    static bool ChangesAtNight(SolidBody day, SolidBody night) => Enumerable.Range(0, 20)
        .Select(i => Vector3.Lerp(day.Shape.Low, day.Shape.High, i / 19f))
        .Any(point => day.Surface.At(point) != night.Surface.At(point));

    static Picture RenderView(Picture day, Picture mask, Func<Vector3, Vector3> weather, Action<SKCanvas, SKSizeI>? falling)
    {
        var (size, maskSize, shift) = (day.Bitmap.Info.Size, mask.Bitmap.Info.Size, mask.Origin - day.Origin);
        var (bright, maskPixels) = (day.Bitmap.Pixels, mask.Bitmap.Pixels);
        var (view, inside) = (new SKColor[bright.Length], new SKColor[bright.Length]);
        for (var i = 0; i < bright.Length; i++)
        {
            var (x, y) = (i % size.Width + (int)shift.X, i / size.Width + (int)shift.Y);
            if (x < 0 || y < 0 || x >= maskSize.Width || y >= maskSize.Height)
                continue;
            var color = bright[i];
            inside[i] = SKColors.White.WithAlpha((byte)(color.Alpha * maskPixels[y * maskSize.Width + x].Red / 255));
            var changed = Vector3.Clamp(weather(new Vector3(color.Red, color.Green, color.Blue) / 255), Vector3.Zero, Vector3.One) * 255;
            view[i] = new((byte)changed.X, (byte)changed.Y, (byte)changed.Z, inside[i].Alpha);
        }
        var picture = new SKBitmap(day.Bitmap.Info) { Pixels = view };
        using var outline = new SKBitmap(day.Bitmap.Info) { Pixels = inside };
        using var canvas = new SKCanvas(picture);
        canvas.SaveLayer();
        falling?.Invoke(canvas, size);
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.DrawBitmap(outline, 0, 0, SKSamplingOptions.Default, cut);
        canvas.Restore();
        return new Picture(picture, day.Origin).Trimmed();
    }

    static Vector3 ToRainColor(Vector3 color) => Desaturate(color, .55f) * new Vector3(.79f, .85f, .92f);

    static Vector3 Desaturate(Vector3 color, float strength) => Vector3.Lerp(color, new(LuminanceOf(color)), strength);

    static float LuminanceOf(Vector3 color) => Vector3.Dot(color, new(.3f, .59f, .11f));

    /// <summary>Returns how a color of the landscape outside a window looks in snow. Green and sandy areas become white.</summary>
    static Vector3 ToSnowColor(Vector3 color) =>
        Vector3.Lerp(Desaturate(color, .6f) * new Vector3(.87f, .92f, .98f), new Vector3(.94f, .97f, 1) * (.76f + .3f * LuminanceOf(color)),
            .92f * SmoothStep(.05f, .18f, color.Y - color.Z));

    /// <summary>Draws raindrops that fall at the same angle as the rain in the garden.</summary>
    static void DrawRaindrops(SKCanvas canvas, SKSizeI size)
    {
        using var drop = new SKPaint { IsAntialias = true, Color = new(0xC8F2F8FF), StrokeWidth = 2.6f, StrokeCap = SKStrokeCap.Round };
        Scatter(size, 22, 40, (at, dice) => canvas.DrawLine(at, at + new SKSize(-3 - 2 * dice, 14 + 9 * dice), drop));
    }

    static void DrawSnowflakes(SKCanvas canvas, SKSizeI size)
    {
        using var flake = new SKPaint { IsAntialias = true, Color = new(0xF0FFFFFF) };
        Scatter(size, 24, 24, (at, dice) => canvas.DrawCircle(at, 2 + 2.4f * dice, flake));
    }

    /// <summary>Draws one element at a random position in each cell of a grid.</summary>
    static void Scatter(SKSizeI size, int wide, int high, Action<SKPoint, float> draw)
    {
        for (var row = -1; row * high < size.Height; row++)
            for (var column = 0; column * wide < size.Width; column++)
                draw(new((column + HashNoise(column, row, 1)) * wide, (row + HashNoise(column, row, 2)) * high), HashNoise(column, row, 3));
    }
}
