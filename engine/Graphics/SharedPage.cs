namespace Casolet.Engine;

/// <summary>Finds room in a page for pictures that come and go: as far down as there is some, and then as far left.</summary>
sealed class SharedPage
{
    // Each number is a row of cells, each of its bits a cell that is taken.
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

    /// <summary>Where so many free cells lie side by side.</summary>
    static int? FirstRun(UInt128 free, int length)
    {
        // A bit stays while as many as are known follow it; each step knows twice as many.
        for (int known = 1, step; known < length && free != 0; known += step)
        {
            step = Math.Min(known, length - known);
            free &= free >> step;
        }
        return free == 0 ? null : (int)UInt128.TrailingZeroCount(free);
    }

    static int CellsOf(int pixels) => (pixels + Cell - 1) / Cell;
}
