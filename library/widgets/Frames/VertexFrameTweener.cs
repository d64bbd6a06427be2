namespace Casolet.Widgets;

/// <summary>Animates a graphic from one shape to another.</summary>
public sealed class VertexFrameTweener
{
    public VertexFrame startFrame, endFrame, currentFrame, fillFrame;
    public float duration, progress;

    public bool IsMoving => progress < duration;

    /// <summary>Animates to a new shape. An animation that is still running jumps to its end first.</summary>
    public void ToFrame(VertexFrame frame, float duration)
    {
        if (fillFrame.Length == 0)
            fillFrame = startFrame;
        currentFrame = VertexFrame.Evaluate(fillFrame, endFrame.Length == 0 ? fillFrame : endFrame, 1);
        (endFrame, this.duration, progress) = (frame, duration, 0);
        if (duration <= 0)
            fillFrame = VertexFrame.Evaluate(currentFrame, endFrame, 1);
    }

    /// <summary>Advances the animation. Returns true if the graphic must be redrawn.</summary>
    public bool UpdateFrame()
    {
        progress += Clock.Delta;
        if (duration > 0)
            fillFrame = VertexFrame.Evaluate(currentFrame, endFrame, Math.Min(progress / duration, 1));
        else if (fillFrame.Length > 0)
            return false;
        else
            fillFrame = startFrame;
        return true;
    }
}
