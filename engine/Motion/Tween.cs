using System.Numerics;

namespace Casolet.Engine;

/// <summary>A motion that animates a value from its current value to an end value. The current value is read when the motion starts.</summary>
public sealed class Tween<T>(Func<T> get, Action<T> set, T to, double duration, Func<T, T, float, T> mix, Func<T, T>? relative = null)
    : Motion(duration)
{
    T start = default!;
    T end = default!;
    bool hasStartValue;

    /// <summary>Sets the start value and applies it immediately, even if the motion has a delay.</summary>
    public Tween<T> From(T value)
    {
        (start, hasStartValue) = (value, true);
        set(value);
        return this;
    }

    protected override void Begin()
    {
        if (!hasStartValue)
            start = get();
        end = relative == null ? to : relative(start);
    }

    protected override void Apply(float share, bool forward) =>
        set(mix(start, end, ApplyEase(share) + PreviousLoopCount + (Looping == Looping.Growing ? Round : 0)));
}

/// <summary>A motion that calls a function with the linear progress from 0 to 1. Easing functions have no effect.</summary>
sealed class ProgressCallbackMotion(Action<float> show, double duration) : Motion(duration)
{
    protected override void Apply(float share, bool forward) => show(share);
}

/// <summary>Creates and starts tweens.</summary>
public static class Tween
{
    /// <summary>Animates a value of any type.</summary>
    /// <param name="mix">
    /// Interpolates between start and end. The progress can be outside 0 to 1 for some eases and for <see cref="Looping.Growing"/>.
    /// </param>
    /// <param name="relative">Returns the end value for a start value. If null, the end value is <paramref name="to"/>.</param>
    public static Tween<T> To<T>(Func<T> get, Action<T> set, T to, double duration, Func<T, T, float, T> mix, Func<T, T>? relative = null) =>
        Motions.Play(new Tween<T>(get, set, to, duration, mix, relative));

    /// <summary>Calls <paramref name="show"/> in every frame with the linear progress from 0 to 1.</summary>
    public static Motion AnimateProgress(Action<float> show, double duration) => Motions.Play(new ProgressCallbackMotion(show, duration));

    public static Tween<float> To(Func<float> get, Action<float> set, float to, double duration) =>
        To(get, set, to, duration, static (a, b, t) => a + (b - a) * t);

    public static Tween<int> To(Func<int> get, Action<int> set, int to, double duration) =>
        To(get, set, to, duration, static (a, b, t) => (int)Math.Round(a + (b - (double)a) * t));

    public static Tween<Vector2> To(Func<Vector2> get, Action<Vector2> set, Vector2 to, double duration) =>
        To(get, set, to, duration, static (a, b, t) => a + (b - a) * t);

    public static Tween<Vector3> To(Func<Vector3> get, Action<Vector3> set, Vector3 to, double duration) =>
        To(get, set, to, duration, static (a, b, t) => a + (b - a) * t);

    public static Tween<Color> To(Func<Color> get, Action<Color> set, Color to, double duration) =>
        To(get, set, to, duration, static (a, b, t) => a + (b - a) * t);

    /// <summary>Changes a value by <paramref name="offset"/>, relative to its value when the motion starts.</summary>
    public static Tween<Vector3> By(Func<Vector3> get, Action<Vector3> set, Vector3 offset, double duration) =>
        To(get, set, offset, duration, static (a, b, t) => a + (b - a) * t, start => start + offset);

    /// <summary>Makes a value oscillate around its start value. The swings get smaller and end at the start value.</summary>
    /// <param name="vibrato">Number of swings per second. They alternate between the two sides of the start value.</param>
    /// <param name="elasticity">Size of the swings to the second side, relative to the first side: 0 for none, 1 for the same size.</param>
    public static Tween<Vector3> Punch(Func<Vector3> get, Action<Vector3> set, Vector3 strength, double duration,
        int vibrato = 10, float elasticity = 1)
    {
        var swings = Math.Max(1, (int)Math.Round(vibrato * duration));
        return To(get, set, strength, duration, Swing, start => start + strength).With(Ease.Linear);

        Vector3 Swing(Vector3 start, Vector3 end, float t)
        {
            var swing = MathF.Sin(t * swings * MathF.PI) * (1 - t);
            return start + (end - start) * (swing < 0 ? swing * elasticity : swing);
        }
    }
}
