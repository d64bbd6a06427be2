using Casolet.Launcher;

namespace Casolet.App;

/// <summary>Reports loading times to analytics, with and without the time that the game spent in the background.</summary>
static class LoadingTime
{
    public const int LaunchLoadingType = 1;
    public const int PageChangeLoadingType = 2;

    /// <param name="began">Value of <see cref="Clock.RealTime"/> when loading started.</param>
    public static void Report(int type, double began)
    {
        var whole = (int)(Clock.RealTime - began);
        var played = whole - (CalculateAdPlayTime.Instance?.GetADPlayTime() ?? 0);
        Log.Error($"Loading总用时：{whole}");
        Log.Error($"减去广告时间后的加载时间：{played}");
        Architecture.Current.Report(new LoadingBvEvent(LoadingTime: whole, LoadingType: type, LoadingTime2: played));
    }
}
