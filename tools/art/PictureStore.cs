using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.Json;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// Stores rendered pictures in files, so that each is only rendered once. Related pictures share an image file. A JSON file, whose name contains
/// a digest of their sources, names the image file and contains their positions.
/// </summary>
/// <param name="folders">The folders to search, in this order. New pictures are added to the last one.</param>
public sealed class PictureStore(params string[] folders)
{
    const int PictureGap = 2;

    const string DataFileExtension = ".notes.json";

    /// <summary>
    /// Suffix of the names of shadow pictures. Shadows have only one color, so they are stored as gray images, which need a fifth of the space.
    /// </summary>
    public const string ShadowSuffix = "shadow";

    /// <summary>One picture in an image file that contains several. All values are in pixels.</summary>
    sealed record Part(string Name, int X, int Wide, int High, float OriginX, float OriginY);

    /// <summary>The content of a JSON file.</summary>
    /// <param name="Image">
    /// The name of the image file, without its extension. If sources change but not the picture, only the JSON file gets a new name. Otherwise, each
    /// change of drawing code would add many megabytes to the repository's diffs.
    /// </param>
    sealed record Sheet(string Image, List<Part> Parts);

    // Locks that prevent two threads from rendering the same pictures.
    ConcurrentDictionary<string, Lock> RequestLocks { get; init; } = [];

    ConcurrentBag<string> RenderedNames { get; init; } = [];

    ConcurrentDictionary<string, Lazy<IReadOnlyDictionary<string, Picture>>>? Cache { get; init; }

    PictureStore? halfSize;

    /// <summary>The size of the returned pictures, relative to the stored ones.</summary>
    public float Scale { get; private init; } = 1;

    /// <summary>The same pictures at half size, for photos of rooms. They stay in memory, because many rooms share their furniture.</summary>
    public PictureStore HalfSize => LazyInitializer.EnsureInitialized(ref halfSize, () => CreateCachingStore(scale: .5f));

    /// <summary>The names of pictures that weren't stored and had to be rendered.</summary>
    public IEnumerable<string> NewlyRendered => RenderedNames.Distinct().Order(StringComparer.Ordinal);

    /// <summary>Returns a store for tasks that need many pictures repeatedly. It keeps them in memory as long as it exists.</summary>
    public PictureStore CreateCachingStore(float scale = 1) =>
        new(folders) { RequestLocks = RequestLocks, RenderedNames = RenderedNames, Cache = [], Scale = scale };

    /// <summary>
    /// Deletes all pictures from the first folder that this process hasn't requested, and moves the requested ones from the other folders there.
    /// Pictures that were rendered again but look the same keep their image file.
    /// </summary>
    public void KeepOnlyRequestedPictures()
    {
        Directory.CreateDirectory(folders[0]);
        var oldImages = Directory.GetFiles(folders[0], "*.webp").DistinctBy(ComputeHash)
            .ToDictionary(ComputeHash, static image => Path.GetFileNameWithoutExtension(image));
        bool IsRequested(string file) => RequestLocks.ContainsKey(Path.GetFileName(file).Split('.')[0]);
        foreach (var made in folders[1..].Where(Directory.Exists).SelectMany(Directory.GetFiles).Where(IsRequested))
            File.Move(made, Path.Combine(folders[0], Path.GetFileName(made)), overwrite: true);

        HashSet<string> images = [];
        foreach (var path in RequestLocks.Keys.Select(digest => Path.Combine(folders[0], digest)).Where(HasPictures))
        {
            var sheet = ReadSheet(path);
            var image = oldImages.GetValueOrDefault(ComputeHash(GetImagePath(path, sheet)), sheet.Image);
            images.Add(image);
            if (image != sheet.Image)
                Write(sheet with { Image = image }, path);
        }
        foreach (var file in Directory.GetFiles(folders[0]))
            if (file.EndsWith(".webp") ? !images.Contains(Path.GetFileNameWithoutExtension(file)) : !IsRequested(file))
                File.Delete(file);
    }

    /// <param name="name">The name of the pictures in the build's messages. Null to use the start of <paramref name="digest"/>.</param>
    public IReadOnlyDictionary<string, Picture> Get(string digest, Func<IReadOnlyDictionary<string, Picture>> make, string? name = null)
    {
        return Cache == null ? Load() : Cache.GetOrAdd(digest, _ => new(Load)).Value;

        IReadOnlyDictionary<string, Picture> Load() => Read(Find(digest, HasPictures, path =>
        {
            Write(make(), path);
            RenderedNames.Add(name ?? digest.Split('-')[0]);
        }));
    }

