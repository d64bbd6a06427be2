using System.Numerics;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>
/// An image that can be drawn, stored from the bottom row to the top. Colors are premultiplied by alpha unless <see cref="HasStraightAlpha"/> is set.
/// </summary>
public class Texture : Asset
{
    // Largest scale of the game screen at which images look the same at half their width and height. In larger windows, icons and faces look blurred.
    const float MaxScaleOfHalvedImages = .72f;

    // Smaller images always keep their full size. They contain icons, furniture and the edges of rooms, which the player can enlarge by zooming in.
    const int MinHalvedPixelCount = 3 << 20;

    readonly TextureSource source;
    readonly TextureMemory memory;

    bool arePixelsRequested;

    /// <param name="pixels">Four bytes per pixel, the bottom row first. Null for an empty texture.</param>
    public Texture(int width, int height, byte[]? pixels = null, bool hasMipmaps = false) : this(width, height, TextureFormat.Rgba32, hasMipmaps)
    {
        if (pixels != null && pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} × {height} pixels take {width * height * 4} bytes, not {pixels.Length}");
        source.Pixels = pixels;
    }

    /// <summary>Creates an empty texture for data in the given format. Call <see cref="SetRawData"/> to set the data.</summary>
    public Texture(int width, int height, TextureFormat format, bool hasMipmaps = false)
    {
        if (width < 1 || height < 1)
            throw new ArgumentException($"a texture can't have a size of {width} × {height} pixels");
        if (!Enum.IsDefined(format))
            throw new ArgumentException($"there is no texture format {(int)format}");
        (Width, Height, Format) = (width, height, format);
        source = new TextureSource(width, height, format);
        memory = new TextureMemory(this, source);
        HasMipmaps = hasMipmaps;
    }

