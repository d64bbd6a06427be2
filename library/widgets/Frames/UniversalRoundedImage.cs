using System.Numerics;

namespace Casolet.Widgets;

/// <summary>An image with a rounded border around its rectangle. The border has the same width at any size.</summary>
public sealed class UniversalRoundedImage : UniversalImageBase
{
    const string Path = "FrameCurves/RoundedRect";

    static VertexFrameAsset? roundedRectAsset;

    public static VertexFrameAsset? RoundedRectAsset => roundedRectAsset ??= Resources.Load<VertexFrameAsset>(Path);

    /// <summary>Width of the border, which surrounds the image's rectangle.</summary>
    public float outlineWidth { get; set => Set(ref field, value); } = 100;

    protected override void Created()
    {
        if (RoundedRectAsset is { frameObjects: [var first, ..] })
            startFrame = first.frame;
    }

    protected override void Fill(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect) =>
        frame.FillToSlicedShape(mesh, color, uv, rect, outlineWidth);
}
