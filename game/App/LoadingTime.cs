using Casolet.Engine;
using Casolet.Launcher;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.App;

/// <summary>Tells analytics how long players waited, with and without the time in the background.</summary>
static class LoadingTime
{
    public const int Launch = 1;
    public const int PageChange = 2;

    /// <param name="began">Seconds of the server's clock.</param>
    public static void Report(int type, double began)
    {
        var whole = (int)(DateTime.NowTotalSeconds - began);
        var played = whole - (CalculateAdPlayTime.Instance?.GetADPlayTime() ?? 0);
        Log.Error($"Loading总用时：{whole}");
        Log.Error($"减去广告时间后的加载时间：{played}");
        Architecture.Current.Report(new LoadingBvEvent { LoadingTime = whole, LoadingType = type, LoadingTime2 = played });
    }
}
