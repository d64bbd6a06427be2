using System.Numerics;

namespace Casolet.Widgets;

/// <summary>An image with a custom outline, such as a star. It can also be distorted, as if it were seen in perspective.</summary>
public sealed class UniversalShapeImage : UniversalImageBase
{
    VertexFrame _controlFrame;

    public bool useControl { get; set => Set(ref field, value); }

    public VertexFrame controlFrame
    {
        get => _controlFrame.Length > 0 ? _controlFrame : _controlFrame = VertexFrame.defaultValid;
        set
        {
            _controlFrame = value;
            Redraw();
        }
    }

    public void SetControlFrame(VertexFrame frame) => controlFrame = frame;

    protected override void Fill(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        if (useControl)
            frame.FillToControlShape(controlFrame, mesh, color, uv, rect);
        else
            frame.FillToShape(mesh, color, uv, rect);
    }
}
