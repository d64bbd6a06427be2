namespace Casolet.Widgets;

/// <summary>Shows one panel while the toggle on the same object is on, and another one while it is off.</summary>
public sealed class SwitchPanels : Component
{
    public StageObject? Menu { get; set; }
    public StageObject? Panel { get; set; }

    public void OnToggleClick(bool isActive)
    {
        Menu?.SetActive(isActive);
        Panel?.SetActive(!isActive);
    }

    protected override void Created() => Get<ToggleImage>()?.OnValueChanged += OnToggleClick;
}
