namespace Casolet.Platform;

/// <summary>Writes log messages about analytics events. If they are disabled in the settings, their text isn't created.</summary>
static class AnalyticsLog
{
    public static void Tell(Action<string> log, Func<string> text)
    {
        if (BrimvaleSettings.Instance.logEnable)
            log($"[{nameof(BrimvaleSystem)}] {text()}");
    }
}
