namespace Casolet.Platform;

/// <summary>How events go their way, for developers who have switched that on. For all others no line is even made.</summary>
static class BrimvaleLog
{
    public static void Tell(Action<string> log, Func<string> text)
    {
        if (BrimvaleSettings.Instance.logEnable)
            log($"[{nameof(BrimvaleSystem)}] {text()}");
    }
}
