namespace Casolet.Engine;

/// <summary>Reserves and frees places in one page of <see cref="SharedPages"/>. Chooses the lowest free place, then the leftmost.</summary>
sealed class SharedPage
{
    // The page is a grid of 128 × 128 cells. Each number in rows is one row of the grid, and its set bits are the occupied cells.
    const int Cells = 128, Cell = SharedPages.Side / Cells;

    readonly UInt128[] rows = new UInt128[Cells];

    public bool TryLay(int width, int height, out int x, out int y)
    {
        var (wide, high) = (CellsOf(width), CellsOf(height));
        for (var bottom = 0; bottom + high <= Cells; bottom++)
        {
            var taken = UInt128.Zero;
            foreach (var row in rows.AsSpan(bottom, high))
                taken |= row;
            if (FirstRun(~taken, wide) is not { } left)
                continue;
            (x, y) = (left * Cell, bottom * Cell);
            Turn(x, y, width, height);
            return true;
        }
        (x, y) = (0, 0);
        return false;
    }

    public void GiveBack(int x, int y, int width, int height) => Turn(x, y, width, height);

    void Turn(int x, int y, int width, int height)
    {
        var cells = UInt128.MaxValue >> Cells - CellsOf(width) << x / Cell;
        foreach (ref var row in rows.AsSpan(y / Cell, CellsOf(height)))
            row ^= cells;
    }

    /// <summary>Returns the first cell of a row at which enough free cells begin. Null if there is none.</summary>
    static int? FirstRun(UInt128 free, int length)
    {
        // After each step, a set bit means that at least this many cells (known) are free from there on.
        for (int known = 1, step; known < length && free != 0; known += step)
        {
            step = Math.Min(known, length - known);
            free &= free >> step;
        }
        return free == 0 ? null : (int)UInt128.TrailingZeroCount(free);
    }

    static int CellsOf(int pixels) => (pixels + Cell - 1) / Cell;
}
