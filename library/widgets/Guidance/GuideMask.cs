using System.Collections;
using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Whether a canvas fills the view of a camera or is placed in the world.</summary>
public enum CanvasRenderMode { Camera, World }

/// <summary>Darkens the canvas except for a hole that follows a target. Used to guide players through a tutorial.</summary>
public abstract class GuideMask : Graphic
{
    const int VerticesWithoutBorder = 8, VerticesWithBorder = 20;

    // Triangles between the vertices from BuildVertices: 0 to 3 are the corners of the canvas, 4 to 7 those of the hole, both clockwise from the
    // upper left. 8 to 19 are the points where the borders of the shape divide the hole.
    static readonly ushort[] frame = [0, 7, 3, 0, 4, 7, 1, 4, 0, 1, 5, 4, 2, 5, 1, 2, 6, 5, 3, 6, 2, 3, 7, 6];
    static readonly ushort[] whole = [.. frame, 5, 6, 7, 5, 7, 4];
    static readonly ushort[] cells =
    [
        .. frame, 12, 8, 19, 12, 19, 4, 13, 9, 8, 13, 8, 12, 5, 14, 9, 5, 9, 13, 14, 15, 10, 14, 10, 9, 15, 6, 16, 15, 16, 10, 10, 16, 17, 10, 17, 11,
        11, 17, 7, 11, 7, 18, 8, 11, 18, 8, 18, 19, 9, 10, 11, 9, 11, 8,
    ];

    float size = 1;
    Rect previousHole;
    float moved = 1;
    Routine? zoom;
    Routine? change;

    /// <summary>Sprite that is drawn in the hole: dark at its edges and transparent in the middle. Null for a rectangular hole.</summary>
    public Sprite? Shape { get; set => Set(ref field, value); }

    /// <summary>Whether the borders of <see cref="Shape"/> keep their width when the sprite is stretched.</summary>
    public bool UseBorder { get; set => Set(ref field, value); }

    /// <summary>Whether taps in the hole reach the objects below. Otherwise the mask receives them.</summary>
    public bool clickThrough { get; set; } = true;

    /// <summary>Size of the hole in the dark overlay. 1 is the size of the highlighted object.</summary>
    public float Size { get => Math.Min(size, MaxSize); set => Set(ref size, value); }

    /// <summary>The <see cref="Size"/> at which the hole in the dark overlay fills the screen.</summary>
    public float MaxSize
    {
        get
        {
            if (GetTargetRect() is not { } hole)
                return 1;
            var reach = HalfScreen + Vector2.Abs(hole.Center);
            return reach.X >= reach.Y ? reach.X / (hole.Width / 2) : reach.Y / (hole.Height / 2);
        }
    }

    public float MaskWidth => Canvas?.Root.Object.Rect.Width ?? 0;
    public float MaskHeight => Canvas?.Root.Object.Rect.Height ?? 0;

    public CanvasRenderMode RootCanvasRenderMode => Canvas?.Root.WorldCamera.Exists() == true ? CanvasRenderMode.Camera : CanvasRenderMode.World;

    /// <summary>Whether this mask works. Its canvas must fill the view of a camera.</summary>
    public bool IsValid => RootCanvasRenderMode != CanvasRenderMode.World;

    public override Rect WorldBounds => Canvas is { } canvas ? Around(canvas.Root.Object.WorldMatrix, canvas.Root.Object.Rect) : default;

    /// <summary>Distance from the center of the screen to its right and upper edge, in canvas units.</summary>
    protected abstract Vector2 HalfScreen { get; }

    /// <summary>Factor that converts the sprite's border widths from pixels to canvas units.</summary>
    protected virtual Vector2 BorderScale => Vector2.One;

    /// <summary>Returns the target's rectangle in coordinates of the root canvas. Null if there is no target or it has no area.</summary>
    protected abstract Rect? GetTargetRect();

    protected abstract bool IsInTarget(Vector2 world);

    public override bool Contains(Vector2 point)
    {
        var world = Object.ToWorld(new Vector3(point, 0));
        return !clickThrough || !IsInTarget(new(world.X, world.Y));
    }

    /// <summary>Shrinks the hole in the dark overlay from the size of the screen to that of the target.</summary>
    public void StartZoomIn(double duration, float finalSize = 1)
    {
        zoom?.Stop();
        if (Canvas == null)
            return;
        finalSize = Math.Clamp(finalSize, 1, Math.Max(MaxSize, 1));
        zoom = Run(Animate(duration, progress => Size = float.Lerp(MaxSize, finalSize, progress)));
    }

    protected override void Disabled()
    {
        zoom?.Stop();
        change?.Stop();
        moved = 1;
    }

