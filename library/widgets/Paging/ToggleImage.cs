using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Shows one of two pictures; a tap changes to the other.</summary>
public sealed class ToggleImage : Image, IPointerClick
{
    bool _IsOn;

    /// <summary>Told of each setting, also when nothing has changed.</summary>
    public event Action<bool>? OnValueChanged;

    public Sprite? OffSprite { get; set; }
    public Sprite? OnSprite { get; set; }

    public bool IsOn
    {
        get => _IsOn;
        set
        {
            _IsOn = value;
            OnValueChanged?.Invoke(value);
            ShowState();
        }
    }

    public void OnPointerClick(PointerEvent e) => IsOn = !IsOn;

    protected override void Enabled() => ShowState();

    protected override System.Collections.IEnumerator? Start()
    {
        ShowState();
        return null;
    }

    void ShowState() => Sprite = _IsOn ? OnSprite : OffSprite;
}
