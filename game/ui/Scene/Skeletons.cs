using Casolet.App;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>Questions about what a figure does.</summary>
public static class BoneweaveExtension
{
    /// <summary>Only animations that go on for ever count.</summary>
    public static bool IsPlaying(this Skeleton animation, string animationName, int trackIndex = 0) =>
        animation.Animations.Current(trackIndex) is { Loops: true } playing && playing.Animation.Name == animationName;

    public static string GetPlayingName(this Skeleton animation, int trackIndex = 0) => animation.Animations.Current(trackIndex)?.Animation.Name ?? "";

    /// <summary>Seconds; 0 for one that isn't there.</summary>
    public static float GetAnimationDuration(this Skeleton? animation, string animationName) => animation?.Data.FindAnimation(animationName)?.Duration ?? 0;

    /// <summary>Lets all figures below it fade, then takes it away. Nobody can tap it meanwhile.</summary>
    public static void BoneweaveFadeOut(this StageObject thing, float fadeDuration)
    {
        foreach (var trigger in (Component?[])[thing.Get<Collider2dDragTrigger>(), thing.Get<Collider2dClickTrigger>()])
            if (trigger != null)
                trigger.IsEnabled = false;
        var fade = new Sequence();
        foreach (var figure in thing.GetAllBelow<SkeletonRenderer>())
            if (figure.Skeleton is { } skeleton)
                fade.Join(Tween.To(() => skeleton.Color.A, alpha => skeleton.Color = Color.White.WithAlpha(alpha), 0, fadeDuration));
        fade.OnComplete(thing.Destroy);
    }
}

/// <summary>Stops a thing's animation, and puts out its lamps meanwhile.</summary>
public sealed class SkeletonAnimationHelper : BaseStagehandBehaviourController
{
    public SkeletonRenderer? _animation;
    /// <summary>Slots that shine.</summary>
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
            slot.SetToSetupPose();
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

/// <summary>Shows, hides and sorts an effect that belongs to a thing.</summary>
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

public static class ItemHelper
{
    /// <summary>The surface that something belongs to, wherever on it it stands.</summary>
    public static WallType GetWallType(NowState nowState) => nowState switch
    {
        NowState.OnCarpet => WallType.Carpet,
        NowState.OnRightWall or NowState.OnRightWallItemTop => WallType.RightWall,
        NowState.OnLeftWall or NowState.OnLeftWallItemTop => WallType.LeftWall,
        _ => WallType.Floor,
    };
}

/// <summary>Turns day into night and back.</summary>
public sealed class DayNightChange : Component
{
    public Color Day = Color.White;
    public Color Night = Color.White;
    public bool isDay;

    public void Change()
    {
        Light2DRenderFeature.globalLightColor = isDay ? Day : Night;
        isDay = !isDay;
    }
}

/// <summary>Marks a person's skin for the colour palette.</summary>
public sealed class BodyColorConfigure : Component;

/// <summary>Marks hair.</summary>
public sealed class HairColorConfigure : Component;

/// <summary>Tells the things of a page through which camera they are seen.</summary>
public sealed class SceneHelper : AbstractDataStagehandBehaviourController
{
    public static Camera? ChangePosCamera { get; private set; }

    protected override System.Collections.IEnumerator? Start()
    {
        ChangePosCamera = Camera.Main;
        return null;
    }
}
