using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Darkens the whole canvas, but for a hole that follows a rectangle. Taps go through the hole only.</summary>
public sealed class GuideMask2DScript : Graphic, IPointerClick
{
    const int CornersOfFrame = 8, CornersWithBorder = 20;

    // The corners of the canvas and those of the target, each from the upper left with the clock; then the lines between the border's cells.
    static readonly ushort[] frame = [0, 7, 3, 0, 4, 7, 1, 4, 0, 1, 5, 4, 2, 5, 1, 2, 6, 5, 3, 6, 2, 3, 7, 6];
    static readonly ushort[] whole = [.. frame, 5, 6, 7, 5, 7, 4];
    static readonly ushort[] cells =
    [
        .. frame, 12, 8, 19, 12, 19, 4, 13, 9, 8, 13, 8, 12, 5, 14, 9, 5, 9, 13, 14, 15, 10, 14, 10, 9, 15, 6, 16, 15, 16, 10, 10, 16, 17, 10, 17, 11,
        11, 17, 7, 11, 7, 18, 8, 11, 18, 8, 18, 19, 9, 10, 11, 9, 11, 8,
    ];

    StageObject? target;
    Sprite? shape;
    bool useBorder;
    float size = 1;

    public static Action? onClickTarget { get; set; }
    public static Action? onClickMask { get; set; }

    /// <summary>Without one there is no hole.</summary>
    public StageObject? Target { get => target; set => Set(ref target, value); }

    /// <summary>Dark along its edges, with a hole in it. Without one the hole is the rectangle itself.</summary>
    public Sprite? Shape { get => shape; set => Set(ref shape, value); }

    /// <summary>The shape's borders keep their width.</summary>
    public bool UseBorder { get => useBorder; set => Set(ref useBorder, value); }

    /// <summary>Off, the mask takes the taps in the hole as well, and says so.</summary>
    public bool clickThrough { get; set; } = true;

    /// <summary>Of the hole, about the target's middle; never above <see cref="MaxSize"/>.</summary>
    public float Size { get => Math.Min(size, MaxSize); set => Set(ref size, value); }

    /// <summary>At which the hole reaches the farthest edge of the screen.</summary>
    public float MaxSize
    {
        get
        {
            if (!HasHole)
                return 1;
            var (hole, half) = (HoleAtOne(), Canvas!.Root.ReferenceResolution / 2);
            var reach = half + Vector2.Abs(hole.Center);
            return reach.X >= reach.Y ? reach.X / (hole.Width / 2) : reach.Y / (hole.Height / 2);
        }
    }

    public override Rect WorldBounds => Canvas is { } canvas ? Around(canvas.Root.Object.WorldMatrix, canvas.Root.Object.Rect) : default;

    // A rectangle without an extent has no edge that the hole could reach.
    bool HasHole => target.Exists() && Canvas != null && target.Size is { X: > 0, Y: > 0 } && target.LocalScale is { X: not 0, Y: not 0 };

    public override bool Contains(Vector2 point) => !clickThrough || !IsInTarget(Object.ToWorld(new Vector3(point, 0)));

    public void OnPointerClick(PointerEvent e) =>
        (!clickThrough && Canvas is { } canvas && target.Exists() && target.Rect.Contains(canvas.ToLocal(target, e.Position)) ? onClickTarget : onClickMask)?.Invoke();

    protected override void Fill(DrawList list)
    {
        if (Canvas is not { } canvas)
            return;
        Span<Vertex> corners = stackalloc Vertex[CornersWithBorder];
        var count = Lay(corners);
        var triangles = count == CornersWithBorder ? cells : shape.Exists() ? whole : frame;
        list.Triangles(shape.Exists() ? shape.Texture : null, corners[..count], triangles, canvas.Root.Object.WorldMatrix);
    }

    /// <summary>The corners in the space of the root canvas.</summary>
    /// <returns>How many there are.</returns>
    public int Lay(Span<Vertex> corners)
    {
        var color = ShownColor;
        var hole = HasHole ? HoleAtOne() : default;
        if (HasHole)
            hole = Rect.Between(hole.Center - hole.Size / 2 * Size, hole.Center + hole.Size / 2 * Size);
        Four(corners, Canvas!.Root.Object.Rect, Vector2.Zero, Vector2.One);
        Four(corners[4..], hole, Vector2.Zero, Vector2.One);
        if (!useBorder || !shape.Exists() || !HasHole)
            return CornersOfFrame;

        var border = shape.Border;
        var kept = border * new Vector4(target!.LocalScale.X, target.LocalScale.Y, target.LocalScale.X, target.LocalScale.Y) * Size;
        var (left, right) = kept.X + kept.Z < hole.Width ? (hole.X + kept.X, hole.Right - kept.Z) : (hole.Center.X, hole.Center.X);
        var (low, high) = kept.Y + kept.W < hole.Height ? (hole.Y + kept.Y, hole.Top - kept.W) : (hole.Center.Y, hole.Center.Y);
        var (uvLow, uvHigh) = (new Vector2(border.X, border.Y) / shape.FullSize, Vector2.One - new Vector2(border.Z, border.W) / shape.FullSize);
        Four(corners[8..], Rect.Between(new(left, low), new(right, high)), uvLow, uvHigh);
        corners[12] = Corner(left, hole.Top, uvLow.X, 1);
        corners[13] = Corner(right, hole.Top, uvHigh.X, 1);
        corners[14] = Corner(hole.Right, high, 1, uvHigh.Y);
        corners[15] = Corner(hole.Right, low, 1, uvLow.Y);
        corners[16] = Corner(right, hole.Y, uvHigh.X, 0);
        corners[17] = Corner(left, hole.Y, uvLow.X, 0);
        corners[18] = Corner(hole.X, low, 0, uvLow.Y);
        corners[19] = Corner(hole.X, high, 0, uvHigh.Y);
        return CornersWithBorder;

        Vertex Corner(float x, float y, float u, float v) => new(new(x, y), InShape(new(u, v)), color);

        void Four(Span<Vertex> to, Rect at, Vector2 uvFrom, Vector2 uvTo)
        {
            to[0] = Corner(at.X, at.Top, uvFrom.X, uvTo.Y);
            to[1] = Corner(at.Right, at.Top, uvTo.X, uvTo.Y);
            to[2] = Corner(at.Right, at.Y, uvTo.X, uvFrom.Y);
            to[3] = Corner(at.X, at.Y, uvFrom.X, uvFrom.Y);
        }
    }

    // Half a pixel within its rim: what lies beside it on the sheet must not shine through.
    Vector2 InShape(Vector2 share)
    {
        if (!shape.Exists())
            return default;
        var half = new Vector2(.5f) / shape.Texture.Size;
        return Vector2.Lerp(shape.UvMin + half, shape.UvMax - half, share);
    }

    bool IsInTarget(Vector3 world)
    {
        if (!target.Exists())
            return false;
        var local = target.ToLocal(world);
        return target.Rect.Contains(new Vector2(local.X, local.Y));
    }

    Rect HoleAtOne()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        target!.GetWorldCorners(corners);
        var (low, high) = (Canvas!.Root.Object.ToLocal(corners[0]), Canvas.Root.Object.ToLocal(corners[2]));
        return Rect.Between(new(low.X, low.Y), new(high.X, high.Y));
    }
}
