namespace Casolet.Engine;

public enum Looping
{
    /// <summary>Each round plays from the start to the end.</summary>
    Restart,
    BackAndForth,

    /// <summary>The motion continues in the same direction: each repetition begins where the previous one ended.</summary>
    Growing,
}

/// <summary>Base class of tweens and sequences. A motion starts automatically with the next update, so that its options can be set first.</summary>
public abstract class Motion(double duration = 0) : IWaitable
{
    public const int Endless = -1;

    double elapsed;
    int cycle;
    bool hasBegun;

    /// <summary>Whether the motion has completed or was killed.</summary>
    public bool IsDone { get; private set; }

    public string? Id { get; internal set; }

    internal Destroyable? Target { get; set; }
    internal bool UsesRealTime { get; set; }
    internal bool IsPlaying { get; set; }
    internal Ease Ease { get; set; }
    internal float Overshoot { get; set; } = Easing.DefaultOvershoot;
    internal float Period { get; set; }
    internal Curve? Curve { get; set; }

    internal double Delay { get; set; }

    /// <summary>Duration of one run of the animation, in seconds, without the delay before it.</summary>
    public double Duration { get; protected set; } = duration;

    internal int LoopCount { get; set; } = 1;

    internal Looping Looping { get; set; }

    /// <summary>How many times the motion has already been repeated: 0 during the first run, 1 during the second.</summary>
    protected int Round => cycle;

    /// <summary>If the motion's sequence repeats with <see cref="Looping.Growing"/>: how often the motion was already played.</summary>
    internal int PreviousLoopCount { get; set; }

    internal double Total => Delay + (LoopCount == Endless ? double.PositiveInfinity : Duration * LoopCount);

    internal Action? Completed { get; set; }
    internal Action? Killed { get; set; }

    /// <summary>Stops the motion in its current state. The <c>OnKill</c> callbacks run, the <c>OnComplete</c> callbacks don't.</summary>
    public void Kill()
    {
        if (IsDone)
            return;
        IsDone = true;
        IsPlaying = false;
        Call(nameof(Killed), Killed);
    }

    internal void Advance(double seconds)
    {
        elapsed += seconds;
        SeekTo(elapsed, true);
        if (IsDone || elapsed < Total && !(LoopCount == Endless && Duration <= 0))
            return;
        IsDone = true;
        IsPlaying = false;
        Call(nameof(Completed), Completed);
    }

    /// <summary>Moves to a time in seconds, which includes the delay before the motion. Moving forward also runs the callbacks in between.</summary>
    internal void SeekTo(double time, bool forward)
    {
        time -= Delay;
        if (time < 0)
        {
            if (hasBegun && !forward)
                Apply(0, false);
            return;
        }
        if (!hasBegun)
        {
            hasBegun = true;
            Begin();
        }
        if (Duration <= 0)
        {
            Apply(forward ? 1 : 0, forward);
            return;
        }
        var reached = (int)Math.Min(time / Duration, int.MaxValue);
        if (LoopCount != Endless && reached >= LoopCount)
            reached = LoopCount - 1;
        var share = Math.Min(time / Duration - reached, 1);
        for (; cycle < reached; cycle++)
        {
            var back = Looping == Looping.BackAndForth && cycle % 2 == 1;
            Apply(back ? 0 : 1, !back);
            if (Looping != Looping.BackAndForth)
                Apply(0, false);
        }
        cycle = reached;
        var returning = Looping == Looping.BackAndForth && cycle % 2 == 1;
        Apply((float)(returning ? 1 - share : share), forward != returning);
    }

    /// <summary>Reads the start value. Called once, when the delay is over.</summary>
    protected virtual void Begin() { }

    /// <summary>Updates the animated value.</summary>
    /// <param name="share">Linear progress of the current repetition from 0 to 1, before easing.</param>
    protected abstract void Apply(float share, bool forward);

    protected float ApplyEase(float share) => Curve.Exists() ? Curve.Evaluate(share) : Easing.Evaluate(Ease, share, Overshoot, Period);

    protected bool HasEase => Ease != Ease.Unset || Curve.Exists();

    protected void Call(string callback, Action? action)
    {
        if (action != null)
            ExceptionGuard.Call($"Motion \"{Id}\" of {Target}, {callback}", action);
    }
}
