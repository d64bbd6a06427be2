using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Outlines of things on the room's cells. The first part of each mesh is the thing's own shape, the second a ring around it.</summary>
public static class IsoOutlines
{
    static readonly Vector2[] corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    extension(GraphicUtil)
    {
        /// <summary>Of a thing that stands: the cells under it.</summary>
        /// <param name="halfWidth">Half a cell's width; so too its height.</param>
        public static Mesh UpdateIsoHorizontalMesh(IsoObjectAsset data, float halfWidth, float halfHeight)
        {
            var (bottom, size) = (data.zeroDegree.localBottom, data.zeroDegree.size);
            var left = new Vector2(-halfWidth, halfHeight) * size.X;
            var right = new Vector2(halfWidth, halfHeight) * size.Y;
            return Outline("horizontal", [bottom, bottom + left, bottom + left + right, bottom + right],
                new(0, -4 * halfHeight), new(-4 * halfWidth, 0), new(0, 4 * halfHeight), new(4 * halfWidth, 0));
        }

        /// <summary>Of a thing that hangs: the side that lies on the wall.</summary>
        /// <param name="height">A cell's height on the wall.</param>
        public static Mesh UpdateIsoVerticalMesh(IsoObjectAsset data, float halfWidth, float halfHeight, float height)
        {
            var (top, size) = (data.zeroDegree.localRightTop, data.zeroDegree.size);
            var left = new Vector2(-halfWidth, halfHeight) * size.X;
            var down = new Vector2(0, -height) * size.Z;
            return Outline("vertical", [top + left + down, top + left, top, top + down],
                new(-2 * halfWidth, -2 * halfHeight), new(-2 * halfWidth, 2 * halfHeight + 2 * height),
                new(2 * halfWidth, 2 * halfHeight), new(2 * halfWidth, -2 * halfHeight - height));
        }
    }

    /// <param name="ring">How far its outer corners lie from the shape's own.</param>
    static Mesh Outline(string name, Vector2[] shape, params ReadOnlySpan<Vector2> ring)
    {
        var vertices = new Vertex[8];
        for (var i = 0; i < 4; i++)
        {
            vertices[i] = new(shape[i], corners[i], Color32.White);
            vertices[i + 4] = new(shape[i] + ring[i], corners[i], Color32.White);
        }
        var mesh = new Mesh { Name = name };
        mesh.Set(vertices, [0, 1, 2, 0, 2, 3], [0, 4, 5, 0, 5, 1, 1, 5, 6, 1, 6, 2, 2, 6, 7, 2, 7, 3, 3, 7, 4, 3, 4, 0]);
        return mesh;
    }
}
