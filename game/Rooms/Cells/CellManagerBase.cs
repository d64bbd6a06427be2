using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The cells of one surface, and which of them are taken. Where a cell lies is worked out when somebody asks.</summary>
/// <param name="origin">Where the cells begin in the world.</param>
public abstract class CellManagerBase(int sizeX, int sizeY, Vector2 origin)
{
    /// <summary>So many cells a drop may miss a place by. Otherwise one would need a jeweller's hand beside walls and on shelves.</summary>
    const int Reach = 4;

    static readonly Vector2Int[] around = [.. Enumerable.Range(-Reach, 2 * Reach + 1)
        .SelectMany(static x => Enumerable.Range(-Reach, 2 * Reach + 1).Select(y => new Vector2Int(x, y)))
        .Where(static step => Away(step.X, step.Y) is > 0 and <= Reach * Reach).OrderBy(static step => Away(step.X, step.Y))];

    static readonly List<Vector2Int> spots = [];
    static int[] runs = [];

    readonly bool[] used = new bool[sizeX * sizeY];

    /// <summary>What a thing that is put here counts as.</summary>
    protected abstract NowState State { get; }

    /// <summary>The first cell that can ever be free, and the one after the last.</summary>
    protected virtual (Vector2Int First, Vector2Int End) Area => (default, new(sizeX, sizeY));

    /// <summary>From a cell's anchor to its middle.</summary>
    public Vector2 ToMiddle => CenterOf(default) - AnchorOf(default);

    /// <summary>The cell there; an empty one beyond the surface.</summary>
    public CellInfo GetCell(Vector2Int pos)
    {
        if (Contains(pos))
            return new CellInfo(pos, origin + AnchorOf(pos), origin + CenterOf(pos), used[Slot(pos.X, pos.Y)]);
        if (pos.X >= sizeX || pos.Y >= sizeY)
            Log.Error("[格子]获取格子失败，超出范围");
        return default;
    }

    /// <summary>The cell under a point of the world; of two that share the border the one with the smaller x, then y.</summary>
    public CellInfo GetWorldPosInWhichCell(Vector2 worldCheckPos)
    {
        var about = IndexAt(worldCheckPos - origin);
        for (var x = about.X - 1; x <= about.X + 1; x++)
            for (var y = about.Y - 1; y <= about.Y + 1; y++)
                if (Contains(new(x, y)) && GetCell(new(x, y)) is var cell && cell.IsInCell(worldCheckPos))
                    return cell;
        return default;
    }

    /// <summary>All cells that can be free, for developers to see: green, or red where something stands.</summary>
    public Mesh CreatCellGo()
    {
        const float gap = .9f;
        var (first, end) = Area;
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

    /// <summary>The cell nearest to a point of the world, which may lie beyond the surface.</summary>
    public Vector2Int IndexOf(Vector2 worldPos) => IndexAt(worldPos - origin);

    public void SetUsed(int x, int y, int length, int wide, bool isUsed)
    {
        for (var i = Math.Max(x, 0); i < Math.Min(x + length, sizeX); i++)
            for (var j = Math.Max(y, 0); j < Math.Min(y + wide, sizeY); j++)
                used[Slot(i, j)] = isUsed;
    }

    /// <summary>Whether all cells of the footprint are there and free.</summary>
    public bool CheckIsCanPutItem(in PutItemData data)
    {
        for (var x = data.IndexX; x < data.IndexX + data.Length; x++)
            for (var y = data.IndexY; y < data.IndexY + data.Wide; y++)
                if (!Contains(new(x, y)) || used[Slot(x, y)])
                    return false;
        return true;
    }

    /// <summary>What becomes of a thing that is dropped on the cell.</summary>
    public PutItemData TryPutDownItem(PutItem item, in CellInfo cell) => !cell.IsInit ? default
        : TryPutDownItemByLengthAndWide(item.Place.Length, item.Place.Wide, cell) with
        {
            ConfigKey = item.Record.ConfigKey,
            Degree = item.Place.Degree,
        };

    public PutItemData TryPutDownItem(PutItem item, Vector2Int cellIndexPos) => TryPutDownItem(item, GetCell(cellIndexPos));

    /// <summary>The same for a drop on a point, which may miss the cell a little.</summary>
    public PutItemData TryPutDownItem(PutItem item, Vector2 point)
    {
        var cell = GetWorldPosInWhichCell(point);
        var place = TryPutDownItem(item, cell);
        if (place.CanPut || !cell.IsInit)
            return place;
        foreach (var step in around)
            if (Contains(cell.IndexPos + step) && TryPutDownItem(item, GetCell(cell.IndexPos + step)) is { CanPut: true } near)
                return near;
        return place;
    }

    /// <summary>The same for a size alone.</summary>
    public PutItemData TryPutDownItemByLengthAndWide(int length, int wide, in CellInfo cell)
    {
        if (!cell.IsInit)
            return default;
        var place = new PutItemData
        {
            IndexX = cell.IndexX,
            IndexY = cell.IndexY,
            Length = length,
            Wide = wide,
            PutPos = cell.AnchorPos,
            NowState = State,
        };
        return place with { CanPut = CheckIsCanPutItem(place) };
    }

    /// <summary>The free spot for that size that is nearest to a cell.</summary>
    public PutItemData SeekCanPutDownCell(int length, int wide, int bubbleX, int bubbleY)
    {
        FindSpots(length, wide);
        return spots.Count == 0
            ? default
            : TryPutDownItemByLengthAndWide(length, wide, GetCell(spots.MinBy(spot => Away(spot.X - bubbleX, spot.Y - bubbleY))));
    }

    /// <summary>Any free spot for that size.</summary>
    public PutItemData SeekCanPutDownCell(int length, int wide)
    {
        FindSpots(length, wide);
        return spots.Count == 0 ? default : TryPutDownItemByLengthAndWide(length, wide, GetCell(spots[Random.Shared.Next(spots.Count)]));
    }

    /// <summary>The free spot for that size that costs least.</summary>
    public PutItemData SeekBestCell(int length, int wide, Func<PutItemData, float> costOf)
    {
        FindSpots(length, wide);
        var (best, least) = (default(PutItemData), float.MaxValue);
        foreach (var spot in spots)
        {
            var place = TryPutDownItemByLengthAndWide(length, wide, GetCell(spot));
            if (costOf(place) is var cost && cost < least)
                (best, least) = (place, cost);
        }
        return best;
    }

    static long Away(long x, long y) => x * x + y * y;

    // First how many cells are free from each one on towards larger x, then where enough such rows lie side by side.
    void FindSpots(int length, int wide)
    {
        spots.Clear();
        if (runs.Length < used.Length)
            runs = new int[used.Length];
        var (first, end) = Area;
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

    /// <summary>From the origin.</summary>
    protected abstract Vector2 AnchorOf(Vector2Int index);

    protected abstract Vector2 CenterOf(Vector2Int index);

    /// <summary>The cell at a place counted from the origin, but for rounding.</summary>
    protected abstract Vector2Int IndexAt(Vector2 place);

    bool Contains(Vector2Int index) => (uint)index.X < (uint)sizeX && (uint)index.Y < (uint)sizeY;

    int Slot(int x, int y) => x * sizeY + y;
}
