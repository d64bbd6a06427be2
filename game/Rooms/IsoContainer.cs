namespace Casolet.Rooms;

/// <summary>Sorts the items on one surface of a room by depth. Only items that have moved are compared again.</summary>
/// <param name="offset">The surface's position, relative to the room's back corner.</param>
public sealed class IsoContainer(IsoPlane.Type planeType, Vector2 offset)
{
    const int BackmostItemDepth = 98;

    readonly List<PutItem> items = [];
    readonly HashSet<PutItem> moved = [];
    readonly Stack<PutItem> ready = new();
    bool needsSorting;

    public IsoPlane.Type PlaneType => planeType;
    public Vector2 Offset => offset;

    /// <summary>
    /// Whether this surface is drawn in front of the other one. The floor is in front of both walls, and the right wall in front of the left one.
    /// Null if it is the same surface, where the order depends on the items.
    /// </summary>
    internal bool? IsInFrontOf(IsoContainer other) => planeType == other.PlaneType ? null : GetDrawOrder(planeType) > GetDrawOrder(other.PlaneType);

    static int GetDrawOrder(IsoPlane.Type plane) => plane switch { IsoPlane.Type.Ground => 2, IsoPlane.Type.RightWall => 1, _ => 0 };

    /// <summary>Adds an item to this surface, or marks it as moved, so that the drawing order is calculated again.</summary>
    internal void Refresh(PutItem item)
    {
        if (!items.Contains(item))
            items.Add(item);
        moved.Add(item);
        needsSorting = true;
    }

    internal void Remove(PutItem item)
    {
        if (!items.Remove(item))
            return;
        moved.Remove(item);
        Forget(item);
        needsSorting = true;
    }

    /// <summary>Sets the depth of each item. Items with a smaller depth are nearer to the viewer. Returns false if nothing has changed.</summary>
    internal bool CalculateDepth()
    {
        if (!needsSorting)
            return false;
        needsSorting = false;
        foreach (var item in moved)
            Compare(item);
        moved.Clear();
        foreach (var item in items)
            item.ItemsBehindCount = 0;
        foreach (var item in items)
            foreach (var front in item.ItemsInFront)
                front.ItemsBehindCount++;
        foreach (var item in items)
            if (item.ItemsBehindCount == 0)
                ready.Push(item);
        for (var depth = BackmostItemDepth; depth > BackmostItemDepth - items.Count; depth--)
        {
            var item = ready.Count > 0 ? ready.Pop() : BreakCycle();
            (item.Depth, item.ItemsBehindCount) = (depth, 0);
            foreach (var front in item.ItemsInFront)
                if (--front.ItemsBehindCount == 0)
                    ready.Push(front);
        }
        return true;
    }

    /// <summary>Chooses the next item to draw if every remaining item has another one behind it.</summary>
    PutItem BreakCycle() => items.Where(static item => item.ItemsBehindCount > 0).MaxBy(CountDependents)!;

    /// <summary>Counts this item and all items that are directly or indirectly in front of it. Ignores items whose depth is already set.</summary>
    static int CountDependents(PutItem item)
    {
        var waiting = new List<PutItem> { item };
        for (var i = 0; i < waiting.Count; i++)
            foreach (var front in waiting[i].ItemsInFront)
                if (front.ItemsBehindCount > 0 && !waiting.Contains(front))
                    waiting.Add(front);
        return waiting.Count;
    }

    void Compare(PutItem item)
    {
        Forget(item);
        foreach (var other in items)
            if (other != item && item.Box.OverlapsOnScreen(other.Box))
            {
                var isBefore = item.Box.IsInFrontOf(other.Box);
                (isBefore ? other : item).ItemsInFront.Add(isBefore ? item : other);
            }
    }

    void Forget(PutItem item)
    {
        item.ItemsInFront.Clear();
        foreach (var other in items)
            other.ItemsInFront.Remove(item);
    }
}
