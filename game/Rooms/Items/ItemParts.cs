namespace Casolet.Rooms;

/// <summary>Pauses and continues the animation of an item. While it is paused, its lights are off.</summary>
public sealed class SkeletonAnimationHelper : BaseStagehandBehaviourController
{
    public SkeletonRenderer? _animation;
    /// <summary>Skeleton slots that show light, such as a lamp's glow. They are hidden while the animation is paused.</summary>
    public List<string> _lightSlots = [];

    readonly Dictionary<string, Attachment> _attachments = [];

    public void SetAlphaValue(float alpha)
    {
        foreach (var slot in _animation?.Skeleton?.Slots ?? [])
            slot.Color = slot.Color.WithAlpha(alpha);
    }

    public void SetSorting(string layerName, int order)
    {
        if (_animation.Exists())
            (_animation.SortingLayer, _animation.OrderInLayer) = (layerName, order);
    }

    public void PauseAnim()
    {
        if (_animation?.Skeleton is not { Animations.TimeScale: > 0 } skeleton)
            return;
        _attachments.Clear();
        skeleton.Animations.TimeScale = 0;
        foreach (var name in _lightSlots)
        {
            if (skeleton.FindSlot(name) is not { Attachment: { } shining } slot)
                continue;
            _attachments[name] = shining;
            slot.ResetToSetupPose();
            slot.Attachment = null;
        }
    }

    public void ContinueAni()
    {
        if (_animation?.Skeleton is not { Animations.TimeScale: <= .5f } skeleton)
            return;
        skeleton.Animations.TimeScale = 1;
        foreach (var name in _lightSlots)
            if (_attachments.TryGetValue(name, out var shining) && skeleton.FindSlot(name) is { } slot)
            {
                slot.Attachment = shining;
                slot.Color = slot.Color.WithAlpha(1);
            }
    }
}

/// <summary>Controls the visibility, opacity and drawing order of an item's particle effect.</summary>
public sealed class ParticleEffectsAlphaHelper : BaseStagehandBehaviourController
{
    public List<ParticleSystem> particleSystemRenderers = [];

    public void SetActive(bool active) => Object.SetActive(active);

    public void SetAlphaValue(float alpha)
    {
        foreach (var system in particleSystemRenderers)
            system.Color = system.Color.WithAlpha(alpha);
    }

    public void SetSorting(string layerName, int order)
    {
        foreach (var system in particleSystemRenderers)
            (system.SortingLayer, system.OrderInLayer) = (layerName, order);
    }
}
