using System.Collections;
using System.Globalization;
using Casolet.Engine;

namespace Casolet.Platform.Time;

/// <summary>The clock of the time service, from its answer on; until then the device's.</summary>
public static class ServerTime
{
    const double Patience = 5;

    static bool _isURL1 = true;
    static System.DateTime fetchedUtc;
    static double fetchedAt;
    static double? asking;
    static double told;

    /// <summary>False while the service may still say that the device's date is wrong. Nobody waits for it for long.</summary>
    public static bool IsDateKnown => asking is not { } since || Clock.RealTime - since > Patience;

    public static bool IsFetchedServerTime { get; private set; }

    /// <summary>How far the device's clock is ahead of the steady one, which on many systems stands still while the computer sleeps.</summary>
    static double Ahead => (System.DateTime.UtcNow - System.DateTime.UnixEpoch).TotalSeconds - Clock.RealTime;

    public static bool isCACertificateError { get; private set; }

    public static System.DateTime UtcNow() => IsFetchedServerTime ? fetchedUtc.AddSeconds(Clock.RealTime - fetchedAt) : System.DateTime.UtcNow;

    public static System.DateTime Now() => UtcNow().ToLocalTime();

    public static System.DateTime ParseToUtcTime(double seconds) => System.DateTime.UnixEpoch.AddSeconds(seconds);

    public static System.DateTime ParseToLocalTime(double seconds) => ParseToUtcTime(seconds).ToLocalTime();

    /// <summary>Asks again after the computer has slept or its clock was set: what was answered is no longer true.</summary>
    public static IEnumerator FollowClock()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (asking == null && Math.Abs(Ahead - told) > 30)
                yield return FetchNow();
        }
    }

    /// <summary>Asks the one service and, the next time, the other.</summary>
    public static IEnumerator FetchNow()
    {
        (asking, told) = (Clock.RealTime, Ahead);
        // Who has slept may have travelled.
        TimeZoneInfo.ClearCachedData();
        yield return Ask();
        asking = null;
    }

    static IEnumerator Ask()
    {
        IsFetchedServerTime = false;
        var began = Clock.RealTime;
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
