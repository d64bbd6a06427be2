using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

public readonly record struct GuideStartEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideStepUpdateEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideClickEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideEndEvent(GuideType Type);

/// <summary>Home looks again whether a guide is due.</summary>
public readonly record struct CheckGuideEvent;

/// <summary>
/// Leads through the steps of a guide, one guide at a time, and knows which ones the player has been through.
/// None is begun by the game yet, so all count as finished.
/// </summary>
public sealed class GuideSystem : AbstractSystem
{
    const int NoStep = -1;

    readonly Dictionary<string, StageObject> targets = [];
    List<GuideConfigTemplate> mSteps = [];
    GuideType mGuideType;
    int mCurrentStep = NoStep;

    public bool IsInGuide => mCurrentStep != NoStep;

    /// <summary>Takes the place of a guide that runs, which then gets no end. A guide without steps changes nothing.</summary>
    public void StartGuide(GuideType type, int index)
    {
        var steps = GuideConfigTemplateByte.Instance?.Lis($"{(int)type}:") ?? [];
        if (index < 0 || index >= steps.Count)
            return;
        (mSteps, mGuideType, mCurrentStep) = (steps, type, index);
        var (id, step) = Current(nameof(StartGuide));
        this.SendEvent(new GuideStartEvent(type, id, step));
        this.SendEvent(new GuideStepUpdateEvent(type, id, step));
    }

    /// <summary>After the last step the guide ends.</summary>
    public void NextStep()
    {
        if (!IsInGuide)
            return;
        if (mCurrentStep >= mSteps.Count - 1)
        {
            EndGuide();
            return;
        }
        mCurrentStep++;
        var (id, step) = Current(nameof(NextStep));
        this.SendEvent(new GuideStepUpdateEvent(mGuideType, id, step));
    }

    public bool IsGuideFinished(GuideType type) => true;

    public bool IsFinishedMainSceneToCasoletGuide() => IsGuideFinished(GuideType.MainSceneToCasolet);

    /// <summary>What guides can point at, by the names that they know.</summary>
    public void RegisterGuideTarget(string name, StageObject target) => targets[name] = target;

    public void UnRegisterGuideTarget(string name) => targets.Remove(name);

    public StageObject? GetGuideTarget(string name) => targets.GetValueOrDefault(name);

    void EndGuide()
    {
        _ = Current(nameof(EndGuide));
        mCurrentStep = NoStep;
        this.SendEvent(new GuideEndEvent(mGuideType));
    }

    (int Id, GuideConfigTemplate Step) Current(string what)
    {
        var step = mSteps[mCurrentStep];
        _ = int.TryParse(step.key?.Split(':')[1], out var id);
        this.LogInformation($"[{what}]GuideType: {mGuideType}, StepId: {id}");
        return (id, step);
    }
}

/// <summary>The player has been through a guide. Nothing is kept before there are any.</summary>
public sealed class GuideFinishedCommand(GuideType type) : Command
{
    protected override void OnExecute() => this.LogInformation($"{type}");
}
