using SkiaSharp;

namespace Casolet.Figures;

/// <summary>A finished part: a white picture that takes a colour, and above it what keeps its own.</summary>
sealed record Sprite(SKImage? Below, SKImage Above, float Left, float Top, float PixelsPerUnit)
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public SKRect Bounds => SKRect.Create(Left, Top, Above.Width / PixelsPerUnit, Above.Height / PixelsPerUnit);

    /// <summary>The lower picture takes the tint, the upper one the colour of its shine: white, or a share of the tint for dark hair.</summary>
    public void Draw(SKCanvas canvas, SKColor tint, SKColor shine)
    {
        if (Below != null)
            Draw(canvas, Below, tint);
        Draw(canvas, Above, shine);
    }

    void Draw(SKCanvas canvas, SKImage image, SKColor colour)
    {
        using var filter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = colour == SKColors.White ? null : filter };
        canvas.DrawImage(image, Bounds, Smooth, paint);
    }

    /// <summary>The soft shadow it throws on the parts already drawn, and only on them.</summary>
    public void Shade(SKCanvas canvas, float dx, float dy, float blur, SKColor colour)
    {
        using var dark = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn);
        using var soft = SKImageFilter.CreateBlur(blur, blur);
        using var paint = new SKPaint { ColorFilter = dark, ImageFilter = soft, BlendMode = SKBlendMode.SrcATop };
        var bounds = Bounds;
        bounds.Offset(dx, dy);
        canvas.DrawImage(Below ?? Above, bounds, Smooth, paint);
    }
}
