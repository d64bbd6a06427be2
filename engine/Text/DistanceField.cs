using SkiaSharp;

namespace Casolet.Engine;

/// <summary>Calculates how far each pixel is from the edge of a shape, for drawing glyphs in any size.</summary>
static class DistanceField
{
    const float InfiniteDistance = 1e10f;

    [ThreadStatic] static SKBitmap? canvasPixels;

    /// <summary>
    /// Returns one byte per pixel: 128 on the edge, up to 255 inside the shape, and down to 0 outside. Both limits are reached at a distance of
    /// <paramref name="spread"/> pixels from the edge.
    /// </summary>
    /// <param name="widening">
    /// By how many pixels the shape grows to the left and to the right. It doesn't grow up or down, so that the gap below the dot of an i stays open.
    /// </param>
    public static unsafe byte[] Of(
        SKPath outline, float scale, int left, int top, int width, int height, int spread, int supersampling, float widening)
    {
        var (w, h) = (width * supersampling, height * supersampling);
        if (canvasPixels == null || canvasPixels.Width < w || canvasPixels.Height < h)
            canvasPixels = new SKBitmap(new SKImageInfo(Math.Max(w, 256), Math.Max(h, 256), SKColorType.Alpha8));
        using (var canvas = new SKCanvas(canvasPixels))
        using (var paint = new SKPaint { IsAntialias = true, Color = SKColors.White })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(scale * supersampling);
            canvas.Translate((-left - widening) / scale, -top / scale);
            canvas.DrawPath(outline, paint);
            if (widening > 0)
            {
                canvas.Translate(widening * 2 / scale, 0);
                canvas.DrawPath(outline, paint);
            }
        }

        var outer = new float[w * h];
        var inner = new float[w * h];
        var coverage = (byte*)canvasPixels.GetPixels();
        for (var y = 0; y < h; y++)
            for (var x = 0; x < w; x++)
            {
                var share = coverage[y * canvasPixels.RowBytes + x] / 255f;
                var at = y * w + x;
                // Estimate the distance between the pixel's center and the edge of the shape from the part of the pixel that the shape covers.
                var edge = .5f - share;
                outer[at] = share >= 1 ? 0 : share <= 0 ? InfiniteDistance : edge > 0 ? edge * edge : 0;
                inner[at] = share <= 0 ? 0 : share >= 1 ? InfiniteDistance : edge < 0 ? edge * edge : 0;
            }
        Spread(outer, w, h);
        Spread(inner, w, h);

        var result = new byte[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var sum = 0f;
                for (var j = 0; j < supersampling; j++)
                    for (var i = 0; i < supersampling; i++)
                    {
                        var at = (y * supersampling + j) * w + x * supersampling + i;
                        sum += MathF.Sqrt(inner[at]) - MathF.Sqrt(outer[at]);
                    }
                var distance = sum / (supersampling * supersampling * supersampling);
                result[y * width + x] = (byte)Math.Clamp(127.5f + distance / spread * 127.5f, 0, 255);
            }
        return result;
    }

    // Calculates the squared distance to the edge of the shape for all pixels, first along columns, then along rows.
    static void Spread(float[] field, int width, int height)
    {
        var longest = Math.Max(width, height);
        Span<float> line = new float[longest];
        Span<int> tops = new int[longest];
        Span<float> borders = new float[longest + 1];
        for (var x = 0; x < width; x++)
            Spread(field, x, width, height, line, tops, borders);
        for (var y = 0; y < height; y++)
            Spread(field, y * width, 1, width, line, tops, borders);
    }

    static void Spread(float[] field, int start, int step, int count, Span<float> line, Span<int> tops, Span<float> borders)
    {
        tops[0] = 0;
        borders[0] = -InfiniteDistance;
        borders[1] = InfiniteDistance;
        line[0] = field[start];
        for (int q = 1, k = 0; q < count; q++)
        {
            line[q] = field[start + q * step];
            float crossing;
            do
            {
                var top = tops[k];
                crossing = (line[q] - line[top] + (float)q * q - (float)top * top) / (q - top) / 2;
            }
            while (crossing <= borders[k] && --k >= 0);
            k++;
            tops[k] = q;
            borders[k] = crossing;
            borders[k + 1] = InfiniteDistance;
        }
        for (int q = 0, k = 0; q < count; q++)
        {
            while (borders[k + 1] < q)
                k++;
            var top = tops[k];
            field[start + q * step] = line[top] + (q - top) * (q - top);
        }
    }
}
