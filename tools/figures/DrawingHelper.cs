using SkiaSharp;

namespace Casolet.Figures;

/// <summary>Short helper functions for 2D drawings: colors, paints and paths.</summary>
static class DrawingHelper
{
    public static readonly SKColor Ink = Hex(0x4A2C2A);

    public static SKColor Hex(uint rgb, byte alpha = 255) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, alpha);

    public static SKPaint Fill(SKColor color, float blur = 0) => new()
    {
        IsAntialias = true,
        Color = color,
        MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
    };

    public static SKPaint Line(SKColor color, float wide) => new()
    {
        IsAntialias = true,
        Color = color,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = wide,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    /// <summary>Returns a vertical gradient. With a light color above and a darker one below, buttons look rounded.</summary>
    public static SKPaint Fade(SKColor above, SKColor below, float top, float bottom) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [above, below], SKShaderTileMode.Clamp),
    };

    public static SKColor Mix(SKColor a, SKColor b, float share) => new(
        (byte)(a.Red + (b.Red - a.Red) * share), (byte)(a.Green + (b.Green - a.Green) * share), (byte)(a.Blue + (b.Blue - a.Blue) * share), a.Alpha);

    public static SKPath Path(Action<SKPathBuilder> draw)
    {
        using var pen = new SKPathBuilder();
        draw(pen);
        return pen.Detach();
    }

    public static SKPath Corners(params SKPoint[] corners) => Path(pen => pen.AddPoly(corners, close: true));

    /// <summary>Draws an image without scaling.</summary>
    public static void Stamp(this SKCanvas canvas, SKBitmap picture, SKPoint at, SKPaint? through = null) =>
        canvas.DrawBitmap(picture, at, SKSamplingOptions.Default, through);
}
