using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Tells the material of its graphic where a target is, so that the graphic can draw a shape that closes in on it.</summary>
public sealed class ShapeMaskAdapter : Stagehand
{
    readonly RectangularVertexClipper vertexClipper = new();

    float width, height;
    Vector4 center;
    Graphic? graphic;
    Canvas? canvas;

    public StageObject? target { get; set; }

    /// <summary>0 is far outside, 1 on the target.</summary>
    public float scale { get; set; }

    /// <summary>Handed on to the material.</summary>
    public float size { get; set; } = 1;

    public void UpdateToTarget(float progress)
    {
        graphic ??= Get<Graphic>();
        if (!target.Exists() || graphic?.Material is not { } material)
            return;
        canvas ??= target.GetAbove<Canvas>();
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

    // After the motions that change the scale.
    protected override void LateUpdate() => UpdateToTarget(scale);
}

/// <summary>Finds where rectangles lie on a canvas.</summary>
public sealed class RectangularVertexClipper
{
    readonly Vector3[] m_WorldCorners = new Vector3[4];

    public Rect GetCanvasRect(StageObject t, Canvas? c)
    {
        if (c == null)
            return default;
        t.GetWorldCorners(m_WorldCorners);
        var (low, high) = (c.Object.ToLocal(m_WorldCorners[0]), c.Object.ToLocal(m_WorldCorners[2]));
        return Rect.Between(new(low.X, low.Y), new(high.X, high.Y));
    }
}
