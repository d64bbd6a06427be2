using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws many pictures side by side, to check them by eye.</summary>
public static class ContactSheet
{
    const int Gap = 24, MaxWidth = 2600;

    public static SKBitmap Draw(IEnumerable<RenderedFurniture> things, float scale)
    {
        var at = new List<(SKPoint Corner, SKBitmap Picture)>();
        float x = Gap, y = Gap, row = 0, widest = 0;
        foreach (var thing in things)
        {
            // Show lamps switched on, and windows by day, at night, in rain and in snow.
            var turns = thing.PicturesByRotation.SelectMany(rotation =>
            {
                var (degree, turn) = rotation;
                return WindowWeather.Of(thing, degree) is { } weather
                    ? new[]
                    {
                        Combine(turn, turn.Picture),
                        Combine(turn, turn.Lit!),
                        Combine(turn, turn.Picture, weather.Rain),
                        Combine(turn, turn.Picture, weather.Snow),
                    }
                    : [Combine(turn, turn.Lit ?? turn.Picture)];
            }).ToList();
            float wide = turns.Sum(t => t.Width * scale + Gap), high = turns.Max(t => t.Height) * scale;
            if (x > Gap && x + wide > MaxWidth)
                (x, y, row) = (Gap, y + row + Gap, 0);
            row = MathF.Max(row, high);
            foreach (var turn in turns)
            {
                at.Add((new(x, y), turn));
                x += turn.Width * scale + Gap;
            }
            widest = MathF.Max(widest, x);
        }
        var sheet = new SKBitmap((int)widest, (int)(y + row) + Gap);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new(0xFFEFDFC9));
        foreach (var (corner, picture) in at)
            canvas.DrawBitmap(picture, SKRect.Create(corner, new(picture.Width * scale, picture.Height * scale)), Scaling.Smooth);
        return sheet;
    }

    /// <summary>Draws pictures at their original size. Each list starts a new row.</summary>
    public static SKBitmap Draw(IEnumerable<IReadOnlyList<SKBitmap>> lists)
    {
        var at = new List<(SKPoint Corner, SKBitmap Picture)>();
        float y = Gap, widest = 0;
        foreach (var pictures in lists)
            for (var next = 0; next < pictures.Count;)
            {
                var row = new List<SKBitmap> { pictures[next++] };
                while (next < pictures.Count && row.Sum(static p => p.Width + Gap) + pictures[next].Width < MaxWidth)
                    row.Add(pictures[next++]);
                float x = Gap, high = row.Max(static p => p.Height);
                foreach (var picture in row)
                {
                    at.Add((new(x, y + high - picture.Height), picture));
                    x += picture.Width + Gap;
                }
                (y, widest) = (y + high + Gap, MathF.Max(widest, x));
            }
        var sheet = new SKBitmap((int)widest, (int)y);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new(0xFFEFDFC9));
        foreach (var (corner, picture) in at)
            canvas.DrawBitmap(picture, corner, SKSamplingOptions.Default);
        return sheet;
    }

    /// <summary>Draws an overview of wallpapers and floorings, to check them by eye.</summary>
    public static SKBitmap Draw(IEnumerable<SKBitmap> papers)
    {
        var all = papers.ToList();
        const int columns = 5, wide = 480, high = 500;
        var sheet = new SKBitmap(columns * wide, (all.Count + columns - 1) / columns * high);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new(0xFFEFDFC9));
        for (var i = 0; i < all.Count; i++)
        {
            var scale = MathF.Min((wide - Gap) / (float)all[i].Width, (high - Gap) / (float)all[i].Height);
            var corner = new SKPoint(i % columns * wide + Gap / 2, i / columns * high + Gap / 2);
            canvas.DrawBitmap(all[i], SKRect.Create(corner, new(all[i].Width * scale, all[i].Height * scale)), Scaling.Smooth);
        }
        return sheet;
    }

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
