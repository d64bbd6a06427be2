namespace Casolet.Core;

/// <summary>When this component's object is destroyed, stops the tweens that were registered with the component.</summary>
public sealed class DoKillOnDestroyTrigger : Component
{
    readonly HashSet<Destroyable> targets = [];
    readonly HashSet<string> ids = [];

    public void AddComponent(Destroyable target) => targets.Add(target);

    public void AddTweenkitId(string? id)
    {
        if (!string.IsNullOrEmpty(id))
            ids.Add(id);
    }

    protected override void Destroyed()
    {
        foreach (var target in targets)
            Motions.KillAllOf(target);
        foreach (var id in ids)
            Motions.Kill(id);
    }
}
