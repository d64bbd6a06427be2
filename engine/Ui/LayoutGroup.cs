using System.Numerics;

namespace Casolet.Engine;

/// <summary>Sets the size of an object in a layout group. Without this component, the size depends on the object's content.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>The preferred size. Negative values stand for the size of the content.</summary>
    public Vector2 Preferred { get; set; } = new(-1);

    /// <summary>Upper limit for the size of the content.</summary>
    public Vector2 MaxSize { get; set; } = new(float.PositiveInfinity);

    /// <summary>The object's share of the remaining space, relative to the shares of its siblings. 0 for none.</summary>
    public Vector2 Flexible { get; set; }

    /// <summary>Whether layout groups ignore this object, so that it keeps its position and size.</summary>
    public bool IsIgnored { get; set; }
}

/// <summary>Resizes its object to the preferred size of the content.</summary>
public sealed class SizeFitter : Component
{
    public bool FitsWidth { get; set; }
    public bool FitsHeight { get; set; }

    internal bool Fits(int axis) => axis == 0 ? FitsWidth : FitsHeight;

    protected internal override void Enabled() => LayoutUpdater.OnChildrenChanged(Object);
}

/// <summary>Base class of components that arrange the active children of their object.</summary>
public abstract class LayoutGroup : Component
{
    /// <summary>Space between the edges and the children: left, bottom, right, top.</summary>
    public Vector4 Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children are placed if they don't fill the object.</summary>
    public TextAlignment Alignment { get; set => Set(ref field, value); }

    protected IEnumerable<StageObject> Items =>
        Object.Children.Where(static child => child.IsActive && child.HasRect && child.Get<LayoutElement>() is not { IsIgnored: true });

    internal abstract float GetPreferredLength(int axis);

    internal abstract void Arrange(int axis);

    protected internal override void Enabled() => LayoutUpdater.OnChildrenChanged(Object);

    protected float GetTotalPadding(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    /// <summary>Returns the alignment along an axis: 0 for left or top, 0.5 for the center, 1 for right or bottom.</summary>
    protected float GetAlignment(int axis) => (axis == 0 ? (int)Alignment % 3 : (int)Alignment / 3) / 2f;

    /// <summary>Sets the position and size of a child along an axis.</summary>
    /// <param name="from">Distance from the left or top edge.</param>
    protected void Put(StageObject child, int axis, float from, float length)
    {
        var (min, max) = (child.AnchorMin, child.AnchorMax);
        min[axis] = max[axis] = axis;
        child.AnchorMin = min;
        child.AnchorMax = max;
        var size = child.SizeDelta;
        size[axis] = length;
        child.SizeDelta = size;
        var scaled = length * child.LocalScale[axis];
        var at = child.AnchoredPosition;
        at[axis] = axis == 0 ? from + scaled * child.Pivot.X : -from - scaled * (1 - child.Pivot.Y);
        child.AnchoredPosition = at;
    }

    protected void Set<T>(ref T field, T value)
    {
        if (TryChange(ref field, value) && WasCreated)
            LayoutUpdater.OnChildrenChanged(Object);
    }
}

/// <summary>Arranges the children in a row or a column.</summary>
/// <param name="mainAxis">The main axis: 0 for a row, 1 for a column.</param>
public abstract class LineLayout(int mainAxis) : LayoutGroup
{
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Whether to set the width of the children. Otherwise, they keep their own width.</summary>
    public bool ControlsWidth { get; set => Set(ref field, value); }

    public bool ControlsHeight { get; set => Set(ref field, value); }

    bool Controls(int axis) => axis == 0 ? ControlsWidth : ControlsHeight;

    internal override float GetPreferredLength(int axis)
    {
        var total = 0f;
        foreach (var child in Items)
        {
            var length = GetChildLength(child, axis);
            total = axis == mainAxis ? total + length + Spacing : Math.Max(total, length);
        }
        return Math.Max(total - (axis == mainAxis && total > 0 ? Spacing : 0), 0) + GetTotalPadding(axis);
    }

    internal override void Arrange(int axis)
    {
        var start = axis == 0 ? Padding.X : Padding.W;
        var room = Object.Size[axis] - GetTotalPadding(axis);
        if (axis != mainAxis)
        {
            foreach (var child in Items)
            {
                var length = Controls(axis) ? room : child.Size[axis];
                Put(child, axis, start + (room - length * child.LocalScale[axis]) * GetAlignment(axis), length);
            }
            return;
        }
        var left = room - (GetPreferredLength(axis) - GetTotalPadding(axis));
        var shares = Controls(axis) ? Items.Sum(child => child.Get<LayoutElement>()?.Flexible[axis] ?? 0) : 0;
        var at = start + (shares > 0 ? 0 : left * GetAlignment(axis));
        foreach (var child in Items)
        {
            var length = GetChildLength(child, axis) / child.LocalScale[axis];
            if (shares > 0 && left > 0)
                length += left * (child.Get<LayoutElement>()?.Flexible[axis] ?? 0) / shares;
            Put(child, axis, at, length);
            at += length * child.LocalScale[axis] + Spacing;
        }
    }

    float GetChildLength(StageObject child, int axis) =>
        (Controls(axis) ? LayoutUpdater.GetPreferredLength(child, axis) : child.Size[axis]) * child.LocalScale[axis];
}

public sealed class HorizontalLayout() : LineLayout(0);

public sealed class VerticalLayout() : LineLayout(1);

/// <summary>Arranges the children in cells of equal size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Number of columns. 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    int ColumnCount =>
        Columns > 0 ? Columns : Math.Max(1, (int)((Object.Size.X - GetTotalPadding(0) + Spacing.X + 0.001f) / (CellSize.X + Spacing.X)));

    internal override float GetPreferredLength(int axis) => GetLength(axis, Columns > 0 || axis == 1 ? ColumnCount : int.MaxValue);

    internal override void Arrange(int axis)
    {
        var across = ColumnCount;
        var left = Object.Size[axis] - GetLength(axis, across);
        var start = (axis == 0 ? Padding.X : Padding.W) + Math.Max(left, 0) * GetAlignment(axis);
        var index = 0;
        foreach (var child in Items)
        {
            var cell = axis == 0 ? index % across : index / across;
            Put(child, axis, start + cell * (CellSize[axis] + Spacing[axis]), CellSize[axis]);
            index++;
        }
    }

    // Returns the width (axis 0) or height (axis 1) of the whole grid, including its padding, if a row has up to "across" cells.
    float GetLength(int axis, int across)
    {
        var count = Items.Count();
        var cells = axis == 0 ? Math.Min(count, across) : (count + across - 1) / across;
        return Math.Max(cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis], 0) + GetTotalPadding(axis);
    }
}
