using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Core;

/// <summary>Reads the current time and formats times. The game stores Unix time in seconds, and days as text like "20261224".</summary>
public static class TimeUtil
{
    [ThreadStatic]
    static (System.DateTime Day, string? Text) lastFormattedDay;

    public static double GetTimeStampMilliseconds(bool isServerTime = true) =>
        isServerTime ? DateTime.NowTotalMilliseconds : (System.DateTime.UtcNow - System.DateTime.UnixEpoch).TotalMilliseconds;

    public static int GetTimeStamp(bool isServerTime = true) => (int)(GetTimeStampMilliseconds(isServerTime) / 1000);

    public static System.DateTime GetDateTimeFromTimestamp(int timeStamp, bool isUtc)
    {
        var time = System.DateTime.UnixEpoch.AddSeconds(timeStamp);
        return isUtc ? time : time.ToLocalTime();
    }

    /// <summary>Returns the current day, for example "20261224". Cached, because this method is called every second.</summary>
    public static string GetYearMonthDay(bool isServerTime = true, bool isUtc = false)
    {
        var day = GetDateTimeFromTimestamp(GetTimeStamp(isServerTime), isUtc).Date;
        if (lastFormattedDay.Text == null || lastFormattedDay.Day != day)
            lastFormattedDay = (day, day.ToString("yyyyMMdd"));
        return lastFormattedDay.Text;
    }

    /// <summary>Formats seconds as hours, minutes and seconds. A day or more is shown as 24 hours or more.</summary>
    public static string FormatHours(int seconds) => $"{seconds / 3600:D2}:{seconds % 3600 / 60:D2}:{seconds % 60:D2}";

    /// <summary>Formats seconds as hours, minutes and seconds. Whole days are dropped.</summary>
    public static string ConvertSecondsToHMS(int sec) => FormatHours(sec % 86400);

    public static string IntToCountDown(int sec) => ConvertSecondsToHMS(sec);
}
