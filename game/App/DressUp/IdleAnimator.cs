using Casolet.Engine;

namespace Casolet.App;

/// <summary>
/// Plays a character's idle animation, interrupted from time to time by a random special animation. No special animation is repeated before all
/// others have been played.
/// </summary>
sealed class IdleAnimator
{
    const double MinIdleSeconds = 2;

    readonly Skeleton figure;
    readonly IReadOnlySet<string> shows;
    readonly List<string> left = [];
    double lastSpecialAnimationEndTime = double.NegativeInfinity;

    public IdleAnimator(Skeleton figure, IReadOnlySet<string> shows)
    {
        (this.figure, this.shows) = (figure, shows);
        figure.Animations.Completed += OnAnimationCompleted;
    }

    public void Stop() => figure.Animations.Completed -= OnAnimationCompleted;

    /// <summary>Restarts the random order, so that all special animations can be played again.</summary>
    public void Forget() => left.Clear();

    /// <summary>Plays a random animation, and then the idle animation.</summary>
    public void Show()
    {
        figure.Animations.Play(Next());
        figure.Animations.Queue(GameConst.IdleAnimName, loops: true);
    }

    public void PlayIdle() => figure.Animations.Play(GameConst.IdleAnimName, loops: true);

    void OnAnimationCompleted(AnimationPlayback ended)
    {
        if (ended.Animation.Name != GameConst.IdleAnimName)
            lastSpecialAnimationEndTime = Clock.Time;
        else if (Clock.Time - lastSpecialAnimationEndTime >= MinIdleSeconds)
            Show();
    }

    string Next()
    {
        if (left.Count == 0)
            left.AddRange(shows);
        var next = left[Random.Shared.Next(left.Count)];
        left.Remove(next);
        return next;
    }
}
