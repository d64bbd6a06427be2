using System.Globalization;

namespace Casolet.Community;

/// <summary>Measures how long it takes to load a visited home. Time that the program spends in the background doesn't count.</summary>
public sealed class OtherHomeSystem : AbstractSystem
{
    double? began, away;

    public void RecordBeginEnterTime() => (began, away) = (Clock.RealTime, null);

    /// <summary>Reports the loading time to analytics. Called when the visited home is shown.</summary>
    public void SendEnterTimeBv()
    {
        if (began is { } start)
        {
            var seconds = (away ?? Clock.RealTime) - start;
            Report(this.GetModel<OtherHomeModel>().GetOtherHomeData(), seconds.ToString("0.0", CultureInfo.InvariantCulture));
        }
        (began, away) = (null, null);
    }

    protected override void OnInit() => this.RegisterEvent<ApplicationPauseEvent>(OnPause);

    void Report(OtherHomeData visited, string seconds)
    {
        if (visited.PostType == EPostType.None)
            this.Report(new TownMapBvEvent(Behavior: TownMapAction.FinishLoadingHome, NpcId: visited.PlayerId, LoadingTime: seconds));
        else
            this.Report(new PhoneBvEvent(
                Behavior: PhoneAction.FinishLoadingHome,
                PostId: visited.postId,
                PostType: (int)visited.PostType,
                LoadingTime: seconds));
    }

    void OnPause(ApplicationPauseEvent e)
    {
        this.LogInformation($"<color=#0000FF>游戏进入{(e.Paused ? "后台" : "前台")}</color>");
        if (e.Paused)
            away = Clock.RealTime;
        else if (away is { } since)
            (began, away) = (began + Clock.RealTime - since, null);
    }
}
