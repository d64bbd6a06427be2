using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>A cell of a floor, a wall or a table top.</summary>
/// <param name="AnchorPos">Its lowest corner on floors, its corner next to the wall's outer end on walls; in the world.</param>
/// <param name="IsUsed">Something stands there, or nothing may.</param>
/// <param name="IsInit">False for the cell that one gets where there is none.</param>
public readonly record struct CellInfo(Vector2Int IndexPos, Vector2 AnchorPos, Vector2 Center, bool IsUsed, bool IsInit = true)
{
    public int IndexX => IndexPos.X;
    public int IndexY => IndexPos.Y;

    /// <summary>The border belongs to it.</summary>
    public bool IsInCell(Vector2 point)
    {
        var way = Vector2.Abs(point - Center);
        return way.X * GameConst.Parameter1 + way.Y * GameConst.Parameter2 <= GameConst.Parameter3;
    }
}
