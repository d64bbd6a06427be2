namespace Casolet.Engine;

/// <summary>Updates layout groups before each frame is drawn. Only those that are affected by a change are recalculated.</summary>
public static class LayoutUpdater
{
    static readonly HashSet<StageObject> stale = [];
    static readonly List<StageObject> roots = [];
    static int running;

    /// <summary>Updates the layouts of an object and all its descendants immediately.</summary>
    public static void ForceUpdate(StageObject thing)
    {
        running++;
        // Set all widths first, because the height of a wrapped text depends on its width.
        Arrange(thing, 0);
        Arrange(thing, 1);
        running--;
    }

    internal static void OnRectChanged(StageObject thing)
    {
        Scene.Changed();
        for (var i = 0; i < thing.Components.Count; i++)
            thing.Components[i].RectChanged();
        OnPreferredSizeChanged(thing);
    }

    /// <summary>Must be called when an object's preferred size may have changed, to update the layouts that depend on it.</summary>
    internal static void OnPreferredSizeChanged(StageObject thing)
    {
        if (running == 0 && (HasLayout(thing) || thing.Parent != null && HasLayout(thing.Parent)))
            stale.Add(thing);
    }

    internal static void OnChildrenChanged(StageObject parent)
    {
        if (running == 0 && HasLayout(parent))
            stale.Add(parent);
    }

    internal static void Run()
    {
        // Stop after 4 rounds, because two layout groups can keep changing each other's size.
        for (var turn = 0; stale.Count > 0 && turn < 4; turn++)
        {
            roots.Clear();
            foreach (var thing in stale)
            {
                if (!thing.Exists() || !thing.IsActiveInTree)
                    continue;
                var root = thing;
                while (root.Parent != null && HasLayout(root.Parent))
                    root = root.Parent;
                if (!roots.Contains(root))
                    roots.Add(root);
            }
            stale.Clear();
            foreach (var root in roots)
                ForceUpdate(root);
        }
        // Don't keep the objects of closed pages in memory.
        roots.Clear();
    }

    /// <summary>Returns an object's preferred size along an axis (0 for x, 1 for y), from its layout element, layout group or graphic.</summary>
    internal static float GetPreferredLength(StageObject thing, int axis)
    {
        var (best, most) = (0f, float.PositiveInfinity);
        foreach (var component in thing.Components)
        {
            if (!component.IsEnabled)
                continue;
            if (component is LayoutElement element)
            {
                if (element.Preferred[axis] >= 0)
                    return element.Preferred[axis];
                most = element.MaxSize[axis];
            }
            else if (component is LayoutGroup group)
                best = Math.Max(best, group.GetPreferredLength(axis));
            else if (component is Graphic graphic)
                best = Math.Max(best, graphic.GetPreferredSize(axis == 0 ? float.PositiveInfinity : thing.Size.X)[axis]);
        }
        return Math.Min(best, most);
    }

    static bool HasLayout(StageObject thing)
    {
        foreach (var component in thing.Components)
            if (component is LayoutGroup or SizeFitter && component.IsEnabled)
                return true;
        return false;
    }

    static void Arrange(StageObject thing, int axis)
    {
        if (!thing.IsActiveInTree)
            return;
        if (thing.Get<SizeFitter>() is { IsEnabled: true } fitter && fitter.Fits(axis))
        {
            var size = thing.Size;
            size[axis] = GetPreferredLength(thing, axis);
            thing.Size = size;
        }
        if (thing.Get<LayoutGroup>() is { IsEnabled: true } group)
            group.Arrange(axis);
        foreach (var child in thing.Children)
            Arrange(child, axis);
    }
}
