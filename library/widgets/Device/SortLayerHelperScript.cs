using System.Collections;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Puts all that is drawn below its object on one sorting layer, at one order.</summary>
public sealed class SortLayerHelperScript : Stagehand
{
    Renderer[] renderers = [];
    string layerName = SortingLayers.Default;
    int layerValue;
    bool isNamed;

    /// <summary>Does so by itself at the start.</summary>
    public bool autoSet { get; set; }

    public string LayerName
    {
        get => layerName;
        set
        {
            (layerName, isNamed) = (value, true);
            // A template names it before there is an object.
            if (Object != null)
                Collect();
        }
    }

    public int LayerValue
    {
        get => layerValue;
        set
        {
            layerValue = value;
            Apply();
        }
    }

    protected override void Created()
    {
        if (autoSet || isNamed)
            Collect();
    }

    protected override IEnumerator? Start()
    {
        Created();
        return null;
    }

    void Collect()
    {
        renderers = [.. Object.GetAllBelow<Renderer>()];
        Apply();
    }

    void Apply()
    {
        foreach (var renderer in renderers)
            (renderer.SortingLayer, renderer.OrderInLayer) = (layerName, layerValue);
    }
}
