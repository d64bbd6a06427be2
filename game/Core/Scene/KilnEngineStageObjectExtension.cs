using Casolet.Widgets;

namespace Casolet.Core;

/// <summary>Helper methods for objects: sprites, sorting layers and delayed actions.</summary>
public static class KilnEngineStageObjectExtension
{
    // Caches the atlases, because lists request them very often and each search for an asset allocates strings.
    static readonly Dictionary<string, WeakReference<DynamicTexture>> atlases = [];
    static readonly List<Renderer> sorted = [];

    /// <summary>Shows a sprite from an atlas. If there is no such sprite, logs an error and returns false.</summary>
    /// <param name="isNullSet">Whether a missing sprite turns the image into a blank square.</param>
    public static bool LoadDynamicTexture(this DynamicTextureHolder holder, string path, string spriteName,
        bool autoSetNativeSize = false, bool isNullSet = false)
    {
        var atlas = GetDynamicTexture(path);
        if (atlas == null || !atlas.Contains(spriteName))
        {
            Log.Error(atlas == null ? $"load asset dynamicTexture error: {AddDynExtension(path)}" : $"not found sprite in the Asset: {spriteName}");
            SetDynImage(holder.Object, path, spriteName, autoSetNativeSize, isNullSet);
            return false;
        }
        holder.SetContent(atlas, spriteName);
        if (autoSetNativeSize)
            holder.Get<Image>()?.SetNativeSize();
        return true;
    }

    /// <summary>
    /// Shows a sprite from an atlas on an object. A missing sprite leaves the
    /// object unchanged, or turns it into a blank square if isNullSet is true.
    /// </summary>
    public static bool SetDynImage(StageObject? thing, string path, string spriteName, bool isSetNativeSize, bool isNullSet)
    {
        if (!thing.Exists() || path.Length == 0 || spriteName.Length == 0)
            return false;
        if (GetDynamicTexture(path) is { } atlas && atlas.Contains(spriteName))
        {
            thing.GetOrAdd<DynamicTextureHolder>().SetContent(atlas, spriteName);
            if (isSetNativeSize)
                thing.Get<Image>()?.SetNativeSize();
            return true;
        }
        if (isNullSet && thing.Get<Image>() is { } image)
        {
            (image.Color, image.Sprite, image.Type) = (Color.White, null, ImageType.Simple);
            if (thing.HasRect)
                thing.Size = new(100);
        }
        return false;
    }

    /// <summary>Returns the atlas at a path. The extension ".dyn" is optional.</summary>
    public static DynamicTexture? GetDynamicTexture(string path)
    {
        if (atlases.TryGetValue(path, out var held) && held.TryGetTarget(out var atlas) && atlas.Exists())
            return atlas;
        atlas = ResourceUtil.LoadAsset<DynamicTexture>(AddDynExtension(path));
        if (atlas != null)
            atlases[path] = new(atlas);
        return atlas;
    }

    public static bool LoadDynamicTexture(this StageObject? thing, string path, string spriteName,
        bool autoSetNativeSize = false, bool isNullSet = false) =>
        thing.Exists() && thing.Get<DynamicTextureHolder>() is { } holder
            && holder.LoadDynamicTexture(path, spriteName, autoSetNativeSize, isNullSet);

    public static StageObject? FindStageObject(this StageObject thing, string name) => thing.FindDescendant(name);

    /// <summary>Sets the sorting layer and order of all renderers of an object and its children.</summary>
    /// <param name="isAddOrder">
    /// Whether to add <paramref name="order"/> to the current order instead of replacing it. The object's own renderer gets it twice.
    /// </param>
    public static void SortingLayer(this StageObject thing, string layerName, int order, bool isAddOrder)
    {
        if (thing.Get<Renderer>() is { } own)
            Set(own);
        // The list is reused, because walking characters call this method in every frame.
        thing.Collect(sorted);
        foreach (var renderer in sorted)
            Set(renderer);
        sorted.Clear();

        void Set(Renderer renderer)
        {
            renderer.SortingLayer = layerName;
            renderer.OrderInLayer = isAddOrder ? renderer.OrderInLayer + order : order;
        }
    }

    public static ParticleAutoOnDestroyWhenPlayEnd AddParticleAutoOnDestroyWhenPlayEnd(this StageObject particle) =>
        particle.GetOrAdd<ParticleAutoOnDestroyWhenPlayEnd>();

    /// <summary>Calls an action after a delay, unless the object has been destroyed by then.</summary>
    public static void DelayAction(this StageObject thing, float delaySeconds, Action action) =>
        thing.GetOrAdd<DelayAction>().StartDelayAction(delaySeconds, action);

    public static void SetChildrenActive(this StageObject thing, bool active)
    {
        foreach (var child in thing.Children.ToArray())
            child.SetActive(active);
    }

    public static void DestroyAllChildrenRecursive(this StageObject thing)
    {
        foreach (var child in thing.Children.ToArray())
            child.DestroyNow();
    }

    static string AddDynExtension(string path) => path.EndsWith(".dyn", StringComparison.Ordinal) ? path : path + ".dyn";
}
