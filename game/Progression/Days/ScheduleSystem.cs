using Casolet.Community;
using Casolet.Platform.Time;
using Casolet.State;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Progression;

/// <summary>Raised every second.</summary>
/// <param name="SecondTime">Seconds since 1970, in local time.</param>
public readonly record struct SecondRefreshEvent(int SecondTime);

/// <summary>Runs the updates that are due every second, minute and day. All of them also run when the game starts.</summary>
public sealed class ScheduleSystem : AbstractSystem
{
    const int SecondsPerDay = 86400;

    TimerTask? mRepeatTask;
    int _lastMinuteUpdateTime;
    int _lastDailyUpdateTime;

    /// <summary>Returns the time since 1970, in local time.</summary>
    public TimeSpan GetTimeSpan() => DateTime.Now - System.DateTime.UnixEpoch;

    /// <summary>Seconds until midnight.</summary>
    public int GetNextRefreshDaySeconds() => SecondsPerDay - (int)DateTime.Now.TimeOfDay.TotalSeconds;

    protected override void OnInit() => mRepeatTask = Engine.Timer.Every(1, SecondUpdate);

    protected override void OnReset() => mRepeatTask?.Cancel();

    void SecondUpdate()
    {
        var span = GetTimeSpan();
        var seconds = (int)span.TotalSeconds;
        // Wait for the time server, because the device's clock may be wrong.
        if (ServerTime.IsDateReady)
        {
            MinuteUpdate((int)span.TotalMinutes);
            DailyUpdate((int)span.TotalDays);
            this.GetModel<VoteModel>().RefreshContests(seconds);
        }
        this.SendEvent(new SecondRefreshEvent(seconds));
    }

    void MinuteUpdate(int minute)
    {
        if (minute <= _lastMinuteUpdateTime)
            return;
        _lastMinuteUpdateTime = minute;
        this.GetModel<CommunityModel>().RefreshLikeNum(minute);
    }

    void DailyUpdate(int day)
    {
        if (day <= _lastDailyUpdateTime)
            return;
        _lastDailyUpdateTime = day;
        this.GetModel<IapStoreModel>().RefreshFreeInfo(day);
    }
}
