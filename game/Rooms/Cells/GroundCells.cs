using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Rhombic cells on a level surface: x leads to the right and back, y to the left and back.</summary>
public abstract class GroundCells(int sizeX, int sizeY, Vector2 origin) : CellManagerBase(sizeX, sizeY, origin)
{
    /// <summary>The way to the lowest corner of a cell.</summary>
    public static Vector2 Along(int x, int y) => new(GameConst.Parameter2 * (x - y), GameConst.Parameter1 * (x + y));

    protected sealed override Vector2 AnchorOf(Vector2Int index) => Along(index.X, index.Y);

    protected sealed override Vector2 CenterOf(Vector2Int index) => AnchorOf(index) + new Vector2(0, GameConst.Parameter1);

    protected sealed override Vector2Int IndexAt(Vector2 place)
    {
        var (aside, back) = (place.X / GameConst.Parameter2, place.Y / GameConst.Parameter1 - 1);
        return new((int)MathF.Round((back + aside) / 2), (int)MathF.Round((back - aside) / 2));
    }
}

/// <summary>The cells of a room's floor or carpets. Far more are counted than the floor has: what stands high lies over cells behind it.</summary>
public abstract class OpenGround : GroundCells
{
    /// <summary>The first cell of the floor itself, on both axes, and how many it has.</summary>
    public const int First = 88, Count = 88;

    protected OpenGround(int size, Vector2 origin) : base(size, size, origin)
    {
        SetUsed(0, 0, size, size, true);
        SetUsed(First, First, Count, Count, false);
    }

    protected sealed override (Vector2Int First, Vector2Int End) Area => (new(First, First), new(First + Count, First + Count));
}

/// <summary>Where carpets lie. Whatever stands on the floor may stand on them.</summary>
public sealed class CarpetCellManager(Vector2 origin) : OpenGround(176, origin)
{
    protected override NowState State => NowState.OnCarpet;
}

/// <summary>The top of a thing that carries others.</summary>
/// <param name="usedCell">Where nothing may stand.</param>
public sealed class ItemCellManager : GroundCells
{
    public ItemCellManager(int length, int wide, IEnumerable<Vector2Int> usedCell) : base(length, wide, Vector2.Zero)
    {
        foreach (var cell in usedCell)
            SetUsed(cell.X, cell.Y, 1, 1, true);
    }

    protected override NowState State => NowState.OnFloorItemTop;
}
