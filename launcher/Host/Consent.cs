using System.Collections;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Program;

/// <summary>
/// Whether the player lets the makers learn from the game. What stays on this computer needs no question; another collector gets
/// nothing before a yes, which counts for that one alone.
/// </summary>
static class Consent
{
    const string Key = "AnalyticsConsent", No = "no", FirstPage = "P000Welcome";
    const double LookAround = 1.5;

    static string Answer => KeyValueSettings.Get(Key, "");

    static string Yes => $"yes {BrimvaleSettings.Instance.brimvaleUrlPrefix}";

    static bool IsLocal => BrimvaleSettings.Instance.brimvaleUrlPrefix.StartsWith(Companion.Address, StringComparison.Ordinal);

    public static bool IsRefused => Answer == No;

    public static bool IsGiven => BrimvaleSettings.Instance.appID.Length > 0 && (Answer == Yes || IsLocal && !IsRefused);

    /// <summary>Once, where there is a question that has no answer yet.</summary>
    public static IEnumerator AskOnFirstPage()
    {
        if (IsRefused || IsGiven || BrimvaleSettings.Instance.appID.Length == 0)
            yield break;
        yield return Wait.Until(static () => Pages.Active.Name == FirstPage);
        yield return Wait.Seconds(LookAround);
        Ask();
    }

    public static void Ask() =>
        MessageBox.AskOpenly(IsLocal ? "Consent_Here" : "Consent_Elsewhere", "Consent_Title", "Consent_Yes", "Consent_No", static isSure =>
        {
            KeyValueSettings.Set(Key, isSure ? Yes : No);
            KeyValueSettings.Save();
            Architecture.Current.GetSystem<BrimvaleSystem>().SetSystemEnabled(isSure);
        });
}
