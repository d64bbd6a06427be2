namespace Casolet.Rooms;

/// <summary>A place for an item: either its current place or a possible one.</summary>
public record struct PutItemData
{
    public int ConfigKey;

    /// <summary>The smallest x index and the smallest y index of all cells that the item covers on its wall or floor.</summary>
    public int IndexX, IndexY;

    /// <summary>The first cell that the item covers on top of <see cref="ParentItem"/>.</summary>
    public int ParentIndexX, ParentIndexY;

    /// <summary>How many cells the item covers along the grid's x axis, and along its y axis.</summary>
    public int Length, Wide;

    /// <summary>Whether the item fits in this place.</summary>
    public bool CanPut;

    /// <summary>
    /// World position of the cell with the indices (IndexX, IndexY). This is the cell's lowest corner on the floor, its upper left corner on the left
    /// wall, and its upper right corner on the right wall.
    /// </summary>
    public Vector2 PutPos;

    public Degree Degree;
    public PutItem? ParentItem;
    public NowState NowState;

    /// <summary>The index of the seat on <see cref="ParentItem"/> that a character uses. Otherwise null.</summary>
    public int? Seat;

    /// <summary>Returns the id of the item in saved rooms.</summary>
    public readonly string GetUid() => $"{ConfigKey}_{IndexX}_{IndexY}";

    public readonly bool Covers(Vector2Int cell) => cell.X >= IndexX && cell.Y >= IndexY && cell.X < IndexX + Length && cell.Y < IndexY + Wide;
}