    internal Texture(ReadOnlyMemory<byte> file, string name, bool isHalved)
    {
        var codec = ImageCodec.Open(file.Span, name);
        (Name, Width, Height) = (name, codec.Info.Width, codec.Info.Height);
        // Lossless images contain small symbols, which need their sharp edges.
        isHalved &= Width * Height >= MinHalvedPixelCount && !file.Span[12..].StartsWith("VP8L"u8);
        if (isHalved)
            FullSizeCopy = new(this, file);
        source = isHalved ? new TextureSource(Width / 2, Height / 2, Format) : new TextureSource(Width, Height, Format);
        source.Image = new DecodedImage(codec, name, isHalved);
        memory = new TextureMemory(this, source);
    }

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }

    /// <summary>
    /// Whether the texture has all mipmaps and blends them, so that it looks smooth at any size. Such textures are slower to draw. Other textures
    /// have at most one mipmap.
    /// </summary>
    public bool HasMipmaps
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Apply();
        }
    }

    public Vector2 Size => new(Width, Height);

    /// <summary>Whether the window is small enough to load large images at half their width and height.</summary>
    internal static bool AreLargeImagesHalved => GameScreen.Scale <= MaxScaleOfHalvedImages;

    /// <summary>The copy to draw where the texture would look blurred. Null if the texture has its full size.</summary>
    internal FullSizeCopy? FullSizeCopy { get; }

    /// <summary>Whether the texture is only drawn at a large size, so that it needs no mipmaps unless <see cref="HasMipmaps"/> is set.</summary>
    internal bool IsCloseUp { get; init; }

    /// <summary>Increases whenever the pixels change.</summary>
    internal int Version { get; private set; }

    /// <summary>Whether the data can still be read. False after <see cref="ApplyAndFreePixels"/>.</summary>
    public bool IsReadable { get; private set; } = true;

    /// <summary>
    /// Whether the texture is kept out of the shared <see cref="TexturePage"/>s. Costs a draw call, but is faster if the texture is often replaced.
    /// </summary>
    public bool IsExcludedFromTexturePages { get; set; }

    /// <summary>Whether the colors are not premultiplied by alpha.</summary>
    public bool HasStraightAlpha { get; set; }

    /// <summary>The pixels in main memory, four bytes each; decompressed if needed. After changing them, call <see cref="Apply()"/>.</summary>
    public byte[] Pixels
    {
        get
        {
            if (FullSizeCopy != null)
                return FullSizeCopy.Pixels;
            arePixelsRequested = true;
            return source.Pixels ??= source.Unpack() ?? (memory.HasNewestPixels ? memory.Read() : new byte[Width * Height * 4]);
        }
    }

    /// <summary>Returns a copy of the data in the texture's format, the bottom row first.</summary>
    public byte[] GetRawData() => IsReadable ? source.GetRawData(() => Pixels) : throw new InvalidOperationException($"{this} is no longer readable");

    /// <summary>Sets the data, in the texture's format. Throws if the length is wrong. Call <see cref="Apply()"/> afterwards.</summary>
    public void SetRawData(ReadOnlySpan<byte> data)
    {
        source.SetRawData(data);
        memory.HasNewestPixels = false;
    }

    /// <summary>Starts to decompress the data on a background thread. Drawing the texture waits for the result.</summary>
    public void DecompressInBackground() => source.DecompressInBackground();

    /// <summary>Uploads the texture to graphics memory. Returns false while the image is being decoded. Does nothing without a window.</summary>
    public bool TryUpload()
    {
        if (!Gpu.HasContext)
            return true;
        if (source.IsDecoding)
            return false;
        if (!TryPlaceOnPage(out _))
            Use(needsMipmaps: true);
        return true;
    }

    /// <summary>Returns a part of the texture, scaled to a new size. Can run on any thread.</summary>
    public Texture Scaled(int x, int y, int width, int height, int newWidth, int newHeight)
    {
        var pixels = ImageCodec.Scale(Pixels, Width, Height, SKRectI.Create(x, y, width, height), newWidth, newHeight);
        return new Texture(newWidth, newHeight, pixels) { Name = Name, HasStraightAlpha = HasStraightAlpha };
    }

    /// <summary>Makes changes to <see cref="Pixels"/> visible.</summary>
    public void Apply()
    {
        memory.CancelPartialUpload();
        Version++;
        Scene.Changed();
    }

    /// <summary>Makes changes to a part of <see cref="Pixels"/> visible. This is faster than updating all of them.</summary>
    public void Apply(int x, int y, int width, int height)
    {
        memory.Change(x, y, width, height);
        Version++;
        Scene.Changed();
    }

    /// <summary>Like <see cref="Apply()"/>, but frees the data in main memory after the upload. No further changes are possible.</summary>
    public void ApplyAndFreePixels()
    {
        IsReadable = false;
        arePixelsRequested = false;
        Apply();
    }

    /// <summary>Decodes a PNG, JPEG or WebP image. Can run on any thread.</summary>
    /// <param name="maxSize">Largest allowed size. Throws before decoding a larger image. Null for images from a trusted source.</param>
    public static Texture Decode(ReadOnlySpan<byte> file, string name = "", Vector2Int? maxSize = null)
    {
        using var codec = ImageCodec.Open(file, name);
        if (maxSize is { } limit && (codec.Info.Width > limit.X || codec.Info.Height > limit.Y))
            throw new FormatException($"\"{name}\" has {codec.Info.Width} × {codec.Info.Height} pixels; at most {limit.X} × {limit.Y} are allowed");
        return new Texture(codec.Info.Width, codec.Info.Height, ImageCodec.Decode(codec, name)) { Name = name };
    }

    /// <summary>
    /// Decodes an image on a background thread, so that several can be decoded in parallel. Reading the pixels waits for the result. In small
    /// windows, images are scaled down to half their width and height, to save memory.
    /// </summary>
    public static Texture DecodeInBackground(ReadOnlyMemory<byte> file, string name = "") =>
        new(file, name, isHalved: AreLargeImagesHalved);

    public byte[] EncodePng() => ImageCodec.Encode(this, SKEncodedImageFormat.Png, 100);

    public byte[] EncodeJpeg() => ImageCodec.Encode(this, SKEncodedImageFormat.Jpeg, 75);

    internal bool IsOnGpu => memory.IsOnGpu;

    /// <inheritdoc cref="TextureMemory.TryPlaceOnPage"/>
    internal bool TryPlaceOnPage(out TexturePlace found) => memory.TryPlaceOnPage(out found);

    /// <inheritdoc cref="TextureMemory.Use"/>
    internal uint Use(bool needsMipmaps = false) => memory.Use(needsMipmaps);

    /// <summary>Frees the pixels in main memory, so that the only copy is in graphics memory.</summary>
    internal void KeepOnlyOnGpu()
    {
        source.Pixels = null;
        memory.HasNewestPixels = true;
    }

    /// <summary>Called after an upload. Frees the pixels in main memory, unless a caller has requested them and may still change them.</summary>
    internal void OnUploaded()
    {
        if (arePixelsRequested || !Gpu.HasContext)
            return;
        if (source.HasPixels || !IsReadable && source.Blocks != null)
            KeepOnlyOnGpu();
        if (!IsReadable)
            source.Clear();
    }

    protected override void Release()
    {
        FullSizeCopy?.Free();
        memory.Release();
        source.Clear();
        Scene.Changed();
    }
}
