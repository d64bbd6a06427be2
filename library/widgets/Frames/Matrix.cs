using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Calculates perspective distortions of flat images.</summary>
public static class Matrix
{
    const int HomographyEquationCount = 8;

    /// <summary>Returns the perspective transform that maps four points to four others, for use with <see cref="Project"/>.</summary>
    public static Matrix4x4 ComputeHomography(ReadOnlySpan<Vector3> src, ReadOnlySpan<Vector3> dst)
    {
        var (matrix, right) = (new float[HomographyEquationCount, HomographyEquationCount], new float[HomographyEquationCount]);
        for (var k = 0; k < 4; k++)
        {
            var ((x, y), (p, q)) = ((src[k].X, src[k].Y), (dst[k].X, dst[k].Y));
            Fill(2 * k, p, [x, y, 1, 0, 0, 0, -x * p, -y * p]);
            Fill(2 * k + 1, q, [0, 0, 0, x, y, 1, -x * q, -y * q]);
        }
        var h = SolveLinearSystem(matrix, right);
        return new(h[0], h[1], h[2], 0, h[3], h[4], h[5], 0, h[6], h[7], 1, 0, 0, 0, 0, 1);

        void Fill(int row, float result, ReadOnlySpan<float> factors)
        {
            right[row] = result;
            for (var i = 0; i < HomographyEquationCount; i++)
                matrix[row, i] = factors[i];
        }
    }

    /// <summary>Solves a system of eight linear equations. If there is no unique solution, the result contains infinity or NaN.</summary>
    public static float[] SolveLinearSystem(float[,] matrix, float[] right)
    {
        var (a, x) = ((float[,])matrix.Clone(), (float[])right.Clone());
        for (var k = 0; k < HomographyEquationCount; k++)
        {
            var pivot = k;
            for (var row = k + 1; row < HomographyEquationCount; row++)
                if (Math.Abs(a[row, k]) > Math.Abs(a[pivot, k]))
                    pivot = row;
            for (var column = k; column < HomographyEquationCount; column++)
                (a[k, column], a[pivot, column]) = (a[pivot, column], a[k, column]);
            (x[k], x[pivot]) = (x[pivot], x[k]);
            for (var row = k + 1; row < HomographyEquationCount; row++)
            {
                var share = a[row, k] / a[k, k];
                for (var column = k; column < HomographyEquationCount; column++)
                    a[row, column] -= share * a[k, column];
                x[row] -= share * x[k];
            }
        }
        for (var k = HomographyEquationCount - 1; k >= 0; k--)
        {
            for (var j = k + 1; j < HomographyEquationCount; j++)
                x[k] -= a[k, j] * x[j];
            x[k] /= a[k, k];
        }
        return x;
    }

    /// <summary>Applies a matrix from <see cref="ComputeHomography"/> to a point.</summary>
    public static Vector2 Project(in Matrix4x4 m, Vector2 at) =>
        new Vector2(m.M11 * at.X + m.M12 * at.Y + m.M13, m.M21 * at.X + m.M22 * at.Y + m.M23) / (m.M31 * at.X + m.M32 * at.Y + m.M33);
}
