using System.Text.Json;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>A thing with all its pictures. Those that the game never shows are missing: see <see cref="Degrees"/>.</summary>
/// <param name="Digest">Names what the pictures were made from; the same digest, the same pictures.</param>
public sealed record Rendered(Thing Thing, string Digest, IReadOnlyDictionary<int, Turn> Turns, SKBitmap Icon)
{
    /// <summary>How fine the pictures are; shadows are half as fine.</summary>
    public const int PixelsPerUnit = 200;

    public Turn this[int degree] => Turns[Shown(degree)];

    /// <summary>The turn whose picture stands for this one.</summary>
    public int Shown(int degree) => Turns.ContainsKey(degree) ? degree : degree == 1 && Thing.Place == Place.Wall ? 3 : 0;

    /// <summary>Quarter turns that look different: a wall only knows its own side, and round things are alike all round.</summary>
    public static int[] Degrees(Thing thing) => thing switch
    {
        { Round: true, Place: not Place.Wall } => [0],
        { Place: Place.Wall } => [0, 3],
        _ => [0, 1, 2, 3],
    };

    public static string DigestOf(Thing thing)
    {
        using var recipe = new Recipe();
        return recipe
            .Add(Renderer.Version, Studio.Version, Studio.FinishedRays, Studio.Stretch(thing), (int)thing.Place, thing.Lamps.Count)
            .Add([.. Degrees(thing).Select(d => (double)d)])
            .Add(thing.Solids)
            .Digest();
    }

    /// <summary>Takes the finished pictures from the first of the folders that has them, or makes them and puts them into the last.</summary>
    public static Rendered Get(Thing thing, params string[] folders)
    {
        string digest = DigestOf(thing);
        string? path = folders.Select(f => Path.Combine(f, digest)).FirstOrDefault(p => File.Exists(p + ".json"));
        if (path is null)
            Keep(Make(thing, digest), path = Path.Combine(folders[^1], digest));
        return Load(thing, digest, path);
    }

    internal static Rendered Make(Thing thing, string digest, int rays = Studio.FinishedRays) =>
        new(thing, digest, Degrees(thing).ToDictionary(d => d, d => Studio.Take(thing, d, rays)), Studio.TakeIcon(thing, rays));

    /// <summary>One part of the kept sheet and the point of it at which the model's zero point lies.</summary>
    sealed record Part(int Degree, string Kind, int X, int Y, int Wide, int High, float OriginX, float OriginY);

    static void Keep(Rendered made, string path)
    {
        var pictures = new List<(int Degree, string Kind, Picture Picture)>();
        foreach (var (degree, turn) in made.Turns)
        {
            pictures.Add((degree, "picture", turn.Picture));
            if (turn.Lit is { } lit)
                pictures.Add((degree, "lit", lit));
            pictures.Add((degree, "shadow", turn.Shadow));
        }
        pictures.Add((0, "icon", new(made.Icon, default)));

        using var sheet = new SKBitmap(pictures.Sum(p => p.Picture.Bitmap.Width), pictures.Max(p => p.Picture.Bitmap.Height));
        using var canvas = new SKCanvas(sheet);
        var parts = new List<Part>();
        int x = 0;
        foreach (var (degree, kind, (bitmap, origin)) in pictures)
        {
            using var stored = kind == "shadow" ? Greyed(bitmap) : null;
            canvas.DrawBitmap(stored ?? bitmap, x, 0, SKSamplingOptions.Default);
            parts.Add(new(degree, kind, x, 0, bitmap.Width, bitmap.Height, origin.X, origin.Y));
            x += bitmap.Width;
        }
        using var pixels = sheet.PeekPixels();
        using var data = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 95))
            ?? throw new InvalidOperationException($"{made.Thing.Name}: {sheet.Width} x {sheet.Height} pixels are more than a WebP holds.");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".webp"))
            data.SaveTo(file);
        // Written last: while it is missing, the picture doesn't count.
        File.WriteAllText(path + ".json", JsonSerializer.Serialize(parts));
    }

    static Rendered Load(Thing thing, string digest, string path)
    {
        var parts = JsonSerializer.Deserialize<List<Part>>(File.ReadAllText(path + ".json"))!;
        using var sheet = SKBitmap.Decode(path + ".webp", new SKImageInfo(parts.Sum(p => p.Wide), parts.Max(p => p.High), SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new InvalidDataException($"{path}.webp can't be read; delete it, and it will be made again.");
        Picture? Take(int degree, string kind)
        {
            if (parts.Find(p => p.Degree == degree && p.Kind == kind) is not { } part)
                return null;
            var bitmap = new SKBitmap(sheet.Info.WithSize(part.Wide, part.High));
            using var canvas = new SKCanvas(bitmap);
            canvas.DrawBitmap(sheet, -part.X, -part.Y, SKSamplingOptions.Default);
            return new(bitmap, new(part.OriginX, part.OriginY));
        }
        var turns = parts.Select(p => p.Degree).Distinct().ToDictionary(d => d, d =>
        {
            var shadow = Take(d, "shadow")!;
            return new Turn(Take(d, "picture")!, new(Inked(shadow.Bitmap), shadow.Origin), Take(d, "lit"));
        });
        return new(thing, digest, turns, Take(0, "icon")!.Bitmap);
    }

    /// <summary>Shadows are one ink, more or less of it; as plain grey they take a fifth of the space.</summary>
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

    static SKBitmap Inked(SKBitmap grey)
    {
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
