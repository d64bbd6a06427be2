using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Casolet.Widgets;

public enum ScrollDir { Horizontal, Vertical, Grid }

/// <summary>Whether a grid has a fixed number of columns or rows, or as many columns as fit.</summary>
public enum GridConstraint { Flexible, FixedColumnCount, FixedRowCount }

/// <summary>
/// A list on a scroll view that creates objects only for the rows in view.
/// Rows that are scrolled out of view are reused for other data, without being deactivated.
/// </summary>
public partial class ScrollAdaptorBase : UpdatableComponent, IModelAndSystemUser
{
    public ScrollDir scrollDir;
    public float topSpace = 10;
    public float bottomSpace = 10;
    public float leftSpace = 10;
    public float rightSpace = 10;
    public float gapSpaceX = 10;
    public float gapSpaceY = 10;
    public GridConstraint constraint;
    /// <summary>Number of columns or rows, if <see cref="constraint"/> fixes it.</summary>
    public int constraintCount = 2;
    /// <summary>Alignment of the rows if they don't fill the list.</summary>
    public TextAlignment textAnchor;
    /// <summary>Template of a row, which needs a <see cref="ScrollListItem"/>.</summary>
    public Blueprint? itemBlueprint;
    public Image? maskClickGo;

    static readonly Vector2 hiddenPosition = new(-100000);
    static readonly List<string> names = [];

    readonly List<ScrollListItemModel> rows = [];
    readonly Dictionary<int, ScrollListItem> shown = [];
    readonly List<int> leaving = [];
    readonly Stack<ScrollListItem> parked = new();
    Vector2 cell;
    Vector3 scale;
    bool isDirty;
    bool isRebuilt;

    protected ScrollView? mScrollView { get; private set; }

    /// <summary>Initial data of the list. Derived classes fill it in <see cref="InitAllListItem"/>.</summary>
    protected List<ScrollItemDataBase> mDataArray { get; } = [];

    /// <summary>Raised every frame, after the list has been updated.</summary>
    public event Action? onUpdate;

    public int Count => rows.Count;

    protected Vector2 ItemSize => cell;

    /// <summary>The rows that currently exist as objects, because they are in view.</summary>
    public IReadOnlyCollection<ScrollListItem> ShownItems => shown.Values;

    protected override void Start()
    {
        mScrollView = Get<ScrollView>();
        if (mScrollView?.Content == null || itemBlueprint == null)
        {
            this.LogError($"{Object.Path} needs a scroll view with content on the same object, and a template for its rows");
            return;
        }
        if (scrollDir != ScrollDir.Grid)
            (mScrollView.Horizontal, mScrollView.Vertical) = (scrollDir == ScrollDir.Horizontal, scrollDir == ScrollDir.Vertical);
        var sample = ScrollListItemPools.GetPool(itemBlueprint).Get();
        (cell, scale) = (sample.Size, sample.LocalScale);
        ScrollListItemPools.GetPool(itemBlueprint).Recycle(sample);
        for (var index = 0; index < rows.Count; index++)
            rows[index] = new(rows[index].data, cell);
        InitAllListItem();
        AddRange(mDataArray);
        OnStart();
    }

    protected override void LateUpdate()
    {
        if (isDirty)
            Rebuild();
        Show();
        // Some rows change their size when they are shown. Lay them out again in the same frame.
        if (isResized && !isDirty)
            Show();
        if (isRebuilt)
        {
            isRebuilt = false;
            OnListRefresh();
        }
        onUpdate?.Invoke();
    }

    protected override void Destroyed()
    {
        foreach (var index in shown.Keys.OrderDescending().ToArray())
            RecycleItem(index);
        while (parked.TryPop(out var item))
        {
            if (!item.Exists())
                continue;
            item.OnListDestroyed();
            item.Leave();
            if (itemBlueprint == null || !ScrollListItemPools.GetPool(itemBlueprint).Recycle(item.Object))
                item.Object.Destroy();
        }
    }

    protected virtual void OnStart() { }

    protected virtual void InitAllListItem() { }

    /// <param name="isRefresh">True if the row shows new data.</param>
    protected virtual void OnItemRender(ScrollListItem item, bool isRefresh) => item.Refresh();

    protected virtual void OnRecycledItem(ScrollListItem item) => item.UnRegister();

    /// <summary>Called when the list shows its rows after its data has changed.</summary>
    protected virtual void OnListRefresh() { }

    protected virtual void OnRebuildContent() { }

    protected virtual void OnCleared() { }

    public void AddRange(IEnumerable<ScrollItemDataBase> items)
    {
        rows.AddRange(items.Select(item => new ScrollListItemModel(item, cell)));
        isDirty = true;
    }

    public void Add(ScrollItemDataBase item) => AddRange([item]);

