using System.Numerics;

namespace Casolet.Engine;

/// <summary>Says by hand what an object would like to be.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>Below 0 leaves the question to what the object shows.</summary>
    public Vector2 Preferred { get; set; } = new(-1);

    /// <summary>Whatever it would like, it takes no more.</summary>
    public Vector2 Most { get; set; } = new(float.PositiveInfinity);

    /// <summary>Its share of the room that is left.</summary>
    public Vector2 Flexible { get; set; }

    /// <summary>Stays where it is, whatever the layout around it does.</summary>
    public bool IsIgnored { get; set; }
}

/// <summary>Takes on the size that its content would like.</summary>
public sealed class SizeFitter : Component
{
    public bool FitsWidth { get; set; }
    public bool FitsHeight { get; set; }

    internal bool Fits(int axis) => axis == 0 ? FitsWidth : FitsHeight;

    protected internal override void Enabled() => Layouts.ChildrenChanged(Object);
}

/// <summary>Puts the active children of an object in their places.</summary>
public abstract class LayoutGroup : Component
{
    Vector4 padding;
    TextAlignment alignment;

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children lie when room is left.</summary>
    public TextAlignment Alignment { get => alignment; set => Set(ref alignment, value); }

    protected IEnumerable<StageObject> Items =>
        Object.Children.Where(static child => child.IsActive && child.IsRect && child.Get<LayoutElement>() is not { IsIgnored: true });

    internal abstract float Preferred(int axis);

    internal abstract void Arrange(int axis);

    protected internal override void Enabled() => Layouts.ChildrenChanged(Object);

    protected float PaddingOf(int axis) => axis == 0 ? padding.X + padding.Z : padding.Y + padding.W;

    /// <summary>From 0, the left or top, to 1.</summary>
    protected float Align(int axis) => (axis == 0 ? (int)alignment % 3 : (int)alignment / 3) / 2f;

    /// <summary>Places a child by its distance from the left or from the top.</summary>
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
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (WasCreated)
            Layouts.ChildrenChanged(Object);
    }
}

/// <summary>A row or a column.</summary>
public abstract class LineLayout(int along) : LayoutGroup
{
    float spacing;
    bool controlsWidth;
    bool controlsHeight;

    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Gives the children the width that they would like, or in a column the whole width.</summary>
    public bool ControlsWidth { get => controlsWidth; set => Set(ref controlsWidth, value); }

    public bool ControlsHeight { get => controlsHeight; set => Set(ref controlsHeight, value); }

    bool Controls(int axis) => axis == 0 ? controlsWidth : controlsHeight;

    internal override float Preferred(int axis)
    {
        var total = 0f;
        foreach (var child in Items)
        {
            var length = LengthOf(child, axis);
            total = axis == along ? total + length + spacing : Math.Max(total, length);
        }
        return Math.Max(total - (axis == along && total > 0 ? spacing : 0), 0) + PaddingOf(axis);
    }

    internal override void Arrange(int axis)
    {
        var start = axis == 0 ? Padding.X : Padding.W;
        var room = Object.Size[axis] - PaddingOf(axis);
        if (axis != along)
        {
            foreach (var child in Items)
            {
                var length = Controls(axis) ? room : child.Size[axis];
                Put(child, axis, start + (room - length * child.LocalScale[axis]) * Align(axis), length);
            }
            return;
        }
        var left = room - (Preferred(axis) - PaddingOf(axis));
        var shares = Controls(axis) ? Items.Sum(child => child.Get<LayoutElement>()?.Flexible[axis] ?? 0) : 0;
        var at = start + (shares > 0 ? 0 : left * Align(axis));
        foreach (var child in Items)
        {
            var length = LengthOf(child, axis) / child.LocalScale[axis];
            if (shares > 0 && left > 0)
                length += left * (child.Get<LayoutElement>()?.Flexible[axis] ?? 0) / shares;
            Put(child, axis, at, length);
            at += length * child.LocalScale[axis] + spacing;
        }
    }

    float LengthOf(StageObject child, int axis) => (Controls(axis) ? Layouts.Preferred(child, axis) : child.Size[axis]) * child.LocalScale[axis];
}

public sealed class HorizontalLayout() : LineLayout(0);

public sealed class VerticalLayout() : LineLayout(1);

/// <summary>Cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(100);
    Vector2 spacing;
    int columns;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>0 takes as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    int ColumnCount => columns > 0 ? columns : Math.Max(1, (int)((Object.Size.X - PaddingOf(0) + spacing.X + 0.001f) / (cellSize.X + spacing.X)));

    internal override float Preferred(int axis)
    {
        var count = Items.Count();
        var across = columns > 0 || axis == 1 ? ColumnCount : count;
        var cells = axis == 0 ? Math.Min(count, across) : (count + across - 1) / across;
        return Math.Max(cells * (cellSize[axis] + spacing[axis]) - spacing[axis], 0) + PaddingOf(axis);
    }

    internal override void Arrange(int axis)
    {
        var across = ColumnCount;
        var left = Object.Size[axis] - PaddingOf(axis) - (Preferred(axis) - PaddingOf(axis));
        var start = (axis == 0 ? Padding.X : Padding.W) + Math.Max(left, 0) * Align(axis);
        var index = 0;
        foreach (var child in Items)
        {
            var cell = axis == 0 ? index % across : index / across;
            Put(child, axis, start + cell * (cellSize[axis] + spacing[axis]), cellSize[axis]);
            index++;
        }
    }
}
