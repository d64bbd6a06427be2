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
        var round = Math.Max(Math.Min(radius, Math.Min(area.Width, area.Height) / 2), 0);
        mesh.Clear();
        mesh.Quad(new Rect(area.X, area.Y + round, area.Width, area.Height - 2 * round), area, Uv, shown);
        mesh.Quad(new Rect(area.X + round, area.Y, area.Width - 2 * round, round), area, Uv, shown);
        mesh.Quad(new Rect(area.X + round, area.Top - round, area.Width - 2 * round, round), area, Uv, shown);
        // Counter-clockwise from the upper right.
        Corner(0, area.Right - round, area.Top - round);
        Corner(1, area.X + round, area.Top - round);
        Corner(2, area.X + round, area.Y + round);
        Corner(3, area.Right - round, area.Y + round);
        mesh.Draw(list, Texture, Place);

        void Corner(int quarter, float x, float y)
        {
            var center = mesh.Add(new Vector2(x, y), area, Uv, shown);
            for (var i = 0; i <= triangleNum; i++)
            {
                var (sin, cos) = MathF.SinCos((quarter + (float)i / triangleNum) * MathF.PI / 2);
                var at = mesh.Add(new Vector2(x + cos * round, y + sin * round), area, Uv, shown);
                if (i > 0)
                    mesh.Triangle(center, at - 1, at);
            }
        }
    }
}
