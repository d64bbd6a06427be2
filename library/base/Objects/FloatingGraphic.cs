using System.Collections;
using System.Numerics;

namespace Casolet.Base;

/// <summary>An object that can be dragged. When released, it moves to the nearest edge of its parent.</summary>
public sealed class FloatingGraphic : UpdatableComponent, IPointerDrag
{
    public event Action<StageObject>? OnAdhereLeft;
    public event Action<StageObject>? OnAdhereRight;
    public event Action<StageObject>? OnAdhereUp;
    public event Action<StageObject>? OnAdhereDown;
    public event Action<PointerEvent>? OnPotentialDrag;

    /// <summary>Offset from the edge that the object snaps to. One value per edge: left, top, right, bottom.</summary>
    public Vector4 offset { get; set; }

    protected override void Start() => AdhereEdge();

    void IPointerDrag.OnPotentialDrag(PointerEvent e) => OnPotentialDrag?.Invoke(e);

    public void OnDrag(PointerEvent e) => Object.AnchoredPosition += e.Delta / (Object.GetInParents<Canvas>()?.Root.ScaleFactor ?? 1);

    public void OnEndDrag(PointerEvent e) => AdhereEdge();

    public void AdhereEdge()
    {
        if (Object.Parent is not { HasRect: true } parent)
            return;
        var half = parent.Size / 2;
        var at = Object.AnchoredPosition;
        var (x, adheredX) = at.X <= 0 ? (-half.X + offset.X, OnAdhereLeft) : (half.X + offset.Z, OnAdhereRight);
        var (y, adheredY) = at.Y <= 0 ? (-half.Y + offset.W, OnAdhereDown) : (half.Y + offset.Y, OnAdhereUp);
        Run(Math.Abs(x - at.X) <= Math.Abs(y - at.Y) ? Move(at with { X = x }, adheredX) : Move(at with { Y = y }, adheredY));
    }

    IEnumerator Move(Vector2 to, Action<StageObject>? adhered)
    {
        yield return null;
        Object.AnchoredPosition = to;
        adhered?.Invoke(Object);
    }
}
