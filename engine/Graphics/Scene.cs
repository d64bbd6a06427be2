namespace Casolet.Engine;

/// <summary>Whether anything that can be seen has changed. A page at rest isn't drawn again.</summary>
static class Scene
{
    /// <summary>With more things on their way, somebody will see one of them.</summary>
    const int MostMoved = 64;

    static readonly List<StageObject> moved = [];

    public static int Version { get; private set; }

    /// <summary>The version that is on the screen.</summary>
    public static int Drawn { get; set; } = -1;

    /// <summary>Rises when something may have changed places in the order of drawing. Moving sideways doesn't.</summary>
    public static int OrderVersion { get; private set; }

    public static void Changed() => Version++;

    public static void Reordered()
    {
        Version++;
        OrderVersion++;
    }

    /// <summary>Something may have changed places in the order of drawing, with all below it.</summary>
    public static void Reordered(StageObject thing)
    {
        OrderVersion++;
        Moved(thing);
    }

    /// <summary>Something moves. Whether anybody sees that turns out at the end of the frame, when all of it stands where it belongs.</summary>
    public static void Moved(StageObject thing)
    {
        if (Version != Drawn)
            return;
        if (moved.Count < MostMoved)
            moved.Add(thing);
        else
            Changed();
    }

    /// <summary>Ends a frame: what moved where nobody looks is no reason to draw.</summary>
    public static void Settle()
    {
        for (var i = 0; i < moved.Count && Version == Drawn; i++)
            if (IsSeen(moved[i]))
                Changed();
        moved.Clear();
    }

    static bool IsSeen(StageObject thing)
    {
        if (!thing.IsActiveInTree)
            return false;
        for (var i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is { IsLive: true, IsSeen: true })
                return true;
        for (var i = 0; i < thing.Children.Count; i++)
            if (IsSeen(thing.Children[i]))
                return true;
        return false;
    }
}
