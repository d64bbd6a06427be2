using System.Numerics;

namespace Casolet.Engine;

/// <summary>Carries one value from where it is when the motion starts to its end.</summary>
public sealed class Tween<T> : Motion
{
    readonly Func<T> get;
    readonly Action<T> set;
    readonly Func<T, T, float, T> mix;
    readonly T to;
    readonly Func<T, T>? relative;
    T start;
    T end;
    bool isBackwards;
    bool hasStart;

    internal Tween(Func<T> get, Action<T> set, T to, double duration, Func<T, T, float, T> mix, Func<T, T>? relative = null)
    {
        this.get = get;
        this.set = set;
        this.to = to;
        this.mix = mix;
        this.relative = relative;
        Duration = duration;
        start = end = to;
    }

    /// <summary>Goes the other way: from what was given as the end to where the value is when the motion starts.</summary>
    public Tween<T> From()
    {
        isBackwards = true;
        return this;
    }

    /// <summary>Begins there instead of where the value is, and shows it at once.</summary>
    public Tween<T> From(T value)
    {
        (start, hasStart) = (value, true);
        set(value);
        return this;
    }

    protected override void Begin()
    {
        if (!hasStart)
            start = get();
        end = relative == null ? to : relative(start);
        if (isBackwards)
            (start, end) = (end, start);
    }

    protected override void Apply(float share, bool forward) => set(mix(start, end, Eased(share) + Grown + (Looping == Looping.Growing ? Round : 0)));
}

/// <summary>Shows something for each share of its time, which no ease bends.</summary>
sealed class Course : Motion
{
    readonly Action<float> show;

    internal Course(Action<float> show, double duration)
    {
        this.show = show;
        Duration = duration;
    }

    protected override void Apply(float share, bool forward) => show(share);
}

/// <summary>Motions of any value.</summary>
public static class Tween
{
    /// <summary>A value of any type.</summary>
    /// <param name="mix">Gives what lies at a share of the way, which eases and growing loops take beyond 1.</param>
    /// <param name="relative">Gives the end for a start; without it, it is <paramref name="to"/>.</param>
    public static Tween<T> To<T>(Func<T> get, Action<T> set, T to, double duration, Func<T, T, float, T> mix, Func<T, T>? relative = null) =>
        Motions.Play(new Tween<T>(get, set, to, duration, mix, relative));

    /// <summary>Calls with the share of the time that has passed.</summary>
    public static Motion Along(Action<float> show, double duration) => Motions.Play(new Course(show, duration));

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

    /// <summary>As far again as the given way, from wherever the value is at the start.</summary>
    public static Tween<Vector3> By(Func<Vector3> get, Action<Vector3> set, Vector3 way, double duration) =>
        To(get, set, way, duration, static (a, b, t) => a + (b - a) * t, start => start + way);

    /// <summary>Swings about where the value is, less and less, and ends there.</summary>
    /// <param name="vibrato">Swings a second.</param>
    /// <param name="elasticity">0 swings only to one side, 1 as far to the other.</param>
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
