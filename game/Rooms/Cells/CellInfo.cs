using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>A cell of a floor, a wall or a table top.</summary>
/// <param name="AnchorPos">World position of one corner: the lowest on floors, the upper left on left walls, the upper right on right walls.</param>
/// <param name="IsUsed">Whether the cell is occupied or blocked.</param>
/// <param name="IsInit">False for an empty value, which stands for a cell outside the grid.</param>
public readonly record struct CellInfo(Vector2Int IndexPos, Vector2 AnchorPos, Vector2 Center, bool IsUsed, bool IsInit = true)
{
    public int IndexX => IndexPos.X;
    public int IndexY => IndexPos.Y;

    /// <summary>Returns whether the point is inside the cell or on its border.</summary>
    public bool IsInCell(Vector2 point)
    {
        var way = Vector2.Abs(point - Center);
        return way.X * GameConst.Parameter1 + way.Y * GameConst.Parameter2 <= GameConst.Parameter3;
    }
}
