using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Adjusts the height of a list to the size of the screen, so that the list always ends at a marker at the bottom.</summary>
public sealed class ViewRectBottomLineAtScreenBottomController : BaseStagehandBehaviourController
{
    const float MinListHeight = 100;

    public StageObject? leftDownPos;
    public StageObject? viewPoint;

    float changeHeight;
    Canvas? parentCanvas;

    protected override void Enabled()
    {
        this.RegisterEvent<RefreshViewportHeight>(_ => UpdateViewportHeight()).DisposeWhenDisabled(this);
        this.RegisterEvent<ChangeRefreshViewportHeight>(change => ChangeViewHeight(change.height)).DisposeWhenDisabled(this);
    }

    public void ChangeViewHeight(float height) => changeHeight = height;

    public void UpdateViewportHeight()
    {
        if (viewPoint == null || leftDownPos == null || !parentCanvas.Exists() && (parentCanvas = viewPoint.GetInParents<Canvas>()) == null)
            return;
        var canvas = parentCanvas.Object;
        var height = CalculateAdaptiveHeight(GetTopEdge(viewPoint, canvas), canvas.ToLocal(leftDownPos.Position).Y, canvas.Size.Y);
        viewPoint.Size = viewPoint.Size with { Y = height + changeHeight };
    }

    /// <summary>Returns the height of a list with the given edges. It is at least 100, and at most the height of the canvas.</summary>
    public static float CalculateAdaptiveHeight(float top, float bottom, float canvasHeight) =>
        Math.Min(Math.Max(Math.Abs(top - bottom), MinListHeight), canvasHeight);

    /// <summary>Returns the upper edge of an object, in local coordinates of the canvas.</summary>
    internal static float GetTopEdge(StageObject rect, StageObject canvas) =>
        canvas.ToLocal(rect.ToWorld(new Vector3(rect.Rect.X, rect.Rect.Top, 0))).Y;
}
