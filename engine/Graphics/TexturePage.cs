using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>
/// The place of a texture on a <see cref="TexturePage"/>. Scale and Offset convert its texture coordinates to those of the whole page.
/// </summary>
readonly record struct TexturePlace(TexturePage Page, int X, int Y, int Width, int Height)
{
    public Vector2 Scale => new Vector2(Width, Height) / TexturePage.Side;

    public Vector2 Offset => new Vector2(X, Y) / TexturePage.Side;
}

/// <summary>
/// An OpenGL texture that contains many textures, so that objects with different textures can share a draw call. It has room for one texture of
/// 2048 × 2048 pixels, or for several of up to 1024 × 1024. It has one mipmap: a copy of half its width and height.
/// </summary>
sealed unsafe class TexturePage
{
    public const int Side = 2048;

    // Maximum width and height of textures that share one page.
    const int MaxSharedTextureSide = Side / 2;

    static readonly List<TexturePage> all = [];

    readonly TexturePageSpace space = new();
    readonly int context = Gpu.ContextNumber;
    readonly uint handle = Gpu.Gl.GenTexture();
    int textureCount;

    TexturePage()
    {
        var gl = Gpu.Gl;
        gl.BindTexture(TextureTarget.Texture2D, handle);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        SetMinFilter(TextureMinFilter.LinearMipmapNearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 1);
        for (var mipmap = 0; mipmap <= 1; mipmap++)
            gl.TexImage2D(TextureTarget.Texture2D, mipmap, InternalFormat.Rgba8, (uint)(Side >> mipmap), (uint)(Side >> mipmap), 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
    }

    public static bool CanHold(int width, int height) =>
        width <= MaxSharedTextureSide && height <= MaxSharedTextureSide || width == Side && height == Side;

    /// <summary>Reserves a place for a texture, on a new page if the others are full.</summary>
    public static TexturePlace Reserve(int width, int height)
    {
        all.RemoveAll(static page => page.context != Gpu.ContextNumber);
        foreach (var page in all)
            if (page.Find(width, height) is { } place)
                return place;
        all.Add(new TexturePage());
        return all[^1].Find(width, height)!.Value;
    }

    /// <summary>Frees a place. Deletes the page if no texture is left on it.</summary>
    public static void Free(TexturePlace place)
    {
        var (page, border) = (place.Page, GetBorderWidth(place.Width, place.Height));
        page.space.Free(place.X - border, place.Y - border, place.Width + border * 2, place.Height + border * 2);
        if (--page.textureCount > 0)
            return;
        Gpu.Gl.DeleteTexture(page.handle);
        all.Remove(page);
    }

    /// <param name="usesMipmap">Whether anything is drawn so small that it needs the mipmap. If not, software renderers draw faster.</param>
    public void Bind(bool usesMipmap)
    {
        Gpu.Gl.ActiveTexture(TextureUnit.Texture0);
        Gpu.Gl.BindTexture(TextureTarget.Texture2D, handle);
        if (Gpu.IsSoftware)
            SetMinFilter(usesMipmap ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.Linear);
    }

    /// <summary>
    /// Uploads a texture with a border that repeats its edge pixels. Otherwise, texture filtering would blend in colors of neighboring textures.
    /// </summary>
    public static void Fill(TexturePlace place, ReadOnlySpan<byte> pixels)
    {
        if (GetBorderWidth(place.Width, place.Height) == 0)
            place.Page.PutWithMipmap(place.X, place.Y, place.Width, place.Height, pixels);
        else
            Change(place, 0, 0, place.Width, place.Height, pixels);
    }

    /// <summary>Uploads a changed part of a texture, and the border next to it.</summary>
    /// <param name="pixels">The pixels of the whole texture.</param>
    public static void Change(TexturePlace place, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        var border = GetBorderWidth(place.Width, place.Height);
        // Extend the area to even coordinates, because each pixel of the mipmap covers 2 × 2 pixels.
        var (left, bottom) = ((x + border & ~1) - border, (y + border & ~1) - border);
        (width, height) = (x + width + border - left + 1 & ~1, y + height + border - bottom + 1 & ~1);
        var area = ArrayPool<byte>.Shared.Rent(width * height * 4);
        var from = MemoryMarshal.Cast<byte, uint>(pixels);
        var to = MemoryMarshal.Cast<byte, uint>(area.AsSpan());
        var (first, end) = (Math.Max(left, 0), Math.Min(left + width, place.Width));
        for (var row = 0; row < height; row++)
        {
            var source = from.Slice(Math.Clamp(bottom + row, 0, place.Height - 1) * place.Width, place.Width);
            var target = to.Slice(row * width, width);
            target[..(first - left)].Fill(source[0]);
            source[first..end].CopyTo(target[(first - left)..]);
            target[(end - left)..].Fill(source[^1]);
        }
        place.Page.PutWithMipmap(place.X + left, place.Y + bottom, width, height, area);
        ArrayPool<byte>.Shared.Return(area);
    }

    public static void Read(TexturePlace place, Span<byte> pixels)
    {
        var gl = Gpu.Gl;
        var frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D,
            place.Page.handle, 0);
        fixed (byte* into = pixels)
            gl.ReadPixels(place.X, place.Y, (uint)place.Width, (uint)place.Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        gl.DeleteFramebuffer(frame);
    }

    TexturePlace? Find(int width, int height)
    {
        var border = GetBorderWidth(width, height);
        if (!space.TryReserve(width + border * 2, height + border * 2, out var x, out var y))
            return null;
        textureCount++;
        return new TexturePlace(this, x + border, y + border, width, height);
    }

    // Square textures of these sizes are atlases, which need no border.
    static int GetBorderWidth(int width, int height) => width == height && width is Side or Side / 2 ? 0 : 1;

    static void SetMinFilter(TextureMinFilter filter) =>
        Gpu.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);

    // The position and the size must be even, because each pixel of the mipmap covers 2 × 2 pixels.
    void PutWithMipmap(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Put(x, y, width, height, pixels);
        var half = ArrayPool<byte>.Shared.Rent(width * height);
        Mipmaps.Halve(pixels, width, height, half);
        Put(x / 2, y / 2, width / 2, height / 2, half, mipmap: 1);
        ArrayPool<byte>.Shared.Return(half);
    }

    void Put(int x, int y, int width, int height, ReadOnlySpan<byte> pixels, int mipmap = 0)
    {
        Gpu.Gl.BindTexture(TextureTarget.Texture2D, handle);
        fixed (byte* data = pixels)
            Gpu.Gl.TexSubImage2D(TextureTarget.Texture2D, mipmap, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, data);
    }
}
