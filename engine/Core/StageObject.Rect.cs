using System.Numerics;
using static Casolet.Engine.TransformStore;

namespace Casolet.Engine;

// The rectangle of interface objects. Sizes and positions are in canvas units and right whenever they are read.
public sealed partial class StageObject
{
    public bool IsRect => (States[Slot] & State.IsRect) != 0;

    /// <summary>Makes this an interface object: centred on its parent's middle, without a size yet.</summary>
    public StageObject MakeRect()
    {
        if (IsRect)
            return this;
        ref var rect = ref Rects[Slot];
        var position = Local[Slot].Position;
        rect = new RectPose { AnchorMin = new(.5f), AnchorMax = new(.5f), Pivot = new(.5f) };
        States[Slot] |= State.IsRect;
        rect.AnchoredPosition = new Vector2(position.X, position.Y) - AnchorPoint(Slot, Parent);
        RectChanged();
        return this;
    }

    public Vector2 AnchorMin { get => Rects[Slot].AnchorMin; set => Set(ref Rects[Slot].AnchorMin, value); }
    public Vector2 AnchorMax { get => Rects[Slot].AnchorMax; set => Set(ref Rects[Slot].AnchorMax, value); }
    public Vector2 Pivot { get => Rects[Slot].Pivot; set => Set(ref Rects[Slot].Pivot, value); }
    public Vector2 AnchoredPosition { get => Rects[Slot].AnchoredPosition; set => Set(ref Rects[Slot].AnchoredPosition, value); }

    /// <summary>The size beyond that of the anchors; the whole size when both anchors are one point.</summary>
    public Vector2 SizeDelta { get => Rects[Slot].SizeDelta; set => Set(ref Rects[Slot].SizeDelta, value); }

    public Vector2 Size
    {
        get
        {
            Refresh(this);
            return IsRect ? Rects[Slot].Size : default;
        }
        set => SizeDelta += value - Size;
    }

    /// <summary>The rectangle in the object's own space: its pivot is the origin.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            var corner = -Rects[Slot].Pivot * size;
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    /// <summary>The distance of the upper right corner from its anchor, to the right and up.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set
        {
            var grown = value - OffsetMax;
            SizeDelta += grown;
            AnchoredPosition += grown * Pivot;
        }
    }

    /// <summary>The distance of the lower left corner from its anchor, to the right and up.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set
        {
            var shrunk = value - OffsetMin;
            SizeDelta -= shrunk;
            AnchoredPosition += shrunk * (Vector2.One - Pivot);
        }
    }

    /// <summary>Fills the parent's rectangle, whatever its size.</summary>
    public void Fill()
    {
        MakeRect();
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = Vector2.Zero;
        AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new Vector3(rect.X, rect.Y, 0));
        corners[1] = ToWorld(new Vector3(rect.X, rect.Top, 0));
        corners[2] = ToWorld(new Vector3(rect.Right, rect.Top, 0));
        corners[3] = ToWorld(new Vector3(rect.Right, rect.Y, 0));
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        RectChanged();
    }

    void RectChanged()
    {
        MarkMoved();
        Layouts.RectChanged(this);
    }
}
