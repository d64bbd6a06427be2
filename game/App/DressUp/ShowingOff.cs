using Casolet.Engine;

namespace Casolet.App;

/// <summary>Lets a figure stand there and now and then show itself off. All its shows come once before one comes again.</summary>
sealed class ShowingOff
{
    const double Rest = 2;

    readonly Skeleton figure;
    readonly IReadOnlySet<string> shows;
    readonly List<string> left = [];
    double shownUntil = double.NegativeInfinity;

    public ShowingOff(Skeleton figure, IReadOnlySet<string> shows)
    {
        (this.figure, this.shows) = (figure, shows);
        figure.Animations.Completed += GoOn;
    }

    public void Stop() => figure.Animations.Completed -= GoOn;

    /// <summary>Begins anew with all its shows.</summary>
    public void Forget() => left.Clear();

    /// <summary>Shows itself at once.</summary>
    public void Show()
    {
        figure.Animations.Play(Next());
        figure.Animations.Queue(GameConst.IdleAnimName, loops: true);
    }

    public void Stand() => figure.Animations.Play(GameConst.IdleAnimName, loops: true);

    void GoOn(TrackEntry ended)
    {
        if (ended.Animation.Name != GameConst.IdleAnimName)
            shownUntil = Clock.Time;
        else if (Clock.Time - shownUntil >= Rest)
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
