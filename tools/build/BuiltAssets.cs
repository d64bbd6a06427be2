using Casolet.Engine;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>Loads newly built content files in the same way as the game, for checks and for build steps that run the game's code.</summary>
/// <param name="hasPixels">Whether to load the pixels of textures. Otherwise, textures only have a size.</param>
sealed class BuiltAssets(IReadOnlyList<BuiltFile> products, bool hasPixels = true)
{
    readonly Dictionary<string, BuiltFile> files = products.DistinctBy(static product => product.Path, StringComparer.OrdinalIgnoreCase)
        .ToDictionary(static product => product.Path, StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<(string, Type), Asset?> loaded = [];

    public bool Has(string path) => files.ContainsKey(path);

    public ReadOnlyMemory<byte> BytesOf(string path) => files.TryGetValue(path, out var file) ? file.Bytes : default;

    public Asset? Load(Type type, string path)
    {
        if (!loaded.TryGetValue((path, type), out var asset) && files.TryGetValue(path, out var file))
            loaded[(path, type)] = asset = type == typeof(Texture) && !hasPixels
                ? Empty(path, file.Bytes)
                : AssetFormats.Read(new(path, file.Bytes), type);
        return asset;
    }

    static Texture Empty(string path, byte[] file)
    {
        var size = SKBitmap.DecodeBounds(file);
        return new(size.Width, size.Height) { Name = path };
    }
}
