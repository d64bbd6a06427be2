using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>The frame that a graphic shows, on its way from one to another.</summary>
public sealed class VertexFrameTweener
{
    public VertexFrame startFrame, endFrame, currentFrame, fillFrame;
    public float duration, progress;

    public bool IsMoving => progress < duration;

    /// <summary>Begins where the last move was to end, also when it is cut short. Without a duration it is there at once.</summary>
    public void ToFrame(VertexFrame frame, float duration)
    {
        if (fillFrame.Length == 0)
            fillFrame = startFrame;
        currentFrame = VertexFrame.Evaluate(fillFrame, endFrame.Length == 0 ? fillFrame : endFrame, 1);
        (endFrame, this.duration, progress) = (frame, duration, 0);
        if (duration <= 0)
            fillFrame = VertexFrame.Evaluate(currentFrame, endFrame, 1);
    }

    /// <summary>True when there is something new to show.</summary>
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
