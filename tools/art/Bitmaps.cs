using SkiaSharp;

namespace Casolet.Art;

public static class Bitmaps
{
    public static SKBitmap Draw(int width, int height, Action<SKCanvas> draw)
    {
        var picture = new SKBitmap(width, height);
        using var canvas = new SKCanvas(picture);
        draw(canvas);
        return picture;
    }

    /// <summary>Scales a picture to the largest size that fits into the given size, and centers it.</summary>
    public static SKBitmap FitInto(this SKBitmap picture, int width, int height) => Draw(width, height, canvas =>
    {
        using var image = SKImage.FromBitmap(picture);
        var scale = Math.Min((float)width / picture.Width, (float)height / picture.Height);
        var (wide, high) = (picture.Width * scale, picture.Height * scale);
        canvas.DrawImage(image, SKRect.Create((width - wide) / 2, (height - high) / 2, wide, high), Scaling.Smooth);
    });
}
