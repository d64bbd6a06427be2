namespace Casolet.Engine;

/// <summary>
/// A cache of loaded assets, so that a path always returns the same instance. It holds weak references, so that unused assets can be freed.
/// </summary>
sealed class AssetCache
{
    readonly Dictionary<(string Path, Type Type), WeakReference<Asset>> held = [];

    public Asset? Get(string path, Type type, Func<AssetFile?> read)
    {
        if (Find(path, type) is { } known)
            return known;
        try
        {
            if (type == typeof(TextAsset))
                return read() is { } text ? Add(path, type, AssetFormats.ReadText(text)) : null;
            // Read the file only once, even if it is requested as several types, such as a texture and its sprite.
            var whole = Find(path, typeof(Asset));
            if (whole == null && read() is { } file)
                whole = Add(path, typeof(Asset), AssetFormats.Read(file));
            return whole != null && AssetFormats.As(whole, type) is { } asset ? Add(path, type, asset) : null;
        }
        catch (Exception problem)
        {
            Log.UnexpectedError(problem is DataTextException ? problem.Message : $"The asset {path} can't be read: {problem.Message}");
            return null;
        }
    }

    Asset? Find(string path, Type type) =>
        held.TryGetValue((path, type), out var reference) && reference.TryGetTarget(out var asset) && asset.Exists() ? asset : null;

    Asset Add(string path, Type type, Asset asset)
    {
        held[(path, type)] = new(asset);
        return asset;
    }
}
