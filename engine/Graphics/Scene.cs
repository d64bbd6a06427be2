namespace Casolet.Engine;

/// <summary>Tracks whether anything visible has changed. If not, no new frame is drawn.</summary>
static class Scene
{
    /// <summary>If more objects than this move, the screen is redrawn without checking whether they are visible.</summary>
    const int MaxMovedObjectsToCheck = 64;

    static readonly List<StageObject> moved = [];

    public static int Version { get; private set; }

    /// <summary>The value of <see cref="Version"/> when the screen was last drawn.</summary>
    public static int LastDrawnVersion { get; set; } = -1;

    /// <summary>Increases when the draw order may have changed. Not affected by objects that move without changing their z position.</summary>
    public static int OrderVersion { get; private set; }

    public static void Changed() => Version++;

    /// <summary>Sets the field behind a property. Requests a new frame if the value has changed.</summary>
    public static void Set<T>(ref T field, T value)
    {
        if (Destroyable.TryChange(ref field, value))
            Changed();
    }

    public static void OnOrderChanged()
    {
        Version++;
        OrderVersion++;
    }

    /// <summary>Call this when an object's place in the drawing order may have changed. Only causes a redraw if the object is visible.</summary>
    public static void OnOrderChanged(StageObject thing)
    {
        OrderVersion++;
        OnObjectMoved(thing);
    }

    /// <summary>Call this when an object moves. <see cref="RequestRedrawForMovedObjects"/> then checks whether it is visible.</summary>
    public static void OnObjectMoved(StageObject thing)
    {
        if (Version != LastDrawnVersion)
            return;
        if (moved.Count < MaxMovedObjectsToCheck)
            moved.Add(thing);
        else
            Changed();
    }

    /// <summary>Called at the end of a frame. Requests a redraw of the screen if one of the moved objects is visible.</summary>
    public static void RequestRedrawForMovedObjects()
    {
        for (var i = 0; i < moved.Count && Version == LastDrawnVersion; i++)
            if (IsVisible(moved[i]))
                Changed();
        moved.Clear();
    }

    static bool IsVisible(StageObject thing)
    {
        if (!thing.IsActiveInTree)
            return false;
        for (var i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is { IsActiveAndEnabled: true, IsVisibleOnScreen: true })
                return true;
        for (var i = 0; i < thing.Children.Count; i++)
            if (IsVisible(thing.Children[i]))
                return true;
        return false;
    }
}
