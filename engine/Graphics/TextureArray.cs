using System.Numerics;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>
/// The place of a texture in <see cref="TextureArray"/>. Scale and Offset convert its texture coordinates to those of the whole page.
/// </summary>
readonly record struct TextureArrayPlace(int Page, int X, int Y, int Width, int Height)
{
    public Vector2 Scale => new Vector2(Width, Height) / TextureArray.Side;

    public Vector2 Offset => new Vector2(X, Y) / TextureArray.Side;
}

/// <summary>
/// An OpenGL array texture that contains many textures, so that objects with different textures can share a draw call. Each of its pages has room
/// for one texture of 2048 × 2048 pixels, or for several of up to 1024 × 1024.
/// </summary>
static unsafe class TextureArray
{
    public const int Side = 2048;

    // Maximum width and height of textures that share one layer of the texture array.
    const int MaxSharedTextureSide = Side / 2;

    // Each page of the texture array is a layer that takes 16 MB.
    const int MaxPages = 64;
    const int PagesPerGrowth = 3;

    /// <summary>Number of rows that are copied at a time when the array grows.</summary>
    const int Strip = 128;

    static readonly List<TextureArrayPage> pages = [];
    static uint array;
    static int room;
    static int context = -1;

    public static bool CanHold(int width, int height) => width <= MaxSharedTextureSide && height <= MaxSharedTextureSide || width == Side && height == Side;

    public static void Bind()
    {
        Gpu.Gl.ActiveTexture(TextureUnit.Texture0);
        Gpu.Gl.BindTexture(TextureTarget.Texture2DArray, array);
    }

    /// <summary>Reserves a place for a texture. Returns null if all pages are full.</summary>
    public static TextureArrayPlace? Take(int width, int height)
    {
        if (context != Gpu.ContextNumber)
        {
            pages.Clear();
            (array, room, context) = (0, 0, Gpu.ContextNumber);
        }
        if (Find(width, height) is not { } place)
            return null;
        if (pages.Count > room)
            Grow();
        return place;
    }

    public static void Free(TextureArrayPlace place)
    {
        var rim = GetBorderWidth(place.Width, place.Height);
        pages[place.Page].Free(place.X - rim, place.Y - rim, place.Width + rim * 2, place.Height + rim * 2);
    }

    /// <summary>
    /// Uploads a texture with a border that repeats its edge pixels. Otherwise, texture filtering would blend in colors of neighboring textures.
    /// </summary>
    public static void Fill(TextureArrayPlace place, ReadOnlySpan<byte> pixels)
    {
        if (GetBorderWidth(place.Width, place.Height) == 0)
        {
            Put(place.Page, place.X, place.Y, place.Width, place.Height, pixels);
            return;
        }
        var (width, height) = (place.Width + 2, place.Height + 2);
        var rimmed = System.Buffers.ArrayPool<byte>.Shared.Rent(width * height * 4);
        for (var y = 0; y < height; y++)
        {
            var row = pixels.Slice(Math.Clamp(y - 1, 0, place.Height - 1) * place.Width * 4, place.Width * 4);
            var into = rimmed.AsSpan(y * width * 4, width * 4);
            row[..4].CopyTo(into);
            row.CopyTo(into[4..]);
            row[^4..].CopyTo(into[^4..]);
        }
        Put(place.Page, place.X - 1, place.Y - 1, width, height, rimmed);
        System.Buffers.ArrayPool<byte>.Shared.Return(rimmed);
    }

    /// <summary>Uploads a changed part of a texture.</summary>
    /// <param name="pixels">The texture's pixels, starting with the first changed one. Each row has the width of the whole texture.</param>
    public static void Change(TextureArrayPlace place, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Gpu.Gl.PixelStore(PixelStoreParameter.UnpackRowLength, place.Width);
        Put(place.Page, place.X + x, place.Y + y, width, height, pixels);
        Gpu.Gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    public static void Read(TextureArrayPlace place, Span<byte> pixels) => Read(array, place, pixels);

    static void Read(uint array, TextureArrayPlace place, Span<byte> pixels)
    {
        var gl = Gpu.Gl;
        var frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.FramebufferTextureLayer(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, array, 0, place.Page);
        fixed (byte* into = pixels)
            gl.ReadPixels(place.X, place.Y, (uint)place.Width, (uint)place.Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        gl.DeleteFramebuffer(frame);
    }

    static TextureArrayPlace? Find(int width, int height)
    {
        var rim = GetBorderWidth(width, height);
        for (var i = 0; i < MaxPages; i++)
        {
            if (i == pages.Count)
                pages.Add(new TextureArrayPage());
            if (pages[i].TryReserve(width + rim * 2, height + rim * 2, out var x, out var y))
                return new TextureArrayPlace(i, x + rim, y + rim, width, height);
        }
        return null;
    }

    // Square textures of these sizes are atlases, which need no border.
    static int GetBorderWidth(int width, int height) => width == height && width is Side or Side / 2 ? 0 : 1;

    // The size of an OpenGL texture array is fixed, so create a larger array and copy all textures to it.
    static void Grow()
    {
        var gl = Gpu.Gl;
        var (old, oldRoom) = (array, room);
        room += room == 0 ? 1 : PagesPerGrowth;
        array = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2DArray, array);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexImage3D(TextureTarget.Texture2DArray, 0, InternalFormat.Rgba8, Side, Side, (uint)room, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, null);
        if (oldRoom == 0)
            return;
        // Copy through main memory. Copying directly is slower in software renderers, which compile a shader for each copy.
        var strip = System.Buffers.ArrayPool<byte>.Shared.Rent(Side * Strip * 4);
        for (var page = 0; page < oldRoom; page++)
            for (var y = 0; y < Side; y += Strip)
            {
                var pixels = strip.AsSpan(0, Side * Strip * 4);
                Read(old, new TextureArrayPlace(page, 0, y, Side, Strip), pixels);
                Put(page, 0, y, Side, Strip, pixels);
            }
        System.Buffers.ArrayPool<byte>.Shared.Return(strip);
        gl.DeleteTexture(old);
    }

    static void Put(int page, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Gpu.Gl.BindTexture(TextureTarget.Texture2DArray, array);
        fixed (byte* data = pixels)
            Gpu.Gl.TexSubImage3D(TextureTarget.Texture2DArray, 0, x, y, page, (uint)width, (uint)height, 1,
                PixelFormat.Rgba, PixelType.UnsignedByte, data);
    }
}
