using System.Numerics;

namespace Casolet.Engine;

/// <summary>The image of a glyph in the atlas. Bounds are relative to its origin on the baseline, as fractions of the font size.</summary>
readonly record struct GlyphPicture(Texture? Texture, Rect Bounds, Vector2 UvMin, Vector2 UvMax);

/// <summary>
/// Stores glyphs as distance fields: each pixel contains the distance to the glyph's edge. So one image works for all sizes and outlines.
/// </summary>
static class GlyphAtlas
{
    const int PageSize = 1024;
    const int PixelsPerEm = 48;

    /// <summary>Distances from a glyph's edge are stored up to this maximum, in atlas pixels.</summary>
    const int Spread = 8;

    // Glyphs are first drawn at this multiple of their size in the atlas, for more accurate edges.
    const int Supersampling = 2;

    static readonly Dictionary<(Font, uint), GlyphPicture> pictures = [];
    static readonly List<Texture> pages = [];
    static int x, y, rowHeight;

    /// <summary>Converts an outline width, as a fraction of the font size, to the value that vertices store.</summary>
    public static byte EncodeOutlineWidth(float width) => (byte)Math.Clamp(width * PixelsPerEm / (Spread * 2) * 255, 0, 120);

    public static GlyphPicture Get(Font font, uint glyph)
    {
        if (!pictures.TryGetValue((font, glyph), out var picture))
            pictures[(font, glyph)] = picture = Make(font, glyph);
        return picture;
    }

    static GlyphPicture Make(Font font, uint glyph)
    {
        using var outline = font.GetOutline(glyph);
        if (outline == null || outline.IsEmpty)
            return default;
        var scale = (float)PixelsPerEm / font.UnitsPerEm;
        var box = outline.TightBounds;
        var left = (int)MathF.Floor(box.Left * scale) - Spread;
        var top = (int)MathF.Floor(box.Top * scale) - Spread;
        var width = (int)MathF.Ceiling(box.Right * scale) + Spread - left;
        var height = (int)MathF.Ceiling(box.Bottom * scale) + Spread - top;
        var distances = DistanceField.Of(outline, scale, left, top, width, height, Spread, Supersampling, font.Boldness / 2 * PixelsPerEm);

        var (page, px, py) = Place(width, height);
        var pixels = page.Pixels;
        // The distance field starts with the top row, the texture with the bottom row.
        for (var row = 0; row < height; row++)
            for (var column = 0; column < width; column++)
                pixels.AsSpan(((py + height - 1 - row) * PageSize + px + column) * 4, 4).Fill(distances[row * width + column]);
        page.Apply(px, py, width, height);

        const float em = PixelsPerEm;
        return new GlyphPicture(page, new Rect(left / em, -(top + height) / em, width / em, height / em),
            new Vector2(px, py) / PageSize, new Vector2(px + width, py + height) / PageSize);
    }

    // Finds free space for a glyph. Keeps one pixel empty between glyphs and at the page's edges, because other textures can be next to it.
    static (Texture, int X, int Y) Place(int width, int height)
    {
        if (x + width >= PageSize)
            (x, y, rowHeight) = (1, y + rowHeight + 1, 0);
        if (pages.Count == 0 || y + height >= PageSize)
        {
            pages.Add(new Texture(PageSize, PageSize) { Name = $"Glyphs {pages.Count + 1}" });
            (x, y, rowHeight) = (1, 1, 0);
        }
        var at = (pages[^1], x, y);
        x += width + 1;
        rowHeight = Math.Max(rowHeight, height);
        return at;
    }
}
