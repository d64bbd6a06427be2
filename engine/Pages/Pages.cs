namespace Casolet.Engine;

/// <summary>The open pages. New objects without a parent join the active one.</summary>
public static class Pages
{
    static readonly List<Page> all = [new("Kept"), new("")];

    /// <summary>Holds the objects that outlive every page.</summary>
    public static Page Kept => all[0];

    public static Page Active { get; private set; } = all[1];

    public static IReadOnlyList<Page> All => all;

    /// <summary>An active object of that name in the open pages, or one below it by a path with "/".</summary>
    public static StageObject? Find(string path)
    {
        var cut = path.IndexOf('/');
        var name = cut < 0 ? path : path[..cut];
        foreach (var page in all)
            foreach (var root in page.Roots)
                if (Find(root, name) is { } found)
                    return cut < 0 ? found : found.Find(path[(cut + 1)..]);
        return null;
    }

    /// <summary>All components of a type on active objects of the open pages.</summary>
    public static List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var page in all)
            foreach (var root in page.Roots)
                Collect(root, found);
        return found;
    }

    static StageObject? Find(StageObject thing, string name)
    {
        if (!thing.IsActiveInTree)
            return null;
        if (thing.Name == name)
            return thing;
        foreach (var child in thing.ChildList)
            if (Find(child, name) is { } found)
                return found;
        return null;
    }

    static void Collect<T>(StageObject thing, List<T> into) where T : class
    {
        if (!thing.IsActiveInTree)
            return;
        foreach (var component in thing.Components)
            if (component is T found)
                into.Add(found);
        foreach (var child in thing.ChildList)
            Collect(child, into);
    }
}
