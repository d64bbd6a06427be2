using System.Numerics;
using System.Runtime.CompilerServices;
using static Casolet.Engine.TransformStore;

namespace Casolet.Engine;

// The rectangles of UI objects. Sizes and positions are in canvas units.
public sealed partial class StageObject
{
    public bool HasRect
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => (States[Slot] & State.HasRect) != 0;
    }

    /// <summary>Makes this a UI object by adding a rectangle. Does nothing if the object already has a rectangle.</summary>
    public StageObject EnsureRect()
    {
        if (HasRect)
            return this;
        ref var rect = ref Rects[Slot];
        var position = Local[Slot].Position;
        rect = new RectPose { AnchorMin = new(.5f), AnchorMax = new(.5f), Pivot = new(.5f) };
        States[Slot] |= State.HasRect;
        rect.AnchoredPosition = new Vector2(position.X, position.Y) - GetAnchorPoint(Slot, Parent);
        OnRectChanged();
        return this;
    }

    public Vector2 AnchorMin { get => Rects[Slot].AnchorMin; set => Set(ref Rects[Slot].AnchorMin, value); }
    public Vector2 AnchorMax { get => Rects[Slot].AnchorMax; set => Set(ref Rects[Slot].AnchorMax, value); }
    public Vector2 Pivot { get => Rects[Slot].Pivot; set => Set(ref Rects[Slot].Pivot, value); }
    public Vector2 AnchoredPosition { get => Rects[Slot].AnchoredPosition; set => Set(ref Rects[Slot].AnchoredPosition, value); }

    /// <summary>Size of the rectangle minus the distance between its anchors. Equals the size if both anchors are the same point.</summary>
    public Vector2 SizeDelta { get => Rects[Slot].SizeDelta; set => Set(ref Rects[Slot].SizeDelta, value); }

    public Vector2 Size
    {
        get
        {
            Refresh(this);
            return HasRect ? Rects[Slot].Size : default;
        }
        set => SizeDelta += value - Size;
    }

    /// <summary>The rectangle in the object's local coordinates, where the pivot is the origin.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            var corner = -Rects[Slot].Pivot * size;
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    /// <summary>Offset of the upper right corner from <see cref="AnchorMax"/>. Positive values point right and up.</summary>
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

    /// <summary>Offset of the lower left corner from <see cref="AnchorMin"/>. Positive values point right and up.</summary>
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

    /// <summary>Makes the rectangle fill its parent's rectangle, even if the parent is resized later.</summary>
    public void Fill()
    {
        EnsureRect();
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = Vector2.Zero;
        AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Writes the corners in world coordinates, in this order: bottom left, top left, top right, bottom right.</summary>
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
        OnRectChanged();
    }

    void OnRectChanged()
    {
        MarkMoved();
        LayoutUpdater.OnRectChanged(this);
    }
}
