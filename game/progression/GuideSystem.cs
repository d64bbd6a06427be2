using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

public readonly record struct GuideStepUpdateEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideClickEvent(GuideType Type, int StepId, GuideConfigTemplate Step);

public readonly record struct GuideEndEvent(GuideType Type);

/// <summary>Knows which guides the player has been through. It starts none yet.</summary>
public sealed class GuideSystem : AbstractSystem
{
    public bool IsInGuide => false;

    public bool IsGuideFinished(GuideType type) => this.GetModel<GameModel>().SerializerData.GuideTypes?.Contains(type) == true;

    public bool IsFinishedMainSceneToCasoletGuide() => IsGuideFinished(GuideType.MainSceneToCasolet);
}
