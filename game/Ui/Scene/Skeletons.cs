using Casolet.Engine;
using Casolet.Light;

namespace Casolet.Ui;

/// <summary>Questions about what a figure does.</summary>
public static class BoneweaveExtension
{
    /// <summary>Only animations that go on for ever count.</summary>
    public static bool IsPlaying(this Skeleton animation, string animationName, int trackIndex = 0) =>
        animation.Animations.Current(trackIndex) is { Loops: true } playing && playing.Animation.Name == animationName;

    public static string GetPlayingName(this Skeleton animation, int trackIndex = 0) =>
        animation.Animations.Current(trackIndex)?.Animation.Name ?? "";

    /// <summary>Seconds; 0 for one that isn't there.</summary>
    public static float GetAnimationDuration(this Skeleton? animation, string animationName) =>
        animation?.Data.FindAnimation(animationName)?.Duration ?? 0;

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

/// <summary>Turns day into night and back.</summary>
public sealed class DayNightChange : Component
{
    public Color Day = Color.White;
    public Color Night = Color.White;
    public bool isDay;

    public void Change()
    {
        Light2DRenderFeature.Instance.globalLightColor = isDay ? Day : Night;
        isDay = !isDay;
    }
}
