namespace Casolet.Widgets;

/// <summary>Plays several animations when its object appears, one after another or at the same time.</summary>
public sealed class AnimationSequencer : UpdatableComponent
{
    public SequencerStep[] steps = [];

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

    protected override void Start() => Play();
}

[DataInclude]
public sealed class SequencerStep
{
    /// <summary>The object to animate. If null, the object that has the <see cref="AnimationSequencer"/>.</summary>
    public StageObject? target;

    public float duration = 1;
    public bool joins;
    public TweenActionBase? action;
}

/// <summary>Base class of the animations that an <see cref="AnimationSequencer"/> can play.</summary>
[DataInclude]
public abstract class TweenActionBase
{
    public abstract Type TargetComponentType { get; }
    public abstract string DisplayName { get; }

    /// <summary>Creates the animation. Returns null if the object lacks the component to animate.</summary>
    public abstract Motion? GenerateTween(StageObject target, float duration);

    public abstract void ResetToInitialState();
}
