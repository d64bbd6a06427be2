namespace Casolet.Engine;

/// <summary>Sorts this object and its descendants as a group: other objects are drawn behind or in front of all of them, never in between.</summary>
public sealed class SortingGroup : Component
{
    static int live;

    string sortingLayer = SortingLayers.Default;
    int orderInLayer;

    public string SortingLayer
    {
        get => sortingLayer;
        set => Set(ref sortingLayer, value);
    }

    public int OrderInLayer
    {
        get => orderInLayer;
        set => Set(ref orderInLayer, value);
    }

    /// <summary>Returns the outermost group that contains the object, or null.</summary>
    internal static SortingGroup? Above(StageObject thing)
    {
        if (live == 0)
            return null;
        SortingGroup? outermost = null;
        for (var at = thing; at != null; at = at.Parent)
            if (at.Get<SortingGroup>() is { IsActiveAndEnabled: true } group)
                outermost = group;
        return outermost;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Scene.OnOrderChanged(Object);
    }

    private protected override void OnEnabledCore()
    {
        live++;
        Scene.OnOrderChanged();
    }

    private protected override void OnDisabledCore()
    {
        live--;
        Scene.OnOrderChanged();
    }
}
