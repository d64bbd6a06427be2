using System.Numerics;
using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.App;

/// <summary>Pictures in the player's folder.</summary>
public static class TextureUtil
{
    public static string GetSaveTexturePath(string folderName, string fileName) =>
        Path.Combine(Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, folderName)).FullName, fileName);

    /// <summary>The bytes are those of a JPEG, whatever the name says: whoever gets the picture relies on it.</summary>
    public static string SaveTextureAsPNG(Texture tex, string folderName, string fileName)
    {
        var path = GetSaveTexturePath(folderName, fileName);
        File.WriteAllBytes(path, tex.EncodeJpeg());
        Log.Information($"Camera capture saved to: {path}");
        return path;
    }
}

/// <summary>Shapes that are worked out: strips of colours, and the outlines of things.</summary>
public static class GraphicUtil
{
    static readonly ushort[] inner = [0, 1, 2, 0, 2, 3];
    static readonly ushort[] ring = [0, 4, 5, 0, 5, 1, 1, 5, 6, 1, 6, 2, 2, 6, 7, 2, 7, 3, 3, 7, 4, 3, 4, 0];
    static readonly Vector2[] uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    /// <summary>One pixel for each colour.</summary>
    public static Texture ColorArrayMap(IReadOnlyList<Color> colors)
    {
        var pixels = new byte[colors.Count * 4];
        for (var i = 0; i < colors.Count; i++)
        {
            var color = (Color32)colors[i];
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (color.R, color.G, color.B, color.A);
        }
        return new Texture(colors.Count, 1, pixels);
    }

    /// <summary>The rhombus that a thing covers on the floor, and a rim around it.</summary>
    public static Mesh UpdateIsoHorizontalMesh(IsoObjectAsset data, float halfWidth, float halfHeight)
    {
        var turn = data.zeroDegree;
        var (b, mx, my, w, h) = (turn.localBottom, turn.size.X, turn.size.Y, halfWidth, halfHeight);
        Vector2[] corners = [b, b + new Vector2(-mx * w, mx * h), b + new Vector2((my - mx) * w, (mx + my) * h), b + new Vector2(my * w, my * h)];
        return Make("horizontal", corners, [new(0, -4 * h), new(-4 * w, 0), new(0, 4 * h), new(4 * w, 0)]);
    }

    /// <summary>The same for a thing on a wall.</summary>
    public static Mesh UpdateIsoVerticalMesh(IsoObjectAsset data, float halfWidth, float halfHeight, float height)
    {
        var turn = data.zeroDegree;
        var (t, mx, mz, w, h) = (turn.localRightTop, turn.size.X, turn.size.Z, halfWidth, halfHeight);
        Vector2[] corners = [t + new Vector2(-mx * w, mx * h - mz * height), t + new Vector2(-mx * w, mx * h), t, t - new Vector2(0, mz * height)];
        return Make("vertical", corners, [new(-2 * w, -2 * h), new(-2 * w, 2 * h + 2 * height), new(2 * w, 2 * h), new(2 * w, -2 * h - height)]);
    }

    static Mesh Make(string name, Vector2[] corners, Vector2[] outward)
    {
        var vertices = new Vertex[8];
        for (var i = 0; i < 4; i++)
        {
            vertices[i] = new Vertex(corners[i], uvs[i], new Color32(255, 255, 255));
            vertices[i + 4] = new Vertex(corners[i] + outward[i], uvs[i], new Color32(255, 255, 255));
        }
        var mesh = new Mesh { Name = name };
        mesh.Set(vertices, inner, ring);
        mesh.RecalculateBounds();
        return mesh;
    }
}
