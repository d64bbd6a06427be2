using System.Collections;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Shows the menu while the toggle of its object is on, and the panel while it is off.</summary>
public sealed class SwitchPanels : Component
{
    public StageObject? Menu { get; set; }
    public StageObject? Panel { get; set; }

    public void OnToggleClick(bool isActive)
    {
        Menu?.SetActive(isActive);
        Panel?.SetActive(!isActive);
    }

    protected override void Created()
    {
        if (Get<ToggleImage>() is { } toggle)
            toggle.OnValueChanged += OnToggleClick;
    }
}

/// <summary>Empties a field as soon as somebody begins to write in it.</summary>
public sealed class FocusInputFields : Component
{
    protected override void Created()
    {
        if (Get<InputField>() is { } inputField)
            inputField.Focused += () => inputField.Value = "";
    }
}

/// <summary>Puts all that is drawn below its object on one sorting layer, at one order.</summary>
public sealed class SortLayerHelperScript : Stagehand
{
    Renderer[] renderers = [];
    string layerName = SortingLayers.Default;
    int layerValue;

    /// <summary>Does so by itself at the start.</summary>
    public bool autoSet { get; set; }

    public string LayerName
    {
        get => layerName;
        set
        {
            layerName = value;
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
        if (autoSet)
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
