using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Things beside each other in all their turns, at the size at which a phone shows them.</summary>
static class ContactSheet
{
    const int Gap = 24;

    public static SKBitmap Draw(IEnumerable<Rendered> things)
    {
        var rows = things.Select(t => t.Turns.Values.Select(Joined).ToList()).ToList();
        int columns = rows.Max(r => r.Count);
        var widths = Enumerable.Range(0, columns).Select(c => rows.Max(r => c < r.Count ? r[c].Width : 0) + Gap).ToArray();
        var sheet = new SKBitmap(widths.Sum() + Gap, rows.Sum(r => r.Max(p => p.Height) + Gap) + Gap);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new(0xFFEFDFC9));
        float y = Gap;
        foreach (var row in rows)
        {
            float x = Gap, tall = row.Max(p => p.Height);
            for (int i = 0; i < row.Count; i++)
            {
                canvas.DrawBitmap(row[i], x + (widths[i] - Gap - row[i].Width) / 2, y + tall - row[i].Height, SKSamplingOptions.Default);
                x += widths[i];
            }
            y += tall + Gap;
        }
        return sheet;
    }

    static SKBitmap Joined(Turn turn)
    {
        var (picture, shadow) = (turn.Picture, turn.Shadow);
        var box = SKRect.Union(
            SKRect.Create(-picture.Origin.X, -picture.Origin.Y, picture.Bitmap.Width, picture.Bitmap.Height),
            SKRect.Create(-shadow.Origin.X * 2, -shadow.Origin.Y * 2, shadow.Bitmap.Width * 2, shadow.Bitmap.Height * 2));
        var joined = new SKBitmap((int)box.Width + 1, (int)box.Height + 1);
        using var canvas = new SKCanvas(joined);
        canvas.Translate(-box.Left, -box.Top);
        shadow.DrawAsShadow(canvas);
        picture.Draw(canvas);
        return joined;
    }
}
