using System.Numerics;

namespace Casolet.Widgets;

/// <summary>An image that repeats its sprite in rows and columns.</summary>
public sealed class TiledImageBatch : Image
{
    // Maximum number of tiles that fit into one mesh. Further tiles aren't drawn.
    const int MaxTiles = ushort.MaxValue / 16;

    static readonly ShapeMesh mesh = new();

    Vector2 _offset;
    Rect drawn;

    /// <summary>How many times the image is repeated horizontally and vertically.</summary>
    public Vector2 Tiled { get; set => Set(ref field, value); } = Vector2.One;

    /// <summary>Gap between two tiles, as a fraction of a tile.</summary>
    public Vector2 padding { get; set => Set(ref field, value); }

    /// <summary>Shift of every other column upwards (X) and of every other row to the right (Y), as a fraction of a tile.</summary>
    public Vector2 offset { get; set => Set(ref field, value); }

    /// <summary>Half of the angle by which the whole pattern is rotated, in degrees.</summary>
    public float parentAngle { get; set => Set(ref field, value); }

    /// <summary>Rotation of each tile around its center, in degrees.</summary>
    public float childAngle { get; set => Set(ref field, value); }

    /// <summary>
    /// Whether tiles are cut off at the edges of the image, or of <see cref="refRect"/> if it is set.
    /// A tile that extends beyond all edges of this area isn't drawn.
    /// </summary>
    public bool boundaryCut { get; set => Set(ref field, value); }

    /// <summary>
    /// Whether the sprite scrolls within each tile. If so, <see cref="padding"/> and <see cref="offset"/> are ignored. Clipped tiles don't scroll.
    /// </summary>
    public bool EnableScroll { get; set => Set(ref field, value); }

    /// <summary>Speed at which the sprite scrolls, in tiles per second.</summary>
    public Vector2 scrollSpeed { get; set; }

    /// <summary>Object whose size limits the area with tiles if <see cref="boundaryCut"/> is set. By default, the image's own object.</summary>
    public StageObject? refRect { get; set => Set(ref field, value); }

    public override Rect WorldBounds => Around(Object.WorldMatrix, Object.Rect.Union(drawn));

    protected override void Enabled() => _offset = Vector2.Zero;

    protected override void Update()
    {
        if (EnableScroll)
            Set(ref _offset, _offset + scrollSpeed * Clock.Delta);
    }

    protected override void Fill(DrawList list, Color32 shown)
    {
        mesh.Clear();
        var size = Object.Rect.Size;
        if (!Sprite.Exists() || size.X <= 0 || size.Y <= 0 || Tiled.X <= 0 || Tiled.Y <= 0)
            return;
        var tile = size / Tiled;
        var (gap, shift) = EnableScroll ? default : (padding, offset);
        var first = (tile - size - tile * gap * (Tiled - Vector2.One)) / 2;
        var parent = Matrix3x2.CreateRotation(parentAngle * MathF.PI / 180);
        var child = Matrix3x2.CreateRotation(childAngle * MathF.PI / 180);
        Span<Vector2> corners = stackalloc Vector2[4];
        var count = 0;
        for (var column = 0; column < Tiled.X && count < MaxTiles; column++)
            for (var row = 0; row < Tiled.Y && count < MaxTiles; row++, count++)
            {
                var middle = first + tile * (Vector2.One + gap) * new Vector2(column, row)
                    + tile * new Vector2(row % 2 == 0 ? shift.Y : 0, column % 2 == 0 ? shift.X : 0);
                ReadOnlySpan<Vector2> around = [new(-.5f), new(-.5f, .5f), new(.5f), new(.5f, -.5f)];
                for (var i = 0; i < 4; i++)
                    corners[i] = Vector2.Transform(middle + Vector2.Transform(tile * around[i], child), parent);
                if (boundaryCut)
                    AddClippedTile(corners, shown);
                else
                    AddScrolledTile(corners, shown);
            }
        drawn = Around(parent, mesh.Bounds);
        mesh.Draw(list, Sprite.Texture, parent * Place);
    }

    void AddClippedTile(ReadOnlySpan<Vector2> corners, Color32 shown)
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
                    mesh.AddTriangle(mesh.Count - 1 - i, mesh.Count - 2, mesh.Count - 1);
            }
        }
        else if (state == QuadRelation.InsideOther)
            AddTilePart(corners, Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.One, shown);
    }

    // Draws a scrolled tile in four parts, so that the sprite wraps around at the edges of the tile.
    void AddScrolledTile(ReadOnlySpan<Vector2> corners, Color32 shown)
    {
        var run = _offset - new Vector2(MathF.Floor(_offset.X), MathF.Floor(_offset.Y));
        AddTilePart(corners, Vector2.Zero, run, Vector2.One - run, Vector2.One, shown);
        AddTilePart(corners, new(0, run.Y), new(run.X, 1), new(1 - run.X, 0), new(1, 1 - run.Y), shown);
        AddTilePart(corners, run, Vector2.One, Vector2.Zero, Vector2.One - run, shown);
        AddTilePart(corners, new(run.X, 0), new(1, run.Y), new(0, 1 - run.Y), new(1 - run.X, 1), shown);
    }

    /// <summary>
    /// Draws the part of the sprite between 'low' and 'high' on the part of the tile between 'from' and 'to'. All values are fractions.
    /// </summary>
    void AddTilePart(ReadOnlySpan<Vector2> corners, Vector2 from, Vector2 to, Vector2 low, Vector2 high, Color32 shown)
    {
        if (from.X >= to.X || from.Y >= to.Y)
            return;
        var (origin, right, up) = (corners[0], corners[3] - corners[0], corners[1] - corners[0]);
        Add(origin + right * from.X + up * from.Y, low, shown);
        Add(origin + right * from.X + up * to.Y, new(low.X, high.Y), shown);
        Add(origin + right * to.X + up * to.Y, high, shown);
        Add(origin + right * to.X + up * from.Y, new(high.X, low.Y), shown);
        mesh.AddQuad();
    }

    void Add(Vector2 position, Vector2 share, Color32 shown) => mesh.Add(position, Sprite!.UvMin + (Sprite.UvMax - Sprite.UvMin) * share, shown);
}
