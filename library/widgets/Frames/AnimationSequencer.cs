using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Motions that designers put together: each begins when the one before has ended, or with it.</summary>
public sealed class AnimationSequencer : Stagehand
{
    public SequencerStep[] steps = [];
    public bool playsAtStart = true;

    public Sequence Play()
    {
        var sequence = new Sequence().Of(this);
        foreach (var step in steps)
            if (step.action?.GenerateTween(step.target ?? Object, step.duration) is not { } motion)
                continue;
            else if (step.joins)
                sequence.Join(motion);
            else
                sequence.Append(motion);
        return sequence;
    }

    public void ResetToInitialState()
    {
        foreach (var step in steps.Reverse())
            step.action?.ResetToInitialState();
    }

    protected override System.Collections.IEnumerator? Start()
    {
        if (playsAtStart)
            Play();
        return null;
    }
}

[Wired]
public sealed class SequencerStep
{
    /// <summary>The sequencer's own object unless another one is named.</summary>
    public StageObject? target;

    public float duration = 1;
    public bool joins;
    public TweenActionBase? action;
}

/// <summary>What one step does to its object.</summary>
[Wired]
public abstract class TweenActionBase
{
    public abstract Type TargetComponentType { get; }
    public abstract string DisplayName { get; }

    /// <summary>Null where the object lacks what is to be moved.</summary>
    public abstract Motion? GenerateTween(StageObject target, float duration);

    public abstract void ResetToInitialState();
}
