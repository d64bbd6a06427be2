using System.Collections.Concurrent;
using System.Globalization;

namespace Casolet.Platform;

// Reports to the analytics server when the player's sessions start and end.
public sealed partial class BrimvaleSystem
{
    const string SessionIndexKey = "SessionIndex";
    const string SessionOverKey = "SessionOver";
    const string InstallationTrackedKey = "_BV_INSTALL";
    const long SessionInterruptionThreshold = 60;
    const double DuplicateResumeWindowSeconds = 2;

    readonly ConcurrentQueue<string> failures = new();
    System.DateTime _firstOnApplicationPauseTime;
    System.DateTime _sessionStartTime = Now;
    System.DateTime day = Now.Date;
    int _onApplicationPauseCount = 1;
    float _updateInterval;
    bool isInBackground;
    bool hasSessionEndedAtMidnight;

    /// <summary>Returns the local time. Tests can replace it.</summary>
    internal static Func<System.DateTime> GetLocalTime { get; set; } = static () => System.DateTime.Now;

    static System.DateTime Now => GetLocalTime();

    static long UnixSecondsNow => new DateTimeOffset(Now).ToUnixTimeSeconds();

    double SessionLength => (Now - _sessionStartTime).TotalSeconds;

    /// <summary>Reports the length of the play session to analytics, if it is at least a second.</summary>
    public void TrackSessionRecord2()
    {
        SaveSessionEndTime();
        if (SessionLength >= 1)
            Track(CreateSessionEvent(SessionLength));
    }

    void TrackInstallation()
    {
        if (KeyValueSettings.Get(InstallationTrackedKey, 0) != 0)
            return;
        KeyValueSettings.Set(InstallationTrackedKey, 1);
        KeyValueSettings.Save();
        var native = VTNative.Instance;
        Track(new BrimvaleInstallEvent(native.GetOrreryBIStyleDeviceType(), native.GetDeviceOSFullname(), "0", TimeZoneInfo.Local.StandardName));
    }

    void OnApplicationPause(ApplicationPauseEvent e)
    {
        if (e.Paused)
            EndAnalyticsSession();
        else
            Return();
    }

    void OnApplicationQuit(ApplicationQuitEvent e)
    {
        if (!isInBackground)
            EndAnalyticsSession();
        // Save the events, but don't wait until they are sent: this would delay the end of the program.
        SaveMessageToDisk(true);
    }

    void Return()
    {
        isInBackground = false;
        // At the start, the game can receive two resume events. Ignore the second one.
        if (_onApplicationPauseCount == 2 && (Now - _firstOnApplicationPauseTime).TotalSeconds is >= 0 and < DuplicateResumeWindowSeconds)
        {
            _onApplicationPauseCount++;
            return;
        }
        if (_onApplicationPauseCount == 1)
            _firstOnApplicationPauseTime = Now;
        _onApplicationPauseCount++;
        BeginAnalyticsSession();
    }

    void BeginAnalyticsSession()
    {
        TrackLogin();
        _ = long.TryParse(KeyValueSettings.Get(SessionOverKey, "0"), CultureInfo.InvariantCulture, out var over);
        if (UnixSecondsNow < over || UnixSecondsNow > over + SessionInterruptionThreshold)
            IncrementSessionIndex();
    }

    void EndAnalyticsSession()
    {
        this.LogInformation("<color=#00FF00>游戏进入后台</color>");
        isInBackground = true;
        var length = SessionLength;
        SaveSessionEndTime();
        // If hasSessionEndedAtMidnight is set, CheckForMidnight has already reported the end of the session.
        if (!hasSessionEndedAtMidnight)
            TrackEventsImmediately((long)length > 0
                ? [CreateAppBackgroundedEvent(length), CreateSessionEvent(length)]
                : [CreateAppBackgroundedEvent(length)]);
    }

    void OnUpdate(FrameEvent frame)
    {
        _updateInterval += Clock.RealDelta;
        if (_updateInterval < 1)
            return;
        _updateInterval = 0;
        while (failures.TryDequeue(out var failure))
            this.SendEvent(new BrimvaleIOEvent(failure));
        // Sessions end at midnight, so that each belongs to a single day. While the window is minimized, there is no session.
        if (!isInBackground)
            CheckForMidnight();
    }

    // Ends the session at midnight and starts a new one, so that each session belongs to one day.
    void CheckForMidnight()
    {
        var now = Now;
        if (!hasSessionEndedAtMidnight && (now.Date != day || now.TimeOfDay >= new TimeSpan(23, 59, 59)))
        {
            hasSessionEndedAtMidnight = true;
            var length = SessionLength;
            Track(CreateAppBackgroundedEvent(length));
            Track(CreateSessionEvent(length));
        }
        if (now.Date == day)
            return;
        TrackLogin();
        IncrementSessionIndex();
    }

    void TrackLogin()
    {
        Track(_brimvaleCustomModel?.GetCustomLoginEvent() ?? new BrimvaleLoginEvent());
        var now = Now;
        (_sessionStartTime, day, hasSessionEndedAtMidnight) = (now, now.Date, false);
    }

    static void SaveSessionEndTime() => KeyValueSettings.Set(SessionOverKey, UnixSecondsNow.ToString(CultureInfo.InvariantCulture));

    static void IncrementSessionIndex() => KeyValueSettings.Set(SessionIndexKey, KeyValueSettings.Get(SessionIndexKey, 0) + 1);

    BrimvaleEvent CreateAppBackgroundedEvent(double seconds) =>
        _brimvaleCustomModel?.GetCustomBackgroundEvent(seconds) ?? new BrimvaleBackgroundEvent(seconds);

    static BrimvaleSessionEvent CreateSessionEvent(double seconds) => new((long)seconds, KeyValueSettings.Get(SessionIndexKey, 0));
}
