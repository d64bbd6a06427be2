using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Base class of components that round the corners of a graphic with a shader. Each has its own material, which stores the size.</summary>
public abstract class RoundedCorners : UpdatableComponent
{
    Graphic? graphic;
    Material? own;

    public Material? material { get; set; }

    protected abstract string ShaderName { get; }
    protected abstract string BuiltInMaterialPath { get; }

    /// <summary>Passes the current size, radii and texture coordinates of the image to the shader.</summary>
    public void Refresh()
    {
        graphic ??= Get<Graphic>();
        if (!graphic.Exists())
            return;
        if (!own.Exists() || graphic.Material != own)
        {
            var model = AsRoundedCornersMaterial(material) ?? AsRoundedCornersMaterial(graphic.Material)
                ?? Resources.Load<Material>(BuiltInMaterialPath);
            if (model is null)
                return;
            graphic.Material = own = model.Copy();
        }
        var picture = GetUvRect(graphic);
        own.Set("_Picture", new Vector4(picture.X, picture.Y, picture.Width, picture.Height));
        Apply(own, Object.Rect.Size);
    }

    protected abstract void Apply(Material material, Vector2 size);

    protected override void Enabled() => Refresh();

    protected override void RectChanged() => Refresh();

    protected override void LateUpdate() => Refresh();

    Material? AsRoundedCornersMaterial(Material? one) => one.Exists() && one.Shader.Name == ShaderName ? one : null;

    // Returns the image's texture coordinates as if its transparent edges hadn't been cut off.
    static Rect GetUvRect(Graphic graphic) => graphic switch
    {
        RawImage photo => photo.Uv,
        Image { Sprite: { } sprite } => Rect.FromCorners((sprite.TextureArea.Min - sprite.Offset) / sprite.Texture.Size,
            (sprite.TextureArea.Min - sprite.Offset + sprite.UntrimmedSize) / sprite.Texture.Size),
        _ => new Rect(0, 0, 1, 1),
    };
}
