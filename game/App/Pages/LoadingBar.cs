namespace Casolet.App;

/// <summary>
/// Calculates the progress bar of the loading page. The duration of a page change isn't known in advance, so the bar assumes the duration of the last
/// page change, and slows down if the current one takes longer. When the new page is ready, <see cref="FinishIn"/> makes the bar fill up evenly.
/// </summary>
/// <param name="lastSeconds">Duration of the last page change, in seconds.</param>
sealed class LoadingBar(float lastSeconds)
{
    const float MaxLinearProgress = .7f, MaxEstimatedProgress = .9f;

    /// <summary>Maximum progress in one frame, so that the bar doesn't jump after a slow frame.</summary>
    const float MaxStepPerFrame = .07f;

    float? left;

    /// <summary>Progress of the bar, from 0 to 1.</summary>
    public float Progress { get; private set; }

    public float ElapsedSeconds { get; private set; }

    /// <param name="maxProgress">Part of the work that is done, from 0 to 1. The bar never shows more.</param>
    public void Advance(float seconds, float maxProgress = 1)
    {
        ElapsedSeconds += seconds;
        var wanted = left == null ? EstimateProgress(ElapsedSeconds / lastSeconds) : seconds < left ? Progress + (1 - Progress) * seconds / left.Value : 1;
        left -= seconds;
        Progress = Math.Max(Progress, Math.Min(maxProgress, Math.Min(wanted, Progress + MaxStepPerFrame)));
    }

    public void FinishIn(float seconds) => left = seconds;

    static float EstimateProgress(float time)
    {
        const float slow = MaxEstimatedProgress - MaxLinearProgress;
        return time < MaxLinearProgress ? time : MaxEstimatedProgress - slow * MathF.Exp((MaxLinearProgress - time) / slow);
    }
}
