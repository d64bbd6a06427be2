namespace Casolet.Rooms;

/// <summary>Controls the moving parts of an item, such as a pendulum. While they are paused, their lights are off.</summary>
public sealed class SkeletonAnimationHelper : BaseStagehandBehaviourController
{
    public SkeletonRenderer? _animation;

    /// <summary>Whether the parts are only visible while they move, like flames.</summary>
    public bool isHiddenWhilePaused;

    /// <summary>Skeleton slots that show light, such as a lamp's glow. They are hidden while the animation is paused.</summary>
    public List<string> _lightSlots = [];

    readonly Dictionary<string, Attachment> _attachments = [];

    /// <summary>
    /// Shows the parts in one rotation of the item. If they are running, they begin at a random moment. Otherwise, items of the same kind would move
    /// in step.
    /// </summary>
    /// <param name="dataPath">The skeleton for this rotation. The others aren't loaded, to save memory.</param>
    public void Show(string dataPath, bool isRunning)
    {
        _animation?.Data = ResourceUtil.LoadAsset<SkeletonData>(dataPath);
        if (_animation?.Skeleton?.Animations.Play("loop", loops: true) is { } playback && isRunning)
            playback.Time = EffectRandom.Shared.NextSingle() * playback.Animation.Duration;
    }

    /// <summary>Mixes a color into the parts, like <see cref="SpriteRenderer.MixColor"/>.</summary>
    public void SetMixColor(Color color) => _animation?.Skeleton?.MixColor = color;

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
        _animation?.IsEnabled = !isHiddenWhilePaused;
        if (_animation?.Skeleton is not { Animations.TimeScale: > 0 } skeleton)
            return;
        _attachments.Clear();
        skeleton.Animations.TimeScale = 0;
        // Return to the beginning, so that no dancer stops with her back to the player. Loops begin with a movement, so players also see at once
        // what they switch on.
        skeleton.Animations.Play("loop", loops: true);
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
        _animation?.IsEnabled = true;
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
    const float MaxSkippedSeconds = 12;

    /// <summary>Shortest time between two steps of the effect. Each step redraws a part of the room, so not every frame has one.</summary>
    const float StepSeconds = .03f;

    public List<ParticleSystem> particleSystemRenderers = [];
    float timeSinceStep;

    public void SetActive(bool active) => Object.SetActive(active);

    /// <summary>Continues the effect at a random moment. Otherwise, items of the same kind would move in step.</summary>
    public void SkipAhead()
    {
        var seconds = EffectRandom.Shared.NextSingle() * MaxSkippedSeconds;
        foreach (var system in particleSystemRenderers)
            system.Advance(seconds);
    }

    protected override void Start()
    {
        foreach (var system in particleSystemRenderers)
            system.UpdatesAutomatically = false;
    }

    protected override void Update()
    {
        timeSinceStep += Clock.Delta;
        if (timeSinceStep < StepSeconds)
            return;
        foreach (var system in particleSystemRenderers)
            system.Advance(timeSinceStep);
        timeSinceStep = 0;
    }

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
