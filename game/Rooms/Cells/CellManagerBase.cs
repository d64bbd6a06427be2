using System.Runtime.InteropServices;

namespace Casolet.Rooms;

/// <summary>The grid of cells on a floor, a wall or the top of an item. Knows the position of each cell, and whether it is occupied.</summary>
/// <param name="origin">World position of the first cell's anchor, which is one of the cell's corners.</param>
public abstract class CellManagerBase(int sizeX, int sizeY, Vector2 origin)
{
    /// <summary>Maximum distance at which a dropped item snaps to a free place, in cells. Helps to place items at walls and on shelves.</summary>
    const int MaxSnapDistance = 4;

    /// <summary>
    /// Maximum distance between the grid and the middle of a dropped item, in cells. Within this distance, the item is moved onto the grid.
    /// </summary>
    const int MaxOvershoot = 12;

    static readonly List<Vector2Int> spots = [];
    static int[] runs = [];

    readonly bool[] used = new bool[sizeX * sizeY];

    /// <summary>Where the items on this grid are, for example on the floor or on the left wall.</summary>
    protected abstract NowState State { get; }

    /// <summary>The area that items can use: its first cell, and its end (exclusive).</summary>
    protected virtual (Vector2Int First, Vector2Int End) UsableArea => (default, new(sizeX, sizeY));

    /// <summary>The offset from a cell's anchor, which is one of its corners, to its center.</summary>
    public Vector2 AnchorToCenter => GetCellCenter(default) - GetCellAnchor(default);

    /// <summary>Returns the cell at this column and row, or an empty value outside of the grid.</summary>
    public CellInfo GetCell(Vector2Int pos)
    {
        if (Contains(pos))
            return new CellInfo(origin + GetCellAnchor(pos), origin + GetCellCenter(pos), used[Slot(pos.X, pos.Y)]);
        if (pos.X >= sizeX || pos.Y >= sizeY)
            Log.Error("[格子]获取格子失败，超出范围");
        return default;
    }

    /// <summary>For developers: creates a mesh that shows where a room has free space.</summary>
    public Mesh CreatCellGo()
    {
        const float gap = .9f;
        var (first, end) = UsableArea;
        var corners = new List<Vertex>();
        var triangles = new List<ushort>();
        for (var x = first.X; x < end.X; x++)
            for (var y = first.Y; y < end.Y; y++)
            {
                var cell = GetCell(new(x, y));
                var color = (Color32)((cell.IsUsed ? GameConst.InteractionRed : GameConst.InteractionGreen) with { A = .35f });
                var at = (ushort)corners.Count;
                foreach (var corner in (Vector2[])[
                    new(-GameConst.Parameter2, 0), new(0, GameConst.Parameter1), new(GameConst.Parameter2, 0), new(0, -GameConst.Parameter1)])
                    corners.Add(new(cell.Center + corner * gap, default, color));
                triangles.AddRange([at, (ushort)(at + 1), (ushort)(at + 2), at, (ushort)(at + 2), (ushort)(at + 3)]);
            }
        var mesh = new Mesh { Name = $"{State}" };
        mesh.Set([.. corners], [.. triangles]);
        return mesh;
    }

    /// <summary>Returns the index of the cell at a world position. It can be outside the grid.</summary>
    public Vector2Int IndexOf(Vector2 worldPos) => GetIndexAtOffset(worldPos - origin);

    public void SetUsed(int x, int y, int length, int wide, bool isUsed)
    {
        for (var i = Math.Max(x, 0); i < Math.Min(x + length, sizeX); i++)
            for (var j = Math.Max(y, 0); j < Math.Min(y + wide, sizeY); j++)
                used[Slot(i, j)] = isUsed;
    }

    /// <summary>Returns whether all cells of a place are inside the grid and free.</summary>
    public bool CheckIsCanPutItem(in PutItemData data)
    {
        for (var x = data.IndexX; x < data.IndexX + data.Length; x++)
            for (var y = data.IndexY; y < data.IndexY + data.Wide; y++)
                if (!Contains(new(x, y)) || used[Slot(x, y)])
                    return false;
        return true;
    }

    /// <summary>Returns where the item would be if it were put on this cell. CanPut is false if it doesn't fit.</summary>
    public PutItemData TryPutDownItem(PutItem item, Vector2Int cell) =>
        TryPutDownItemByLengthAndWide(item.Place.Length, item.Place.Wide, cell) with { Degree = item.Place.Degree };

