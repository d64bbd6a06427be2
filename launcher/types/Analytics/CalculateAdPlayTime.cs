using Casolet.Base;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>
/// Measures how long the program was in the background, for example during full-screen adverts. This time is subtracted from reported loading times.
/// </summary>
public sealed class CalculateAdPlayTime : StagehandSingleton<CalculateAdPlayTime>
{
    double _interstitialAdPlayStartTime;
    double _interstitialAdPlayEndTime;
    double _splashAdPlayStartTime;
    double _splashAdPlayEndTime;
    double _applicationPauseTime;
    double _applicationRecoverTime;

    public void SubscribeAllNativeEvent()
    {
        Log.Information("初始化广告播放时间计算");
        var native = VTNative.Instance;
        native.OnInterstitialStart += _ => Note(ref _interstitialAdPlayStartTime, "interstitial start");
        native.OnInterstitialClose += _ => Note(ref _interstitialAdPlayEndTime, "interstitial end");
        native.OnSplashVideoStart += _ => Note(ref _splashAdPlayStartTime, "splash start");
        native.OnSplashVideoClose += _ => Note(ref _splashAdPlayEndTime, "splash end");
    }

    public void ResetTime()
    {
        Log.Information("清空统计的广告时间");
        _interstitialAdPlayStartTime = _interstitialAdPlayEndTime = _splashAdPlayStartTime = _splashAdPlayEndTime = 0;
        _applicationPauseTime = _applicationRecoverTime = 0;
    }

    public double GetApplicationPauseTime() => GetDuration(_applicationPauseTime, _applicationRecoverTime);

    public double GetInterstitialAdPlayTime() => LogAndGetDuration("interstitial", _interstitialAdPlayStartTime, _interstitialAdPlayEndTime);

    public double GetSplashAdPlayTime() => LogAndGetDuration("splash", _splashAdPlayStartTime, _splashAdPlayEndTime);

    /// <summary>Returns how long the game was last paused, in seconds. Any pause counts as an ad.</summary>
    public int GetADPlayTime() => (int)GetApplicationPauseTime();

    protected override void OnApplicationPaused(bool isPaused)
    {
        if (isPaused)
            Note(ref _applicationPauseTime, "pause");
        else
            Note(ref _applicationRecoverTime, "resume");
    }

    static double LogAndGetDuration(string what, double start, double end)
    {
        Log.Information($"{what}: {start} - {end}");
        return GetDuration(start, end);
    }

    // A pause that hasn't ended yet counts until now, because pages continue to load while the window is minimized.
    static double GetDuration(double start, double end) => start == 0 ? 0 : (end < start ? Clock.RealTime : end) - start;

    static void Note(ref double time, string what)
    {
        time = Clock.RealTime;
        Log.Information($"{what}: {time}");
    }
}
