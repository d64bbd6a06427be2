using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

public readonly record struct GuideStartEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideStepUpdateEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideClickEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideEndEvent(GuideType Type);

/// <summary>A guide has gone before its end. The player may meet it again.</summary>
public readonly record struct GuideDropEvent(GuideType Type);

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

    /// <summary>Where the guide is; null while none runs.</summary>
    public GuideConfigTemplate? CurrentStep => IsInGuide ? mSteps[mCurrentStep] : null;

    /// <summary>Takes the place of a guide that runs, which then gets no end. A guide without steps changes nothing.</summary>
    public void StartGuide(GuideType type, int index)
    {
        if (!HasStep(type, index))
            return;
        (mSteps, mGuideType, mCurrentStep) = (StepsOf(type), type, index);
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

    /// <summary>Ends a guide in the middle, when its page closes or another guide begins.</summary>
    public void Drop()
    {
        if (!IsInGuide)
            return;
        mCurrentStep = NoStep;
        this.SendEvent(new GuideDropEvent(mGuideType));
    }

    /// <summary>What the guide points at isn't there: the game goes on without it. Guides for which much else waits count as done.</summary>
    public void GiveUp()
    {
        if (IsInGuide && mGuideType is GuideType.MainSceneToCasolet or GuideType.CasoletGuideOne)
            this.SendCommand(new GuideFinishedCommand(mGuideType));
        Drop();
    }

    public bool IsGuideFinished(GuideType type) => this.GetModel<GameModel>().GuideTypes.Contains(type);

    public bool IsFinishedMainSceneToCasoletGuide() => IsGuideFinished(GuideType.MainSceneToCasolet);

    /// <summary>What guides can point at, by the names that they know.</summary>
    public void RegisterGuideTarget(string name, StageObject target) => targets[name] = target;

    public void UnRegisterGuideTarget(string name) => targets.Remove(name);

    public StageObject? GetGuideTarget(string name) => targets.GetValueOrDefault(name);

    /// <summary>Analytics hears of a guide's end once after each beginning.</summary>
    public bool IsGuideBvAppeared(GuideType type) => appeared.Contains(type);

    public bool IsGuideBvFinished(GuideType type) => ended.Contains(type);

    public void AddGuideBvAppeared(GuideType type)
    {
        appeared.Add(type);
        ended.Remove(type);
    }

    public void AddGuideBvFinished(GuideType type) => ended.Add(type);

    public static bool HasStep(GuideType type, int index) => index >= 0 && index < StepsOf(type).Count;

    /// <summary>By which the pages know a step; 0 if the row's key has none.</summary>
    public static int IdOf(GuideConfigTemplate step) => int.TryParse(step.key?.Split(':')[1], out var id) ? id : 0;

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
        var id = IdOf(step);
        this.LogInformation($"[{what}]GuideType: {mGuideType}, StepId: {id}");
        return (id, step);
    }
}
