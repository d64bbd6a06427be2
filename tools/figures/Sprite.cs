using SkiaSharp;

namespace Casolet.Figures;

/// <summary>An image of a part of a figure, in two layers. <c>Below</c> is white, so that it can get any color.</summary>
/// <param name="HasHighlights">Whether <c>Above</c> contains the highlights of hair.</param>
sealed record Sprite(SKImage? Below, SKImage Above, float Left, float Top, float PixelsPerUnit, bool HasHighlights = false)
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public SKRect Bounds => SKRect.Create(Left, Top, Above.Width / PixelsPerUnit, Above.Height / PixelsPerUnit);

    /// <summary>Draws the sprite's base in the color <paramref name="tint"/>, and its highlights in the color <paramref name="shine"/>.</summary>
    public void Draw(SKCanvas canvas, SKColor tint, SKColor shine)
    {
        if (Below != null)
            Draw(canvas, Below, tint);
        Draw(canvas, Above, shine);
    }

    /// <summary>Returns a copy of the sprite that always has the given color. Its base and its highlights are merged into one image.</summary>
    public Sprite Fixed(uint tint)
    {
        if (Below == null)
            return this;
        using var surface = SKSurface.Create(new SKImageInfo(Above.Width, Above.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(PixelsPerUnit);
        surface.Canvas.Translate(-Left, -Top);
        Draw(surface.Canvas, DrawingHelper.Hex(tint), DrawingHelper.Hex(HasHighlights ? FigurePart.GetHighlightColor(tint) : FigurePart.White));
        return new(null, surface.Snapshot(), Left, Top, PixelsPerUnit);
    }

    /// <summary>Draws the back layer, or the only layer if the sprite has just one.</summary>
    public void DrawBaseLayer(SKCanvas canvas) => Draw(canvas, Below ?? Above, SKColors.White);

    public void DrawTopLayer(SKCanvas canvas) => Draw(canvas, Above, SKColors.White);

    void Draw(SKCanvas canvas, SKImage image, SKColor color)
    {
        using var filter = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = color == SKColors.White ? null : filter };
        canvas.DrawImage(image, Bounds, smooth, paint);
    }

    /// <summary>Draws the soft shadow of a part. <paramref name="lift"/> is the distance to what is behind it.</summary>
    public void DrawShadow(SKCanvas canvas, float lift, SKBlendMode blend) =>
        DrawShadow(canvas, lift * .35f, lift, lift * .75f, new SKColor(0x4A8E3A42), blend);

    /// <summary>Draws a soft shadow. By default, it only falls on what is already drawn.</summary>
    public void DrawShadow(SKCanvas canvas, float dx, float dy, float blur, SKColor color, SKBlendMode blend = SKBlendMode.SrcATop)
    {
        using var dark = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn);
        using var soft = SKImageFilter.CreateBlur(blur, blur);
        using var paint = new SKPaint { ColorFilter = dark, ImageFilter = soft, BlendMode = blend };
        var bounds = Bounds;
        bounds.Offset(dx, dy);
        canvas.DrawImage(Below ?? Above, bounds, smooth, paint);
    }
}
