using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>A place for an item: either its current place or a possible one.</summary>
public record struct PutItemData
{
    public int ConfigKey;

    /// <summary>The first cell that the item covers, on the grid of the surface <see cref="NowState"/>.</summary>
    public int IndexX, IndexY;

    /// <summary>The first cell that the item covers on top of <see cref="ParentItem"/>.</summary>
    public int ParentIndexX, ParentIndexY;

    /// <summary>How many cells the item covers along the grid's x axis, and along its y axis.</summary>
    public int Length, Wide;

    /// <summary>Whether the item fits in this place.</summary>
    public bool CanPut;

    /// <summary>
    /// World position of a corner of the first cell: the lowest on floors, the upper left on left walls, the upper right on right walls.
    /// </summary>
    public Vector2 PutPos;

    public Degree Degree;
    public PutItem? ParentItem;
    public NowState NowState;

    /// <summary>The seat on <see cref="ParentItem"/>. Null unless this is the place of a character that sits or lies.</summary>
    public NpcInteractionData? Seat;

    /// <summary>Returns the id of the item in saved rooms.</summary>
    public readonly string GetUid() => $"{ConfigKey}_{IndexX}_{IndexY}";

    public readonly bool Covers(Vector2Int cell) => cell.X >= IndexX && cell.Y >= IndexY && cell.X < IndexX + Length && cell.Y < IndexY + Wide;
}
