using System.Collections;

namespace Casolet.Engine;

/// <summary>Finds what texts and templates name by path. The game's manifest decides where it comes from.</summary>
public static class Assets
{
    /// <summary>Gives the asset of a type at a path, the same one each time; null when there is none.</summary>
    public static Func<Type, string, Asset?> Source { get; set; } = static (_, _) => null;

    public static T? Load<T>(string path) where T : Asset => Load(typeof(T), path) as T;

    /// <summary>"Icons.dyn#Chair" is the part called Chair of the asset Icons.dyn.</summary>
    public static Asset? Load(Type type, string path)
    {
        var mark = path.IndexOf('#');
        if (mark < 0)
            return Source(type, path);
        var parts = Source(typeof(Asset), path[..mark]) as IAssetSource;
        return parts?.SubAssets.FirstOrDefault(part => type.IsInstanceOfType(part) && part.Name == path[(mark + 1)..]);
    }

    internal static string? FindText(string path) => Load<TextAsset>(Path.HasExtension(path) ? path : path + ".blueprint")?.Text;

    /// <summary>Gives back what nobody refers to any more, with its graphics memory. Can be waited for.</summary>
    public static IWaitable ReleaseUnused() => Routines.Run(Release());

    static IEnumerator Release()
    {
        yield return new Collection(Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: true);
            GC.WaitForPendingFinalizers();
        }));
        // The pictures of a software renderer lie in the C library's memory: only now they are free.
        Gpu.FreeUnused();
        _ = Task.Run(FreedMemory.GiveBack);
    }

    sealed class Collection(Task task) : IWaitable
    {
        public bool IsDone => task.IsCompleted;
    }
}
