using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>
/// The place of a texture in a <see cref="TextureArray"/>. Scale and Offset convert its texture coordinates to those of the whole page.
/// </summary>
readonly record struct TextureArrayPlace(TextureArray Array, int Page, int X, int Y, int Width, int Height)
{
    public Vector2 Scale => new Vector2(Width, Height) / TextureArray.Side;

    public Vector2 Offset => new Vector2(X, Y) / TextureArray.Side;
}

/// <summary>
/// An OpenGL array texture that contains many textures, so that objects with different textures can share a draw call. Each of its pages has room
/// for one texture of 2048 × 2048 pixels, or for several of up to 1024 × 1024. Each page has one mipmap: a copy of half its width and height.
/// </summary>
sealed unsafe class TextureArray
{
    public const int Side = 2048;

    // Maximum width and height of textures that share one page.
    const int MaxSharedTextureSide = Side / 2;

    // More pages save draw calls, but leave more memory unused. A page takes 20 MB, including its mipmap, and up to 50 ms to create.
    const int PageCount = 1;

    static readonly List<TextureArray> all = [];

    readonly TextureArrayPage[] pages = [.. Enumerable.Range(0, PageCount).Select(static _ => new TextureArrayPage())];
    readonly int context = Gpu.ContextNumber;
    readonly uint handle = Gpu.Gl.GenTexture();
    int textureCount;

    // The size of an OpenGL array texture is fixed, so more textures need another array.
    TextureArray()
    {
        var gl = Gpu.Gl;
        gl.BindTexture(TextureTarget.Texture2DArray, handle);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        SetMinFilter(TextureMinFilter.LinearMipmapNearest);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMaxLevel, 1);
        for (var mipmap = 0; mipmap <= 1; mipmap++)
            gl.TexImage3D(TextureTarget.Texture2DArray, mipmap, InternalFormat.Rgba8, (uint)(Side >> mipmap), (uint)(Side >> mipmap), PageCount, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
    }

    public static bool CanHold(int width, int height) =>
        width <= MaxSharedTextureSide && height <= MaxSharedTextureSide || width == Side && height == Side;

    /// <summary>Reserves a place for a texture, in a new array if the others are full.</summary>
    public static TextureArrayPlace Reserve(int width, int height)
    {
        all.RemoveAll(static array => array.context != Gpu.ContextNumber);
        foreach (var array in all)
            if (array.Find(width, height) is { } place)
                return place;
        all.Add(new TextureArray());
        return all[^1].Find(width, height)!.Value;
    }

    /// <summary>Frees a place. Deletes the array if no texture is left in it.</summary>
    public static void Free(TextureArrayPlace place)
    {
        var (array, rim) = (place.Array, GetBorderWidth(place.Width, place.Height));
        array.pages[place.Page].Free(place.X - rim, place.Y - rim, place.Width + rim * 2, place.Height + rim * 2);
        if (--array.textureCount > 0)
            return;
        Gpu.Gl.DeleteTexture(array.handle);
        all.Remove(array);
    }

    /// <param name="usesMipmap">Whether anything is drawn so small that it needs the mipmap. If not, software renderers draw faster.</param>
    public void Bind(bool usesMipmap)
    {
        Gpu.Gl.ActiveTexture(TextureUnit.Texture0);
        Gpu.Gl.BindTexture(TextureTarget.Texture2DArray, handle);
        if (Gpu.IsSoftware)
            SetMinFilter(usesMipmap ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.Linear);
    }

    /// <summary>
    /// Uploads a texture with a border that repeats its edge pixels. Otherwise, texture filtering would blend in colors of neighboring textures.
    /// </summary>
    public static void Fill(TextureArrayPlace place, ReadOnlySpan<byte> pixels)
    {
        if (GetBorderWidth(place.Width, place.Height) == 0)
            place.Array.PutWithMipmap(place.Page, place.X, place.Y, place.Width, place.Height, pixels);
        else
            Change(place, 0, 0, place.Width, place.Height, pixels);
    }

    /// <summary>Uploads a changed part of a texture, and the border next to it.</summary>
    /// <param name="pixels">The pixels of the whole texture.</param>
    public static void Change(TextureArrayPlace place, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        var rim = GetBorderWidth(place.Width, place.Height);
        // Extend the area to even coordinates, because each pixel of the mipmap covers 2 × 2 pixels.
        var (left, bottom) = ((x + rim & ~1) - rim, (y + rim & ~1) - rim);
        (width, height) = (x + width + rim - left + 1 & ~1, y + height + rim - bottom + 1 & ~1);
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
        place.Array.PutWithMipmap(place.Page, place.X + left, place.Y + bottom, width, height, area);
        ArrayPool<byte>.Shared.Return(area);
    }

    public static void Read(TextureArrayPlace place, Span<byte> pixels)
    {
        var gl = Gpu.Gl;
        var frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.FramebufferTextureLayer(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, place.Array.handle, 0, place.Page);
        fixed (byte* into = pixels)
            gl.ReadPixels(place.X, place.Y, (uint)place.Width, (uint)place.Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        gl.DeleteFramebuffer(frame);
    }

    TextureArrayPlace? Find(int width, int height)
    {
        var rim = GetBorderWidth(width, height);
        for (var i = 0; i < PageCount; i++)
            if (pages[i].TryReserve(width + rim * 2, height + rim * 2, out var x, out var y))
            {
                textureCount++;
                return new TextureArrayPlace(this, i, x + rim, y + rim, width, height);
            }
        return null;
    }

    // Square textures of these sizes are atlases, which need no border.
    static int GetBorderWidth(int width, int height) => width == height && width is Side or Side / 2 ? 0 : 1;

    static void SetMinFilter(TextureMinFilter filter) =>
        Gpu.Gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)filter);

    // The position and the size must be even, because each pixel of the mipmap covers 2 × 2 pixels.
    void PutWithMipmap(int page, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Put(page, x, y, width, height, pixels);
        var half = ArrayPool<byte>.Shared.Rent(width * height);
        Mipmaps.Halve(pixels, width, height, half);
        Put(page, x / 2, y / 2, width / 2, height / 2, half, mipmap: 1);
        ArrayPool<byte>.Shared.Return(half);
    }

    void Put(int page, int x, int y, int width, int height, ReadOnlySpan<byte> pixels, int mipmap = 0)
    {
        Gpu.Gl.BindTexture(TextureTarget.Texture2DArray, handle);
        fixed (byte* data = pixels)
            Gpu.Gl.TexSubImage3D(TextureTarget.Texture2DArray, mipmap, x, y, page, (uint)width, (uint)height, 1,
                PixelFormat.Rgba, PixelType.UnsignedByte, data);
    }
}
