using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The smallest and the largest value of a range.</summary>
public readonly record struct MinMax(float min, float max)
{
    /// <summary>Ranges that only touch don't.</summary>
    public bool Overlaps(MinMax other) => max > other.min && other.max > min;
}

/// <summary>One surface of a room, and the order in which what is there hides each other.</summary>
public sealed class IsoContainer : Component
{
    const int Farthest = 98;

    public IsoPlane.Type planeType;

    /// <summary>Where the surface begins, from its object.</summary>
    public Vector2 offset;

    readonly List<IsoObjectBaseController> items = [];
    readonly Stack<IsoObjectBaseController> ready = new();

    public IReadOnlyList<IsoObjectBaseController> Items => items;

    public void Add(IsoObjectBaseController isoObject)
    {
        if (!items.Contains(isoObject))
            items.Add(isoObject);
    }

    public void Remove(IsoObjectBaseController isoObject) => items.Remove(isoObject);

    /// <summary>Gives each thing its depth: the smaller, the nearer.</summary>
    public void CalculateDepth()
    {
        items.Sort(planeType == IsoPlane.Type.Ground
            ? static (a, b) => a.Object.Position.Y.CompareTo(b.Object.Position.Y)
            : static (a, b) => b.Object.Position.Y.CompareTo(a.Object.Position.Y));
        foreach (var item in items)
        {
            item.frontObjects.Clear();
            item.behindCount = 0;
        }
        for (var i = 0; i < items.Count; i++)
            for (var j = i + 1; j < items.Count; j++)
                if (GetFront(items[i], items[j]) is { } front)
                {
                    (front == items[i] ? items[j] : items[i]).frontObjects.Add(front);
                    front.behindCount++;
                }
        foreach (var item in items)
            if (item.behindCount == 0)
                ready.Push(item);
        for (var depth = Farthest; ready.TryPop(out var item); depth--)
        {
            item.Object.Position = item.Object.Position with { Z = depth };
            foreach (var front in item.frontObjects)
                if (--front.behindCount == 0)
                    ready.Push(front);
        }
    }

    /// <summary>The one that hides the other; none when they are apart on the screen.</summary>
    internal static IsoObjectBaseController? GetFront(IsoObjectBaseController a, IsoObjectBaseController b)
    {
        // Carpets have an order of their own, below everything else.
        if (a.z < 0 != b.z < 0 || !a.isoXMinMax.Overlaps(b.isoXMinMax) || !a.isoYMinMax.Overlaps(b.isoYMinMax) || !a.isoHMinMax.Overlaps(b.isoHMinMax))
            return null;
        // A seat counts as high as the one on it, who is before it all the same.
        if (a.children.Contains(b) || b.children.Contains(a))
            return a.children.Contains(b) ? b : a;
        if (!a.v3dXMinMax.Overlaps(b.v3dXMinMax))
            return a.v3dXMinMax.min < b.v3dXMinMax.min ? a : b;
        if (!a.v3dYMinMax.Overlaps(b.v3dYMinMax))
            return a.v3dYMinMax.min < b.v3dYMinMax.min ? a : b;
        return a.v3dZMinMax.min > b.v3dZMinMax.min ? a : b;
    }
}
