using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>A picture for drawing. Rows run from the bottom up, colours are multiplied by alpha unless said otherwise.</summary>
public class Texture : Asset
{
    byte[]? pixels;
    Task<byte[]>? coming;
    byte[]? packed;
    bool isHeld;
    bool isOnCard;
    int version;
    Area changed;

    // A texture of its own on the card, for materials and what can't share; and a place in the shared pages.
    uint handle;
    int context = -1;
    int ownVersion = -1;
    PagePlace place;
    int placeContext = -1;
    int placeVersion = -1;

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

    /// <summary>An empty picture whose bytes are in a format of the game's files; <see cref="LoadRaw"/> fills it.</summary>
    public Texture(int width, int height, TextureFormat format, bool hasMipmaps = false) : this(width, height, null, hasMipmaps)
    {
        if (!Enum.IsDefined(format))
            throw new ArgumentException($"there is no texture format {(int)format}");
        Format = format;
    }

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; } = TextureFormat.Rgba32;

    /// <summary>Stays smooth when it is shown much smaller, at the cost of a texture of its own on the card.</summary>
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

    /// <summary>Rises with every change of its pixels.</summary>
    internal int Version => version;

    /// <summary>Whether the bytes can still be had.</summary>
    public bool IsReadable { get; private set; } = true;

    /// <summary>Pixels keep hard edges when enlarged.</summary>
    public bool IsSharp
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    /// <summary>For what is seen once and not again: it takes no place beside others.</summary>
    internal bool StandsAlone { get; set; }

    /// <summary>Its colours are not multiplied by alpha.</summary>
    public bool IsStraight { get; set; }

    /// <summary>The pixels in memory, four bytes each. Call <see cref="Apply()"/> after changing them; those of a packed picture are a copy.</summary>
    public byte[] Pixels
    {
        get
        {
            isHeld = true;
            TakeComing();
            return pixels ??= packed != null ? Unpack() : isOnCard ? ReadBack() : new byte[Width * Height * 4];
        }
    }

    /// <summary>The bytes as the format has them, bottom row first.</summary>
    public byte[] GetRaw()
    {
        if (!IsReadable)
            throw new InvalidOperationException($"{this} is no longer readable");
        return Format switch
        {
            TextureFormat.Rgba32 => (byte[])Pixels.Clone(),
            TextureFormat.Argb32 => Turned(Pixels, 1),
            _ => (byte[])(packed ??= new byte[RawLength]).Clone(),
        };
    }

    /// <summary>Takes the bytes as the format has them; a length that doesn't fit is refused. <see cref="Apply()"/> shows them.</summary>
    public void LoadRaw(ReadOnlySpan<byte> data)
    {
        if (data.Length != RawLength)
            throw new ArgumentException($"{Width} × {Height} pixels in the format {Format} take {RawLength} bytes, not {data.Length}");
        (packed, pixels, coming, isOnCard) = (null, null, null, false);
        if (Format == TextureFormat.Rgba32)
            pixels = data.ToArray();
        else if (Format == TextureFormat.Argb32)
            pixels = Turned(data, 3);
        else
            packed = data.ToArray();
    }

    /// <summary>Shows what was changed in <see cref="Pixels"/>.</summary>
    public void Apply()
    {
        version++;
        changed = default;
        Scene.Changed();
    }

    /// <summary>Shows what was changed within a part, which costs less.</summary>
    public void Apply(int x, int y, int width, int height)
    {
        if (placeVersion == version)
            changed = new Area(x, y, width, height);
        else if (changed.Width > 0)
            changed = changed.With(x, y, width, height);
        version++;
        Scene.Changed();
    }

    /// <summary>Shows what was changed for the last time: the bytes in memory are given back.</summary>
    public void ApplyForGood()
    {
        IsReadable = false;
        isHeld = false;
        Apply();
    }

    /// <summary>Reads a PNG, JPEG or WebP picture. Can run on any thread.</summary>
    public static Texture Decode(ReadOnlySpan<byte> file, string name = "")
    {
        using var codec = Open(file, name);
        return new Texture(codec.Info.Width, codec.Info.Height, Read(codec, name)) { Name = name };
    }

    /// <summary>The same beside the main thread, which waits only when it needs the pixels: many pictures are read at once.</summary>
    public static Texture DecodeBehind(ReadOnlySpan<byte> file, string name = "")
    {
        var codec = Open(file, name);
        return new Texture(codec.Info.Width, codec.Info.Height)
        {
            Name = name,
            coming = Task.Run(() =>
            {
                using (codec)
                    return Read(codec, name);
            }),
        };
    }

    static SKCodec Open(ReadOnlySpan<byte> file, string name)
    {
        using var data = SKData.CreateCopy(file);
        return SKCodec.Create(data) ?? throw new FormatException($"\"{name}\" is not a picture that can be read");
    }

    static unsafe byte[] Read(SKCodec codec, string name)
    {
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        fixed (byte* into = pixels)
            if (codec.GetPixels(info, (nint)into) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                throw new FormatException($"\"{name}\" is damaged");
        Flip(pixels, info.Width, info.Height);
        return pixels;
    }

    void TakeComing()
    {
        if (coming is not { } reading)
            return;
        coming = null;
        try
        {
            pixels = reading.GetAwaiter().GetResult();
        }
        catch (FormatException problem)
        {
            Log.Fault(problem.Message);
        }
    }

    public byte[] EncodePng() => Encode(SKEncodedImageFormat.Png, 100);

    public byte[] EncodeJpeg(int quality = 75) => Encode(SKEncodedImageFormat.Jpeg, quality);

    /// <summary>Its place in the shared pages, with the newest pixels there; false when it needs a texture of its own.</summary>
    internal bool TryShare(out PagePlace found)
    {
        if (placeVersion != version || placeContext != Gpu.Context)
        {
            if (IsSharp || HasMipmaps || StandsAlone || this is RenderTarget || !SharedPages.Takes(Width, Height))
            {
                found = default;
                return false;
            }
            if (placeContext != Gpu.Context)
            {
                if (SharedPages.Take(Width, Height) is not { } free)
                {
                    StandsAlone = true;
                    found = default;
                    return false;
                }
                (place, placeContext, changed) = (free, Gpu.Context, default);
            }
            FillPlace();
        }
        found = place;
        return true;
    }

    /// <summary>The OpenGL name of a texture of its own, with the newest pixels behind it.</summary>
    internal uint Use()
    {
        if (context != Gpu.Context)
        {
            handle = Gpu.Gl.GenTexture();
            context = Gpu.Context;
            ownVersion = -1;
        }
        if (ownVersion != version)
            FillOwn();
        return handle;
    }

    /// <summary>From now on the newest pixels are those of the card: it draws into them.</summary>
    internal void LeaveToCard()
    {
        (pixels, coming) = (null, null);
        isOnCard = true;
    }

    ~Texture() => GiveBack();

    protected override void Release()
    {
        GC.SuppressFinalize(this);
        GiveBack();
        (handle, placeVersion, pixels, coming, packed) = (0, -1, null, null, null);
        Scene.Changed();
    }

    void GiveBack()
    {
        if (context >= 0)
            Gpu.GiveBack(new CardMemory(context, handle));
        if (placeContext >= 0)
            Gpu.GiveBack(new CardMemory(placeContext, Place: place));
        context = placeContext = -1;
    }

    int RawLength => Format switch
    {
        TextureFormat.Rgba32 or TextureFormat.Argb32 => Width * Height * 4,
        _ => AstcPicture.BytesOf(Width, Height, BlockSide),
    };

    int BlockSide => Format switch
    {
        TextureFormat.Astc4x4 => 4,
        TextureFormat.Astc5x5 => 5,
        TextureFormat.Astc6x6 => 6,
        _ => 8,
    };

    byte[] Unpack() => AstcPicture.Unpack(packed!, Width, Height, BlockSide);

    void FillPlace()
    {
        if (changed.Width > 0)
            SharedPages.Change(place, changed.X, changed.Y, changed.Width, changed.Height, Pixels.AsSpan((changed.Y * Width + changed.X) * 4));
        else
            SharedPages.Fill(place, Newest() ?? new byte[Width * Height * 4]);
        changed = default;
        placeVersion = version;
        Forget();
    }

    unsafe void FillOwn()
    {
        var gl = Gpu.Gl;
        var newest = Newest();
        gl.BindTexture(TextureTarget.Texture2D, handle);
        fixed (byte* data = newest)
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, data);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)(IsSharp ? TextureMagFilter.Nearest : TextureMagFilter.Linear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(HasMipmaps ? TextureMinFilter.LinearMipmapLinear : IsSharp ? TextureMinFilter.Nearest : TextureMinFilter.Linear));
        if (HasMipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        ownVersion = version;
        Forget();
    }

    byte[]? Newest()
    {
        TakeComing();
        return pixels ?? (packed != null ? Unpack() : isOnCard ? ReadBack() : null);
    }

    // Whoever has asked for the pixels may change them at any time; nobody else needs them twice.
    void Forget()
    {
        if (isHeld || !Gpu.IsReal)
            return;
        if (pixels != null)
            LeaveToCard();
        if (!IsReadable && packed != null)
            (packed, isOnCard) = (null, true);
    }

    unsafe byte[] ReadBack()
    {
        var read = new byte[Width * Height * 4];
        if (placeVersion == version && placeContext == Gpu.Context)
        {
            SharedPages.Read(place, read);
            return read;
        }
        if (context != Gpu.Context)
            return read;
        var gl = Gpu.Gl;
        var frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, handle, 0);
        fixed (byte* into = read)
            gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, into);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        gl.DeleteFramebuffer(frame);
        return read;
    }

    byte[] Encode(SKEncodedImageFormat format, int quality)
    {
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

    /// <summary>Moves the bytes of each pixel on, from the first towards the last.</summary>
    static byte[] Turned(ReadOnlySpan<byte> pixels, int steps)
    {
        var turned = new byte[pixels.Length];
        var words = MemoryMarshal.Cast<byte, uint>(pixels);
        var into = MemoryMarshal.Cast<byte, uint>(turned.AsSpan());
        for (var i = 0; i < words.Length; i++)
            into[i] = BitOperations.RotateLeft(words[i], steps * 8);
        return turned;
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

    readonly record struct Area(int X, int Y, int Width, int Height)
    {
        public Area With(int x, int y, int width, int height)
        {
            var (left, bottom) = (Math.Min(X, x), Math.Min(Y, y));
            return new Area(left, bottom, Math.Max(X + Width, x + width) - left, Math.Max(Y + Height, y + height) - bottom);
        }
    }
}
