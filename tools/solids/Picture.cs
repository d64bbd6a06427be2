using System.Runtime.InteropServices;
using SkiaSharp;

namespace Casolet.Solids;

/// <summary>A rendered image. <c>Origin</c> is the pixel that shows the model's origin, counted from the upper left corner.</summary>
public sealed record Picture(SKBitmap Bitmap, SKPoint Origin)
{
    /// <summary>Draws the image so that the model's origin is at the origin of the canvas.</summary>
    public void Draw(SKCanvas canvas) => canvas.DrawBitmap(Bitmap, -Origin.X, -Origin.Y, SKSamplingOptions.Default);

    /// <summary>Draws a shadow image at twice its size, because shadows are rendered at half resolution.</summary>
    public void DrawAsShadow(SKCanvas canvas, SKPaint? through = null) => canvas.DrawBitmap(Bitmap,
        SKRect.Create(-Origin.X * 2, -Origin.Y * 2, Bitmap.Width * 2, Bitmap.Height * 2), new SKSamplingOptions(SKCubicResampler.Mitchell), through);

    /// <summary>Returns the picture without its transparent border.</summary>
    public Picture Trimmed(int margin = 1) => GetVisibleBounds(margin) is { IsEmpty: false } full ? Cut(full) : this;

    /// <summary>Returns the bounding box of all visible pixels, enlarged by a margin. Empty if no pixel is visible.</summary>
    public SKRectI GetVisibleBounds(int margin)
    {
        // Alpha is the highest byte of a pixel.
        const uint faintest = 1u << 24;
        var full = new SKRectI(Bitmap.Width, Bitmap.Height, 0, 0);
        for (var y = 0; y < Bitmap.Height; y++)
        {
            var row = Row(Bitmap, y);
            var first = row.IndexOfAnyInRange(faintest, uint.MaxValue);
            if (first >= 0)
                full = new(Math.Min(full.Left, first), Math.Min(full.Top, y),
                    Math.Max(full.Right, row.LastIndexOfAnyInRange(faintest, uint.MaxValue) + 1), y + 1);
        }
        if (full.Width <= 0)
            return SKRectI.Empty;
        full.Inflate(margin, margin);
        full.Intersect(new(0, 0, Bitmap.Width, Bitmap.Height));
        return full;
    }

    /// <summary>Returns a section of the picture. Its <see cref="Origin"/> is adjusted, so that it marks the same pixel as before.</summary>
    public Picture Cut(SKRectI area)
    {
        var part = new SKBitmap(Bitmap.Info.WithSize(area.Width, area.Height));
        for (var y = 0; y < area.Height; y++)
            Row(Bitmap, area.Top + y).Slice(area.Left, area.Width).CopyTo(Row(part, y));
        return new(part, new(Origin.X - area.Left, Origin.Y - area.Top));
    }

    static Span<uint> Row(SKBitmap bitmap, int y) =>
        MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, bitmap.Width * 4));
}
