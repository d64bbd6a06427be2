namespace Casolet.Rooms;

// Cells are counted from the upper left corner of the left wall, and from the upper right corner of the right wall.

/// <summary>The grid of cells on the left wall. X is the row, and Y is the column.</summary>
public sealed class LeftWallCellManager(Vector2 origin) : CellManagerBase(Rows, Columns, origin)
{
    public const int Rows = 64, Columns = 88;

    protected override NowState State => NowState.OnLeftWall;

    protected override Vector2 GetCellAnchor(Vector2Int index) =>
        new(GameConst.Parameter2 * index.Y, (.5f * index.Y - index.X) * GameConst.Parameter4);

    protected override Vector2 GetCellCenter(Vector2Int index) => GetCellAnchor(index) + new Vector2(GameConst.Parameter2, -GameConst.Parameter1) / 2;

    protected override Vector2Int GetIndexAtOffset(Vector2 position)
    {
        var (row, column) = WallCellMath.GetRowAndColumn(position.X, position.Y);
        return new(row, column);
    }
}

/// <summary>The grid of cells on the right wall. X is the column, and Y is the row.</summary>
public sealed class RightWallCellManager(Vector2 origin) : CellManagerBase(LeftWallCellManager.Columns, LeftWallCellManager.Rows, origin)
{
    protected override NowState State => NowState.OnRightWall;

    protected override Vector2 GetCellAnchor(Vector2Int index) =>
        new(-GameConst.Parameter2 * index.X, (.5f * index.X - index.Y) * GameConst.Parameter4);

    protected override Vector2 GetCellCenter(Vector2Int index) => GetCellAnchor(index) - new Vector2(GameConst.Parameter2, GameConst.Parameter1) / 2;

    protected override Vector2Int GetIndexAtOffset(Vector2 position)
    {
        var (row, column) = WallCellMath.GetRowAndColumn(-position.X, position.Y);
        return new(column, row);
    }
}

static class WallCellMath
{
    /// <param name="inward">Horizontal distance from the start of the wall's first column, in world units.</param>
    public static (int Row, int Column) GetRowAndColumn(float inward, float up)
    {
        // Distances from the center of the wall's cell (0, 0): a in cell widths, b in half cell heights.
        var (a, b) = (inward / GameConst.Parameter2 - .5f, up / GameConst.Parameter1 + .5f);
        var row = (int)MathF.Round((a - b) / 2);
        return (row, (int)MathF.Round((a + b) / 2) + row);
    }
}
