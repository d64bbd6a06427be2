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
        Image { Sprite: { } sprite } => Rect.Between((sprite.Area.Min - sprite.Offset) / sprite.Texture.Size,
            (sprite.Area.Min - sprite.Offset + sprite.FullSize) / sprite.Texture.Size),
        _ => new Rect(0, 0, 1, 1),
    };
}
