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

    /// <summary>In cells, along its two axes.</summary>
    public int length;
    public int width;

    readonly List<IsoObjectBaseController> items = [];
    readonly Stack<IsoObjectBaseController> ready = new();

    IsoCoordinate height;

    public IReadOnlyList<IsoObjectBaseController> Items => items;

    protected override void Created() => UpdateCoordinate();

    /// <summary>To be called after the room has moved.</summary>
    public void UpdateCoordinate()
    {
        var (world, at) = (IsoWorld.data, Object.Position);
        var axis = (planeType switch
        {
            IsoPlane.Type.Ground => world.ground,
            IsoPlane.Type.RightWall => world.rightWall,
            IsoPlane.Type.LeftWall => world.leftWall,
            _ => throw new InvalidDataException($"{Object.Path}: there is no plane {planeType}"),
        }).hAxis;
        var cell = planeType == IsoPlane.Type.Ground ? world.cellHeight : world.cellHypotenuse;
        height = new(new Vector2(at.X, at.Y) + offset + axis.projection * cell * (length + width) / 2, axis);
    }

    /// <summary>How far along the surface's third axis a point of the world lies.</summary>
    public float HeightOf(Vector2 point) => height.Measure(point);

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
        if (!a.isoXMinMax.Overlaps(b.isoXMinMax) || !a.isoYMinMax.Overlaps(b.isoYMinMax) || !a.isoHMinMax.Overlaps(b.isoHMinMax))
            return null;
        // A seat counts as high as the one on it, who is before it all the same.
        if (a.children.Contains(b) || b.children.Contains(a))
            return a.children.Contains(b) ? b : a;
        if (!a.v3dXMinMax.Overlaps(b.v3dXMinMax))
            return a.v3dXMinMax.min < b.v3dXMinMax.min ? a : b;
        if (!a.v3dYMinMax.Overlaps(b.v3dYMinMax))
            return a.v3dYMinMax.min < b.v3dYMinMax.min ? a : b;
        return a.z > b.z ? a : b;
    }
}
