using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

public readonly record struct GuideStartEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideStepUpdateEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideClickEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideEndEvent(GuideType Type);

/// <summary>Home looks again whether a guide is due.</summary>
public readonly record struct CheckGuideEvent;

/// <summary>Leads through the steps of a guide, one guide at a time, and knows which ones the player has been through.</summary>
public sealed class GuideSystem : AbstractSystem
{
    const int NoStep = -1;

    readonly Dictionary<string, StageObject> targets = [];
    readonly HashSet<GuideType> appeared = [], ended = [];
    List<GuideConfigTemplate> mSteps = [];
    GuideType mGuideType;
    int mCurrentStep = NoStep;

    public bool IsInGuide => mCurrentStep != NoStep;

    /// <summary>Takes the place of a guide that runs, which then gets no end. A guide without steps changes nothing.</summary>
    public void StartGuide(GuideType type, int index)
    {
        var steps = StepsOf(type);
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

    /// <summary>Those that lead through home and its rooms count as finished as long as they have no steps: much else waits for them.</summary>
    public bool IsGuideFinished(GuideType type) => this.GetModel<GameModel>().GuideTypes.Contains(type) || type is GuideType.MainSceneToCasolet or GuideType.CasoletGuideOne
        or GuideType.CasoletGuideTwo or GuideType.DailyTaskIcon or GuideType.DailyTaskGetReward or GuideType.MainSceneToMatchTask && StepsOf(type).Count == 0;

    public bool IsFinishedMainSceneToCasoletGuide() => IsGuideFinished(GuideType.MainSceneToCasolet);

    /// <summary>What guides can point at, by the names that they know.</summary>
    public void RegisterGuideTarget(string name, StageObject target) => targets[name] = target;

    public void UnRegisterGuideTarget(string name) => targets.Remove(name);

    public StageObject? GetGuideTarget(string name) => targets.GetValueOrDefault(name);

    /// <summary>Analytics hears of a guide's beginning and end once a run.</summary>
    public bool IsGuideBvAppeared(GuideType type) => appeared.Contains(type);

    public bool IsGuideBvFinished(GuideType type) => ended.Contains(type);

    public void AddGuideBvAppeared(GuideType type) => appeared.Add(type);

    public void AddGuideBvFinished(GuideType type) => ended.Add(type);

    static List<GuideConfigTemplate> StepsOf(GuideType type) => GuideConfigTemplateByte.Instance?.Lis($"{(int)type}:") ?? [];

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

/// <summary>The player has been through a guide.</summary>
public sealed class GuideFinishedCommand(GuideType type) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        if (progress.GuideTypes.Contains(type))
            return;
        progress.GuideTypes.Add(type);
        progress.Save();
    }
}
