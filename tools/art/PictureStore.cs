using System.Collections.Concurrent;
using System.Text.Json;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// Finished pictures, so that each is made once. What belongs together lies in one file, named by the digest of what it
/// was made from; a small list beside it says where.
/// </summary>
/// <param name="folders">Looked through in this order; new pictures go into the last.</param>
public sealed class PictureStore(params string[] folders)
{
    const int Gap = 2;

    /// <summary>Pictures whose name ends so are one ink, more or less of it; as plain grey they take a fifth of the space.</summary>
    public const string Shadow = "shadow";

    /// <summary>One picture of the sheet and the point of it at which the model's zero point lies.</summary>
    sealed record Part(string Name, int X, int Wide, int High, float OriginX, float OriginY);

    HashSet<string> Asked { get; init; } = [];

    ConcurrentDictionary<string, Lazy<IReadOnlyDictionary<string, Picture>>>? Remembered { get; init; }

    /// <summary>How large its pictures are, beside those in its files.</summary>
    public float Scale { get; private init; } = 1;

    /// <summary>The same store for a work that needs many pictures again and again: they stay in memory as long as it does.</summary>
    public PictureStore Remembering(float scale = 1) => new(folders) { Asked = Asked, Remembered = [], Scale = scale };

    /// <summary>Leaves exactly those pictures in the first folder that were asked for.</summary>
    public void Keep()
    {
        Directory.CreateDirectory(folders[0]);
        bool IsOld(string file) => !Asked.Contains(Path.GetFileNameWithoutExtension(file));
        foreach (string old in Directory.GetFiles(folders[0]).Where(IsOld))
            File.Delete(old);
        foreach (string made in folders[1..].Where(Directory.Exists).SelectMany(Directory.GetFiles).Where(f => !IsOld(f)))
            File.Move(made, Path.Combine(folders[0], Path.GetFileName(made)), overwrite: true);
    }

    public IReadOnlyDictionary<string, Picture> Get(string digest, Func<IReadOnlyDictionary<string, Picture>> make)
    {
        // The build asks from many threads.
        lock (Asked)
            Asked.Add(digest);
        return Remembered == null ? Load() : Remembered.GetOrAdd(digest, _ => new(Load)).Value;

        IReadOnlyDictionary<string, Picture> Load()
        {
            string? path = Find(digest);
            if (path is null)
                Write(make(), path = Path.Combine(folders[^1], digest));
            return Read(path);
        }
    }

    string? Find(string digest) => folders.Select(f => Path.Combine(f, digest)).FirstOrDefault(p => File.Exists(p + ".json"));

    static void Write(IReadOnlyDictionary<string, Picture> pictures, string path)
    {
        using var sheet = new SKBitmap(pictures.Values.Sum(p => p.Bitmap.Width + Gap), pictures.Values.Max(p => p.Bitmap.Height));
        using var canvas = new SKCanvas(sheet);
        var parts = new List<Part>();
        int x = 0;
        foreach (var (name, (bitmap, origin)) in pictures)
        {
            using var grey = name.EndsWith(Shadow) ? Greyed(bitmap) : null;
            canvas.DrawBitmap(grey ?? bitmap, x, 0, SKSamplingOptions.Default);
            parts.Add(new(name, x, bitmap.Width, bitmap.Height, origin.X, origin.Y));
            x += bitmap.Width + Gap;
        }
        using var pixels = sheet.PeekPixels();
        using var data = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 95))
            ?? throw new InvalidOperationException($"{path}: {sheet.Width} x {sheet.Height} pixels are more than a WebP holds.");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".webp"))
            data.SaveTo(file);
        // Written last: while it is missing, the pictures don't count.
        File.WriteAllText(path + ".json", JsonSerializer.Serialize(parts));
    }

    Dictionary<string, Picture> Read(string path)
    {
        var parts = JsonSerializer.Deserialize<List<Part>>(File.ReadAllText(path + ".json"))!;
        var size = new SKImageInfo(parts.Sum(p => p.Wide + Gap), parts.Max(p => p.High), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var sheet = SKBitmap.Decode(path + ".webp", size)
            ?? throw new InvalidDataException($"{path}.webp can't be read; delete it, and it will be made again.");
        return parts.ToDictionary(p => p.Name, part =>
        {
            var bitmap = new SKBitmap(size.WithSize(part.Wide, part.High));
            using var canvas = new SKCanvas(bitmap);
            canvas.DrawBitmap(sheet, -part.X, 0, SKSamplingOptions.Default);
            return Scaled(new(part.Name.EndsWith(Shadow) ? Inked(bitmap) : bitmap, new(part.OriginX, part.OriginY)));
        });
    }

    Picture Scaled(Picture picture)
    {
        if (Scale == 1)
            return picture;
        using var full = picture.Bitmap;
        var small = new SKBitmap(full.Info.WithSize((int)MathF.Ceiling(full.Width * Scale), (int)MathF.Ceiling(full.Height * Scale)));
        using var canvas = new SKCanvas(small);
        canvas.Scale(Scale);
        canvas.DrawBitmap(full, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new(small, new(picture.Origin.X * Scale, picture.Origin.Y * Scale));
    }

    static SKBitmap Greyed(SKBitmap shadow)
    {
        var grey = new SKBitmap(shadow.Info);
        var from = shadow.GetPixelSpan();
        var to = grey.GetPixelSpan();
        for (int i = 0; i < from.Length; i += 4)
        {
            to[i] = to[i + 1] = to[i + 2] = from[i + 3];
            to[i + 3] = 255;
        }
        return grey;
    }

    static SKBitmap Inked(SKBitmap drawn)
    {
        using var grey = drawn;
        var shadow = new SKBitmap(grey.Info);
        var from = grey.GetPixelSpan();
        var to = shadow.GetPixelSpan();
        for (int i = 0; i < from.Length; i += 4)
        {
            // Packing leaves a breath of grey where there was none.
            int ink = from[i + 1] < 3 ? 0 : from[i + 1];
            (to[i], to[i + 1], to[i + 2], to[i + 3]) = ((byte)(ink * 0x4A / 255), (byte)(ink * 0x2C / 255), (byte)(ink * 0x2A / 255), (byte)ink);
        }
        return shadow;
    }
}
