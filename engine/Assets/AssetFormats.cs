namespace Casolet.Engine;

/// <summary>The content of an asset file, and the path that was requested.</summary>
public readonly record struct AssetFile(string Path, ReadOnlyMemory<byte> Bytes)
{
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes.Span).TrimStart('\uFEFF');
}

/// <summary>Converts files to assets, depending on the file extension.</summary>
public static class AssetFormats
{
    static readonly Dictionary<string, Func<AssetFile, Asset>> readers = new(StringComparer.OrdinalIgnoreCase);

    static AssetFormats()
    {
        foreach (var picture in (string[])[".png", ".jpg", ".jpeg", ".webp"])
            Add(picture, static file => Texture.DecodeInBackground(file.Bytes, file.Path));
        foreach (var text in (string[])[".txt", ".json", ".bytes", ".rtb", ".csv"])
            Add(text, static file => new TextAsset(file.Bytes));
        Add(".ttf", static file => new Font(file.Bytes, file.Path));
        Add(".otf", static file => new Font(file.Bytes, file.Path));
        Add(".skeleton", static file => SkeletonData.Parse(file.Path, file.Text));
        Add(".wav", static file => SoundClip.Decode(file.Bytes, file.Path));
        Add(".mixer", static file => DataAsset.Parse(file.Path, file.Text));
        Add(".asset", static file => DataAsset.Parse(file.Path, file.Text));
        Add(".dyn", static file => DataAsset.Parse(file.Path, file.Text));
        Add(".mat", static file => DataAsset.Parse(file.Path, file.Text));
        Add(".blueprint", static file => Blueprint.Parse(file.Path, file.Text, Assets.LoadBlueprintText));
        Add(".page", static file => Blueprint.Parse(file.Path, file.Text, Assets.LoadBlueprintText));
        Add(".shader", static file => Shader.Add(System.IO.Path.ChangeExtension(file.Path, null), file.Text));
    }

    public static void Add(string extension, Func<AssetFile, Asset> read) => readers[extension] = read;

    /// <summary>Reads a file as an asset of the given type. Returns null if the file contains another type.</summary>
    public static Asset? Read(AssetFile file, Type type) => type == typeof(TextAsset) ? ReadText(file) : As(Read(file), type);

    internal static Asset Read(AssetFile file)
    {
        if (!readers.TryGetValue(Path.GetExtension(file.Path), out var read))
            return ReadText(file);
        var asset = read(file);
        if (asset.Name.Length == 0 || asset.Name == file.Path)
            asset.Name = Path.GetFileNameWithoutExtension(file.Path);
        return asset;
    }

    /// <summary>Reads any file as plain text. Templates, for example, are read as text when another template includes them.</summary>
    internal static TextAsset ReadText(AssetFile file) => new(file.Bytes) { Name = Path.GetFileNameWithoutExtension(file.Path) };

    internal static Asset? As(Asset asset, Type type) => type.IsInstanceOfType(asset) ? asset : asset switch
    {
        Texture texture when type == typeof(Sprite) => new Sprite(texture) { Name = texture.Name },
        IAssetContainer source => source.As(type),
        _ => null,
    };
}

/// <summary>The unconverted content of a file, as text or bytes.</summary>
public sealed class TextAsset(ReadOnlyMemory<byte> bytes) : Asset
{
    public byte[] Bytes { get; } = bytes.ToArray();

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
}

/// <summary>An asset that provides other assets: an atlas provides its sprites, and a <see cref="MaterialData"/> a <see cref="Material"/>.</summary>
public interface IAssetContainer
{
    Asset? As(Type type) => null;

    IEnumerable<Asset> SubAssets => [];
}