    /// <summary>Returns stored data that isn't an image, such as the bones of a figure. Computes and stores it on first use.</summary>
    public T GetOrCreateData<T>(string digest, Func<T> make)
    {
        var stored = Find(digest, static path => StoredFileCheck.IsUsable(path + DataFileExtension), path =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path + DataFileExtension, JsonSerializer.Serialize(make()));
        });
        return JsonSerializer.Deserialize<T>(File.ReadAllText(stored + DataFileExtension))!;
    }

    /// <summary>Returns the path of the stored files without their extensions. Creates the files if any is missing.</summary>
    string Find(string digest, Func<string, bool> isComplete, Action<string> make)
    {
        lock (RequestLocks.GetOrAdd(digest, static _ => new()))
        {
            var places = folders.Select(folder => Path.Combine(folder, digest));
            if (places.FirstOrDefault(isComplete) is { } found)
                return found;
            var path = Path.Combine(folders[^1], digest);
            make(path);
            return path;
        }
    }

    static bool HasPictures(string path) =>
        StoredFileCheck.IsUsable(path + ".json") && StoredFileCheck.IsUsable(GetImagePath(path, ReadSheet(path)));

    static Sheet ReadSheet(string path) => JsonSerializer.Deserialize<Sheet>(File.ReadAllText(path + ".json"))!;

    static string GetImagePath(string path, Sheet sheet) => Path.Combine(Path.GetDirectoryName(path)!, sheet.Image + ".webp");

    static void Write(IReadOnlyDictionary<string, Picture> pictures, string path)
    {
        using var sheet = new SKBitmap(pictures.Values.Sum(p => p.Bitmap.Width + PictureGap), pictures.Values.Max(p => p.Bitmap.Height));
        using var canvas = new SKCanvas(sheet);
        var parts = new List<Part>();
        var x = 0;
        foreach (var (name, (bitmap, origin)) in pictures)
        {
            using var grey = name.EndsWith(ShadowSuffix) ? AlphaToGray(bitmap) : null;
            canvas.DrawBitmap(grey ?? bitmap, x, 0, SKSamplingOptions.Default);
            parts.Add(new(name, x, bitmap.Width, bitmap.Height, origin.X, origin.Y));
            x += bitmap.Width + PictureGap;
        }
        using var pixels = sheet.PeekPixels();
        using var data = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 95))
            ?? throw new InvalidOperationException($"{path}: {sheet.Width} x {sheet.Height} pixels are too large for a WebP image.");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".webp"))
            data.SaveTo(file);
        // Write this file last, because its existence shows that the image file is complete.
        Write(new Sheet(Path.GetFileName(path), parts), path);
    }

    static void Write(Sheet sheet, string path) => File.WriteAllText(path + ".json", JsonSerializer.Serialize(sheet));

    static string ComputeHash(string file) => Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(file)));

    Dictionary<string, Picture> Read(string path)
    {
        var sheet = ReadSheet(path);
        var (parts, file) = (sheet.Parts, GetImagePath(path, sheet));
        var (wide, high) = (parts.Sum(p => p.Wide + PictureGap), parts.Max(p => p.High));
        var size = new SKImageInfo((int)MathF.Ceiling(wide * Scale), (int)MathF.Ceiling(high * Scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKBitmap.Decode(file, size)
            ?? throw new InvalidDataException($"{file} can't be read. Delete it, and it will be created again.");
        return parts.ToDictionary(p => p.Name, part =>
        {
            // Omit scaled pixels that also show the gap next to the picture, because the gap can have any color.
            var left = (part.X * size.Width + wide - 1) / wide;
            var right = Math.Max((part.X + part.Wide) * size.Width / wide, left + 1);
            var (bitmap, _) = new Picture(image, default).Cut(new(left, 0, right, part.High * size.Height / high));
            if (part.Name.EndsWith(ShadowSuffix))
                GrayToAlpha(bitmap);
            bitmap.SetImmutable();
            return new Picture(bitmap, new(part.OriginX * Scale - (float)(left * wide - part.X * size.Width) / wide, part.OriginY * Scale));
        });
    }

    static SKBitmap AlphaToGray(SKBitmap shadow)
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

    static void GrayToAlpha(SKBitmap shadow)
    {
        var pixels = shadow.GetPixelSpan();
        for (var i = 0; i < pixels.Length; i += 4)
        {
            // Remove the faint gray that image compression adds to transparent areas.
            var ink = pixels[i + 1] < 3 ? 0 : pixels[i + 1];
            (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) =
                ((byte)(ink * 0x4A / 255), (byte)(ink * 0x2C / 255), (byte)(ink * 0x2A / 255), (byte)ink);
        }
    }
}
