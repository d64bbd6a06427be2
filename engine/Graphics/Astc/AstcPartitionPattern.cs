/*
 * Computes the partition of a texel from a seed, without stored tables. The constructor scatters
 * the seed into random bits, from which Of derives a height per partition; the highest one gets
 * the texel.
 */
namespace Casolet.Engine;

/// <summary>The pattern that divides the texels of an ASTC block between its partitions. Generated from a seed.</summary>
readonly struct AstcPartitionPattern
{
    readonly int count;
    readonly int scale;
    readonly uint random;
    readonly int xFactorShift, yFactorShift;

    public AstcPartitionPattern(int count, int seed, int side)
    {
        this.count = count;
        if (count == 1)
            return;
        scale = side * side < 31 ? 2 : 1;
        // Gives each count its own seeds: seed 5 becomes 1029 for two partitions. The lowest two
        // bits, tested below, stay the same.
        seed += (count - 1) * 1024;
        random = Scatter((uint)seed);
        var (one, other) = ((seed & 2) != 0 ? 4 : 5, count == 3 ? 6 : 5);
        (xFactorShift, yFactorShift) = (seed & 1) != 0 ? (one, other) : (other, one);
    }

    public int Of(int x, int y)
    {
        if (count == 1)
            return 0;
        var a = Height(x, y, 0, 14);
        var b = Height(x, y, 8, 10);
        var c = count > 2 ? Height(x, y, 16, 6) : 0;
        var d = count > 3 ? Height(x, y, 24, 2) : 0;
        // Ties go to the lower index, so unused partitions with height 0 never win.
        return a >= b && a >= c && a >= d ? 0 : b >= c && b >= d ? 1 : c >= d ? 2 : 3;
    }

    /// <summary>
    /// The mask applies to the whole sum, as + binds tighter than &amp;. Heights therefore wrap
    /// around at 64.
    /// </summary>
    int Height(int x, int y, int factors, int start) =>
        (GetSquaredRandomFactor(factors) >> xFactorShift) * x * scale + (GetSquaredRandomFactor(factors + 4) >> yFactorShift) * y * scale
        + (int)(random >> start) & 0x3F;

    int GetSquaredRandomFactor(int firstBit)
    {
        var part = (int)(random >> firstBit & 15);
        return part * part;
    }

    /// <summary>
    /// Relies on uint overflow wrapping around. Changing any step or their order would assign
    /// texels of existing blocks to other partitions.
    /// </summary>
    static uint Scatter(uint p)
    {
        p ^= p >> 15;
        p -= p << 17;
        p += p << 7;
        p += p << 4;
        p ^= p >> 5;
        p += p << 16;
        p ^= p >> 7;
        p ^= p >> 3;
        p ^= p << 6;
        p ^= p >> 17;
        return p;
    }
}
