using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A texture with round corners.</summary>
public class RoundCornerRawImage : RawImage
{
    const int MaxTriangleNum = 20;
    const int MinTriangleNum = 1;

    static readonly ShapeMesh mesh = new();

    float radius = 10;
    int triangleNum = 10;

    /// <summary>In canvas units.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    /// <summary>Triangles of each corner.</summary>
    public int TriangleNum { get => triangleNum; set => Set(ref triangleNum, Math.Clamp(value, MinTriangleNum, MaxTriangleNum)); }

    protected override void Fill(DrawList list, Color32 shown)
    {
        var area = Object.Rect;
        if (area.Width <= 0 || area.Height <= 0)
            return;
        // The rim fades out over a pixel of the window, half of it outside.
        var soft = .5f / (GameScreen.Scale * (Canvas?.Root.ScaleFactor ?? 1));
        var round = Math.Max(Math.Min(radius, Math.Min(area.Width, area.Height) / 2), soft);
        mesh.Clear();
        mesh.Add(area.Center, area, Uv, shown);
        // Counter-clockwise from the upper right.
        Corner(0, area.Right - round, area.Top - round);
        Corner(1, area.X + round, area.Top - round);
        Corner(2, area.X + round, area.Y + round);
        Corner(3, area.Right - round, area.Y + round);
        // Around the middle lie pairs: what is seen in full, and what isn't seen any more.
        for (var at = 1; at < mesh.Count; at += 2)
        {
            var next = at + 2 < mesh.Count ? at + 2 : 1;
            mesh.Triangle(0, at, next);
            mesh.Triangle(at, at + 1, next + 1);
            mesh.Triangle(next + 1, next, at);
        }
        mesh.Draw(list, Texture, Place);

        void Corner(int quarter, float x, float y)
        {
            for (var i = 0; i <= triangleNum; i++)
            {
                var (sin, cos) = MathF.SinCos((quarter + (float)i / triangleNum) * MathF.PI / 2);
                var (middle, outwards) = (new Vector2(x, y), new Vector2(cos, sin));
                var inner = mesh.Add(middle + outwards * (round - soft), area, Uv, shown);
                mesh.Add(middle + outwards * (round + soft), mesh.Vertices[inner].Uv, shown with { A = 0 });
            }
        }
    }
}
