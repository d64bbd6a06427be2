using System.Numerics;

namespace Casolet.Widgets;

/// <summary>
/// An image that can mirror its sprite, leave out its center or transparent parts,
/// and react to taps on a shape other than its rectangle.
/// </summary>
public sealed class AdvancedImage : Image
{
    bool m_Visible = true;
    bool m_EnabledPopulateMesh = true;
    bool m_IsUseSpriteMesh;
    bool m_HorizontalMirror;
    bool m_VerticalMirror;
    Vector4 m_FillBorders;

    /// <summary>Whether the image is drawn and reacts to taps.</summary>
    public bool visible { get => m_Visible; set => Set(ref m_Visible, value); }

    /// <summary>Whether the image is drawn. It reacts to taps even if it isn't drawn.</summary>
    public bool enabledPopulateMesh { get => m_EnabledPopulateMesh; set => Set(ref m_EnabledPopulateMesh, value); }

    /// <summary>Whether an image of type Simple is drawn with the sprite's own mesh, which leaves out transparent parts.</summary>
    public bool IsUseSpriteMesh { get => m_IsUseSpriteMesh; set => Set(ref m_IsUseSpriteMesh, value); }

    /// <summary>Whether to show the sprite in the left half, and its mirror image in the right one.</summary>
    public bool horizontalMirror { get => m_HorizontalMirror; set => Set(ref m_HorizontalMirror, value); }

    /// <summary>Whether to show the sprite in the lower half, and its mirror image in the upper one.</summary>
    public bool verticalMirror { get => m_VerticalMirror; set => Set(ref m_VerticalMirror, value); }

    /// <summary>Widths of the frame that is drawn if <see cref="Image.FillsCenter"/> is false: left, bottom, right and top, as fractions.</summary>
    public Vector4 fillBorders { get => m_FillBorders; set => Set(ref m_FillBorders, value); }

    /// <summary>Collider that receives taps instead of the image's rectangle.</summary>
    public Collider2D? hitArea { get; set; }

    public bool useSpriteHitArea { get; set; }

    /// <summary>Scale of the area that reacts to taps, relative to the image.</summary>
    public Vector2 hitScale { get; set; } = Vector2.One;

    protected override Vector4 InnerBorderWidths => m_FillBorders;

    Vector2 PartsPerAxis => new(m_HorizontalMirror ? 2 : 1, m_VerticalMirror ? 2 : 1);

    public override void SetNativeSize()
    {
        base.SetNativeSize();
        if (!Sprite.Exists() || PartsPerAxis == Vector2.One)
            return;
        Object.AnchorMax = Object.AnchorMin;
        Object.SizeDelta = Sprite.UntrimmedSize / PixelsPerUnit * PartsPerAxis;
    }

    public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? camera)
    {
        var local = Object.ToLocal(camera?.ScreenToWorld(screenPoint) ?? new Vector3(screenPoint, 0));
        return Contains(new(local.X, local.Y));
    }

    public override bool Contains(Vector2 point)
    {
        if (!m_Visible)
            return false;
        point /= hitScale;
        if (useSpriteHitArea && Sprite.Exists() && IsOnSprite(point))
            return true;
        if (hitArea.Exists())
        {
            var world = Object.ToWorld(new Vector3(point, 0));
            return hitArea.Contains(new(world.X, world.Y));
        }
        return !useSpriteHitArea && base.Contains(point);
    }

    protected override void Fill(DrawList list, Color32 shown)
    {
        if (!m_Visible || !m_EnabledPopulateMesh)
            return;
        if (!Sprite.Exists() || Type is not (ImageType.Simple or ImageType.Sliced))
            base.Fill(list, shown);
        else if (m_IsUseSpriteMesh && Type == ImageType.Simple)
            FillMesh(list, shown);
        else if (!FillsCenter || PartsPerAxis == Vector2.One)
            base.Fill(list, shown);
        else
            FillMirrored(list, shown);
    }

    void FillMesh(DrawList list, Color32 shown)
    {
        var (mesh, place) = (Sprite!.Mesh, GetMeshTransform() * Place);
        Span<Vertex> corners = stackalloc Vertex[mesh.Vertices.Length];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = mesh.Vertices[i] with { Color = shown };
        list.Triangles(Sprite.Texture, corners, mesh.Parts[0], place);
    }

    // Returns the transform from the sprite mesh to the image. The mesh is centered on the image's pivot.
    Matrix3x2 GetMeshTransform()
    {
        var area = KeepsAspect ? FitInto(Object.Rect, Sprite!.UntrimmedSize) : Object.Rect;
        return Matrix3x2.CreateTranslation(-Sprite!.Bounds.Center) * Matrix3x2.CreateScale(area.Size / Sprite.Bounds.Size);
    }

    void FillMirrored(DrawList list, Color32 shown)
    {
        var area = KeepsAspect ? FitInto(Object.Rect, Sprite!.UntrimmedSize * PartsPerAxis) : Object.Rect;
        var part = area with { Width = area.Width / PartsPerAxis.X, Height = area.Height / PartsPerAxis.Y };
        for (var y = 0; y < PartsPerAxis.Y; y++)
            for (var x = 0; x < PartsPerAxis.X; x++)
                Fill(list, Matrix3x2.CreateScale(x > 0 ? -1 : 1, y > 0 ? -1 : 1, area.Center) * Place, part, shown);
    }

    bool IsOnSprite(Vector2 point)
    {
        if (!Matrix3x2.Invert(GetMeshTransform(), out var back))
            return false;
        var (mesh, at) = (Sprite!.Mesh, Vector2.Transform(point, back));
        for (var i = 0; i < mesh.Parts[0].Length; i += 3)
        {
            var (a, b, c) = (Corner(i), Corner(i + 1), Corner(i + 2));
            if (Side(a, b) <= 0 && Side(b, c) <= 0 && Side(c, a) <= 0)
                return true;
        }
        return false;

        Vector2 Corner(int index) => mesh.Vertices[mesh.Parts[0][index]].Position;

        // Positive if the point is to the left of the line. Inside a clockwise triangle, the point is to the right of all three sides.
        float Side(Vector2 from, Vector2 to) => (to.X - from.X) * (at.Y - from.Y) - (to.Y - from.Y) * (at.X - from.X);
    }
}