    /// <summary>Returns the place that an item would get if it were dropped at a world position. Uses a free place nearby if necessary.</summary>
    public PutItemData TryPutDownItem(PutItem item, Vector2 point)
    {
        var (x, y) = MoveInside(IndexOf(point), item.Place);
        var place = SeekCanPutDownCell(item, x, y);
        return SquaredDistance(place.IndexX - x, place.IndexY - y) > MaxSnapDistance * MaxSnapDistance ? default : place;
    }

    /// <summary>Returns the place of the given size that starts at the given cell. CanPut is false if the place isn't free.</summary>
    public PutItemData TryPutDownItemByLengthAndWide(int length, int wide, Vector2Int index)
    {
        if (GetCell(index) is not { IsInit: true } cell)
            return default;
        var place = new PutItemData
        {
            IndexX = index.X,
            IndexY = index.Y,
            Length = length,
            Wide = wide,
            PutPos = cell.AnchorPos,
            NowState = State,
        };
        return place with { CanPut = CheckIsCanPutItem(place) };
    }

    /// <summary>Returns the free place for an item that is nearest to a cell. CanPut is false if there is none.</summary>
    public PutItemData SeekCanPutDownCell(PutItem item, int x, int y) =>
        SeekCanPutDownCell(item.Place.Length, item.Place.Wide, x, y) with { Degree = item.Place.Degree };

    /// <summary>Returns the free place of this size that is nearest to a cell. CanPut is false if there is none.</summary>
    public PutItemData SeekCanPutDownCell(int length, int wide, int bubbleX, int bubbleY)
    {
        CollectFreeSpots(length, wide);
        return spots.Count == 0
            ? default
            : TryPutDownItemByLengthAndWide(length, wide, spots.MinBy(spot => SquaredDistance(spot.X - bubbleX, spot.Y - bubbleY)));
    }

    /// <summary>Returns a random one of the free places of this size with the lowest cost. CanPut is false if there is none.</summary>
    public PutItemData FindBestPlacement(int length, int wide, Func<PutItemData, float> costOf)
    {
        CollectFreeSpots(length, wide);
        Random.Shared.Shuffle(CollectionsMarshal.AsSpan(spots));
        var (best, least) = (default(PutItemData), float.MaxValue);
        foreach (var spot in spots)
        {
            var place = TryPutDownItemByLengthAndWide(length, wide, spot);
            if (costOf(place) is var cost && cost < least)
                (best, least) = (place, cost);
        }
        return best;
    }

    // Returns the nearest cell at which an item of this size is completely on the grid. Returns cells beyond MaxOvershoot unchanged.
    Vector2Int MoveInside(Vector2Int index, in PutItemData size)
    {
        var (first, end) = UsableArea;
        return new(Move(index.X, size.Length, first.X, end.X), Move(index.Y, size.Wide, first.Y, end.Y));

        static int Move(int index, int size, int first, int end)
        {
            var inside = Math.Max(Math.Min(index, end - size), first);
            return Math.Abs(inside - index) > MaxOvershoot + size / 2 ? index : inside;
        }
    }

    static long SquaredDistance(long x, long y) => x * x + y * y;

    // Finds all free places for an item of this size, in cells.
    void CollectFreeSpots(int length, int wide)
    {
        spots.Clear();
        if (runs.Length < used.Length)
            runs = new int[used.Length];
        var (first, end) = UsableArea;
        for (var y = first.Y; y < end.Y; y++)
            for (int x = end.X - 1, run = 0; x >= first.X; x--)
                runs[Slot(x, y)] = run = used[Slot(x, y)] ? 0 : run + 1;
        for (var x = first.X; x < end.X; x++)
            for (int y = end.Y - 1, rows = 0; y >= first.Y; y--)
            {
                rows = runs[Slot(x, y)] < length ? 0 : rows + 1;
                if (rows >= wide)
                    spots.Add(new(x, y));
            }
    }

    /// <summary>Returns the position of a cell, relative to the grid's origin.</summary>
    protected abstract Vector2 GetCellAnchor(Vector2Int index);

    protected abstract Vector2 GetCellCenter(Vector2Int index);

    /// <summary>Returns the approximate index of the cell at a position relative to the grid's origin.</summary>
    protected abstract Vector2Int GetIndexAtOffset(Vector2 position);

    bool Contains(Vector2Int index) => (uint)index.X < (uint)sizeX && (uint)index.Y < (uint)sizeY;

    int Slot(int x, int y) => x * sizeY + y;
}
