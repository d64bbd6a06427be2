namespace Casolet.Engine;

/// <summary>Something a routine can wait for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>
/// What a routine yields to go on later. A wait holds no progress: one can serve any number of routines at once.
/// Yielding null waits for the next frame; yielding a routine's steps runs them to their end first.
/// </summary>
public abstract class Wait
{
    public static Wait Seconds(double seconds) => new ForSeconds(seconds, false);

    public static Wait RealSeconds(double seconds) => new ForSeconds(seconds, true);

    /// <summary>Tests the condition once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new ForCondition(condition);

    /// <summary>The moment to compare with, taken when the wait begins.</summary>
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
