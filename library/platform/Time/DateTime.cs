using System.Globalization;
using Casolet.Base;

namespace Casolet.Platform.Time;

/// <summary>The game's clock: the time of the server, plus an offset that developers can set.</summary>
public static class DateTime
{
    const string _TIME_OFFSET_KEY = "VTTimeOffset";
    const string _ENABLE_CHEAT_TIME_KEY = "VTEnableCheatTime";

    public static System.DateTime StandardUtcTime => System.DateTime.UnixEpoch;

    /// <summary>Offset that developers can add to the server's time, in ticks of 100 nanoseconds.</summary>
    public static long TimeTickOffset
    {
        get => long.TryParse(KeyValueSettings.Get(_TIME_OFFSET_KEY, ""), CultureInfo.InvariantCulture, out var ticks) ? ticks : 0;
        set => KeyValueSettings.Set(_TIME_OFFSET_KEY, value.ToString(CultureInfo.InvariantCulture));
    }

    public static bool EnableCheatTime
    {
        get => KeyValueSettings.Get(_ENABLE_CHEAT_TIME_KEY, 0) == 1;
        set => KeyValueSettings.Set(_ENABLE_CHEAT_TIME_KEY, value ? 1 : 0);
    }

    public static System.DateTime Now => EnableCheatTime ? ServerTime.Now().AddTicks(TimeTickOffset) : ServerTime.Now();

    public static System.DateTime UtcNow => EnableCheatTime ? Now.ToUniversalTime() : ServerTime.UtcNow();

    public static double NowTotalSeconds => (UtcNow - StandardUtcTime).TotalSeconds;

    public static double NowTotalMilliseconds => (UtcNow - StandardUtcTime).TotalMilliseconds;

    /// <summary>Called once when the game starts. Requests the time from a server, and turns off <see cref="EnableCheatTime"/>.</summary>
    public static void InitLoader()
    {
        EnableCheatTime = false;
        Log.Information($"[Time]是否启用作弊时间：{EnableCheatTime}");
        StepworkManager.Instance.DoAction(ServerTime.FetchNow());
        StepworkManager.Instance.DoAction(ServerTime.WatchForClockChanges());
    }
}