    /// <summary>Changes the target and moves the hole in the dark overlay gradually to it.</summary>
    protected void MoveHole(double duration, Action changeTarget)
    {
        var from = GetCurrentHole();
        changeTarget();
        if (from is not { } hole)
            return;
        change?.Stop();
        (previousHole, moved) = (hole, 0);
        change = Run(Animate(duration, progress => Set(ref moved, progress)));
    }

    Rect? GetCurrentHole()
    {
        if (GetTargetRect() is not { } hole)
            return null;
        hole = Rect.FromCorners(hole.Center - hole.Size / 2 * Size, hole.Center + hole.Size / 2 * Size);
        return moved >= 1 ? hole : Rect.FromCorners(
            Vector2.Lerp(new(previousHole.X, previousHole.Y), new(hole.X, hole.Y), moved),
            Vector2.Lerp(new(previousHole.Right, previousHole.Top), new(hole.Right, hole.Top), moved));
    }

    protected override void Fill(DrawList list)
    {
        if (Canvas is not { } canvas)
            return;
        Span<Vertex> corners = stackalloc Vertex[VerticesWithBorder];
        var count = BuildVertices(corners);
        var triangles = count == VerticesWithBorder ? cells : Shape.Exists() ? whole : frame;
        list.Triangles(Shape.Exists() ? Shape.Texture : null, corners[..count], triangles, canvas.Root.Object.WorldMatrix);
    }

    /// <summary>Calculates the vertices of the mask, in coordinates of the root canvas.</summary>
    /// <returns>The number of vertices.</returns>
    public int BuildVertices(Span<Vertex> corners)
    {
        var color = ShownColor;
        var shown = GetCurrentHole();
        var hole = shown ?? default;
        Four(corners, Canvas!.Root.Object.Rect, Vector2.Zero, Vector2.One);
        Four(corners[4..], hole, Vector2.Zero, Vector2.One);
        if (!UseBorder || !Shape.Exists() || shown == null)
            return VerticesWithoutBorder;

        var (border, pixels) = (Shape.Border, Shape.UntrimmedSize);
        var kept = border * new Vector4(BorderScale, BorderScale.X, BorderScale.Y) * Size;
        var (left, right) = kept.X + kept.Z < hole.Width ? (hole.X + kept.X, hole.Right - kept.Z) : (hole.Center.X, hole.Center.X);
        var (low, high) = kept.Y + kept.W < hole.Height ? (hole.Y + kept.Y, hole.Top - kept.W) : (hole.Center.Y, hole.Center.Y);
        var (uvLow, uvHigh) = (new Vector2(border.X, border.Y) / pixels, Vector2.One - new Vector2(border.Z, border.W) / pixels);
        Four(corners[8..], Rect.FromCorners(new(left, low), new(right, high)), uvLow, uvHigh);
        corners[12] = Corner(left, hole.Top, uvLow.X, 1);
        corners[13] = Corner(right, hole.Top, uvHigh.X, 1);
        corners[14] = Corner(hole.Right, high, 1, uvHigh.Y);
        corners[15] = Corner(hole.Right, low, 1, uvLow.Y);
        corners[16] = Corner(right, hole.Y, uvHigh.X, 0);
        corners[17] = Corner(left, hole.Y, uvLow.X, 0);
        corners[18] = Corner(hole.X, low, 0, uvLow.Y);
        corners[19] = Corner(hole.X, high, 0, uvHigh.Y);
        return VerticesWithBorder;

        Vertex Corner(float x, float y, float u, float v) => new(new(x, y), ToShapeUv(new(u, v)), color);

        void Four(Span<Vertex> to, Rect at, Vector2 uvFrom, Vector2 uvTo)
        {
            to[0] = Corner(at.X, at.Top, uvFrom.X, uvTo.Y);
            to[1] = Corner(at.Right, at.Top, uvTo.X, uvTo.Y);
            to[2] = Corner(at.Right, at.Y, uvTo.X, uvFrom.Y);
            to[3] = Corner(at.X, at.Y, uvFrom.X, uvFrom.Y);
        }
    }

    /// <param name="show">Called in each frame with the progress from 0 to 1.</param>
    static IEnumerator Animate(double duration, Action<float> show)
    {
        for (var passed = 0.0; passed <= duration; passed += Clock.Delta)
        {
            show(duration > 0 ? (float)(passed / duration) : 1);
            yield return null;
        }
        show(1);
    }

    // Stay two pixels inside the sprite, so that its neighbors on the texture don't show at the edge, even if the texture is kept at half size.
    Vector2 ToShapeUv(Vector2 share)
    {
        if (!Shape.Exists())
            return default;
        var margin = new Vector2(2) / Shape.Texture.Size;
        return Vector2.Lerp(Shape.UvMin + margin, Shape.UvMax - margin, share);
    }
}
