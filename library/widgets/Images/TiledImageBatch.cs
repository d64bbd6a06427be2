using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A pattern of one picture: in rows and columns with gaps, like bricks, turned, cut at a rectangle, or running within its tiles.</summary>
public sealed class TiledImageBatch : Image
{
    // As many as fit into one mesh; a denser pattern ends there.
    const int MostTiles = ushort.MaxValue / 16;

    static readonly ShapeMesh mesh = new();

    Vector2 tiled = Vector2.One, padding, offset, _offset;
    float parentAngle, childAngle;
    bool boundaryCut, enableScroll;
    StageObject? refRect;
    Rect drawn;

    /// <summary>How many tiles lie beside and above each other.</summary>
    public Vector2 Tiled { get => tiled; set => Set(ref tiled, value); }

    /// <summary>The gap after each tile, in tiles.</summary>
    public Vector2 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>By how many tiles every other column lies higher, and every other row further to the right.</summary>
    public Vector2 Offset { get => offset; set => Set(ref offset, value); }

    /// <summary>Turns the pattern; its tiles turn by as much again.</summary>
    public float ParentAngle { get => parentAngle; set => Set(ref parentAngle, value); }

    /// <summary>Turns each tile about its middle.</summary>
    public float ChildAngle { get => childAngle; set => Set(ref childAngle, value); }

    /// <summary>Cuts the pattern at the clipping rectangle. A tile that is larger than that isn't shown.</summary>
    public bool BoundaryCut { get => boundaryCut; set => Set(ref boundaryCut, value); }

    /// <summary>Lets the picture run within each tile. Such tiles have neither gaps nor shifts.</summary>
    public bool EnableScroll { get => enableScroll; set => Set(ref enableScroll, value); }

    /// <summary>In tiles a second.</summary>
    public Vector2 ScrollSpeed { get; set; }

    /// <summary>The clipping rectangle; its own when there is none.</summary>
    public StageObject? RefRect { get => refRect; set => Set(ref refRect, value); }

    public override Rect WorldBounds => Around(Object.WorldMatrix, Object.Rect.Union(drawn));

    protected override void Enabled() => _offset = Vector2.Zero;

    protected override void Update()
    {
        if (enableScroll)
            Set(ref _offset, _offset + ScrollSpeed * Clock.Delta);
    }

    protected override void Fill(DrawList list, Color32 shown)
    {
        mesh.Clear();
        var size = Object.Rect.Size;
        if (!Sprite.Exists() || size.X <= 0 || size.Y <= 0 || tiled.X <= 0 || tiled.Y <= 0)
            return;
        var tile = size / tiled;
        var (gap, shift) = enableScroll ? default : (padding, offset);
        var first = (tile - size - tile * gap * (tiled - Vector2.One)) / 2;
        var parent = Matrix3x2.CreateRotation(parentAngle * MathF.PI / 180);
        var child = Matrix3x2.CreateRotation(childAngle * MathF.PI / 180);
        Span<Vector2> corners = stackalloc Vector2[4];
        var count = 0;
        for (var column = 0; column < tiled.X && count < MostTiles; column++)
            for (var row = 0; row < tiled.Y && count < MostTiles; row++, count++)
            {
                var middle = first + tile * (Vector2.One + gap) * new Vector2(column, row)
                    + tile * new Vector2(row % 2 == 0 ? shift.Y : 0, column % 2 == 0 ? shift.X : 0);
                ReadOnlySpan<Vector2> around = [new(-.5f), new(-.5f, .5f), new(.5f), new(.5f, -.5f)];
                for (var i = 0; i < 4; i++)
                    corners[i] = Vector2.Transform(middle + Vector2.Transform(tile * around[i], child), parent);
                if (boundaryCut)
                    AddCut(corners, shown);
                else
                    AddRunning(corners, shown);
            }
        drawn = Around(parent, mesh.Bounds);
        mesh.Draw(list, Sprite.Texture, parent * Place);
    }

    void AddCut(ReadOnlySpan<Vector2> corners, Color32 shown)
    {
        var half = (refRect.Exists() ? refRect : Object).Rect.Size / 2;
        ReadOnlySpan<Vector2> window = [-half, new(-half.X, half.Y), half, new(half.X, -half.Y)];
        if (GeometryUtility.TryGetSquireIntersection(corners, window, out var state, out var shared))
        {
            var (right, up) = (corners[3] - corners[0], corners[1] - corners[0]);
            for (var i = 0; i < shared.Count; i++)
            {
                var way = shared[i] - corners[0];
                Add(shared[i], new(Vector2.Dot(way, right) / right.LengthSquared(), Vector2.Dot(way, up) / up.LengthSquared()), shown);
                if (i > 1)
                    mesh.Triangle(mesh.Count - 1 - i, mesh.Count - 2, mesh.Count - 1);
            }
        }
        else if (state == QuadState.IsWithin)
            AddPart(corners, Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.One, shown);
    }

    // What has run out of a tile at one side comes in at the other.
    void AddRunning(ReadOnlySpan<Vector2> corners, Color32 shown)
    {
        var run = _offset - new Vector2(MathF.Floor(_offset.X), MathF.Floor(_offset.Y));
        AddPart(corners, Vector2.Zero, run, Vector2.One - run, Vector2.One, shown);
        AddPart(corners, new(0, run.Y), new(run.X, 1), new(1 - run.X, 0), new(1, 1 - run.Y), shown);
        AddPart(corners, run, Vector2.One, Vector2.Zero, Vector2.One - run, shown);
        AddPart(corners, new(run.X, 0), new(1, run.Y), new(0, 1 - run.Y), new(1 - run.X, 1), shown);
    }

    /// <summary>Shows a part of the picture on a part of the tile, both in shares.</summary>
    void AddPart(ReadOnlySpan<Vector2> corners, Vector2 from, Vector2 to, Vector2 low, Vector2 high, Color32 shown)
    {
        if (from.X >= to.X || from.Y >= to.Y)
            return;
        var (origin, right, up) = (corners[0], corners[3] - corners[0], corners[1] - corners[0]);
        Add(origin + right * from.X + up * from.Y, low, shown);
        Add(origin + right * from.X + up * to.Y, new(low.X, high.Y), shown);
        Add(origin + right * to.X + up * to.Y, high, shown);
        Add(origin + right * to.X + up * from.Y, new(high.X, low.Y), shown);
        mesh.Quad();
    }

    void Add(Vector2 position, Vector2 share, Color32 shown) => mesh.Add(position, Sprite!.UvMin + (Sprite.UvMax - Sprite.UvMin) * share, shown);
}
