using System.Numerics;

namespace Casolet.Widgets;

public sealed class ImageWithIndependentRoundedCorners : RoundedCorners
{
    static readonly Vector2 wNorm = new(.70710677f, -.70710677f), hNorm = new(.70710677f, .70710677f);

    Vector4 rect2props;

    /// <summary>Radii of the upper left, upper right, lower right and lower left corner.</summary>
    public Vector4 r { get; set; }

    protected override string ShaderName => "UI/RoundedCorners/IndependentRoundedCorners";
    protected override string BuiltInMaterialPath => "UI_RoundedCorners_IndependentRoundedCorners";

    /// <summary>Calculates the values that the shader needs to round the corners.</summary>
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
