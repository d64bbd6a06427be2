using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Its rectangle with a round rim around it, as wide at any size.</summary>
public sealed class UniversalRoundedImage : UniversalImageBase
{
    const string Path = "FrameCurves/RoundedRect";

    static VertexFrameAsset? roundedRectAsset;

    float m_OutlineWidth = 100;

    public static VertexFrameAsset? RoundedRectAsset => roundedRectAsset ??= Resources.Load<VertexFrameAsset>(Path);

    /// <summary>How far the rim reaches beyond the rectangle.</summary>
    public float outlineWidth { get => m_OutlineWidth; set => Set(ref m_OutlineWidth, value); }

    protected override void Created()
    {
        if (RoundedRectAsset is { frameObjects: [var first, ..] })
            startFrame = first.frame;
    }

    protected override void Fill(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect) =>
        frame.FillToSlicedShape(mesh, color, uv, rect, m_OutlineWidth);
}
