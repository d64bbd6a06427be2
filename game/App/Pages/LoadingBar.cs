namespace Casolet.App;

/// <summary>
/// How far a change of pages seems to have come. Nobody knows how long one takes: the bar runs evenly for as long as the last one took, and
/// more and more slowly when that isn't enough. Only when the page stands is the end known; the rest of the way takes just as long.
/// </summary>
/// <param name="last">Seconds that the last change took.</param>
sealed class LoadingBar(float last)
{
    const float EvenUpTo = .7f, MostByItself = .9f;

    /// <summary>In one frame, however long that was.</summary>
    const float LongestMove = .07f;

    float? left;

    /// <summary>From 0 to 1.</summary>
    public float Share { get; private set; }

    public float Waited { get; private set; }

    /// <param name="most">It never passes what has been reached.</param>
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
