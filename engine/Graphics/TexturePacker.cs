using System.Numerics;

namespace Casolet.Engine;

/// <summary>Combines several textures into an atlas.</summary>
public static class TexturePacker
{
    const int MinSide = 64;

    /// <summary>Copies the textures into one new atlas. Returns null if they don't fit.</summary>
    /// <param name="padding">Number of empty pixels between two textures.</param>
    /// <param name="maxSide">Largest allowed width and height of the atlas.</param>
    /// <returns>The atlas, and the rectangle of each texture in it, from 0 to 1.</returns>
    public static (Texture Atlas, Rect[] Places)? Pack(IReadOnlyList<Texture> pictures, int padding, int maxSide)
    {
        var order = Enumerable.Range(0, pictures.Count).OrderByDescending(index => pictures[index].Height).ToArray();
        var corners = new (int X, int Y)[pictures.Count];
        var (width, height) = (Math.Min(MinSide, maxSide), Math.Min(MinSide, maxSide));
        while (!TryArrange(pictures, order, padding, width, height, corners))
        {
            if (width >= maxSide && height >= maxSide)
                return null;
            if (width <= height && width < maxSide)
                width = Math.Min(width * 2, maxSide);
            else
                height = Math.Min(height * 2, maxSide);
        }
        // Leave out the empty part of the last rows and columns, because the size was doubled until everything fitted.
        var atlas = new Texture(pictures.Zip(corners, static (picture, corner) => corner.X + picture.Width).DefaultIfEmpty(1).Max(),
            pictures.Zip(corners, static (picture, corner) => corner.Y + picture.Height).DefaultIfEmpty(1).Max());
        var size = atlas.Size;
        var places = new Rect[pictures.Count];
        for (var i = 0; i < places.Length; i++)
        {
            var (x, y) = corners[i];
            Copy(pictures[i], atlas, x, y);
            places[i] = Rect.FromCorners(new Vector2(x, y) / size, new Vector2(x + pictures[i].Width, y + pictures[i].Height) / size);
        }
        return (atlas, places);
    }

    // Places the textures in rows, the tallest first, so that little space is wasted.
    static bool TryArrange(IReadOnlyList<Texture> pictures, int[] order, int padding, int width, int height, (int X, int Y)[] corners)
    {
        var (x, y, next) = (0, 0, 0);
        foreach (var index in order)
        {
            var picture = pictures[index];
            if (x + picture.Width > width)
                (x, y) = (0, next);
            if (x + picture.Width > width || y + picture.Height > height)
                return false;
            corners[index] = (x, y);
            next = Math.Max(next, y + picture.Height + padding);
            x += picture.Width + padding;
        }
        return true;
    }

    static void Copy(Texture from, Texture into, int x, int y)
    {
        var row = from.Width * 4;
        for (var line = 0; line < from.Height; line++)
            from.Pixels.AsSpan(line * row, row).CopyTo(into.Pixels.AsSpan(((y + line) * into.Width + x) * 4));
    }
}
