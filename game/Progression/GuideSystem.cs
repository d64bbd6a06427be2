using Casolet.Config;
using Casolet.State;

namespace Casolet.Progression;

public readonly record struct GuideStartEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideStepUpdateEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideClickEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideEndEvent(GuideType Type);

/// <summary>Raised when a tutorial is aborted. The same tutorial can start again later.</summary>
public readonly record struct GuideAbortEvent(GuideType Type);

/// <summary>Tells the main page to check whether a tutorial should start.</summary>
public readonly record struct CheckGuideEvent;

/// <summary>Runs the tutorials, one at a time, and knows which of them the player has finished.</summary>
public sealed class GuideSystem : AbstractSystem
{
    const int NoStep = -1;

    // Weak references, because some objects aren't unregistered. Each of them would keep its whole page in memory.
    readonly Dictionary<string, WeakReference<StageObject>> targets = [];
    readonly HashSet<GuideType> appeared = [], ended = [];
    List<GuideConfigTemplate> mSteps = [];
    GuideType mGuideType;
    int mCurrentStep = NoStep;

    public bool IsInGuide => mCurrentStep != NoStep;

    /// <summary>The current step. Null while no tutorial is running.</summary>
    public GuideConfigTemplate? CurrentStep => IsInGuide ? mSteps[mCurrentStep] : null;

    /// <summary>Starts a tutorial at the given step, if that exists. Replaces a running tutorial without raising an abort event.</summary>
    public void StartGuide(GuideType type, int index)
    {
        if (!HasStep(type, index))
            return;
        (mSteps, mGuideType, mCurrentStep) = (GetSteps(type), type, index);
        var (id, step) = Current(nameof(StartGuide));
        this.SendEvent(new GuideStartEvent(type, id, step));
        this.SendEvent(new GuideStepUpdateEvent(type, id, step));
    }

    /// <summary>Continues with the next step. After the last step, the tutorial ends.</summary>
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

    /// <summary>Aborts the running tutorial, for example because its page closes or another tutorial starts.</summary>
    public void Drop()
    {
        if (!IsInGuide)
            return;
        mCurrentStep = NoStep;
        this.SendEvent(new GuideAbortEvent(mGuideType));
    }

    /// <summary>
    /// Aborts the tutorial because the highlighted object is missing. Some tutorials then count as finished, because other parts of the game wait for
    /// them.
    /// </summary>
    public void AbortForMissingTarget()
    {
        if (IsInGuide && mGuideType is GuideType.MainSceneToCasolet or GuideType.CasoletGuideOne)
            this.SendCommand(new GuideFinishedCommand(mGuideType));
        Drop();
    }

    public bool IsGuideFinished(GuideType type) => this.GetModel<GameModel>().GuideTypes.Contains(type);

    public bool IsFinishedMainSceneToCasoletGuide() => IsGuideFinished(GuideType.MainSceneToCasolet);

    /// <summary>Registers an object under a name, so that tutorials can point at it.</summary>
    public void RegisterGuideTarget(string name, StageObject target) => targets[name] = new(target);

    public void UnRegisterGuideTarget(string name) => targets.Remove(name);

    public StageObject? GetGuideTarget(string name) =>
        targets.TryGetValue(name, out var reference) && reference.TryGetTarget(out var target) ? target : null;

    /// <summary>Whether the start of a tutorial was reported to analytics. The end is only reported after the start, and only once.</summary>
    public bool IsGuideBvAppeared(GuideType type) => appeared.Contains(type);

    public bool IsGuideBvFinished(GuideType type) => ended.Contains(type);

    public void AddGuideBvAppeared(GuideType type)
    {
        appeared.Add(type);
        ended.Remove(type);
    }

    public void AddGuideBvFinished(GuideType type) => ended.Add(type);

    public static bool HasStep(GuideType type, int index) => index >= 0 && index < GetSteps(type).Count;

    /// <summary>Returns the step's number, which is the second part of its key: 2 for "1:2". 0 if it isn't a number.</summary>
    public static int GetStepNumber(GuideConfigTemplate step) => int.TryParse(step.key?.Split(':')[1], out var id) ? id : 0;

    static List<GuideConfigTemplate> GetSteps(GuideType type) => GuideConfigTemplateByte.Instance?.Lis($"{(int)type}:") ?? [];

    void EndGuide()
    {
        _ = Current(nameof(EndGuide));
        mCurrentStep = NoStep;
        this.SendEvent(new GuideEndEvent(mGuideType));
    }

    (int Id, GuideConfigTemplate Step) Current(string what)
    {
        var step = mSteps[mCurrentStep];
        var id = GetStepNumber(step);
        this.LogInformation($"[{what}]GuideType: {mGuideType}, StepId: {id}");
        return (id, step);
    }
}
