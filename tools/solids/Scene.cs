using System.Numerics;

namespace Casolet.Solids;

/// <summary>Finds the solids that a ray hits. A tree of bounding boxes avoids testing every solid.</summary>
sealed class Scene
{
    /// <summary>
    /// A bounding box in a tree of boxes. A leaf contains <paramref name="Count"/> solids, starting at the index <paramref name="First"/>.
    /// Other nodes have a count of 0 and two children: the next node in the list, and the node at the index <paramref name="Right"/>.
    /// </summary>
    readonly record struct Node(Vector3 Low, int First, Vector3 High, int Count, int Right);

    readonly List<Node> build = [];
    readonly Node[] nodes;
    readonly SolidBody[] solids;
    readonly int[] order;
    readonly bool hasFloor;

    /// <summary>The index that <see cref="Hit"/> returns for the floor, an endless plane at z = 0.</summary>
    public const int Floor = -1;

    public const int NoSolid = -2;

    /// <summary>Pass this value to <see cref="Hit"/> to test all solids and the floor.</summary>
    public const int All = int.MaxValue;

    /// <summary>Light rays are less precise: they hit a solid at this many times the usual distance.</summary>
    const float LightRayToleranceFactor = 3;

    /// <summary>A ray hits a solid if it comes closer than this distance.</summary>
    public float Skin { get; }

    /// <summary>A distance from the origin that is outside of the whole scene. View rays start there.</summary>
    public float ViewRayStartDistance { get; }

    public SolidBody this[int index] => solids[index];

    public Scene(IEnumerable<SolidBody> model, bool hasFloor, float skin)
    {
        solids = [.. model];
        (Skin, this.hasFloor) = (skin, hasFloor);
        order = [.. Enumerable.Range(0, solids.Length)];
        Build(0, solids.Length);
        nodes = [.. build];
        ViewRayStartDistance = 2 * Vector3.Max(Vector3.Abs(nodes[0].Low), Vector3.Abs(nodes[0].High)).Length() + 1;
    }

    /// <summary>Finds the nearest hit of a ray among the first <paramref name="visible"/> solids. Returns false if there is none.</summary>
    /// <param name="except">The index of a solid that the ray ignores.</param>
    public bool Hit(Vector3 from, Vector3 direction, int visible, out float far, out int index, int except = NoSolid)
    {
        const int nothing = int.MinValue;
        (far, index) = (float.MaxValue, nothing);
        var inverse = Vector3.One / direction;
        Span<(int Node, float Near)> stack = stackalloc (int, float)[48];
        var top = 0;
        if (IsHitByRay(nodes[0], from, inverse, far, out var start))
            stack[top++] = (0, start);
        while (top > 0)
        {
            var (at, near) = stack[--top];
            if (near >= far)
                continue;
            ref readonly var node = ref nodes[at];
            if (node.Count == 0)
            {
                bool left = IsHitByRay(nodes[at + 1], from, inverse, far, out var a),
                    right = IsHitByRay(nodes[node.Right], from, inverse, far, out var b);
                // Test the nearer of the two bounding boxes first. If the ray hits a solid in it, the other box can often be skipped.
                if (left && (!right || a > b))
                    stack[top++] = (at + 1, a);
                if (right)
                    stack[top++] = (node.Right, b);
                if (left && right && a <= b)
                    stack[top++] = (at + 1, a);
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                var solid = order[i];
                if (solid < visible && solid != except
                    && solids[solid].Shape.Hit(from, direction, far, visible == All ? Skin * LightRayToleranceFactor : Skin, out var hit))
                    (far, index) = (hit, solid);
            }
        }
        if (hasFloor && visible == All && direction.Z < 0 && -from.Z / direction.Z < far)
            (far, index) = (-from.Z / direction.Z, Floor);
        return index != nothing;
    }

    // The solid that blocked the last light ray. It often also blocks the next one.
    [ThreadStatic]
    static int lastBlockerIndex;

