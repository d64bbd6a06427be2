namespace Casolet.Engine;

/// <summary>The free and occupied space on a <see cref="TexturePage"/>. New textures get the lowest free place.</summary>
sealed class TexturePageSpace
{
    // The page is divided into 128 × 128 cells. Each occupied cell has its bit set in rows.
    const int Cells = 128, Cell = TexturePage.Side / Cells;

    readonly UInt128[] rows = new UInt128[Cells];

    public bool TryReserve(int width, int height, out int x, out int y)
    {
        var (wide, high) = (GetCellCount(width), GetCellCount(height));
        for (var bottom = 0; bottom + high <= Cells; bottom++)
        {
            var taken = UInt128.Zero;
            foreach (var row in rows.AsSpan(bottom, high))
                taken |= row;
            if (FindFreeRun(~taken, wide) is not { } left)
                continue;
            (x, y) = (left * Cell, bottom * Cell);
            Turn(x, y, width, height);
            return true;
        }
        (x, y) = (0, 0);
        return false;
    }

    public void Free(int x, int y, int width, int height) => Turn(x, y, width, height);

    void Turn(int x, int y, int width, int height)
    {
        var cells = UInt128.MaxValue >> Cells - GetCellCount(width) << x / Cell;
        foreach (ref var row in rows.AsSpan(y / Cell, GetCellCount(height)))
            row ^= cells;
    }

    /// <summary>Finds enough free cells next to each other. Returns the index of the first one, or null.</summary>
    static int? FindFreeRun(UInt128 free, int length)
    {
        // Each set bit is a free cell. Keep only the bits that start a run of the given length.
        for (int known = 1, step; known < length && free != 0; known += step)
        {
            step = Math.Min(known, length - known);
            free &= free >> step;
        }
        return free == 0 ? null : (int)UInt128.TrailingZeroCount(free);
    }

    static int GetCellCount(int pixels) => (pixels + Cell - 1) / Cell;
}
