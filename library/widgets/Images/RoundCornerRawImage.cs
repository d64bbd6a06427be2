using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Shows a texture with rounded corners, which consist of triangles and need no shader.</summary>
public class RoundCornerRawImage : RawImage
{
    const int MaxTriangleNum = 20;
    const int MinTriangleNum = 1;

    static readonly ShapeMesh mesh = new();

    /// <summary>Radius of the corners, in canvas units.</summary>
    public float Radius { get; set => Set(ref field, value); } = 10;

    /// <summary>Number of triangles that form each corner.</summary>
    public int TriangleNum { get; set => Set(ref field, Math.Clamp(value, MinTriangleNum, MaxTriangleNum)); } = 10;

    protected override void Fill(DrawList list, Color32 shown)
    {
        var area = Object.Rect;
        if (area.Width <= 0 || area.Height <= 0)
            return;
        // The edge fades out over one window pixel, half of it outside the shape.
        var soft = .5f / (GameScreen.Scale * (Canvas?.Root.ScaleFactor ?? 1));
        var round = Math.Max(Math.Min(Radius, Math.Min(area.Width, area.Height) / 2), soft);
        mesh.Clear();
        mesh.Add(area.Center, area, Uv, shown);
        // Add the corners counter-clockwise, starting at the upper right.
        Corner(0, area.Right - round, area.Top - round);
        Corner(1, area.X + round, area.Top - round);
        Corner(2, area.X + round, area.Y + round);
        Corner(3, area.Right - round, area.Y + round);
        // Vertex 0 is the center. The others are pairs on the edge: an opaque inner vertex and a transparent outer one.
        for (var at = 1; at < mesh.Count; at += 2)
        {
            var next = at + 2 < mesh.Count ? at + 2 : 1;
            mesh.AddTriangle(0, at, next);
            mesh.AddTriangle(at, at + 1, next + 1);
            mesh.AddTriangle(next + 1, next, at);
        }
        mesh.Draw(list, Texture, Place);

        void Corner(int quarter, float x, float y)
        {
            for (var i = 0; i <= TriangleNum; i++)
            {
                var (sin, cos) = MathF.SinCos((quarter + (float)i / TriangleNum) * MathF.PI / 2);
                var (middle, outwards) = (new Vector2(x, y), new Vector2(cos, sin));
                var inner = mesh.Add(middle + outwards * (round - soft), area, Uv, shown);
                mesh.Add(middle + outwards * (round + soft), mesh.Vertices[inner].Uv, shown with { A = 0 });
            }
        }
    }
}
