namespace Casolet.Engine;

/// <summary>Gives the same asset for the same path, as long as somebody holds it.</summary>
sealed class AssetCache
{
    readonly Dictionary<(string Path, Type Type), WeakReference<Asset>> held = [];

    public Asset? Get(string path, Type type, Func<AssetFile?> read)
    {
        var key = (path, type);
        if (held.TryGetValue(key, out var reference) && reference.TryGetTarget(out var known) && known.Exists())
            return known;
        if (read() is not { } file)
            return null;
        Asset? asset;
        try
        {
            asset = AssetKinds.Read(file, type);
        }
        catch (Exception problem)
        {
            Log.Fault(problem is DataTextException ? problem.Message : $"The asset {file.Path} can't be read: {problem.Message}");
            return null;
        }
        if (asset != null)
            held[key] = new WeakReference<Asset>(asset);
        return asset;
    }
}
