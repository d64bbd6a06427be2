using SkiaSharp;

namespace Casolet.Solids;

/// <summary>A picture and the pixel of it, from its upper left corner, at which the model's zero point lies.</summary>
public sealed record Picture(SKBitmap Bitmap, SKPoint Origin)
{
    /// <summary>With the model's zero point at the canvas's.</summary>
    public void Draw(SKCanvas canvas, SKPaint? through = null) => canvas.DrawBitmap(Bitmap, -Origin.X, -Origin.Y, SKSamplingOptions.Default, through);

    /// <summary>The same for a shadow, which is half as fine as its picture.</summary>
    public void DrawAsShadow(SKCanvas canvas, SKPaint? through = null) => canvas.DrawBitmap(Bitmap,
        SKRect.Create(-Origin.X * 2, -Origin.Y * 2, Bitmap.Width * 2, Bitmap.Height * 2), new SKSamplingOptions(SKCubicResampler.Mitchell), through);

    /// <summary>Without the empty rim.</summary>
    public Picture Trimmed(int margin = 1)
    {
        var full = new SKRectI(Bitmap.Width, Bitmap.Height, 0, 0);
        var pixels = Bitmap.GetPixelSpan();
        for (int y = 0; y < Bitmap.Height; y++)
            for (int x = 0; x < Bitmap.Width; x++)
                if (pixels[y * Bitmap.RowBytes + x * 4 + 3] > 0)
                    full = new(Math.Min(full.Left, x), Math.Min(full.Top, y), Math.Max(full.Right, x + 1), Math.Max(full.Bottom, y + 1));
        if (full.Width <= 0)
            return this;
        full.Inflate(margin, margin);
        full.Intersect(new(0, 0, Bitmap.Width, Bitmap.Height));
        var part = new SKBitmap(Bitmap.Info.WithSize(full.Width, full.Height));
        using var canvas = new SKCanvas(part);
        canvas.DrawBitmap(Bitmap, -full.Left, -full.Top, SKSamplingOptions.Default);
        return new(part, new(Origin.X - full.Left, Origin.Y - full.Top));
    }
}
