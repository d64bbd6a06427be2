using System.Runtime.InteropServices;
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
    public Picture Trimmed(int margin = 1) => Covered(margin) is { IsEmpty: false } full ? Cut(full) : this;

    /// <summary>The box around all pixels that aren't empty, with this much of their rim. Empty where all are.</summary>
    public SKRectI Covered(int margin)
    {
        // Cover is the highest byte of a pixel.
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

    /// <summary>This part of it.</summary>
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
