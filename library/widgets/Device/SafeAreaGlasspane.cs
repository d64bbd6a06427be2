/*
 * Turns the safe area into the anchors of its object, once on creation and then whenever the check
 * that Update runs each frame finds a different area.
 */
namespace Casolet.Widgets;

/// <summary>Fits a panel into the part of the screen that isn't covered by notches.</summary>
public sealed class SafeAreaGlasspane : UpdatableComponent
{
    const float MaxAspectRatio = 1.9f;

    Rect LastSafeArea;

    public bool ConformX { get; set; } = true;
    public bool ConformY { get; set; } = true;

    public void Refresh()
    {
        var area = SafeArea.Of(MaxAspectRatio);
        if (area == LastSafeArea)
            return;
        LastSafeArea = area;
        (Object.AnchorMin, Object.AnchorMax) = SafeArea.ToScreenFractions(area, ConformX, ConformY, Object);
    }

    protected override void Created()
    {
        if (Object.HasRect)
        {
            Refresh();
            return;
        }
        // The area is applied through the anchors of a UI rectangle, so an object without one is
        // destroyed.
        Log.Error($"Cannot apply safe area - no UI rectangle found on {Object.Name}");
        Object.Destroy();
    }

    protected override void Update() => Refresh();
}
