namespace Casolet.Base;

public static class TextureExtensions
{
    public static Texture? Scale(Texture? src, float scale, Material? mat = null)
    {
        if (src == null || scale < 1)
            return src == null ? null : Resize(src, (int)(src.Width * scale), (int)(src.Height * scale), mat);
        if (scale > 1)
            Log.Error("Error scale");
        return src;
    }

    public static Texture? Resize(Texture? src, int targetX, int targetY, Material? mat = null)
    {
        if (src == null)
            return null;
        var target = new RenderTarget(targetX, targetY);
        target.Blit(src, mat);
        var copy = target.Copy();
        target.Destroy();
        copy.Name = src.Name;
        return copy;
    }

    /// <summary>Copies a part of an atlas. Pixels outside the atlas get the color of its nearest edge.</summary>
    public static Texture? CreateTextureFromAtlas(Texture mainTexture, Rect rect, int fullWidth, int fullHeight)
    {
        var width = Math.Min(fullWidth, (int)rect.Width);
        var height = Math.Clamp((int)rect.Height, 0, fullHeight);
        return width <= 0 || height <= 0 ? null : Cut(mainTexture, (int)rect.X, (int)rect.Y, width, height);
    }

    public static byte[] SafeEncodePNG(Texture tex) => tex.EncodePng();

    /// <summary>Fits a texture into a box without distorting it. Returns the texture's rectangle, which is centered in the box.</summary>
    /// <param name="scale">Size of the rectangle, relative to the largest one that fits.</param>
    /// <param name="isRotate">Whether the texture is rotated by 90°.</param>
    public static Rect BestFit(Texture tex, float width, float height, float scale, bool isRotate)
    {
        var aspect = isRotate ? (float)tex.Height / tex.Width : (float)tex.Width / tex.Height;
        var byHeight = width <= 0 || height > 0 && width / height >= aspect;
        var fittedHeight = byHeight ? height * scale : width * scale / aspect;
        var fittedWidth = fittedHeight * aspect;
        return new Rect((width - fittedWidth) / 2, (height - fittedHeight) / 2, fittedWidth, fittedHeight);
    }

    public static Texture?[] ToTextureArray(IReadOnlyList<Asset?> list) => list.Select(static asset => asset as Texture).ToArray();

    /// <summary>Returns the sizes of the transparent margins. For a fully transparent texture, top and left contain its full size.</summary>
    public static (int Top, int Bottom, int Left, int Right) GetTrimMaxValue(Texture texture)
    {
        var pixels = texture.Pixels;
        var (left, right, bottom, top) = (texture.Width, -1, texture.Height, -1);
        for (var y = 0; y < texture.Height; y++)
            for (var x = 0; x < texture.Width; x++)
            {
                if (pixels[(y * texture.Width + x) * 4 + 3] == 0)
                    continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x));
                (bottom, top) = (Math.Min(bottom, y), Math.Max(top, y));
            }
        return right < 0 ? (texture.Height, 0, texture.Width, 0) : (texture.Height - 1 - top, bottom, left, texture.Width - 1 - right);
    }

    /// <summary>Crops the margins by these numbers of pixels. -1 removes all transparent pixels on that side.</summary>
    public static Texture TrimCustom(Texture src, int up, int down, int left, int right)
    {
        var empty = GetTrimMaxValue(src);
        (up, down) = (up == -1 ? empty.Top : up, down == -1 ? empty.Bottom : down);
        (left, right) = (left == -1 ? empty.Left : left, right == -1 ? empty.Right : right);
        var cut = Cut(src, left, down, Math.Max(src.Width - left - right, 1), Math.Max(src.Height - up - down, 1));
        cut.Name = src.Name;
        return cut;
    }

    static Texture Cut(Texture from, int x, int y, int width, int height)
    {
        var (all, pixels) = (from.Pixels, new byte[width * height * 4]);
        for (var row = 0; row < height; row++)
            for (var column = 0; column < width; column++)
            {
                var at = Math.Clamp(y + row, 0, from.Height - 1) * from.Width + Math.Clamp(x + column, 0, from.Width - 1);
                all.AsSpan(at * 4, 4).CopyTo(pixels.AsSpan((row * width + column) * 4));
            }
        return new Texture(width, height, pixels) { HasStraightAlpha = from.HasStraightAlpha };
    }
}
