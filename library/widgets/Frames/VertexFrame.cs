using System.Numerics;

namespace Casolet.Widgets;

/// <summary>A small mesh that can be animated. To copy its vertices too, call <see cref="Clone"/>.</summary>
[DataInclude]
public partial struct VertexFrame
{
    public FrameVertex[]? vertices;

    /// <summary>Indices of the vertices, three for each triangle.</summary>
    public ushort[]? indices;

    /// <summary>The values that change in an animation to this shape, such as positions and colors.</summary>
    public TweenType tweenType;
    public Ease easeType;

    /// <summary>Time at which a <see cref="VertexFrameCurve"/> reaches this shape.</summary>
    public float time;

    public VertexFrame(int length)
    {
        (vertices, indices) = (new FrameVertex[length], []);
        (tweenType, easeType) = (TweenType.Position | TweenType.UV | TweenType.Color, Ease.InBounce);
    }

    /// <summary>A white square, with its vertices in this order: lower left, upper left, upper right, lower right.</summary>
    public static VertexFrame defaultValid => new()
    {
        vertices = [CreateCorner(0, 0), CreateCorner(0, 1), CreateCorner(1, 1), CreateCorner(1, 0)],
        indices = [0, 1, 2, 0, 2, 3],
    };

    public readonly int Length => vertices?.Length ?? 0;

    public readonly FrameVertex this[int index] { get => vertices![index]; set => vertices![index] = value; }

    public readonly VertexFrame Clone() => this with { vertices = [.. vertices ?? []], indices = [.. indices ?? []] };

    public readonly VertexFrame Merge(VertexFrame other)
    {
        var first = Length;
        return this with
        {
            vertices = [.. vertices ?? [], .. other.vertices ?? []],
            indices = [.. indices ?? [], .. (other.indices ?? []).Select(index => (ushort)(index + first))],
            time = 0,
        };
    }

    public readonly void SetPositions(Vector3 value) => Change((ref vertex, _) => vertex.position = value);
    public readonly void SetPositions(VertexFrame from) => Change((ref vertex, i) => vertex.position = from[i].position);
    public readonly void SetUVs(Vector2 value) => Change((ref vertex, _) => vertex.uv = value);
    public readonly void SetUVs(VertexFrame from) => Change((ref vertex, i) => vertex.uv = from[i].uv);
    public readonly void SetColors(Color32 value) => Change((ref vertex, _) => vertex.color = value);
    public readonly void SetColors(VertexFrame from) => Change((ref vertex, i) => vertex.color = from[i].color);
    public readonly void SetColor(int i, Color color) => vertices![i].color = (Color32)color;

    /// <summary>Returns the shape at a point of the animation, from 0 (start) to 1 (end).</summary>
    public static VertexFrame Evaluate(VertexFrame from, VertexFrame to, float progress)
    {
        var mixed = from.Make(i => FrameVertex.Evaluate(from[i], to[i], progress, to.tweenType, to.easeType));
        mixed.time = from.time + Math.Clamp(progress, 0, 1) * (to.time - from.time);
        return mixed;
    }

    /// <summary>Returns a copy in which all values except the given ones are 0.</summary>
    public readonly VertexFrame Only(TweenType channels)
    {
        var own = this;
        return Make(i => own[i].Only(channels));
    }

    public static VertexFrame operator +(VertexFrame a, VertexFrame b) => a.RequireSameLength(b).Make(i => a[i] + b[i]);
    public static VertexFrame operator -(VertexFrame a, VertexFrame b) => a.RequireSameLength(b).Make(i => a[i] - b[i]);
    public static VertexFrame operator *(VertexFrame a, float t) => a.Make(i => a[i] * t);

    public override readonly string ToString() =>
        $"Vertices: {Length} \nIndices: {indices?.Length ?? 0} \nTween Type: {tweenType} \nEase Type: {easeType}";

    static FrameVertex CreateCorner(float x, float y) => new(new(x - .5f, y - .5f, 0), new(255, 255, 255), new(x, y));

    readonly VertexFrame RequireSameLength(VertexFrame other) =>
        Length == other.Length ? this : throw new InvalidOperationException($"a.Length != b.Length {Length}!={other.Length}");

    readonly VertexFrame Make(Func<int, FrameVertex> vertex)
    {
        var made = new VertexFrame(Length) { indices = indices };
        for (var i = 0; i < made.Length; i++)
            made[i] = vertex(i);
        return made;
    }

    delegate void Changing(ref FrameVertex vertex, int index);

    readonly void Change(Changing change)
    {
        for (var i = 0; i < Length; i++)
            change(ref vertices![i], i);
    }
}

public static class VertexFrameMath
{
    /// <summary>Whether a point is on a line segment. The Z coordinates are ignored.</summary>
    public static bool IsVector3OnLineSegment(Vector3 p1, Vector3 p2, Vector3 q, float threshod) =>
        Math.Abs((p2.X - p1.X) * (q.Y - p1.Y) - (p2.Y - p1.Y) * (q.X - p1.X)) <= threshod * threshod
        && q.X >= Math.Min(p1.X, p2.X) && q.X <= Math.Max(p1.X, p2.X)
        && q.Y >= Math.Min(p1.Y, p2.Y) - threshod && q.Y <= Math.Max(p1.Y, p2.Y) + threshod;
}
