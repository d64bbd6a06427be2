namespace Casolet.Gallery;

/// <summary>Loads assets directly from the bundles of the built content.</summary>
static class BuiltContent
{
    static readonly Lazy<AssetBundle[]> bundles = new(static () =>
        [.. from file in Directory.GetFiles(Path.Combine(Application.StreamingAssetsPath, "AddressableAssetBundles"), "*_*_*")
            let checksum = uint.Parse(file[(file.LastIndexOf('_') + 1)..])
            select AssetBundle.LoadFromFile(file, checksum)]);

    // Don't delete this unused property: without it, Casolet.Widgets wouldn't be loaded.
    public static Type Atlases => typeof(Widgets.DynamicTexture);

    public static T? Load<T>(string path) where T : Asset => Load(typeof(T), path) as T;

    public static Asset? Load(Type type, string path)
    {
        var name = "Assets/Casolet/" + path;
        return Array.Find(bundles.Value, bundle => bundle.Contains(name))?.Load(type, name);
    }
}
