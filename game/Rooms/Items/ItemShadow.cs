namespace Casolet.Rooms;

/// <summary>
/// The shadow of an item. It is clipped to the surface on which it falls: the floor, a wall, or the top of another item. On other items, it fades out
/// towards the edge.
/// </summary>
public sealed class ItemShadow : SpriteRenderer
{
    const int CircleCornerCount = 24;

    // Clipping a circle to a rectangle can add four corners.
    const int MaxCorners = CircleCornerCount + 4;

    /// <summary>Width of the fade-out on other items, as a fraction of the distance from the edge of the surface to its center.</summary>
    const float FadeWidth = .2f;

    static readonly ushort[] fan = [.. Enumerable.Range(1, MaxCorners - 2).SelectMany(static i => (ushort[])[0, (ushort)i, (ushort)(i + 1)])];

    public BasePutItemController item = null!;

    protected override void Draw(DrawList list)
    {
        Span<Vector2> corners = stackalloc Vector2[MaxCorners];
        var count = GetSurfaceCorners(corners);
        if (!Sprite.Exists() || !Sprite.Texture.Exists() || !Matrix3x2.Invert(Object.WorldMatrix, out var toLocal))
            return;
        var center = Vector2.Zero;
        foreach (ref var corner in corners[..count])
        {
            corner = Vector2.Transform(corner, toLocal);
            center += corner / count;
        }
        Span<Vector3> part = stackalloc Vector3[MaxCorners];
        if (item.Parent != null)
        {
            // Draw the outer part of the surface, where the shadow fades out, and move the corners inwards. The inner part is drawn below.
            var (outer, inner) = (corners[count - 1], Vector2.Lerp(corners[count - 1], center, FadeWidth));
            foreach (ref var corner in corners[..count])
            {
                (part[0], part[1]) = (new(outer, 0), new(inner, 1));
                (outer, inner) = (corner, Vector2.Lerp(corner, center, FadeWidth));
                (part[2], part[3]) = (new(inner, 1), new(outer, 0));
                DrawPart(list, part, 4);
                corner = inner;
            }
        }
        for (var i = 0; i < count; i++)
            part[i] = new(corners[i], 1);
        DrawPart(list, part, count);
    }

    /// <param name="corners">The corners of a part of the surface. Their z coordinate is the opacity of the shadow.</param>
    void DrawPart(DrawList list, Span<Vector3> corners, int count)
    {
        var bounds = Sprite!.Bounds;
        var (low, high) = (corners[0], corners[0]);
        foreach (var corner in corners[1..count])
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        if (high.X <= bounds.X || low.X >= bounds.Right || high.Y <= bounds.Y || low.Y >= bounds.Top)
            return;
        count = Cut(corners, count, Vector3.UnitX, bounds.X);
        count = Cut(corners, count, -Vector3.UnitX, -bounds.Right);
        count = Cut(corners, count, Vector3.UnitY, bounds.Y);
        count = Cut(corners, count, -Vector3.UnitY, -bounds.Top);
        if (count < 3)
            return;
        Span<Vertex> vertices = stackalloc Vertex[count];
        var color = (Color32)Color;
        for (var i = 0; i < count; i++)
        {
            var position = new Vector2(corners[i].X, corners[i].Y);
            vertices[i] = new(position, Sprite.UvMin + (position - bounds.Min) / bounds.Size * (Sprite.UvMax - Sprite.UvMin),
                corners[i].Z == 1 ? color : (Color32)Color.WithAlpha(Color.A * corners[i].Z));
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

    /// <summary>
    /// Cuts off the part of a polygon whose coordinate in the direction <paramref name="inwards"/> is smaller than <paramref name="least"/>.
    /// </summary>
    /// <returns>The new number of corners.</returns>
    static int Cut(Span<Vector3> corners, int count, Vector3 inwards, float least)
    {
        Span<Vector3> kept = stackalloc Vector3[MaxCorners];
        var found = 0;
        var from = corners[count - 1];
        var fromDistance = Vector3.Dot(from, inwards) - least;
        foreach (var to in corners[..count])
        {
            var distance = Vector3.Dot(to, inwards) - least;
            if (fromDistance >= 0 != distance >= 0)
                kept[found++] = Vector3.Lerp(from, to, fromDistance / (fromDistance - distance));
            if (distance >= 0)
                kept[found++] = to;
            (from, fromDistance) = (to, distance);
        }
        kept[..found].CopyTo(corners);
        return found;
    }
}
