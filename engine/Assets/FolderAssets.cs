namespace Casolet.Engine;

/// <summary>Loads assets directly from a folder instead of from bundles, for tests.</summary>
public sealed class FolderAssets(string folder)
{
    readonly AssetCache cache = new();

    public Asset? Load(Type type, string path)
    {
        var file = Path.Combine(folder, path);
        return cache.Get(path, type, () => File.Exists(file) ? new AssetFile(path, File.ReadAllBytes(file)) : null);
    }
}
