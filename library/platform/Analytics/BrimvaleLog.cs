namespace Casolet.Platform;

/// <summary>How events go their way, for developers who have switched that on.</summary>
static class BrimvaleLog
{
    public static bool IsOn => BrimvaleSettings.Instance.logEnable;

    public static void Tell(Action<string> log, string text)
    {
        if (IsOn)
            log($"[{nameof(BrimvaleSystem)}] {text}");
    }
}
