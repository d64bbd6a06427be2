using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>A graphic whose shape is a frame that can change. By itself it shows nothing.</summary>
public class UniversalGraphic : Graphic
{
    VertexFrameTweener? _vft;

    /// <summary>What it begins with.</summary>
    public VertexFrame startFrame = VertexFrame.defaultValid;

    /// <summary>What it shows now.</summary>
    [NotWired]
    public VertexFrame frame
    {
        get
        {
            if (vertexFrameTweener.fillFrame.Length == 0)
                vertexFrameTweener.fillFrame = startFrame;
            return vertexFrameTweener.fillFrame;
        }
        set
        {
            vertexFrameTweener.fillFrame = value;
            Redraw();
        }
    }

    public VertexFrameTweener vertexFrameTweener => _vft ??= new() { startFrame = startFrame };

    public virtual void PrepareFrame()
    {
        vertexFrameTweener.startFrame = startFrame;
        _ = frame;
    }

    public virtual void SetFrame(VertexFrame frame) => this.frame = frame;

    public virtual void ToFrame(VertexFrame frame, float duration)
    {
        vertexFrameTweener.ToFrame(frame, duration);
        Redraw();
    }

    protected override void Update()
    {
        if (_vft is { IsMoving: true } && _vft.UpdateFrame())
            Redraw();
    }

    protected override void Fill(DrawList list) => PrepareFrame();
}
