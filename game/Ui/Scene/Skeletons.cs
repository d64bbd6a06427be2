using Casolet.Light;

namespace Casolet.Ui;

/// <summary>Extension methods for skeletons, which animate the characters.</summary>
public static class BoneweaveExtension
{
    /// <summary>Whether a looping animation is playing. Animations that play only once don't count.</summary>
    public static bool IsPlaying(this Skeleton animation, string animationName) =>
        animation.Animations.Current is { Loops: true } playing && playing.Animation.Name == animationName;

    public static string GetPlayingName(this Skeleton animation) =>
        animation.Animations.Current?.Animation.Name ?? "";

    /// <summary>Returns the duration of an animation in seconds, or 0 if the skeleton has no animation with this name.</summary>
    public static float GetAnimationDuration(this Skeleton? animation, string animationName) =>
        animation?.Data.FindAnimation(animationName)?.Duration ?? 0;

    /// <summary>Fades out all skeleton animations in an object, then destroys the object. It can't be clicked while it fades.</summary>
    public static void BoneweaveFadeOut(this StageObject target, float fadeDuration)
    {
        foreach (var trigger in (Component?[])[target.Get<Collider2dDragTrigger>(), target.Get<Collider2dClickTrigger>()])
            trigger?.IsEnabled = false;
        var fade = new Sequence();
        foreach (var figure in target.GetAllInChildren<SkeletonRenderer>())
            if (figure.Skeleton is { } skeleton)
                fade.Join(Tween.To(() => skeleton.Color.A, alpha => skeleton.Color = Color.White.WithAlpha(alpha), 0, fadeDuration));
        fade.OnComplete(target.Destroy);
    }
}

/// <summary>Switches the global light between day and night.</summary>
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
