using System.Collections;
using Casolet.Platform;

namespace Casolet.Program;

/// <summary>
/// The player's consent to analytics. Events are only sent to a server on the internet if the player has allowed it for this server. Events that
/// stay on this computer are collected unless the player refuses.
/// </summary>
static class Consent
{
    const string Key = "AnalyticsConsent", No = "no", FirstPage = "P000Welcome";
    const double QuestionDelaySeconds = 1.5;

    static string Answer => KeyValueSettings.Get(Key, "");

    static string Yes => $"yes {BrimvaleSettings.Instance.brimvaleUrlPrefix}";

    static bool IsServerLocal => BrimvaleSettings.Instance.brimvaleUrlPrefix.StartsWith(Companion.Address, StringComparison.Ordinal);

    public static bool IsRefused => Answer == No;

    public static bool IsGiven => BrimvaleSettings.Instance.appID.Length > 0 && (Answer == Yes || IsServerLocal && !IsRefused);

    /// <summary>Asks the player once whether the game may send usage data.</summary>
    public static IEnumerator AskOnFirstPage()
    {
        if (IsRefused || IsGiven || BrimvaleSettings.Instance.appID.Length == 0)
            yield break;
        yield return Wait.Until(static () => Pages.Active.Name == FirstPage);
        yield return Wait.Seconds(QuestionDelaySeconds);
        Ask();
    }

    public static void Ask()
    {
        var question = IsServerLocal ? "Consent_Here" : "Consent_Elsewhere";
        MessageBox.AskWithoutSuggestedAnswer(question, "Consent_Title", "Consent_Yes", "Consent_No", static isSure =>
        {
            KeyValueSettings.Set(Key, isSure ? Yes : No);
            KeyValueSettings.Save();
            Architecture.Current.GetSystem<BrimvaleSystem>().SetSystemEnabled(isSure);
        });
    }
}
