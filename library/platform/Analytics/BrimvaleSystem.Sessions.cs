using System.Collections.Concurrent;
using System.Globalization;
using Casolet.Engine;

namespace Casolet.Platform;

// Tracks the player's sessions. A session ends at midnight, when the window is minimized and when the program closes.
public sealed partial class BrimvaleSystem
{
    const string SessionIndexKey = "SessionIndex";
    const string SessionOverKey = "SessionOver";
    const string InstallKey = "_BV_INSTALL";
    const long SessionInterruptionThreshold = 60;
    const double StartCountsAsResume = 2;

    readonly ConcurrentQueue<string> failures = new();
    System.DateTime _firstOnApplicationPauseTime;
    System.DateTime _sessionStartTime = Now;
    System.DateTime day = Now.Date;
    int _onApplicationPauseCount = 1;
    float _updateInterval;
    bool isAway;
    bool isDayOver;

    /// <summary>Returns the local time. Tests can replace it.</summary>
    internal static Func<System.DateTime> Clocked { get; set; } = static () => System.DateTime.Now;

    static System.DateTime Now => Clocked();

    static long UnixNow => new DateTimeOffset(Now).ToUnixTimeSeconds();

    double SessionLength => (Now - _sessionStartTime).TotalSeconds;

    /// <summary>Ends the session. Sessions of less than a second aren't tracked.</summary>
    public void TrackSessionRecord2()
    {
        KeepSessionOver();
        if (SessionLength >= 1)
            Track(SessionEvent(SessionLength));
    }

    void TrackInstallation()
    {
        if (KeyValueSettings.Get(InstallKey, 0) != 0)
            return;
        KeyValueSettings.Set(InstallKey, 1);
        KeyValueSettings.Save();
        var native = VTNative.Instance;
        Track(new BrimvaleInstallEvent(native.GetOrreryBIStyleDeviceType(), native.GetDeviceOSFullname(), "0", TimeZoneInfo.Local.StandardName));
    }

    void OnApplicationPause(ApplicationPauseEvent e)
    {
        if (e.Paused)
            Leave();
        else
            Return();
    }

    void OnApplicationQuit(ApplicationQuitEvent e)
    {
        if (!isAway)
            Leave();
        // Only save the events. Sending them would delay the end of the program.
        SaveMessageToDisk(true);
    }

    void Return()
    {
        isAway = false;
        // A resume event just after the start belongs to the start, so ignore it. A negative duration means that the clock was changed.
        if (_onApplicationPauseCount == 2 && (Now - _firstOnApplicationPauseTime).TotalSeconds is >= 0 and < StartCountsAsResume)
        {
            _onApplicationPauseCount++;
            return;
        }
        if (_onApplicationPauseCount == 1)
            _firstOnApplicationPauseTime = Now;
        _onApplicationPauseCount++;
        BeginSession();
    }

    void BeginSession()
    {
        LogIn();
        _ = long.TryParse(KeyValueSettings.Get(SessionOverKey, "0"), CultureInfo.InvariantCulture, out var over);
        if (UnixNow < over || UnixNow > over + SessionInterruptionThreshold)
            CountSession();
    }

    void Leave()
    {
        this.LogInformation("<color=#00FF00>游戏进入后台</color>");
        isAway = true;
        var length = SessionLength;
        KeepSessionOver();
        TrackEventsImmediately((long)length > 0 ? [BackgroundEvent(length), SessionEvent(length)] : [BackgroundEvent(length)]);
    }

    void OnUpdate(FrameEvent frame)
    {
        _updateInterval += Clock.RealDelta;
        if (_updateInterval < 1)
            return;
        _updateInterval = 0;
        while (failures.TryDequeue(out var failure))
            this.SendEvent(new BrimvaleIOEvent(failure));
        // While the window is minimized, there is no session that could end at midnight.
        if (!isAway)
            WatchDay();
    }

    // Ends the session in the last second of the day, or in the first update after it. Starts a new session after midnight.
    void WatchDay()
    {
        var now = Now;
        if (!isDayOver && (now.Date != day || now.TimeOfDay >= new TimeSpan(23, 59, 59)))
        {
            isDayOver = true;
            var length = SessionLength;
            Track(BackgroundEvent(length));
            Track(SessionEvent(length));
        }
        if (now.Date == day)
            return;
        LogIn();
        CountSession();
    }

    void LogIn()
    {
        Track(_brimvaleCustomModel?.GetCustomLoginEvent() ?? new BrimvaleLoginEvent());
        var now = Now;
        (_sessionStartTime, day, isDayOver) = (now, now.Date, false);
    }

    static void KeepSessionOver() => KeyValueSettings.Set(SessionOverKey, UnixNow.ToString(CultureInfo.InvariantCulture));

    static void CountSession() => KeyValueSettings.Set(SessionIndexKey, KeyValueSettings.Get(SessionIndexKey, 0) + 1);

    BrimvaleEvent BackgroundEvent(double seconds) => _brimvaleCustomModel?.GetCustomBackgroundEvent(seconds) ?? new BrimvaleBackgroundEvent(seconds);

    static BrimvaleSessionEvent SessionEvent(double seconds) => new((long)seconds, KeyValueSettings.Get(SessionIndexKey, 0));
}
