namespace Casolet.App;

/// <summary>
/// Calculates the progress bar of the loading page. The duration of a page change isn't known in advance, so the bar moves as if it took as long as
/// the last one, and slows down if it takes longer. When the new page is ready, <see cref="EndIn"/> makes the bar fill up evenly.
/// </summary>
/// <param name="last">Duration of the last page change, in seconds.</param>
sealed class LoadingBar(float last)
{
    const float EvenUpTo = .7f, MostByItself = .9f;

    /// <summary>Maximum progress in one frame, so that the bar doesn't jump after a slow frame.</summary>
    const float LongestMove = .07f;

    float? left;

    /// <summary>Progress of the bar, from 0 to 1.</summary>
    public float Share { get; private set; }

    public float Waited { get; private set; }

    /// <param name="most">Upper limit for the progress: the part of the work that is done so far, from 0 to 1.</param>
    public void Advance(float seconds, float most = 1)
    {
        Waited += seconds;
        var wanted = left == null ? Guess(Waited / last) : seconds < left ? Share + (1 - Share) * seconds / left.Value : 1;
        left -= seconds;
        Share = Math.Max(Share, Math.Min(most, Math.Min(wanted, Share + LongestMove)));
    }

    public void EndIn(float seconds) => left = seconds;

    static float Guess(float time)
    {
        const float slow = MostByItself - EvenUpTo;
        return time < EvenUpTo ? time : MostByItself - slow * MathF.Exp((EvenUpTo - time) / slow);
    }
}
