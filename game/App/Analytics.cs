using Casolet.Platform;
using Casolet.State;

namespace Casolet.App;

public sealed class ClBrimvaleEvent : BrimvaleEvent
{
    public ClBrimvaleEvent(string actionName, object?[] parameters) : base(parameters) => ActionName = actionName;
}

/// <summary>
/// Receives the game's analytics events and passes them on to <see cref="BrimvaleSystem"/>, which sends them to the analytics server. Adds the
/// player's level, the open page and the resource version to each event.
/// </summary>
public sealed class DataAnalysisSystem : AbstractSystem
{
    protected override void OnInit()
    {
        var all = BrimvaleEventParamCustomDelegate.Instance;
        all.SetDelegate("level", () => this.GetModel<GameModel>().Level.Value);
        all.SetDelegate("scene", () => $"{this.GetSystem<GameSystem>().CurRunGameNumber}");
        all.SetDelegate("res_version", Assets.AddressableHelper.GetLastValidResourceVersion);
        this.RegisterEvent<IClBvEvent>(Report);
    }

    void Report(IClBvEvent action) => this.GetSystem<BrimvaleSystem>().Track(new ClBrimvaleEvent(action.GetEventName(), action.GetParam()));
}

/// <summary>Measures for analytics how long the player stays on a page. Time while the window is minimized doesn't count.</summary>
public sealed class BvSystem : AbstractSystem
{
    double mSessionMiniGameStartTime;
    bool isPaused;

    /// <summary>Time spent on the page, in seconds. Updated by <see cref="SettlePlayTime"/>.</summary>
    public double PlayMiniGameTime { get; private set; }

    static double Now => TimeUtil.GetTimeStampMilliseconds(true);

    public void ClearMiniGameTime() => PlayMiniGameTime = 0;

    public void StartMiniGame(string name) => (mSessionMiniGameStartTime, PlayMiniGameTime) = (Now, 0);

    public void EndMiniGame(string name) => SettlePlayTime();

    public double GetPlayMiniGameTime(string name) => PlayMiniGameTime;

    public void SettlePlayMiniGameTime(double seconds) => PlayMiniGameTime += seconds;

    /// <summary>
    /// Adds the time since the last update to <see cref="PlayMiniGameTime"/>, or nothing if the window is minimized or the clock was set back.
    /// </summary>
    public void SettlePlayTime()
    {
        if (!isPaused)
            SettlePlayMiniGameTime(Math.Max(Now - mSessionMiniGameStartTime, 0) / 1000);
        mSessionMiniGameStartTime = Now;
    }

    protected override void OnInit() => this.RegisterEvent<ApplicationPauseEvent>(OnPause);

    void OnPause(ApplicationPauseEvent e)
    {
        this.LogInformation($"<color=#0000FF>游戏进入{(e.Paused ? "后台" : "前台")}</color>");
        if (e.Paused)
            SettlePlayTime();
        else
            mSessionMiniGameStartTime = Now;
        isPaused = e.Paused;
    }
}
