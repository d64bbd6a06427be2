namespace Casolet.Widgets;

/// <summary>A toggle that shows one of two sprites. A tap switches it.</summary>
public sealed class ToggleImage : Image, IPointerClick
{
    bool _IsOn;

    /// <summary>Raised whenever <see cref="IsOn"/> is set, even if its value doesn't change.</summary>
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

    protected override void Start() => ShowState();

    void ShowState() => Sprite = _IsOn ? OnSprite : OffSprite;
}
