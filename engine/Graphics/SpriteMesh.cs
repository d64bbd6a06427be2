/*
 * Splits a sprite into at most 8 × 8 cells and builds triangles only for those with a visible
 * pixel in or right beside them. Make asks IsCellVisible about each cell, and its local function
 * Corner adds vertices on demand, so neighboring cells share them. A fully transparent sprite gets
 * an empty mesh.
 */
using System.Numerics;

namespace Casolet.Engine;

/// <summary>Creates the mesh of a sprite: a grid without the cells that are completely transparent.</summary>
static class SpriteMesh
{
    const int MaxCellsPerSide = 8;

    /// <summary>Smallest width and height of the cells into which a sprite is divided, in pixels.</summary>
    const int MinCellPixels = 8;

    public static Mesh Make(Sprite sprite)
    {
        var (columns, rows) = (Parts(sprite.TextureArea.Width), Parts(sprite.TextureArea.Height));
        var vertices = new List<Vertex>();
        var triangles = new List<ushort>();
        var places = new int[(columns + 1) * (rows + 1)];
        // -1 marks a corner without a vertex, because 0 is a valid index.
        Array.Fill(places, -1);
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                if (IsCellVisible(sprite, column, row, columns, rows))
                    triangles.AddRange(
                    [
                        Corner(column, row), Corner(column, row + 1), Corner(column + 1, row + 1),
                        Corner(column + 1, row + 1), Corner(column + 1, row), Corner(column, row),
                    ]);
        var mesh = new Mesh { Name = sprite.Name };
        mesh.Set([.. vertices], [.. triangles]);
        return mesh;

        // Returns the corner's vertex index, adding the vertex on first use. With at most 9 × 9 =
        // 81 corners, it fits in a ushort.
        ushort Corner(int column, int row)
        {
            ref var place = ref places[row * (columns + 1) + column];
            if (place < 0)
            {
                place = vertices.Count;
                var share = new Vector2((float)column / columns, (float)row / rows);
                vertices.Add(new Vertex(sprite.Bounds.Min + sprite.Bounds.Size * share,
                    sprite.UvMin + (sprite.UvMax - sprite.UvMin) * share, Color32.White));
            }
            return (ushort)place;
        }
    }

    /// <summary>
    /// Rounds down, so that cells don't get narrower than the minimum unless the whole side is: 20
    /// pixels give 2 parts, 100 give 12, limited to 8, and 5 give 0, raised to 1.
    /// </summary>
    static int Parts(float pixels) => Math.Clamp((int)pixels / MinCellPixels, 1, MaxCellsPerSide);

    // Whether the sprite has a visible pixel in this grid cell or directly next to it.
    static bool IsCellVisible(Sprite sprite, int column, int row, int columns, int rows)
    {
        var (area, texture) = (sprite.TextureArea, sprite.Texture);
        // One extra pixel per side: with 20 pixels in 2 columns from x = 0, column 0 checks pixels
        // 0 to 10, although it ends before 10.
        var (left, right) = (Edge(area.X, area.Width, column, columns) - 1, Edge(area.X, area.Width, column + 1, columns) + 1);
        var (bottom, top) = (Edge(area.Y, area.Height, row, rows) - 1, Edge(area.Y, area.Height, row + 1, rows) + 1);
        var pixels = texture.Pixels;
        for (var y = Math.Max(bottom, 0); y < Math.Min(top, texture.Height); y++)
            for (var x = Math.Max(left, 0); x < Math.Min(right, texture.Width); x++)
                if (pixels[(y * texture.Width + x) * 4 + 3] > 0)
                    return true;
        return false;

        static int Edge(float from, float length, int part, int parts) => (int)MathF.Round(from + length * part / parts);
    }
}
