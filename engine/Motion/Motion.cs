namespace Casolet.Engine;

public enum Looping
{
    /// <summary>From the start each time.</summary>
    Again,
    BackAndForth,

    /// <summary>Each round goes on from where the last one ended.</summary>
    Growing,
}

/// <summary>Something that changes over time: a tween or a sequence of them. It starts by itself in the next frame.</summary>
public abstract class Motion : IWaitable
{
    public const int Endless = -1;

    double elapsed;
    int cycle;
    bool hasBegun;
    bool isPaused;

    /// <summary>True once it has completed or was killed.</summary>
    public bool IsDone { get; private set; }

    public bool IsRunning => IsPlaying && !isPaused;

    public string? Id { get; internal set; }

    internal Destroyable? Target { get; set; }
    internal bool IsReal { get; set; }
    internal bool IsPlaying { get; set; }
    internal Ease Ease { get; set; }
    internal float Overshoot { get; set; } = Easing.DefaultOvershoot;
    internal float Period { get; set; }
    internal Curve? Curve { get; set; }

    internal double Delay { get; set; }

    /// <summary>Seconds of one round.</summary>
    public double Duration { get; protected set; }

    internal int Rounds { get; set; } = 1;

    internal Looping Looping { get; set; }

    /// <summary>The round that it is in, from 0.</summary>
    protected int Round => cycle;

    /// <summary>By how many rounds of its way a growing sequence has moved it on.</summary>
    internal int Grown { get; set; }

    internal double Total => Delay + (Rounds == Endless ? double.PositiveInfinity : Duration * Rounds);

    internal Action? Starting { get; set; }
    internal Action? Completed { get; set; }
    internal Action? Killed { get; set; }
    internal Action? Updated { get; set; }

    /// <summary>Stops it where it is. The kill callback runs, the completion doesn't.</summary>
    public void Kill()
    {
        if (IsDone)
            return;
        IsDone = true;
        IsPlaying = false;
        Call(nameof(Killed), Killed);
    }

    public void Pause() => isPaused = true;

    public void Resume() => isPaused = false;

    internal void Advance(double seconds)
    {
        if (isPaused)
            return;
        elapsed += seconds;
        SeekTo(elapsed, true);
        if (IsDone || elapsed < Total && !(Rounds == Endless && Duration <= 0))
            return;
        IsDone = true;
        IsPlaying = false;
        Call(nameof(Completed), Completed);
    }

    /// <summary>Shows the state at a time from before the delay. Going forward, what lies between is done too.</summary>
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
            Call(nameof(Starting), Starting);
            Begin();
        }
        if (Duration <= 0)
        {
            Apply(forward ? 1 : 0, forward);
            return;
        }
        var reached = (int)Math.Min(time / Duration, int.MaxValue);
        if (Rounds != Endless && reached >= Rounds)
            reached = Rounds - 1;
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
        Updated?.Invoke();
    }

    /// <summary>Reads what it starts from.</summary>
    protected virtual void Begin() { }

    /// <summary>Shows the state at a share of one round, before any ease.</summary>
    protected abstract void Apply(float share, bool forward);

    protected float Eased(float share) => Curve.Exists() ? Curve.Evaluate(share) : Easing.Evaluate(Ease, share, Overshoot, Period);

    protected bool HasEase => Ease != Ease.Unset || Curve.Exists();

    protected void Call(string callback, Action? action)
    {
        if (action == null)
            return;
        try
        {
            action();
        }
        catch (Exception problem)
        {
            Log.Fault($"Motion \"{Id}\" of {Target}, {callback}", problem);
        }
    }
}
