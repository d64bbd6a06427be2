namespace Casolet.Core;

/// <summary>Runs actions after a delay, and cancels them if its object is destroyed.</summary>
public sealed class DelayAction : UpdatableComponent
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
