using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

public readonly record struct GuideStepUpdateEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideClickEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideEndEvent(GuideType Type);

/// <summary>Home looks again whether a guide is due.</summary>
public readonly record struct CheckGuideEvent;

/// <summary>Knows which guides the player has been through. There are none yet, so all count as finished.</summary>
public sealed class GuideSystem : AbstractSystem
{
    readonly Dictionary<string, StageObject> targets = [];

    public bool IsInGuide => false;

    public bool IsGuideFinished(GuideType type) => true;

    public bool IsFinishedMainSceneToCasoletGuide() => IsGuideFinished(GuideType.MainSceneToCasolet);

    /// <summary>What guides can point at, by the names that they know.</summary>
    public void RegisterGuideTarget(string name, StageObject target) => targets[name] = target;

    public void UnRegisterGuideTarget(string name) => targets.Remove(name);

    public StageObject? GetGuideTarget(string name) => targets.GetValueOrDefault(name);
}

/// <summary>The player has been through a guide. Nothing is kept before there are any.</summary>
public sealed class GuideFinishedCommand(GuideType type) : Command
{
    protected override void OnExecute() => this.LogInformation($"{type}");
}
