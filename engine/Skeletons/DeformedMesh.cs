/*
 * Bends an image with bones by blending their matrices. The constructor lays a grid over the image
 * at rest, and Weigh gives each vertex up to four bones with their shares. Fill then moves the
 * vertices with the current matrices, while the triangles stay the same in every pose.
 */
using System.Numerics;

namespace Casolet.Engine;

/// <summary>The grid that divides an image, and the bones that deform it, as indexes in the list of all bones.</summary>
sealed record DeformedMeshData(int Columns, int Rows, int[] Bones, IReadOnlyList<Bone> All);

/// <summary>An image on a mesh that is deformed by bones. Each vertex follows the bones that are nearest to it at rest.</summary>
sealed class DeformedMesh
{
    const int MaxBonesPerVertex = 4;

    struct BoneWeightedVertex
    {
        public Vector2 At, RelativeUv;
        public Vector4 Weights;
        /// <summary>
        /// Indexes in the list of all bones, by falling weight. An unused place holds index 0 and
        /// weight 0.
        /// </summary>
        public int First, Second, Third, Fourth;
    }

    readonly BoneWeightedVertex[] weightedVertices;

    public DeformedMesh(DeformedMeshData data, Rect area, Matrix3x2 place)
    {
        weightedVertices = new BoneWeightedVertex[(data.Columns + 1) * (data.Rows + 1)];
        Triangles = new ushort[data.Columns * data.Rows * 6];
        var (next, corner) = (0, 0);
        for (var row = 0; row <= data.Rows; row++)
            for (var column = 0; column <= data.Columns; column++)
            {
                var share = new Vector2((float)column / data.Columns, (float)row / data.Rows);
                weightedVertices[next] = Weigh(data, Vector2.Transform(area.Min + share * area.Size, place)) with { RelativeUv = share };
                // The last row and column start no cell. With 2 columns, the cell at vertex 0 gets
                // the triangles 0, 3, 4 and 4, 1, 0.
                if (row < data.Rows && column < data.Columns)
                    foreach (var step in (ReadOnlySpan<int>)[0, data.Columns + 1, data.Columns + 2, data.Columns + 2, 1, 0])
                        Triangles[corner++] = (ushort)(next + step);
                next++;
            }
    }

    public ushort[] Triangles { get; }

    public int Count => weightedVertices.Length;

    /// <summary>
    /// Needs room for Count vertices, and matrices in the order of the list of all bones. UVs are
    /// stored as shares of the sprite, so one mesh also serves the shadow, trim and shine.
    /// </summary>
    public void Fill(Span<Vertex> vertices, ReadOnlySpan<Matrix3x2> bones, Sprite sprite, Color32 color, ShadingMode paint = ShadingMode.Picture)
    {
        for (var i = 0; i < weightedVertices.Length; i++)
        {
            ref var knot = ref weightedVertices[i];
            var at = Vector2.Transform(knot.At, bones[knot.First]) * knot.Weights.X;
            if (knot.Weights.Y > 0)
                at += Vector2.Transform(knot.At, bones[knot.Second]) * knot.Weights.Y;
            if (knot.Weights.Z > 0)
                at += Vector2.Transform(knot.At, bones[knot.Third]) * knot.Weights.Z;
            if (knot.Weights.W > 0)
                at += Vector2.Transform(knot.At, bones[knot.Fourth]) * knot.Weights.W;
            vertices[i] = new Vertex(at, sprite.UvMin + knot.RelativeUv * (sprite.UvMax - sprite.UvMin), color) { Paint = paint };
        }
    }

    // Returns a vertex that follows the nearest bones. The closest bone has the most influence.
    static BoneWeightedVertex Weigh(DeformedMeshData data, Vector2 at)
    {
        Span<(int Bone, float Weight)> near = stackalloc (int, float)[MaxBonesPerVertex];
        near.Clear();
        foreach (var index in data.Bones)
        {
            var bone = data.All[index];
            // The square of a quarter of the bone's length. For length 40 it is 100, so the weight
            // is 1 on the bone and (100 / 200)² = 0.25 at distance 10. The minimum of 1 avoids 0 /
            // 0 for a bone without length.
            var soft = Math.Max(Vector2.DistanceSquared(bone.At, bone.Tip) / 16, 1);
            var far = Geometry2D.DistanceToSegment(at, bone.At, bone.Tip);
            var pull = (Bone: index, Weight: MathF.Pow(soft / (far * far + soft), 2));
            // Keeps the list sorted: a stronger bone takes the place, and the one it displaces
            // moves on to the next.
            for (var i = 0; i < MaxBonesPerVertex; i++)
                if (pull.Weight > near[i].Weight)
                    (pull, near[i]) = (near[i], pull);
        }
        // The weights are divided by their sum, so 1 and 0.25 become 0.8 and 0.2. This needs at
        // least one bone.
        var weights = new Vector4(near[0].Weight, near[1].Weight, near[2].Weight, near[3].Weight);
        return new BoneWeightedVertex
        {
            At = at,
            Weights = weights / Vector4.Dot(weights, Vector4.One),
            First = near[0].Bone,
            Second = near[1].Bone,
            Third = near[2].Bone,
            Fourth = near[3].Bone,
        };
    }
}
