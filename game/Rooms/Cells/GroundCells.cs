namespace Casolet.Rooms;

/// <summary>
/// A grid of rhombic cells on a horizontal surface. On the screen, the x axis points to the upper right, and the y axis to the upper left.
/// </summary>
public abstract class GroundCells(int sizeX, int sizeY, Vector2 origin) : CellManagerBase(sizeX, sizeY, origin)
{
    /// <summary>Returns the position of a cell's lowest corner, relative to that of the first cell.</summary>
    public static Vector2 GetCellOffset(int x, int y) => new(GameConst.Parameter2 * (x - y), GameConst.Parameter1 * (x + y));

    protected sealed override Vector2 GetCellAnchor(Vector2Int index) => GetCellOffset(index.X, index.Y);

    protected sealed override Vector2 GetCellCenter(Vector2Int index) => GetCellAnchor(index) + new Vector2(0, GameConst.Parameter1);

    protected sealed override Vector2Int GetIndexAtOffset(Vector2 position)
    {
        var (aside, back) = (position.X / GameConst.Parameter2, position.Y / GameConst.Parameter1 - 1);
        return new((int)MathF.Round((back + aside) / 2), (int)MathF.Round((back - aside) / 2));
    }
}

/// <summary>
/// A grid of cells on a room's floor, for furniture or for carpets. It is larger than the floor, because cells on top of items have indices beyond
/// its edge.
/// </summary>
public abstract class FloorGridBase : GroundCells
{
    /// <summary>The index of the floor's first cell on both axes, and the number of cells on each axis.</summary>
    public const int First = 88, Count = 88;

    protected FloorGridBase(int size, Vector2 origin) : base(size, size, origin)
    {
        SetUsed(0, 0, size, size, true);
        SetUsed(First, First, Count, Count, false);
    }

    protected sealed override (Vector2Int First, Vector2Int End) UsableArea => (new(First, First), new(First + Count, First + Count));
}

/// <summary>The grid of cells for carpets. It is separate from that of the floor, so items can stand on carpets.</summary>
public sealed class CarpetCellManager(Vector2 origin) : FloorGridBase(176, origin)
{
    protected override NowState State => NowState.OnCarpet;
}

/// <summary>The grid on top of an item, such as a table, on which smaller items can stand.</summary>
public sealed class ItemCellManager : GroundCells
{
    public ItemCellManager(int length, int wide, IEnumerable<Vector2Int> usedCell) : base(length, wide, Vector2.Zero)
    {
        foreach (var cell in usedCell)
            SetUsed(cell.X, cell.Y, 1, 1, true);
    }

    protected override NowState State => NowState.OnFloorItemTop;
}
