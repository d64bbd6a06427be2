using System.Buffers;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>The graphics memory of a texture: a place on a <see cref="TexturePage"/>, or an OpenGL texture of its own.</summary>
sealed class TextureMemory(Texture texture, TextureSource source)
{
    // Smaller textures are decompressed before the upload, so that they can be on a TexturePage and share draw calls with others.
    const int MinCompressedSide = 2048;

    uint handle;
    int context = -1;
    int standaloneTextureVersion = -1;
    bool hasMipmaps;
    TexturePlace place;
    int pageContextNumber = -1;
    int versionOnPage = -1;
    Area changed;

    /// <summary>Whether the only copy of the texture's current pixels is in graphics memory.</summary>
    public bool HasNewestPixels { get; set; }

    bool IsCompressed => Gpu.SupportsAstc && !texture.HasMipmaps && (source.Width >= MinCompressedSide || source.Height >= MinCompressedSide)
        && source is { Blocks: not null, HasPixels: false };

    /// <summary>Whether the texture is in graphics memory, possibly with outdated pixels.</summary>
    public bool IsOnGpu => context == Gpu.ContextNumber || pageContextNumber == Gpu.ContextNumber && versionOnPage >= 0;

    /// <summary>Marks a part of the texture as changed, so that only that part is uploaded again.</summary>
    public void Change(int x, int y, int width, int height)
    {
        if (versionOnPage == texture.Version)
            changed = new Area(x, y, width, height);
        else if (changed.Width > 0)
            changed = changed.With(x, y, width, height);
    }

    public void CancelPartialUpload() => changed = default;

    /// <summary>
    /// Gets the texture's place on a <see cref="TexturePage"/>, after uploading changed pixels. Returns false if the texture can't be on one.
    /// </summary>
    public bool TryPlaceOnPage(out TexturePlace found)
    {
        found = place;
        if (versionOnPage == texture.Version && pageContextNumber == Gpu.ContextNumber)
            return true;
        if (texture.HasMipmaps || texture.IsExcludedFromTexturePages || texture is RenderTarget
            || !TexturePage.CanHold(texture.Width, texture.Height) || IsCompressed)
            return false;
        if (pageContextNumber != Gpu.ContextNumber)
            (place, pageContextNumber, changed) = (TexturePage.Reserve(source.Width, source.Height), Gpu.ContextNumber, default);
        UploadToPage();
        found = place;
        return true;
    }

    /// <summary>Returns the OpenGL handle of the texture, after uploading changed pixels.</summary>
    /// <param name="needsMipmaps">Whether the texture may be drawn at a smaller size. Has no effect on textures that can't have mipmaps.</param>
    public uint Use(bool needsMipmaps)
    {
        needsMipmaps = (needsMipmaps && !texture.IsCloseUp || texture.HasMipmaps) && !IsCompressed && texture is not RenderTarget;
        if (context != Gpu.ContextNumber)
        {
            handle = Gpu.Gl.GenTexture();
            context = Gpu.ContextNumber;
            standaloneTextureVersion = -1;
        }
        if (standaloneTextureVersion != texture.Version || needsMipmaps && !hasMipmaps)
            lock (source.Lock)
                UploadToStandaloneTexture(needsMipmaps);
        return handle;
    }

    /// <summary>Reads the pixels back from graphics memory.</summary>
    public unsafe byte[] Read()
    {
        var read = new byte[source.Width * source.Height * 4];
        if (versionOnPage == texture.Version && pageContextNumber == Gpu.ContextNumber)
        {
            TexturePage.Read(place, read);
            return read;
        }
        if (context != Gpu.ContextNumber)
            return read;
        var gl = Gpu.Gl;
        var frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, handle, 0);
        fixed (byte* into = read)
            gl.ReadPixels(0, 0, (uint)source.Width, (uint)source.Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        gl.DeleteFramebuffer(frame);
        return read;
    }

    ~TextureMemory() => FreeGpuMemory();

