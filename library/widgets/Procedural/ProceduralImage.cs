using System.Numerics;

namespace Casolet.Widgets;

/// <summary>A rectangle with rounded corners, drawn by a shader. A <see cref="ProceduralImageModifier"/> on the object sets the radii.</summary>
public sealed class ProceduralImage : Image
{
    static Material? materialInstance;

    ProceduralImageModifier? modifier;
    Vector4 radius;

    /// <summary>Width of the border. If it is 0, the whole shape is filled.</summary>
    public float BorderWidth { get; set => Set(ref field, value); }

    /// <summary>Width of the image's soft edge, which is at least one screen pixel.</summary>
    public float FalloffDistance { get; set => Set(ref field, value); } = 1;

    [DataIgnore]
    public ProceduralImageModifier Modifier
    {
        get
        {
            if (!modifier.Exists())
                modifier = Get<ProceduralImageModifier>() ?? Add<FreeModifier>();
            return modifier;
        }
        set => Set(ref modifier, value);
    }

    [DataIgnore]
    public Type ModifierType => Modifier.GetType();

    /// <summary>Uses a <typeparamref name="T"/> to calculate the radii of the image's corners.</summary>
    public T Use<T>() where T : ProceduralImageModifier, new()
    {
        if (Modifier is T same)
            return same;
        Modifier.DestroyNow();
        var made = Add<T>();
        Modifier = made;
        return made;
    }

    /// <summary>Reduces the radii if two corners are too large for the side between them.</summary>
    public Vector4 FixRadius(Vector4 radius)
    {
        radius = Vector4.Max(radius, Vector4.Zero);
        var size = Object.Rect.Size;
        var (wide, high) = (Math.Max(radius.X + radius.Y, radius.Z + radius.W), Math.Max(radius.X + radius.W, radius.Y + radius.Z));
        return radius * Math.Min(1, Math.Min(wide > 0 ? size.X / wide : 1, high > 0 ? size.Y / high : 1));
    }

    protected override void Enabled()
    {
        KeepsAspect = false;
        if (!materialInstance.Exists() && Shader.Find("UI/Procedural Image") is { } shader)
            materialInstance = new Material(shader) { Name = nameof(ProceduralImage) };
        Material = materialInstance;
    }

    // Update the radii of the corners every frame, because the modifier that calculates them doesn't report changes.
    protected override void LateUpdate() => Set(ref radius, Modifier.CalculateRadius(Object.Rect));

    protected override void Fill(DrawList list, Color32 shown)
    {
        var area = Object.Rect;
        if (area.Width <= 0 || area.Height <= 0)
            return;
        // Half of the soft edge is outside the rectangle.
        var soft = Math.Max(FalloffDistance, 0);
        area = new Rect(area.X - soft / 2, area.Y - soft / 2, area.Width + soft, area.Height + soft);
        var (low, high) = Sprite.Exists() ? (Sprite.UvMin, Sprite.UvMax) : (Vector2.Zero, Vector2.One);
        list.ExtraVertexData = new(new(area.Size, soft, Math.Max(BorderWidth, 0)), FixRadius(Modifier.CalculateRadius(Object.Rect)),
            new(low, high.X - low.X, high.Y - low.Y));
        list.AddQuad(Sprite.Exists() ? Sprite.Texture : null, Place, area, low, high, shown);
    }
}
