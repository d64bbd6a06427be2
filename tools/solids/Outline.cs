using System.Numerics;

namespace Casolet.Solids;

/// <summary>A polygon that estimates how far a point is from its edge. The distance is negative inside the polygon.</summary>
public sealed class Outline
{
    const int Cells = 72;

    readonly float[] grid = new float[(Cells + 1) * (Cells + 1)];
    readonly Vector2[] corners;
    readonly Vector2 low, high, cellsPerUnit;

    public Vector2 Low { get; }
    public Vector2 High { get; }

    public Outline(params Vector2[] corners)
    {
        this.corners = corners;
        Low = corners.Aggregate(Vector2.Min);
        High = corners.Aggregate(Vector2.Max);
        var margin = new Vector2(MathF.Max(High.X - Low.X, High.Y - Low.Y) * .06f);
        (low, high) = (Low - margin, High + margin);
        cellsPerUnit = new Vector2(Cells) / (high - low);
        Array.Fill(grid, float.NaN);
    }

    public float Distance(Vector2 p)
    {
        var inside = Vector2.Clamp(p, low, high);
        var at = (inside - low) * cellsPerUnit;
        int x = Math.Min((int)at.X, Cells - 1), y = Math.Min((int)at.Y, Cells - 1), i = y * (Cells + 1) + x;
        float fx = at.X - x, fy = at.Y - y;
        var near = InterpolateDistance(i, fx, fy);
        // The grid contains NaN where no distance has been calculated.
        if (float.IsNaN(near))
        {
            ComputeDistance(x, y);
            near = InterpolateDistance(i, fx, fy);
        }
        return near + (p - inside).Length() * .7f;
    }

    float InterpolateDistance(int i, float fx, float fy) =>
        (grid[i] * (1 - fx) + grid[i + 1] * fx) * (1 - fy) + (grid[i + Cells + 1] * (1 - fx) + grid[i + Cells + 2] * fx) * fy;

    /// <summary>Computes the distances from the corners of a grid cell to the polygon. Thread-safe: all threads write the same values.</summary>
    void ComputeDistance(int cellX, int cellY)
    {
        for (var j = cellY; j <= cellY + 1; j++)
            for (var i = cellX; i <= cellX + 1; i++)
                grid[j * (Cells + 1) + i] = ComputeDistance(low + new Vector2(i, j) / cellsPerUnit);
    }

    float ComputeDistance(Vector2 p)
    {
        var nearest = float.MaxValue;
        var inside = false;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var edge = corners[j] - corners[i];
            var away = p - corners[i];
            var off = away - edge * Math.Clamp(Vector2.Dot(away, edge) / MathF.Max(edge.LengthSquared(), 1e-9f), 0, 1);
            nearest = MathF.Min(nearest, off.LengthSquared());
            if ((corners[i].Y > p.Y) != (corners[j].Y > p.Y)
                && p.X < (corners[j].X - corners[i].X) * (p.Y - corners[i].Y) / (corners[j].Y - corners[i].Y) + corners[i].X)
                inside = !inside;
        }
        return inside ? -MathF.Sqrt(nearest) : MathF.Sqrt(nearest);
    }
}
