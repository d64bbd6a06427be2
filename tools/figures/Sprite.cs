using SkiaSharp;

namespace Casolet.Figures;

/// <summary>A finished part: a white picture that takes a color, and above it what keeps its own.</summary>
/// <param name="Shines">The upper picture is nothing but light.</param>
sealed record Sprite(SKImage? Below, SKImage Above, float Left, float Top, float PixelsPerUnit, bool Shines = false)
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public SKRect Bounds => SKRect.Create(Left, Top, Above.Width / PixelsPerUnit, Above.Height / PixelsPerUnit);

    /// <summary>The lower picture takes the tint, the upper one the color of its shine: white, or a share of the tint for dark hair.</summary>
    public void Draw(SKCanvas canvas, SKColor tint, SKColor shine)
    {
        if (Below != null)
            Draw(canvas, Below, tint);
        Draw(canvas, Above, shine);
    }

    /// <summary>Dyed for good: one picture instead of two.</summary>
    public Sprite Fixed(uint tint)
    {
        if (Below == null)
            return this;
        using var surface = SKSurface.Create(new SKImageInfo(Above.Width, Above.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(PixelsPerUnit);
        surface.Canvas.Translate(-Left, -Top);
        Draw(surface.Canvas, Brush.Hex(tint), Brush.Hex(Shines ? FigurePart.Gleam(tint) : FigurePart.White));
        return new(null, surface.Snapshot(), Left, Top, PixelsPerUnit);
    }

    /// <summary>White, where a tint will come; else all there is.</summary>
    public void DrawBelow(SKCanvas canvas) => Draw(canvas, Below ?? Above, SKColors.White);

    public void DrawAbove(SKCanvas canvas) => Draw(canvas, Above, SKColors.White);

    void Draw(SKCanvas canvas, SKImage image, SKColor color)
    {
        using var filter = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = color == SKColors.White ? null : filter };
        canvas.DrawImage(image, Bounds, smooth, paint);
    }

    /// <summary>The soft shadow of a part of a figure that stands off by this much.</summary>
    public void Shade(SKCanvas canvas, float lift, SKBlendMode blend) =>
        Shade(canvas, lift * .35f, lift, lift * .75f, new SKColor(0x4A8E3A42), blend);

    /// <summary>The soft shadow that it throws on what is already drawn, and only on that.</summary>
    public void Shade(SKCanvas canvas, float dx, float dy, float blur, SKColor color, SKBlendMode blend = SKBlendMode.SrcATop)
    {
        using var dark = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn);
        using var soft = SKImageFilter.CreateBlur(blur, blur);
        using var paint = new SKPaint { ColorFilter = dark, ImageFilter = soft, BlendMode = blend };
        var bounds = Bounds;
        bounds.Offset(dx, dy);
        canvas.DrawImage(Below ?? Above, bounds, smooth, paint);
    }
}
