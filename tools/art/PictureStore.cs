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

    const string Notes = ".notes.json";

    /// <summary>Pictures whose name ends so are one ink, more or less of it; as plain grey they take a fifth of the space.</summary>
    public const string Shadow = "shadow";

    /// <summary>One picture of the sheet and the point of it at which the model's zero point lies.</summary>
    sealed record Part(string Name, int X, int Wide, int High, float OriginX, float OriginY);

    // What was asked for, each with a lock: two who need the same picture at once mustn't both draw it.
    ConcurrentDictionary<string, Lock> Asked { get; init; } = [];

    ConcurrentBag<string> Made { get; init; } = [];

    ConcurrentDictionary<string, Lazy<IReadOnlyDictionary<string, Picture>>>? Remembered { get; init; }

    /// <summary>How large its pictures are, beside those in its files.</summary>
    public float Scale { get; private init; } = 1;

    /// <summary>What lay in no folder and had to be drawn.</summary>
    public IEnumerable<string> Drawn => Made.Distinct().Order(StringComparer.Ordinal);

    /// <summary>The same store for a work that needs many pictures again and again: they stay in memory as long as it does.</summary>
    public PictureStore Remembering(float scale = 1) => new(folders) { Asked = Asked, Made = Made, Remembered = [], Scale = scale };

    /// <summary>Leaves exactly that in the first folder that was asked for.</summary>
    public void Keep()
    {
        Directory.CreateDirectory(folders[0]);
        bool IsOld(string file) => !Asked.ContainsKey(Path.GetFileName(file).Split('.')[0]);
        foreach (var old in Directory.GetFiles(folders[0]).Where(IsOld))
            File.Delete(old);
        foreach (var made in folders[1..].Where(Directory.Exists).SelectMany(Directory.GetFiles).Where(f => !IsOld(f)))
            File.Move(made, Path.Combine(folders[0], Path.GetFileName(made)), overwrite: true);
    }

    /// <param name="name">Says what it is to whoever reads <see cref="Drawn"/>, where the digest doesn't begin with it.</param>
    public IReadOnlyDictionary<string, Picture> Get(string digest, Func<IReadOnlyDictionary<string, Picture>> make, string? name = null)
    {
        return Remembered == null ? Load() : Remembered.GetOrAdd(digest, _ => new(Load)).Value;

        IReadOnlyDictionary<string, Picture> Load() => Read(Find(digest, [".json", ".webp"], path =>
        {
            Write(make(), path);
            Made.Add(name ?? digest.Split('-')[0]);
        }));
    }

    /// <summary>What else is known of what these pictures show, and takes as long to find out.</summary>
    public T GetNotes<T>(string digest, Func<T> make) => JsonSerializer.Deserialize<T>(File.ReadAllText(Find(digest, [Notes], path =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path + Notes, JsonSerializer.Serialize(make()));
    }) + Notes))!;

    /// <summary>The path without its ends. What isn't there is made, by the first who asks.</summary>
    string Find(string digest, string[] ends, Action<string> make)
    {
        lock (Asked.GetOrAdd(digest, static _ => new()))
        {
            var places = folders.Select(folder => Path.Combine(folder, digest));
            if (places.FirstOrDefault(path => ends.All(end => KeptFile.IsThere(path + end))) is { } found)
                return found;
            var path = Path.Combine(folders[^1], digest);
            make(path);
            return path;
        }
    }

    static void Write(IReadOnlyDictionary<string, Picture> pictures, string path)
    {
        using var sheet = new SKBitmap(pictures.Values.Sum(p => p.Bitmap.Width + Gap), pictures.Values.Max(p => p.Bitmap.Height));
        using var canvas = new SKCanvas(sheet);
        var parts = new List<Part>();
        var x = 0;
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
        // Else it would be copied for each part that is cut out of it.
        sheet.SetImmutable();
        return parts.ToDictionary(p => p.Name, part =>
        {
            var bitmap = new SKBitmap(size.WithSize(part.Wide, part.High));
            using var canvas = new SKCanvas(bitmap);
            canvas.DrawBitmap(sheet, -part.X, 0, SKSamplingOptions.Default);
            var picture = Scaled(new(part.Name.EndsWith(Shadow) ? Inked(bitmap) : bitmap, new(part.OriginX, part.OriginY)));
            picture.Bitmap.SetImmutable();
            return picture;
        });
    }

    Picture Scaled(Picture picture)
    {
        if (Scale == 1)
            return picture;
        using var full = picture.Bitmap;
        full.SetImmutable();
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
        for (var i = 0; i < from.Length; i += 4)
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
        for (var i = 0; i < from.Length; i += 4)
        {
            // Packing leaves a breath of grey where there was none.
            var ink = from[i + 1] < 3 ? 0 : from[i + 1];
            (to[i], to[i + 1], to[i + 2], to[i + 3]) = ((byte)(ink * 0x4A / 255), (byte)(ink * 0x2C / 255), (byte)(ink * 0x2A / 255), (byte)ink);
        }
        return shadow;
    }
}
