using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Gives the graphic of its object a material that rounds it. Each has a copy of its own, since it holds the size.</summary>
public abstract class RoundedCorners : Stagehand
{
    Graphic? graphic;
    Material? own;

    public Material? material { get; set; }

    protected abstract string ShaderName { get; }
    protected abstract string BuiltInMaterial { get; }

    /// <summary>Brings the material up to the size, the settings, and the place of the picture on its texture.</summary>
    public void Refresh()
    {
        graphic ??= Get<Graphic>();
        if (!graphic.Exists())
            return;
        if (!own.Exists() || graphic.Material != own)
        {
            if ((Fitting(material) ?? Fitting(graphic.Material) ?? Resources.Load<Material>(BuiltInMaterial)) is not { } model)
                return;
            graphic.Material = own = model.Copy();
        }
        var picture = PictureOf(graphic);
        own.Set("_Picture", new Vector4(picture.X, picture.Y, picture.Width, picture.Height));
        Apply(own, Object.Rect.Size);
    }

    protected abstract void Apply(Material material, Vector2 size);

    protected override void Enabled() => Refresh();

    protected override void RectChanged() => Refresh();

    protected override void LateUpdate() => Refresh();

    Material? Fitting(Material? one) => one.Exists() && one.Shader.Name == ShaderName ? one : null;

    // With the rims that were cut off when it was packed.
    static Rect PictureOf(Graphic graphic) => graphic switch
    {
        RawImage photo => photo.Uv,
        Image { Sprite: { } sprite } => Rect.Between((sprite.Area.Min - sprite.Offset) / sprite.Texture.Size, (sprite.Area.Min - sprite.Offset + sprite.FullSize) / sprite.Texture.Size),
        _ => new Rect(0, 0, 1, 1),
    };
}

public sealed class ImageWithRoundedCorners : RoundedCorners
{
    public float radius { get; set; }

    protected override string ShaderName => "UI/RoundedCorners/RoundedCorners";
    protected override string BuiltInMaterial => "RoundCorner";

    public void SetRadius(float value)
    {
        radius = value;
        Refresh();
    }

    protected override void Apply(Material material, Vector2 size) => material.Set("_WidthHeightRadius", new Vector4(size, radius, 0));
}

public sealed class ImageWithIndependentRoundedCorners : RoundedCorners
{
    static readonly Vector2 wNorm = new(.70710677f, -.70710677f), hNorm = new(.70710677f, .70710677f);

    Vector4 rect2props;

    /// <summary>Radii of the upper left, upper right, lower right and lower left corner.</summary>
    public Vector4 r { get; set; }

    protected override string ShaderName => "UI/RoundedCorners/IndependentRoundedCorners";
    protected override string BuiltInMaterial => "UI_RoundedCorners_IndependentRoundedCorners";

    /// <summary>The tilted rectangle whose sides cut the corners where their circles begin and end: its middle, half its width and half its height.</summary>
    public void RecalculateProps(Vector2 size)
    {
        var halfWidth = Vector2.Dot(new(size.X, -size.Y + r.X + r.Z), wNorm) / 2;
        var halfHeight = Vector2.Dot(new(size.X, size.Y - r.W - r.Y), hNorm) / 2;
        var top = new Vector2(size.X - r.X - r.Y, 0);
        var corner = new Vector2(r.X - size.X / 2, size.Y / 2) + hNorm * Vector2.Dot(top, hNorm);
        rect2props = new(corner + wNorm * halfWidth - hNorm * halfHeight, halfWidth, halfHeight);
    }

    protected override void Apply(Material material, Vector2 size)
    {
        RecalculateProps(size);
        material.Set("_rect2props", rect2props);
        material.Set("_halfSize", new Vector4(size / 2, 0, 0));
        material.Set("_r", r);
    }
}
