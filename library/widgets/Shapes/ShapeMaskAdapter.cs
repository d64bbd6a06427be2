using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Passes the position of a target to the graphic's material, whose shader draws a shape that closes in on the target.</summary>
public sealed class ShapeMaskAdapter : UpdatableComponent
{
    readonly RectangularVertexClipper vertexClipper = new();

    float width, height;
    Vector4 center;
    Graphic? graphic;
    Canvas? canvas;

    public StageObject? target { get; set; }

    /// <summary>How far the hole in the mask has shrunk: 0 shows the whole screen, 1 only the target.</summary>
    public float scale { get; set; }

    /// <summary>Softness of the edge around the hole in the mask. At 0, the edge is sharp.</summary>
    public float size { get; set; } = 1;

    public void UpdateToTarget(float progress)
    {
        graphic ??= Get<Graphic>();
        if (!target.Exists() || graphic?.Material is not { } material)
            return;
        canvas ??= target.GetInParents<Canvas>();
        var wanted = vertexClipper.GetCanvasRect(target, canvas);
        var far = 2 * ((canvas ?? graphic.Canvas)?.Root.ReferenceResolution ?? default);
        (width, height) = (wanted.Width * progress + (1 - progress) * far.X, wanted.Height * progress + (1 - progress) * far.Y);
        var at = Object.ToLocal(target.Position);
        var own = vertexClipper.GetCanvasRect(Object, canvas);
        center = new(at.X, at.Y, own.Width, own.Height);
        material.Set("_HalfWidth", width / 2);
        material.Set("_HalfHeight", height / 2);
        material.Set("_Center", center);
        material.Set("_Size", size);
    }

    // Update after the animations that change the scale.
    protected override void LateUpdate() => UpdateToTarget(scale);
}

/// <summary>Calculates the rectangles of objects in canvas coordinates.</summary>
public sealed class RectangularVertexClipper
{
    readonly Vector3[] m_WorldCorners = new Vector3[4];

    public Rect GetCanvasRect(StageObject t, Canvas? c)
    {
        if (c == null)
            return default;
        t.GetWorldCorners(m_WorldCorners);
        var (low, high) = (c.Object.ToLocal(m_WorldCorners[0]), c.Object.ToLocal(m_WorldCorners[2]));
        return Rect.FromCorners(new(low.X, low.Y), new(high.X, high.Y));
    }
}
