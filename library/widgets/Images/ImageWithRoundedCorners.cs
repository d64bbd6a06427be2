using System.Numerics;

namespace Casolet.Widgets;

public sealed class ImageWithRoundedCorners : RoundedCorners
{
    public float radius { get; set; }

    protected override string ShaderName => "UI/RoundedCorners/RoundedCorners";
    protected override string BuiltInMaterialPath => "RoundCorner";

    public void SetRadius(float value)
    {
        radius = value;
        Refresh();
    }

    protected override void Apply(Material material, Vector2 size) => material.Set("_WidthHeightRadius", new Vector4(size, radius, 0));
}
