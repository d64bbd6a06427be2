using System.Numerics;
using SkiaSharp;

namespace Casolet.Engine;

/// <summary>A picture for drawing. Rows run from the bottom up, colors are multiplied by alpha unless said otherwise.</summary>
public class Texture : Asset
{
    readonly TextureSource source;
    readonly TextureMemory memory;
    bool isHeld;

    /// <param name="pixels">Four bytes a pixel, bottom row first; null for an empty picture.</param>
    public Texture(int width, int height, byte[]? pixels = null, bool hasMipmaps = false) : this(width, height, TextureFormat.Rgba32, hasMipmaps)
    {
        if (pixels != null && pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} × {height} pixels take {width * height * 4} bytes, not {pixels.Length}");
        source.Pixels = pixels;
    }

    /// <summary>An empty picture whose bytes are in a format of the game's files; <see cref="LoadRaw"/> fills it.</summary>
    public Texture(int width, int height, TextureFormat format, bool hasMipmaps = false)
    {
        if (width < 1 || height < 1)
            throw new ArgumentException($"a texture of {width} × {height} pixels has no pixels");
        if (!Enum.IsDefined(format))
            throw new ArgumentException($"there is no texture format {(int)format}");
        (Width, Height, Format) = (width, height, format);
        source = new TextureSource(width, height, format);
        memory = new TextureMemory(this, source);
        HasMipmaps = hasMipmaps;
    }

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }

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
    internal int Version { get; private set; }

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

    /// <summary>For what comes and goes while one plays: others needn't move to make room for it, but it costs a draw call of its own.</summary>
    public bool StandsAlone { get; set; }

    /// <summary>Its colors are not multiplied by alpha.</summary>
    public bool IsStraight { get; set; }

    /// <summary>The pixels in main memory, four bytes each; of a compressed picture a copy. Call <see cref="Apply()"/> after changing them.</summary>
    public byte[] Pixels
    {
        get
        {
            isHeld = true;
            return source.Pixels ??= source.Unpack() ?? (memory.HoldsNewest ? memory.Read() : new byte[Width * Height * 4]);
        }
    }

    /// <summary>The bytes as the format has them, bottom row first.</summary>
    public byte[] GetRaw() => IsReadable ? source.GetRaw(() => Pixels) : throw new InvalidOperationException($"{this} is no longer readable");

    /// <summary>Takes the bytes as the format has them; a length that doesn't fit is refused. <see cref="Apply()"/> shows them.</summary>
    public void LoadRaw(ReadOnlySpan<byte> data)
    {
        source.LoadRaw(data);
        memory.HoldsNewest = false;
    }

    /// <summary>Decompresses the bytes beside the main thread, which waits only when it draws the picture.</summary>
    public void UnpackBehind() => source.UnpackBehind();

    /// <summary>Brings it to the card, so that the frame that first draws it needn't. False while it is still being read.</summary>
    public bool TryUpload()
    {
        if (source.IsDecoding)
            return false;
        if (!TryShare(out _))
            Use();
        return true;
    }

    /// <summary>A part of it as a picture of another size. Can run on any thread.</summary>
    public Texture Scaled(int x, int y, int width, int height, int newWidth, int newHeight)
    {
        var pixels = PictureFile.Scale(Pixels, Width, Height, SKRectI.Create(x, y, width, height), newWidth, newHeight);
        return new Texture(newWidth, newHeight, pixels) { Name = Name, IsStraight = IsStraight };
    }

    /// <summary>Shows what was changed in <see cref="Pixels"/>.</summary>
    public void Apply()
    {
        memory.ChangeAll();
        Version++;
        Scene.Changed();
    }

    /// <summary>Shows what was changed within a part, which costs less.</summary>
    public void Apply(int x, int y, int width, int height)
    {
        memory.Change(x, y, width, height);
        Version++;
        Scene.Changed();
    }

    /// <summary>Shows what was changed for the last time: the bytes in main memory are given back.</summary>
    public void ApplyForGood()
    {
        IsReadable = false;
        isHeld = false;
        Apply();
    }

    /// <summary>Reads a PNG, JPEG or WebP picture. Can run on any thread.</summary>
    /// <param name="most">A larger one is refused before it is decoded; none for what is trusted.</param>
    public static Texture Decode(ReadOnlySpan<byte> file, string name = "", Vector2Int? most = null)
    {
        using var codec = PictureFile.Open(file, name);
        if (most is { } limit && (codec.Info.Width > limit.X || codec.Info.Height > limit.Y))
            throw new FormatException($"\"{name}\" has {codec.Info.Width} × {codec.Info.Height} pixels; at most {limit.X} × {limit.Y} are taken");
        return new Texture(codec.Info.Width, codec.Info.Height, PictureFile.Decode(codec, name)) { Name = name };
    }

    /// <summary>The same beside the main thread, which waits only when it needs the pixels: many pictures are read at once.</summary>
    public static Texture DecodeBehind(ReadOnlySpan<byte> file, string name = "")
    {
        var codec = PictureFile.Open(file, name);
        var texture = new Texture(codec.Info.Width, codec.Info.Height) { Name = name };
        texture.source.Decoding = Task.Run(() =>
        {
            using (codec)
                return PictureFile.Decode(codec, name);
        });
        return texture;
    }

    public byte[] EncodePng() => PictureFile.Encode(this, SKEncodedImageFormat.Png, 100);

    public byte[] EncodeJpeg(int quality = 75) => PictureFile.Encode(this, SKEncodedImageFormat.Jpeg, quality);

    internal bool IsOnCard => memory.IsOnCard;

    /// <inheritdoc cref="TextureMemory.TryShare"/>
    internal bool TryShare(out PagePlace found) => memory.TryShare(out found);

    /// <inheritdoc cref="TextureMemory.Use"/>
    internal uint Use() => memory.Use();

    /// <summary>From now on the newest pixels are those of the card: it draws into them.</summary>
    internal void LeaveToCard()
    {
        source.Pixels = null;
        memory.HoldsNewest = true;
    }

    /// <summary>The card has the newest pixels. Whoever has asked for them may change them at any time; nobody else needs them twice.</summary>
    internal void Uploaded()
    {
        if (isHeld || !Gpu.IsReal)
            return;
        if (source.Pixels != null || !IsReadable && source.Blocks != null)
            LeaveToCard();
        if (!IsReadable)
            source.Clear();
    }

    protected override void Release()
    {
        memory.Release();
        source.Clear();
        Scene.Changed();
    }
}
