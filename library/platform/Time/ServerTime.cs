using System.Collections;
using System.Globalization;
using Casolet.Engine;

namespace Casolet.Platform.Time;

/// <summary>The clock of the time service, from its answer on; until then the device's.</summary>
public static class ServerTime
{
    const double Patience = 5;

    /// <summary>Seconds by which the device's clock may be corrected without a question.</summary>
    const double Correction = 30;

    static readonly Wait second = Wait.Seconds(1);

    static bool _isURL1 = true;
    static System.DateTime fetchedUtc;
    static double fetchedAt;
    static double aheadWhenFetched = double.NaN;
    static double? asking;

    /// <summary>False while the service may still say that the device's date is wrong. Nobody waits for it for long.</summary>
    public static bool IsDateKnown => asking is not { } since || Clock.RealTime - since > Patience;

    public static bool IsFetchedServerTime { get; private set; }

    public static bool isCACertificateError { get; private set; }

    /// <summary>The device's clock, in UTC; tests set it.</summary>
    internal static Func<System.DateTime> Device { get; set; } = static () => System.DateTime.UtcNow;

    // Seconds. The steady clock stands still on many systems while the computer sleeps.
    static double DeviceAhead => (Device() - System.DateTime.UnixEpoch).TotalSeconds - Clock.RealTime;

    public static System.DateTime UtcNow() => IsFetchedServerTime ? fetchedUtc.AddSeconds(Clock.RealTime - fetchedAt) : Device();

    public static System.DateTime Now() => UtcNow().ToLocalTime();

    public static System.DateTime ParseToUtcTime(double seconds) => System.DateTime.UnixEpoch.AddSeconds(seconds);

    public static System.DateTime ParseToLocalTime(double seconds) => ParseToUtcTime(seconds).ToLocalTime();

    /// <summary>Asks again when the computer has slept or its clock was set: the last answer no longer tells what time it is.</summary>
    public static IEnumerator FollowClock()
    {
        while (true)
        {
            yield return second;
            // The network often wakes later than the computer. Until there is an answer, the device's clock counts.
            for (var patience = 2 * Patience; Math.Abs(DeviceAhead - aheadWhenFetched) > Correction; patience *= 2)
            {
                var question = Routines.Run(FetchNow());
                yield return Wait.Seconds(patience);
                question.Stop();
            }
        }
    }

    /// <summary>Asks the one service and, the next time, the other.</summary>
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
        var (began, ahead) = (Clock.RealTime, DeviceAhead);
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
            aheadWhenFetched = ahead;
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
