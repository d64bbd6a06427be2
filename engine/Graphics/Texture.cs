using System.Numerics;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>The numbers that the game's files store.</summary>
public enum TextureFormat
{
    Rgba32 = 4,
    Astc4x4 = 48,
    Astc5x5 = 49,
    Astc6x6 = 50,
    Astc8x8 = 51,
}

/// <summary>A picture for drawing. Rows run from the bottom up, colours are multiplied by alpha unless said otherwise.</summary>
public class Texture : Asset
{
    byte[]? pixels;
    uint handle;
    int context = -1;
    bool isStale = true;

    /// <param name="pixels">Four bytes a pixel, bottom row first; null for an empty picture.</param>
    public Texture(int width, int height, byte[]? pixels = null, bool hasMipmaps = false)
    {
        if (width < 1 || height < 1)
            throw new ArgumentException($"a texture of {width} × {height} pixels has no pixels");
        if (pixels != null && pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} × {height} pixels take {width * height * 4} bytes, not {pixels.Length}");
        Width = width;
        Height = height;
        HasMipmaps = hasMipmaps;
        this.pixels = pixels;
    }

    public int Width { get; }
    public int Height { get; }
    public bool HasMipmaps { get; }
    public Vector2 Size => new(Width, Height);

    /// <summary>Pixels keep hard edges when enlarged.</summary>
    public bool IsSharp { get; set; }

    /// <summary>Its colours are not multiplied by alpha.</summary>
    public bool IsStraight { get; set; }

    /// <summary>The pixels in memory. Call <see cref="Apply"/> after changing them.</summary>
    public byte[] Pixels => pixels ??= new byte[Width * Height * 4];

    /// <summary>Shows what was changed in <see cref="Pixels"/>.</summary>
    public void Apply()
    {
        isStale = true;
        Scene.Changed();
    }

    /// <summary>Reads a PNG, JPEG or WebP picture. Can run on any thread.</summary>
    public static Texture Decode(ReadOnlySpan<byte> file, string name = "")
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data) ?? throw new FormatException($"\"{name}\" is not a picture that can be read");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* into = pixels)
                if (codec.GetPixels(info, (nint)into) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                    throw new FormatException($"\"{name}\" is damaged");
        }
        Flip(pixels, info.Width, info.Height);
        return new Texture(info.Width, info.Height, pixels) { Name = name };
    }

    public byte[] EncodePng() => Encode(SKEncodedImageFormat.Png, 100);

    public byte[] EncodeJpeg(int quality = 75) => Encode(SKEncodedImageFormat.Jpeg, quality);

    /// <summary>The OpenGL name, with the newest pixels behind it.</summary>
    internal virtual uint Use()
    {
        if (context != Gpu.Context)
        {
            handle = Gpu.Gl.GenTexture();
            context = Gpu.Context;
            isStale = true;
        }
        if (isStale)
            Upload();
        return handle;
    }

    internal virtual void ReadBack() { }

    ~Texture() => Gpu.GiveBack(handle, context);

    protected override void Release()
    {
        GC.SuppressFinalize(this);
        Gpu.GiveBack(handle, context);
        handle = 0;
        pixels = null;
        Scene.Changed();
    }

    unsafe void Upload()
    {
        isStale = false;
        var gl = Gpu.Gl;
        gl.BindTexture(TextureTarget.Texture2D, handle);
        fixed (byte* data = pixels)
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, data);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)(IsSharp ? TextureMagFilter.Nearest : TextureMagFilter.Linear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(HasMipmaps ? TextureMinFilter.LinearMipmapLinear : IsSharp ? TextureMinFilter.Nearest : TextureMinFilter.Linear));
        if (HasMipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    byte[] Encode(SKEncodedImageFormat format, int quality)
    {
        ReadBack();
        var copy = (byte[])Pixels.Clone();
        Flip(copy, Width, Height);
        unsafe
        {
            fixed (byte* data = copy)
            {
                using var picture = SKImage.FromPixels(new SKImageInfo(Width, Height, SKColorType.Rgba8888, IsStraight ? SKAlphaType.Unpremul : SKAlphaType.Premul), (nint)data);
                using var encoded = picture.Encode(format, quality);
                return encoded.ToArray();
            }
        }
    }

    static void Flip(byte[] pixels, int width, int height)
    {
        var row = new byte[width * 4];
        for (var y = 0; y < height / 2; y++)
        {
            var low = pixels.AsSpan(y * row.Length, row.Length);
            var high = pixels.AsSpan((height - 1 - y) * row.Length, row.Length);
            low.CopyTo(row);
            high.CopyTo(low);
            row.CopyTo(high);
        }
    }
}