    public void Insert(int index, ScrollItemDataBase item)
    {
        rows.Insert(index, new(item, cell));
        isDirty = true;
    }

    public void RemoveScrollItemData(ScrollItemDataBase item)
    {
        if (rows.FindIndex(row => Equals(row.data, item)) is >= 0 and var index)
            RemoveScrollItemData(index);
    }

    public void RemoveScrollItemData(int index)
    {
        rows.RemoveAt(index);
        isDirty = true;
    }

    public ScrollItemDataBase[] GetDatasCopy() => [.. rows.Select(static row => row.data)];

    public void ResetListData(IEnumerable<ScrollItemDataBase> items)
    {
        rows.Clear();
        AddRange(items);
    }

    public void Clear()
    {
        rows.Clear();
        isDirty = true;
        OnCleared();
    }

    public void MarkDirty() => isDirty = true;

    public void MarkDirty(TextAlignment alignment)
    {
        textAnchor = alignment;
        isDirty = true;
    }

    public void RefreshShowItems()
    {
        foreach (var item in shown.Values)
            item.RefreshItem();
    }

    /// <summary>Scrolls so that a row is at the start of the view, or as close as the end of the list allows.</summary>
    public void ScrollTo(int index)
    {
        if (mScrollView?.Content is not { } content || rows.Count == 0)
            return;
        if (isDirty)
            Rebuild();
        else if (isResized)
            LayOut(content);
        var hidden = Vector2.Max(content.Size - Viewport.Size, Vector2.Zero);
        var corner = GetItemTopLeft(Math.Clamp(index, 0, rows.Count - 1)) - new Vector2(leftSpace, topSpace);
        content.AnchoredPosition = IsHorizontal
            ? content.AnchoredPosition with { X = -Math.Clamp(corner.X, 0, hidden.X) }
            : content.AnchoredPosition with { Y = Math.Clamp(corner.Y, 0, hidden.Y) };
        mScrollView.Velocity = Vector2.Zero;
    }

    StageObject Viewport => mScrollView!.Viewport ?? mScrollView.Object;

    void Rebuild()
    {
        isDirty = false;
        isRebuilt = true;
        if (mScrollView?.Content is not { } content)
            return;
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0, 1);
        // Rows whose data hasn't changed keep their objects.
        foreach (var (index, item) in shown)
            if (index >= rows.Count || !Equals(rows[index].data, item.data))
                leaving.Add(index);
        RecycleLeavingItems();
        LayOut(content);
        OnRebuildContent();
    }

    void Show()
    {
        if (mScrollView?.Content is not { } content || rows.Count == 0)
            return;
        if (isResized || window != Viewport.Size)
            LayOut(content);
        var (first, last) = GetVisibleRange(content);
        foreach (var index in shown.Keys)
            if (index < first || index > last)
                leaving.Add(index);
        RecycleLeavingItems();
        for (var index = first; index <= last; index++)
            if (!shown.ContainsKey(index))
                Render(index, content);
    }

    void Render(int index, StageObject content)
    {
        if (!TryGetFreeItem(content, out var item))
            return;
        var row = item.Object;
        row.Name = GetItemName(index);
        row.LocalScale = scale;
        (item.index, item.data) = (index, rows[index].data);
        item.Take(rows[index].Size);
        item.MoveTo(GetCenter(index));
        shown[index] = item;
        OnItemRender(item, isRefresh: true);
    }

    bool TryGetFreeItem(StageObject content, [NotNullWhen(true)] out ScrollListItem? item)
    {
        while (parked.TryPop(out item))
            if (item.Exists())
                return true;
        var row = ScrollListItemPools.GetPool(itemBlueprint!).Get();
        item = row.Get<ScrollListItem>();
        if (item == null)
        {
            this.LogError($"The template {itemBlueprint!.Name} has no {nameof(ScrollListItem)}");
            row.Destroy();
            return false;
        }
        row.SetParent(content, keepWorldPose: false);
        (row.AnchorMin, row.AnchorMax, row.Pivot) = (new(0, 1), new(0, 1), new(.5f));
        row.SetActive(true);
        item.Join(this);
        return true;
    }

    // Cached, so that scrolling doesn't allocate strings.
    static string GetItemName(int index)
    {
        while (names.Count <= index)
            names.Add($"item_{names.Count}");
        return names[index];
    }

    void RecycleLeavingItems()
    {
        foreach (var index in leaving)
            RecycleItem(index);
        leaving.Clear();
    }

    /// <summary>Moves a row out of view until it is reused. It stays active, so that a drag that started on it isn't interrupted.</summary>
    void RecycleItem(int index)
    {
        if (!shown.Remove(index, out var item) || !item.Exists())
            return;
        OnRecycledItem(item);
        item.data = null;
        item.MoveTo(hiddenPosition);
        parked.Push(item);
    }
}
