namespace Casolet.Engine;

/// <summary>The open pages. New objects without a parent are added to the active page.</summary>
public static class Pages
{
    static readonly List<Page> all = [new("Kept"), new("")];

    /// <summary>Objects on this page aren't destroyed when the game switches to a different page.</summary>
    public static Page Persistent => all[0];

    public static Page Active { get; private set; } = all[1];

    /// <summary>The page that new root objects are added to: the one that is being loaded, otherwise the active one.</summary>
    internal static Page Building { get; private set; } = Active;

    /// <summary>Returns the template of a page by name, or null if there is none. Must be set before the first page is loaded.</summary>
    public static Func<string, Blueprint?> FindTemplate { get; set; } = static _ => null;

    public static IReadOnlyList<Page> All => all;

    /// <summary>
    /// Opens a page in the next frame. If <paramref name="alone"/> is true, all other pages are closed first: their objects are completely destroyed
    /// before the new page is created. Otherwise they stay open, and the active page doesn't change.
    /// </summary>
    public static PageChange Load(string name, bool alone = true)
    {
        var change = new PageChange();
        Timer.RunInNextFrame(() =>
        {
            if (FindTemplate(name) is not { } template)
            {
                change.End($"there is no page \"{name}\"");
                return;
            }
            if (alone)
                foreach (var page in all.ToArray())
                    if (page != Persistent)
                        Close(page);
            var opened = new Page(name);
            all.Add(opened);
            if (alone)
                Active = opened;
            Building = opened;
            try
            {
                template.InstantiateAll();
                change.End(null);
            }
            catch (Exception problem)
            {
                Log.UnexpectedError($"Page {name}", problem);
                change.End(problem.Message);
            }
            finally
            {
                Building = Active;
            }
        });
        return change;
    }

    /// <summary>Closes a page in the next frame. The returned operation is done when all objects of the page are destroyed.</summary>
    public static PageChange Unload(string name)
    {
        var change = new PageChange();
        Timer.RunInNextFrame(() =>
        {
            var page = all.FindLast(page => page != Persistent && page.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
            if (page != null)
                Close(page);
            change.End(page == null ? $"the page \"{name}\" is not open" : null);
        });
        return change;
    }

    /// <summary>Finds an active object by name in all open pages. A path such as "Menu/Button" finds the object "Button" below "Menu".</summary>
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

    /// <summary>Returns all components of a type on active objects of the open pages.</summary>
    public static List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var page in all)
            foreach (var root in page.Roots)
                Collect(root, found);
        return found;
    }

    // Closes a page. If it was the active one, another page becomes active.
    static void Close(Page page)
    {
        while (page.Roots.Count > 0)
            page.Roots[^1].DestroyNow();
        all.Remove(page);
        Pointer.ForgetDestroyedObjects();
        if (page != Active)
            return;
        Active = all.FindLast(other => other != Persistent) ?? new Page("");
        if (!all.Contains(Active))
            all.Add(Active);
        Building = Active;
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
