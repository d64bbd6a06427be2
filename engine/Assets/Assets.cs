using System.Collections;

namespace Casolet.Engine;

/// <summary>Loads assets by path. <see cref="Source"/> is the function that finds them.</summary>
public static class Assets
{
    /// <summary>Returns the asset at a path, or null if there is none of the given type. Must return the same instance every time.</summary>
    public static Func<Type, string, Asset?> Source { get; set; } = static (_, _) => null;

    public static T? Load<T>(string path) where T : Asset => Load(typeof(T), path) as T;

    /// <summary>Loads an asset or a part of it. For example, "Icons.dyn#Chair" is the sprite "Chair" in the atlas "Icons.dyn".</summary>
    public static Asset? Load(Type type, string path)
    {
        var mark = path.IndexOf('#');
        if (mark < 0)
            return Source(type, path);
        var parts = Source(typeof(Asset), path[..mark]) as IAssetContainer;
        return parts?.SubAssets.FirstOrDefault(part => type.IsInstanceOfType(part) && part.Name == path[(mark + 1)..]);
    }

    internal static string? LoadBlueprintText(string path) => Load<TextAsset>(Path.HasExtension(path) ? path : path + ".blueprint")?.Text;

    /// <summary>Frees all assets that are no longer referenced, and their graphics memory. Coroutines can wait for it to finish.</summary>
    public static IWaitable ReleaseUnused() => Coroutines.Run(Release());

    static IEnumerator Release()
    {
        yield return new GarbageCollection(Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: true);
            GC.WaitForPendingFinalizers();
        }));
        // Software renderers store textures in the heap of the C library. Trim it, so that the freed memory returns to the system.
        Gpu.FreeUnused();
        _ = Task.Run(NativeHeap.Trim);
    }

    sealed class GarbageCollection(Task task) : IWaitable
    {
        public bool IsDone => task.IsCompleted;
    }
}