    /// <summary>Whether any solid blocks a light ray.</summary>
    public bool IsBlocked(Vector3 from, Vector3 direction, int except = NoSolid)
    {
        var asked = lastBlockerIndex;
        if (asked < solids.Length && asked != except
            && solids[asked].Shape.Hit(from, direction, float.MaxValue, Skin * LightRayToleranceFactor, out _))
            return true;
        var inverse = Vector3.One / direction;
        Span<int> stack = stackalloc int[48];
        var top = 0;
        stack[top++] = 0;
        while (top > 0)
        {
            var at = stack[--top];
            ref readonly var node = ref nodes[at];
            if (!IsHitByRay(node, from, inverse, float.MaxValue, out _))
                continue;
            if (node.Count == 0)
            {
                stack[top++] = node.Right;
                stack[top++] = at + 1;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
                if (order[i] != except && order[i] != asked
                    && solids[order[i]].Shape.Hit(from, direction, float.MaxValue, Skin * LightRayToleranceFactor, out _))
                {
                    lastBlockerIndex = order[i];
                    return true;
                }
        }
        return false;
    }

    static bool IsHitByRay(in Node node, Vector3 from, Vector3 inverseDirection, float maxDistance, out float near)
    {
        var (a, b) = ((node.Low - from) * inverseDirection, (node.High - from) * inverseDirection);
        var (first, last) = (Vector3.Min(a, b), Vector3.Max(a, b));
        near = MathF.Max(MathF.Max(first.X, first.Y), MathF.Max(first.Z, 0));
        return near <= MathF.Min(last.X, MathF.Min(last.Y, last.Z)) && near < maxDistance;
    }

    void Build(int first, int count)
    {
        var (low, high) = Around(first, count);
        var at = build.Count;
        var split = count <= 1 ? 0 : FindBestBoxSplit(first, count, Surface(low, high));
        if (split == 0)
        {
            build.Add(new(low, first, high, count, 0));
            return;
        }
        build.Add(default);
        Build(first, split);
        var right = build.Count;
        Build(first + split, count - split);
        build[at] = new(low, 0, high, 0, right);
    }

    /// <summary>
    /// Sorts solids, so that they can be divided into two bounding boxes, and returns how many belong in the first one.
    /// Returns 0 if rays can be tested faster with a single box.
    /// </summary>
    int FindBestBoxSplit(int first, int count, float whole)
    {
        const float asked = 1.5f;
        var (best, axis, split) = (count * whole, -1, 0);
        var after = new float[count];
        for (var along = 0; along < 3; along++)
        {
            SortAlong(along, first, count);
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (var i = count - 1; i > 0; i--)
            {
                Cover(ref low, ref high, order[first + i]);
                after[i] = Surface(low, high) * (count - i);
            }
            (low, high) = (new(float.MaxValue), new(float.MinValue));
            for (var i = 1; i < count; i++)
            {
                Cover(ref low, ref high, order[first + i - 1]);
                var cost = whole * asked * .25f + Surface(low, high) * i + after[i];
                if (cost < best)
                    (best, axis, split) = (cost, along, i);
            }
        }
        if (axis >= 0)
            SortAlong(axis, first, count);
        return split;
    }

    void SortAlong(int axis, int first, int count) => order.AsSpan(first, count).Sort((a, b) =>
    {
        var by = (solids[a].Shape.Low[axis] + solids[a].Shape.High[axis]).CompareTo(solids[b].Shape.Low[axis] + solids[b].Shape.High[axis]);
        return by != 0 ? by : a.CompareTo(b);
    });

    (Vector3, Vector3) Around(int first, int count)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = first; i < first + count; i++)
            Cover(ref low, ref high, order[i]);
        return (low, high);
    }

    void Cover(ref Vector3 low, ref Vector3 high, int solid) =>
        (low, high) = (Vector3.Min(low, solids[solid].Shape.Low), Vector3.Max(high, solids[solid].Shape.High));

    static float Surface(Vector3 low, Vector3 high)
    {
        var size = high - low;
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }
}
