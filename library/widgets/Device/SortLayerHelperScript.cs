namespace Casolet.Widgets;

/// <summary>Sets the sorting layer and order of all renderers on its object and the object's children.</summary>
public sealed class SortLayerHelperScript : UpdatableComponent
{
    Renderer[] renderers = [];

    /// <summary>Whether to apply the values when the object is created, and not only when <see cref="LayerName"/> is set.</summary>
    public bool autoSet { get; set; }

    public string LayerName
    {
        get;
        set
        {
            field = value;
            // Templates set this property before the component belongs to an object.
            if (Object != null)
                Collect();
        }
    } = SortingLayers.Default;

    public int LayerValue
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    protected override void Created()
    {
        if (autoSet)
            Collect();
    }

    protected override void Start() => Created();

    void Collect()
    {
        renderers = [.. Object.GetAllInChildren<Renderer>()];
        Apply();
    }

    void Apply()
    {
        foreach (var renderer in renderers)
            (renderer.SortingLayer, renderer.OrderInLayer) = (LayerName, LayerValue);
    }
}
