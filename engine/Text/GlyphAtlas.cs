using System.Numerics;

namespace Casolet.Engine;

/// <summary>A glyph's picture in the atlas, measured in shares of the font's size around its origin on the baseline.</summary>
readonly record struct GlyphPicture(Texture? Texture, Rect Bounds, Vector2 UvMin, Vector2 UvMax);

/// <summary>Pictures of glyphs that hold the distance to the edge, so that one serves every size, with outlines and shadows.</summary>
static class GlyphAtlas
{
    const int PageSize = 1024;
    const int EmPixels = 48;

    /// <summary>How far from the edge the distance is known, in pixels of the atlas.</summary>
    const int Spread = 8;

    // Distances are measured on a finer grid than they are kept on.
    const int Fineness = 2;

    static readonly Dictionary<(Font, uint), GlyphPicture> pictures = [];
    static readonly List<Texture> pages = [];
    static int x, y, rowHeight;

    /// <summary>What a vertex says for an outline of that width, in shares of the font's size.</summary>
    public static byte OutlineWidth(float width) => (byte)Math.Clamp(width * EmPixels / (Spread * 2) * 255, 0, 120);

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
        var scale = (float)EmPixels / font.UnitsPerEm;
        var box = outline.TightBounds;
        var left = (int)MathF.Floor(box.Left * scale) - Spread;
        var top = (int)MathF.Floor(box.Top * scale) - Spread;
        var width = (int)MathF.Ceiling(box.Right * scale) + Spread - left;
        var height = (int)MathF.Ceiling(box.Bottom * scale) + Spread - top;
        var distances = DistanceField.Of(outline, scale, left, top, width, height, Spread, Fineness, font.Boldness / 2 * EmPixels);

        var (page, px, py) = Place(width, height);
        var pixels = page.Pixels;
        // The field runs down, the texture up.
        for (var row = 0; row < height; row++)
            for (var column = 0; column < width; column++)
                pixels.AsSpan(((py + height - 1 - row) * PageSize + px + column) * 4, 4).Fill(distances[row * width + column]);
        page.Apply(px, py, width, height);

        const float em = EmPixels;
        return new GlyphPicture(page, new Rect(left / em, -(top + height) / em, width / em, height / em),
            new Vector2(px, py) / PageSize, new Vector2(px + width, py + height) / PageSize);
    }

    // The outermost pixels stay empty: on the card another page may lie right beside them.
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