    public void Release()
    {
        GC.SuppressFinalize(this);
        FreeGpuMemory();
        (handle, versionOnPage) = (0, -1);
    }

    void FreeGpuMemory()
    {
        if (context >= 0)
            Gpu.FreeLater(new UnusedGpuObjects(context, handle));
        if (pageContextNumber >= 0)
            Gpu.FreeLater(new UnusedGpuObjects(pageContextNumber, Place: place));
        context = pageContextNumber = -1;
    }

    void UploadToPage()
    {
        lock (source.Lock)
        {
            if (changed.Width > 0)
                TexturePage.Change(place, changed.X, changed.Y, changed.Width, changed.Height, texture.Pixels);
            else
                TexturePage.Fill(place, GetNewestPixels() is { IsEmpty: false } pixels ? pixels : new byte[source.Width * source.Height * 4]);
            changed = default;
            versionOnPage = texture.Version;
            texture.OnUploaded();
        }
    }

    unsafe void UploadToStandaloneTexture(bool needsMipmaps)
    {
        var gl = Gpu.Gl;
        var (width, height) = (source.Width, source.Height);
        var compressed = IsCompressed ? source.Blocks : null;
        var bytes = compressed != null ? compressed : GetNewestPixels();
        var lastMipmap = needsMipmaps && !bytes.IsEmpty ? BitOperations.Log2((uint)Math.Min(width, height)) : 0;
        // The texture can be an atlas. In a second mipmap, the colors of neighboring sprites would mix.
        if (!texture.HasMipmaps)
            lastMipmap = Math.Min(lastMipmap, 1);
        gl.BindTexture(TextureTarget.Texture2D, handle);
        // Set the filters before the pixels. With the default filter, the driver would reserve memory for mipmaps.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)(lastMipmap == 0 ? TextureMinFilter.Linear
            : texture.HasMipmaps ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.LinearMipmapNearest));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, lastMipmap);
        fixed (byte* data = bytes)
            if (compressed != null)
                gl.CompressedTexImage2D(TextureTarget.Texture2D, 0, GetInternalFormat(source.BlockSide), (uint)width, (uint)height, 0,
                    (uint)compressed.Length, data);
            else
                Put(0, data);
        if (lastMipmap > 0)
        {
            var half = ArrayPool<byte>.Shared.Rent(width * height);
            for (var mipmap = 1; mipmap <= lastMipmap; mipmap++)
            {
                Mipmaps.Halve(mipmap == 1 ? bytes : half, width, height, half);
                (width, height) = (width / 2, height / 2);
                fixed (byte* data = half)
                    Put(mipmap, data);
            }
            ArrayPool<byte>.Shared.Return(half);
        }
        (standaloneTextureVersion, hasMipmaps) = (texture.Version, needsMipmaps);
        // OnUploaded can free the data in main memory. Keep compressed data, because it can't be read back from graphics memory.
        if (compressed == null)
            texture.OnUploaded();

        void Put(int mipmap, byte* data) => gl.TexImage2D(TextureTarget.Texture2D, mipmap, InternalFormat.Rgba8, (uint)width, (uint)height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, data);
    }

    ReadOnlySpan<byte> GetNewestPixels() =>
        source.GetPixelsToUpload() is { IsEmpty: false } pixels ? pixels : HasNewestPixels ? Read() : default;

    static InternalFormat GetInternalFormat(int blockSide) => blockSide switch
    {
        4 => InternalFormat.CompressedRgbaAstc4x4,
        5 => InternalFormat.CompressedRgbaAstc5x5,
        6 => InternalFormat.CompressedRgbaAstc6x6,
        _ => InternalFormat.CompressedRgbaAstc8x8,
    };

    readonly record struct Area(int X, int Y, int Width, int Height)
    {
        public Area With(int x, int y, int width, int height)
        {
            var (left, bottom) = (Math.Min(X, x), Math.Min(Y, y));
            return new Area(left, bottom, Math.Max(X + Width, x + width) - left, Math.Max(Y + Height, y + height) - bottom);
        }
    }
}
