using System.Numerics;

namespace Casolet.Engine;

/// <summary>A low-pass or high-pass filter with 12 dB per octave. Its cutoff frequency can change during playback without clicks.</summary>
struct AudioFilter(bool isHighPass)
{
    public const float MinCutoff = 10;
    public const float MaxCutoff = 22000;
    const float Damping = 1.41421356f;

    // The cutoff frequency changes in small steps, to avoid clicks.
    const int CutoffStepFrames = 16;
    const float CutoffStepFraction = 0.04f;

    Vector2 first, second;
    float log2Cutoff;
    float a1, a2, a3;
    bool isOn;
    bool hasProcessedAudio;

    /// <param name="cutoff">Cutoff frequency in hertz; 0 if the filter is disabled.</param>
    public void Run(Span<Vector2> frames, float cutoff)
    {
        var open = isHighPass ? MinCutoff : MaxCutoff;
        if (!isOn && cutoff > 0)
            // If the filter is enabled during playback, start with a cutoff frequency that has no effect, and change it gradually.
            Begin(hasProcessedAudio ? open : cutoff, hasProcessedAudio && !isHighPass ? frames[0] : Vector2.Zero);
        hasProcessedAudio = true;
        if (!isOn)
            return;
        // A disabled filter slowly moves to a frequency without effect, because a sudden stop is audible.
        var goal = MathF.Log2(cutoff > 0 ? cutoff : open);
        for (; frames.Length > 0; frames = frames[Math.Min(CutoffStepFrames, frames.Length)..])
        {
            if (log2Cutoff != goal)
                SetLog2Cutoff(MathF.Abs(goal - log2Cutoff) < 0.001f ? goal : log2Cutoff + (goal - log2Cutoff) * CutoffStepFraction);
            Run(frames[..Math.Min(CutoffStepFrames, frames.Length)]);
        }
        // Set very small values to 0, because processors are slow with denormal numbers.
        if (first.LengthSquared() + second.LengthSquared() < 1e-20f)
            first = second = Vector2.Zero;
    }

    void Run(Span<Vector2> frames)
    {
        var (s1, s2) = (first, second);
        for (var i = 0; i < frames.Length; i++)
        {
            var sound = frames[i];
            var rest = sound - s2;
            var band = a1 * s1 + a2 * rest;
            var low = s2 + a2 * s1 + a3 * rest;
            s1 = 2 * band - s1;
            s2 = 2 * low - s2;
            frames[i] = isHighPass ? sound - Damping * band - low : low;
        }
        (first, second) = (s1, s2);
    }

    void Begin(float cutoff, Vector2 level)
    {
        isOn = true;
        (first, second) = (Vector2.Zero, level);
        SetLog2Cutoff(MathF.Log2(cutoff));
    }

    void SetLog2Cutoff(float to)
    {
        log2Cutoff = to;
        var g = MathF.Tan(MathF.PI * MathF.Pow(2, to) / Mixer.SampleRate);
        a1 = 1 / (1 + g * (g + Damping));
        a2 = g * a1;
        a3 = g * a2;
    }
}
