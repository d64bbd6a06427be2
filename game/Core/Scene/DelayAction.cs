using Casolet.Engine;

namespace Casolet.Core;

/// <summary>Actions for later that end with their object.</summary>
public sealed class DelayAction : Stagehand
{
    readonly List<string> mDelayIds = [];

    public void StartDelayAction(float delaySeconds, Action? action)
    {
        var id = $"{GetHashCode()}[DelayStepwork]{Random.Shared.Next(10000, 99999)}";
        mDelayIds.Add(id);
        TweenkitUtil.DelayCall(delaySeconds, action, id);
    }

    public void KillAllDelayAction() => mDelayIds.ForEach(Motions.Kill);

    protected override void Destroyed() => KillAllDelayAction();
}
