namespace Casolet.App;

/// <summary>
/// Plays a character's idle animation, interrupted from time to time by a random special animation. No special animation is repeated before all
/// others have been played.
/// </summary>
sealed class IdleAnimator(IReadOnlySet<string> shows)
{
    const double MinIdleSeconds = 2;

    readonly List<string> left = [];
    double lastSpecialAnimationEndTime = double.NegativeInfinity;

    /// <summary>The animated character. Null for none.</summary>
    public Skeleton? Figure
    {
        get;
        set
        {
            field?.Animations.Completed -= OnAnimationCompleted;
            field = value;
            field?.Animations.Completed += OnAnimationCompleted;
        }
    }

    /// <summary>Restarts the random order, so that all special animations can be played again.</summary>
    public void Forget() => left.Clear();

    /// <summary>Plays a random animation, and then the idle animation.</summary>
    public void Show()
    {
        Figure?.Animations.Play(Next());
        Figure?.Animations.Queue(GameConst.IdleAnimName, loops: true);
    }

    public void PlayIdle() => Figure?.Animations.Play(GameConst.IdleAnimName, loops: true);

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
