namespace Casolet.Engine;

/// <summary>
/// A motion that plays other motions, pauses and callbacks, one after another or simultaneously. An empty sequence completes with the next update.
/// </summary>
public sealed class Sequence : Motion
{
    readonly List<Step> steps = [];
    double lastStartTime;

    public Sequence() => Motions.Play(this);

    public Sequence Append(Motion motion) => Insert(Duration, motion);

    /// <summary>Adds a motion that starts together with the motion or interval that was added last.</summary>
    public Sequence Join(Motion motion) => Insert(lastStartTime, motion);

    public Sequence Insert(double at, Motion motion)
    {
        Motions.HandOverToSequence(motion);
        lastStartTime = at;
        var step = new Step(at, motion, null);
        steps.Add(step);
        Duration = Math.Max(Duration, at + step.Length);
        return this;
    }

    public Sequence AppendInterval(double seconds)
    {
        lastStartTime = Duration;
        Duration += seconds;
        return this;
    }

    public Sequence AppendCallback(Action call) => InsertCallback(Duration, call);

    public Sequence InsertCallback(double at, Action call)
    {
        steps.Add(new Step(at, null, call));
        Duration = Math.Max(Duration, at);
        return this;
    }

    protected override void Apply(float share, bool forward)
    {
        var time = Duration * (HasEase ? Math.Clamp(ApplyEase(share), 0, 1) : share);
        if (Looping == Looping.Growing)
            foreach (var step in steps)
                step.Motion?.PreviousLoopCount = Round * (step.Motion.Looping == Looping.Growing ? step.Motion.LoopCount : 1);
        if (forward)
            SeekForward(time);
        else
            SeekBackward(time);
    }

    void SeekForward(double time)
    {
        // Don't use foreach, because callbacks may add steps to the sequence. They may also kill it.
        for (var i = 0; i < steps.Count && !IsDone; i++)
        {
            var step = steps[i];
            if (step.IsOver || step.At > time)
                continue;
            step.HasBegun = true;
            step.IsOver = time - step.At >= step.Length;
            step.Motion?.SeekTo(Math.Min(time - step.At, step.Length), true);
            if (step.IsOver)
                Call("end of a step", step.Motion == null ? step.Callback : step.Motion.Completed);
        }
    }

    void SeekBackward(double time)
    {
        for (var i = steps.Count - 1; i >= 0; i--)
        {
            var step = steps[i];
            if (!step.HasBegun || time - step.At >= step.Length && time > 0)
                continue;
            step.IsOver = false;
            step.Motion?.SeekTo(Math.Max(time - step.At, 0), false);
        }
    }

    sealed class Step(double at, Motion? motion, Action? callback)
    {
        public double At { get; } = at;
        public Motion? Motion { get; } = motion;
        public Action? Callback { get; } = callback;
        public bool HasBegun { get; set; }
        public bool IsOver { get; set; }

        // In a sequence, an endless motion only plays one round.
        public double Length => Motion == null ? 0 : double.IsFinite(Motion.Total) ? Motion.Total : Motion.Delay + Motion.Duration;
    }
}
