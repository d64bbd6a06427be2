using System.Collections;
using System.Globalization;

namespace Casolet.Platform.Time;

/// <summary>Provides the time of a time server, or of the device's clock until the server has responded.</summary>
public static class ServerTime
{
    const double TimeoutSeconds = 5;

    /// <summary>If the device's clock jumps by more than this, the game requests the time from the server.</summary>
    const double MaxClockDriftSeconds = 30;

    static readonly Wait second = Wait.Seconds(1);

    static bool _isURL1 = true;
    static System.DateTime fetchedUtc;
    static double fetchedAt;
    static double clockOffsetWhenFetched = double.NaN;
    static double? asking;

    /// <summary>False while the game waits for the date from a server. After five seconds, the game uses the date of the device instead.</summary>
    public static bool IsDateReady => asking is not { } since || Clock.RealTime - since > TimeoutSeconds;

    public static bool IsFetchedServerTime { get; private set; }

    public static bool isCACertificateError { get; private set; }

    /// <summary>Returns the time of the device's clock, in UTC. Tests can replace it.</summary>
    internal static Func<System.DateTime> Device { get; set; } = static () => System.DateTime.UtcNow;

    // Device clock minus the program's running time, in seconds. If it changes, the clock was set or the computer was asleep.
    static double ClockOffset => (Device() - System.DateTime.UnixEpoch).TotalSeconds - Clock.RealTime;

    public static System.DateTime UtcNow() => IsFetchedServerTime ? fetchedUtc.AddSeconds(Clock.RealTime - fetchedAt) : Device();

    public static System.DateTime Now() => UtcNow().ToLocalTime();

    public static System.DateTime ParseToUtcTime(double seconds) => System.DateTime.UnixEpoch.AddSeconds(seconds);

    public static System.DateTime ParseToLocalTime(double seconds) => ParseToUtcTime(seconds).ToLocalTime();

    /// <summary>Requests the server's time whenever the computer has slept or its clock was changed.</summary>
    public static IEnumerator WatchForClockChanges()
    {
        while (true)
        {
            yield return second;
            // If the device's clock has jumped, ask the server for the time. Retry until the server answers.
            for (var retrySeconds = 2 * TimeoutSeconds; Math.Abs(ClockOffset - clockOffsetWhenFetched) > MaxClockDriftSeconds; retrySeconds *= 2)
            {
                var request = Coroutines.Run(FetchNow());
                yield return Wait.Seconds(retrySeconds);
                request.Stop();
            }
        }
    }

    /// <summary>Requests the time. Alternates between the two time servers.</summary>
    public static IEnumerator FetchNow()
    {
        asking = Clock.RealTime;
        try
        {
            yield return Ask();
        }
        finally
        {
            asking = null;
        }
    }

    static IEnumerator Ask()
    {
        IsFetchedServerTime = false;
        var (began, ahead) = (Clock.RealTime, ClockOffset);
        var settings = NetworkSettings.Instance;
        var url = _isURL1 ? settings.timeUrl2 : settings.timeUrl1;
        _isURL1 = !_isURL1;
        Log.Information($"url:{url}");
        using var request = WebRequest.Get(url);
        yield return request.Send();
        if (request.IsSuccess && decimal.TryParse(request.Text, CultureInfo.InvariantCulture, out var seconds))
        {
            fetchedAt = Clock.RealTime;
            fetchedUtc = ParseToUtcTime((double)seconds + fetchedAt - began);
            clockOffsetWhenFetched = ahead;
            IsFetchedServerTime = true;
            isCACertificateError = false;
            Log.Information($"[Time]获取到服务器本地区时间：{fetchedUtc.ToLocalTime():yyyy-MM-dd HH:mm:ss}");
            Log.Information($"[Time]获取到服务器UTC时间：{fetchedUtc:yyyy-MM-dd HH:mm:ss}");
            yield break;
        }
        Log.Error("[Time]TIME_SYNC_FAILED");
        if (request.Error == null)
            yield break;
        Log.Error($"[Time]Error: {request.Error}");
        if (!request.Error.Contains("certificate"))
            yield break;
        Log.Error("[Time]检测到证书错误");
        isCACertificateError = true;
    }
}
