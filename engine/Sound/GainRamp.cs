using System.Numerics;

namespace Casolet.Engine;

/// <summary>The strength of a sound on the left and the right; it changes in a straight line, because leaps click.</summary>
struct GainRamp
{
    Vector2 value, goal, step;
    int left;

    /// <summary>Frames until it has got where it is going.</summary>
    public readonly int Left => left;

    public readonly bool IsSilent => value == Vector2.Zero && goal == Vector2.Zero;

    public void Leap(Vector2 to)
    {
        value = goal = to;
        left = 0;
    }

    public void Aim(Vector2 to, int frames)
    {
        if (to == goal && left <= frames)
            return;
        goal = to;
        step = (to - value) / frames;
        left = frames;
    }

    /// <summary>Weakens a sound where it is.</summary>
    public void Scale(Span<Vector2> sound)
    {
        if (left == 0 && value == Vector2.One)
            return;
        foreach (ref var frame in sound)
        {
            if (left > 0)
                value = --left == 0 ? goal : value + step;
            frame *= value;
        }
    }

    /// <summary>Time passes unheard.</summary>
    public void Skip(int frames)
    {
        value = frames >= left ? goal : value + step * frames;
        left = Math.Max(left - frames, 0);
    }

    public void Add(ReadOnlySpan<Vector2> sound, Span<Vector2> mix)
    {
        var i = 0;
        for (; i < sound.Length && left > 0; i++)
        {
            value = --left == 0 ? goal : value + step;
            mix[i] += sound[i] * value;
        }
        for (; i < sound.Length; i++)
            mix[i] += sound[i] * value;
    }
}
