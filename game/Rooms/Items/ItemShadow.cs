namespace Casolet.Rooms;

/// <summary>
/// The shadow of an item. It is clipped to the surface on which it falls: the floor, a wall, or the top of another item. On other items, it fades out
/// towards the edge.
/// </summary>
public sealed class ItemShadow : SpriteRenderer
{
    const int CircleCornerCount = 24;

    // Clipping a rectangle to a circle can add a corner for each of the circle's sides.
    const int MaxCorners = CircleCornerCount + 4;

    /// <summary>Width of the fade-out on other items, as a fraction of the distance from the edge of the surface to its center.</summary>
    const float FadeWidth = .2f;

    static readonly ushort[] fan = [.. Enumerable.Range(1, MaxCorners - 2).SelectMany(static i => (ushort[])[0, (ushort)i, (ushort)(i + 1)])];

    public BasePutItemController item = null!;

    protected override void Draw(DrawList list)
    {
        Span<Vector2> corners = stackalloc Vector2[CircleCornerCount];
        corners = corners[..GetSurfaceCorners(corners)];
        if (!Sprite.Exists() || !Sprite.Texture.Exists() || !Matrix3x2.Invert(Object.WorldMatrix, out var toLocal))
            return;
        var center = Vector2.Zero;
        foreach (ref var corner in corners)
        {
            corner = Vector2.Transform(corner, toLocal);
            center += corner / corners.Length;
        }
        if (item.Parent != null)
        {
            // Draw the outer part of the surface, where the shadow fades out, and move the corners inwards. The inner part is drawn below.
            var (outer, inner) = (corners[^1], Vector2.Lerp(corners[^1], center, FadeWidth));
            foreach (ref var corner in corners)
            {
                var (lastOuter, lastInner) = (outer, inner);
                (outer, inner) = (corner, Vector2.Lerp(corner, center, FadeWidth));
                DrawPart(list, [lastOuter, outer, inner, lastInner], fades: true);
                corner = inner;
            }
        }
        DrawPart(list, corners, fades: false);
    }

    /// <param name="part">The corners of a part of the surface.</param>
    /// <param name="fades">Whether the shadow fades out towards the first side of this part.</param>
    void DrawPart(DrawList list, ReadOnlySpan<Vector2> part, bool fades)
    {
        var bounds = Sprite!.Bounds;
        Span<Vector2> corners = stackalloc Vector2[MaxCorners];
        (corners[0], corners[1], corners[2], corners[3]) = (bounds.Min, new(bounds.X, bounds.Top), bounds.Max, new(bounds.Right, bounds.Y));
        var count = 4;
        // The corners are in clockwise or counter-clockwise order, because the images of some rotations are mirrored.
        var turn = MathF.Sign(Cross(part[1] - part[0], part[2] - part[1]));
        for (var i = 0; i < part.Length; i++)
            count = Cut(corners, count, part[i], (part[(i + 1) % part.Length] - part[i]) * turn);
        if (count < 3)
            return;
        Span<Vertex> vertices = stackalloc Vertex[count];
        var (side, color) = (part[1] - part[0], (Color32)Color);
        for (var i = 0; i < count; i++)
        {
            if (fades)
                color = (Color32)Color.WithAlpha(Color.A * Cross(side, corners[i] - part[0]) / Cross(side, part[2] - part[0]));
            vertices[i] = new(corners[i], Sprite.UvMin + (corners[i] - bounds.Min) / bounds.Size * (Sprite.UvMax - Sprite.UvMin), color);
        }
        list.Triangles(Sprite.Texture, vertices, fan.AsSpan(0, (count - 2) * 3), Object.WorldMatrix);
    }

    // Finds the corners of the surface on which the shadow falls, in world coordinates. Returns their number.
    int GetSurfaceCorners(Span<Vector2> corners)
    {
        var count = 4;
        if (item.Parent is { currentDegreeData.tops.Length: > 0 } host)
        {
            var (turn, free) = (host.currentDegreeData, host.currentDegreeData.tops[0]);
            if (host.asset!.IsSameFromAllSides)
                for (count = 0; count < CircleCornerCount; count++)
                {
                    var (sin, cos) = MathF.SinCos(count * MathF.Tau / CircleCornerCount);
                    corners[count] = OnTop((1 + cos) / 2 * turn.size.Y, (1 + sin) / 2 * turn.size.X);
                }
            else
                (corners[0], corners[1], corners[2], corners[3]) =
                    (OnTop(free.X, free.Y), OnTop(free.Z, free.Y), OnTop(free.Z, free.W), OnTop(free.X, free.W));

            Vector2 OnTop(float x, float y) => turn.localFront
                + (turn.localRightTop - turn.localFront) * x / turn.size.Y
                + (turn.localLeftTop - turn.localFront) * y / turn.size.X;
        }
        else if (item.Room.Model.GetContainer(item.Item.Place.NowState) is var surface && surface.PlaneType == IsoPlane.Type.Ground)
        {
            var depth = surface.Offset.Y;
            (corners[0], corners[1], corners[2], corners[3]) = (default, new(-depth, depth / 2), surface.Offset, new(depth, depth / 2));
        }
        else
        {
            var slope = new Vector2(surface.Offset.X, -MathF.Abs(surface.Offset.X) / 2);
            (corners[0], corners[1], corners[2], corners[3]) = (default, slope, surface.Offset, surface.Offset - slope);
        }
        var ground = item.Parent?.scaleRoot ?? item.Room.Object;
        for (var i = 0; i < count; i++)
            corners[i] = Vector2.Transform(corners[i], ground.WorldMatrix);
        return count;
    }

    /// <summary>Cuts off the part of a convex polygon that is to the right of a line.</summary>
    /// <returns>The new number of corners.</returns>
    static int Cut(Span<Vector2> corners, int count, Vector2 start, Vector2 direction)
    {
        var isInside = true;
        foreach (var corner in corners[..count])
            isInside &= Cross(direction, corner - start) >= 0;
        if (isInside)
            return count;
        Span<Vector2> kept = stackalloc Vector2[MaxCorners];
        var found = 0;
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % count]);
            var (a, b) = (Cross(direction, from - start), Cross(direction, to - start));
            if (a >= 0)
                kept[found++] = from;
            if (a >= 0 != b >= 0)
                kept[found++] = Vector2.Lerp(from, to, a / (a - b));
        }
        kept[..found].CopyTo(corners);
        return found;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
