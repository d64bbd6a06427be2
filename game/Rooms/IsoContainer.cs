using System.Numerics;

namespace Casolet.Rooms;

/// <summary>One surface of a room, and the order in which what is there hides each other. Only what has moved is compared anew.</summary>
/// <param name="offset">Where the surface begins, from the room's back corner.</param>
public sealed class IsoContainer(IsoPlane.Type planeType, Vector2 offset)
{
    const int Farthest = 98;

    readonly List<PutItem> items = [];
    readonly HashSet<PutItem> moved = [];
    readonly Stack<PutItem> ready = new();
    bool needsSorting;

    public IsoPlane.Type PlaneType => planeType;
    public Vector2 Offset => offset;
    public IReadOnlyList<PutItem> Items => items;

    /// <summary>
    /// What is on the floor is drawn over what is on walls, and the right wall over the left one. Null on the same surface, where it
    /// depends on the things.
    /// </summary>
    internal bool? IsDrawnBefore(IsoContainer other) => planeType == other.PlaneType ? null : Nearness(planeType) > Nearness(other.PlaneType);

    static int Nearness(IsoPlane.Type plane) => plane switch { IsoPlane.Type.Ground => 2, IsoPlane.Type.RightWall => 1, _ => 0 };

    /// <summary>The thing has come here, or fills other cells than before.</summary>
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

    /// <summary>Gives each thing its depth: the smaller, the nearer. False if nothing has changed.</summary>
    internal bool CalculateDepth()
    {
        if (!needsSorting)
            return false;
        needsSorting = false;
        foreach (var item in moved)
            Compare(item);
        moved.Clear();
        foreach (var item in items)
            item.BehindCount = 0;
        foreach (var item in items)
            foreach (var front in item.FrontObjects)
                front.BehindCount++;
        foreach (var item in items)
            if (item.BehindCount == 0)
                ready.Push(item);
        for (var depth = Farthest; depth > Farthest - items.Count; depth--)
        {
            var item = ready.Count > 0 ? ready.Pop() : CutRing();
            (item.Depth, item.BehindCount) = (depth, 0);
            foreach (var front in item.FrontObjects)
                if (--front.BehindCount == 0)
                    ready.Push(front);
        }
        return true;
    }

    /// <summary>A plant on a shelf can reach into what hangs above it. If that closes a ring with others, any order will do for the two.</summary>
    PutItem CutRing() => items.Where(static item => item.BehindCount > 0)
        // What is only before a ring has its turn later: fewer wait for it.
        .OrderByDescending(CountWaiting)
        .ThenBy(item => items.Count(other => other.BehindCount > 0 && other.FrontObjects.Contains(item) && !other.Box.Enters(item.Box)))
        .First();

    /// <summary>How many have their turn only after that thing, itself included.</summary>
    static int CountWaiting(PutItem item)
    {
        var waiting = new List<PutItem> { item };
        for (var i = 0; i < waiting.Count; i++)
            foreach (var front in waiting[i].FrontObjects)
                if (front.BehindCount > 0 && !waiting.Contains(front))
                    waiting.Add(front);
        return waiting.Count;
    }

    void Compare(PutItem item)
    {
        Forget(item);
        foreach (var other in items)
            if (other != item && item.Box.Meets(other.Box))
            {
                var isBefore = item.Box.IsBefore(other.Box);
                (isBefore ? other : item).FrontObjects.Add(isBefore ? item : other);
            }
    }

    void Forget(PutItem item)
    {
        item.FrontObjects.Clear();
        foreach (var other in items)
            other.FrontObjects.Remove(item);
    }
}
