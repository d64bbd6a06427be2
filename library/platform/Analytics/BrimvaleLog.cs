namespace Casolet.Platform;

/// <summary>Logs what happens to analytics events if this is enabled in the settings. Otherwise the text isn't even created.</summary>
static class BrimvaleLog
{
    public static void Tell(Action<string> log, Func<string> text)
    {
        if (BrimvaleSettings.Instance.logEnable)
            log($"[{nameof(BrimvaleSystem)}] {text()}");
    }
}
