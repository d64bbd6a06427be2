namespace Casolet.Engine;

/// <summary>An operation that a coroutine can wait for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>
/// A condition that a coroutine can wait for, for example <c>yield return Wait.Seconds(2);</c>
/// Several coroutines can use the same instance, so it must not store when a wait began.
/// </summary>
public abstract class Wait
{
    public static Wait Seconds(double seconds) => new ForSeconds(seconds, false);

    public static Wait RealSeconds(double seconds) => new ForSeconds(seconds, true);

    /// <summary>Waits until the condition is true. It is checked once per frame.</summary>
    public static Wait Until(Func<bool> condition) => new ForCondition(condition);

    /// <summary>Called when the wait begins. Returns the value to pass to <see cref="IsOver"/>, such as the end time.</summary>
    internal virtual double Begin() => 0;

    internal abstract bool IsOver(double begun);

    sealed class ForSeconds(double seconds, bool real) : Wait
    {
        internal override double Begin() => Now + seconds;

        internal override bool IsOver(double end) => Now >= end;

        double Now => real ? Clock.RealTime : Clock.Time;
    }

    sealed class ForCondition(Func<bool> condition) : Wait
    {
        internal override bool IsOver(double begun) => condition();
    }
}
