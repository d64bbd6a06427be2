using System.Numerics;

namespace Casolet.Engine;

/// <summary>Draws sprites that can fill a rectangle of any size. Sliced sprites only stretch their middle, tiled sprites repeat.</summary>
static class ResizableSprites
{
    /// <param name="pixel">Size of one pixel of the sprite, in the units of <paramref name="area"/>.</param>
    /// <param name="hasMiddle">Whether to fill the middle. If false, only the edges are drawn.</param>
    public static void Draw(DrawList list, Sprite sprite, in Matrix3x2 place, Rect area, Color32 color,
        bool tiled, float pixel, bool hasMiddle = true, Vector4 rim = default)
    {
        if (tiled && sprite.Border == default)
        {
            Tile(list, sprite, place, area, sprite.UvMin, sprite.UvMax, sprite.TextureArea.Size * pixel, color);
            return;
        }
        var border = sprite.Border * pixel;
        // If the borders don't fit, shrink all of them equally, so that the corners keep their proportions.
        var shrink = Math.Min(1, Math.Min(area.Width / Math.Max(border.X + border.Z, 1e-6f), area.Height / Math.Max(border.Y + border.W, 1e-6f)));
        border *= shrink;
        Span<float> xs = [area.X, area.X + border.X, area.Right - border.Z, area.Right];
        Span<float> ys = [area.Y, area.Y + border.Y, area.Top - border.W, area.Top];
        var texture = sprite.Texture.Size;
        Span<float> us = [sprite.UvMin.X, sprite.UvMin.X + sprite.Border.X / texture.X, sprite.UvMax.X - sprite.Border.Z / texture.X, sprite.UvMax.X];
        Span<float> vs = [sprite.UvMin.Y, sprite.UvMin.Y + sprite.Border.Y / texture.Y, sprite.UvMax.Y - sprite.Border.W / texture.Y, sprite.UvMax.Y];
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
            {
                var part = new Rect(xs[x], ys[y], xs[x + 1] - xs[x], ys[y + 1] - ys[y]);
                if (part.Width <= 0 || part.Height <= 0)
                    continue;
                var low = new Vector2(us[x], vs[y]);
                var high = new Vector2(us[x + 1], vs[y + 1]);
                if (x == 1 && y == 1 && !hasMiddle)
                    Frame(list, sprite, place, part, low, high, rim, color);
                else if (tiled && (x == 1 || y == 1))
                {
                    var whole = (high - low) * texture * pixel;
                    var tile = new Vector2(x == 1 ? whole.X : part.Width, y == 1 ? whole.Y : part.Height);
                    Tile(list, sprite, place, part, low, high, tile, color);
                }
                else
                    list.AddQuad(sprite.Texture, place, part, low, high, color, isStretched: x == 1 && y == 1);
            }
    }

    /// <summary>Draws only the edges of an area, without its middle.</summary>
    /// <param name="low">Texture coordinates of the area's lower left corner.</param>
    /// <param name="high">Texture coordinates of the area's upper right corner.</param>
    /// <param name="rim">Width of the left, bottom, right and top edge, as fractions of the area's size.</param>
    public static void Frame(DrawList list, Sprite sprite, in Matrix3x2 place, Rect area, Vector2 low, Vector2 high, Vector4 rim, Color32 color)
    {
        rim = Vector4.Clamp(rim, Vector4.Zero, Vector4.One);
        var (left, right) = (rim.X, Math.Max(1 - rim.Z, rim.X));
        var (bottom, top) = (rim.Y, Math.Max(1 - rim.W, rim.Y));
        ReadOnlySpan<Vector4> sides = [new(0, 0, left, 1), new(right, 0, 1, 1), new(left, 0, right, bottom), new(left, top, right, 1)];
        foreach (var side in sides)
        {
            var (from, to) = (new Vector2(side.X, side.Y), new Vector2(side.Z, side.W));
            if (from.X < to.X && from.Y < to.Y)
            {
                var part = Rect.FromCorners(area.Min + from * area.Size, area.Min + to * area.Size);
                list.AddQuad(sprite.Texture, place, part, low + (high - low) * from, low + (high - low) * to, color, isStretched: true);
            }
        }
    }

    static void Tile(DrawList list, Sprite sprite, in Matrix3x2 place, Rect area, Vector2 low, Vector2 high, Vector2 tile, Color32 color)
    {
        if (tile.X <= 0 || tile.Y <= 0)
            return;
        for (var y = area.Y; y < area.Top - 1e-5f; y += tile.Y)
            for (var x = area.X; x < area.Right - 1e-5f; x += tile.X)
            {
                var size = Vector2.Min(tile, new Vector2(area.Right - x, area.Top - y));
                list.AddQuad(sprite.Texture, place, new Rect(x, y, size.X, size.Y), low, low + (high - low) * size / tile, color);
            }
    }
}
