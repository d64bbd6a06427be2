using System.Numerics;

namespace Casolet.Engine;

/// <summary>Volume of the left and right channel. It changes gradually, because sudden changes cause clicks.</summary>
struct GainRamp
{
    Vector2 value, goal, step;
    int left;

    /// <summary>Number of audio frames until the target volume is reached.</summary>
    public readonly int Left => left;

    public readonly bool IsSilent => value == Vector2.Zero && goal == Vector2.Zero;

    public void JumpTo(Vector2 to)
    {
        value = goal = to;
        left = 0;
    }

    public void FadeTo(Vector2 to, int frames)
    {
        if (to == goal && left <= frames)
            return;
        goal = to;
        step = (to - value) / frames;
        left = frames;
    }

    /// <summary>Applies the volume to a sound in place.</summary>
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

    /// <summary>Continues the fade as if this many audio frames had been played.</summary>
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
