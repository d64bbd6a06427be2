using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws many pictures side by side, to check them by eye.</summary>
public static class ContactSheet
{
    const int Gap = 24, MaxWidth = 2600;

    /// <summary>Draws items in all rotations. The pictures of an item stay next to each other.</summary>
    public static SKBitmap Draw(IEnumerable<RenderedFurniture> things, float scale) => Draw([things.Select(thing =>
        Draw([thing.PicturesByRotation.SelectMany(rotation => GetPictures(thing, rotation.Key, rotation.Value)).ToList()], scale)).ToList()]);

    /// <summary>Draws pictures side by side. Each list starts a new row.</summary>
    public static SKBitmap Draw(IEnumerable<IReadOnlyList<SKBitmap>> lists, float scale = 1)
    {
        var at = new List<(SKPoint Corner, SKBitmap Picture)>();
        float y = Gap, widest = 0;
        foreach (var pictures in lists)
            for (var next = 0; next < pictures.Count;)
            {
                var row = new List<SKBitmap> { pictures[next++] };
                while (next < pictures.Count && row.Sum(static p => p.Width + Gap) + pictures[next].Width < MaxWidth / scale)
                    row.Add(pictures[next++]);
                float x = Gap, high = row.Max(static p => p.Height);
                foreach (var picture in row)
                {
                    at.Add((new(x, y + high - picture.Height), picture));
                    x += picture.Width + Gap;
                }
                (y, widest) = (y + high + Gap, MathF.Max(widest, x));
            }
        var sheet = new SKBitmap((int)(widest * scale), (int)(y * scale));
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new(0xFFEFDFC9));
        canvas.Scale(scale);
        foreach (var (corner, picture) in at)
            canvas.DrawBitmap(picture, corner, scale == 1 ? SKSamplingOptions.Default : Scaling.Smooth);
        return sheet;
    }

    // Returns lamps switched on, and windows by day, at night, in rain and in snow.
    static SKBitmap[] GetPictures(RenderedFurniture thing, int degree, RotationPictures turn) => WindowWeather.Of(thing, degree) is { } weather
        ? [Combine(turn, turn.Picture), Combine(turn, turn.Lit!),
            Combine(turn, turn.Picture, weather.Rain), Combine(turn, turn.Picture, weather.Snow)]
        : [Combine(turn, turn.Lit ?? turn.Picture)];

    static SKBitmap Combine(RotationPictures turn, Solids.Picture picture, Solids.Picture? over = null)
    {
        var shadow = turn.Shadow;
        var box = SKRect.Union(
            SKRect.Create(-picture.Origin.X, -picture.Origin.Y, picture.Bitmap.Width, picture.Bitmap.Height),
            SKRect.Create(-shadow.Origin.X * 2, -shadow.Origin.Y * 2, shadow.Bitmap.Width * 2, shadow.Bitmap.Height * 2));
        var joined = new SKBitmap((int)box.Width + 1, (int)box.Height + 1);
        using var canvas = new SKCanvas(joined);
        canvas.Translate(-box.Left, -box.Top);
        shadow.DrawAsShadow(canvas);
        picture.Draw(canvas);
        over?.Draw(canvas);
        return joined;
    }
}
