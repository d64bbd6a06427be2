using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>A place for a thing: where it stands, or would stand.</summary>
public record struct PutItemData
{
    public int ConfigKey;

    /// <summary>The footprint's first cell on the grid that <see cref="NowState"/> names.</summary>
    public int IndexX, IndexY;

    /// <summary>The same on the top of what carries it.</summary>
    public int ParentIndexX, ParentIndexY;

    /// <summary>Cells of the footprint along the grid's x, and along its y.</summary>
    public int Length, Wide;

    /// <summary>It fits there.</summary>
    public bool CanPut;

    /// <summary>The first cell's anchor in the world.</summary>
    public Vector2 PutPos;

    public Degree Degree;
    public PutItem? ParentItem;
    public NowState NowState;

    /// <summary>For somebody who sits or lies on <see cref="ParentItem"/>.</summary>
    public NpcInteractionData? Seat;

    /// <summary>The name of the thing in saved rooms.</summary>
    public readonly string GetUid() => $"{ConfigKey}_{IndexX}_{IndexY}";

    public readonly bool Covers(Vector2Int cell) => cell.X >= IndexX && cell.Y >= IndexY && cell.X < IndexX + Length && cell.Y < IndexY + Wide;
}
