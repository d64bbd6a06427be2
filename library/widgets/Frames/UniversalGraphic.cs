namespace Casolet.Widgets;

/// <summary>Base class of graphics with a shape that can be animated, see <see cref="VertexFrame"/>. Draws nothing itself.</summary>
public class UniversalGraphic : Graphic
{
    VertexFrameTweener? _vft;

    public VertexFrame startFrame = VertexFrame.defaultValid;

    /// <summary>The current shape of this graphic. Initially <see cref="startFrame"/>.</summary>
    [DataIgnore]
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
