/*
 * Packs the arguments of dialogs, ratings, mail, sharing, game services and notifications into
 * strings and hands them to the native host. Requests that need an answer go through
 * CallAction_Void_Callback with a tag and a callback, and the others through Send. The separator
 * differs between actions ("|", "|||" or a comma), so a changed format must match what the host
 * expects for that action. Daily reminders are the one part with logic of its own:
 * PlanNotifications computes texts and delays, and AddCommonLocalNotifications picks the wording
 * and schedules them.
 */
namespace Casolet.Platform;

// This part of the class requests dialogs, links, ratings, notifications and everything else that the native host shows.
public sealed partial class VTNative
{
    /// <summary>
    /// Exclusive limit: the hours 0 to 5 count as night, and 6:00 is already day.
    /// </summary>
    const int MorningHour = 6;
    /// <summary>
    /// Covers 23:00 to 23:59, when a delay of 24 hours would put the reminder late in the next
    /// evening.
    /// </summary>
    const int LateEveningHour = 23;

    public void OpenURL(string url, bool openInApp = false) => Send(VTNativeAction.ACTION_VOID_OPENURL, openInApp ? $"{url}|||1" : url);

    /// <summary>
    /// Passes no callback, so the caller doesn't learn when the player closes the box.
    /// </summary>
    public void ShowMessageBox(string titleAndMessage) =>
        CallAction_Void_Callback(VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_OK, -1, titleAndMessage, null);
    public void ShowMessageBox(string title, string message) => ShowMessageBox($"{title}|{message}");

    public void ShowMessageBoxYesNo(string titleAndMessage, int callbackTag, Action<int, string>? callback) =>
        CallAction_Void_Callback(VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_YESNO, callbackTag, titleAndMessage, callback);
    public void ShowMessageBoxYesNo(string title, string message, int callbackTag, Action<int, string>? callback) =>
        ShowMessageBoxYesNo($"{title}|{message}", callbackTag, callback);

    /// <param name="json">A JSON object with the texts "title", "message" and "yesBtnText".</param>
    public void ShowMessageBoxCustomYes(string json, int callbackTag, Action<int, string>? callback) =>
        CallAction_Void_Callback(VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES, callbackTag, json, callback);

    /// <summary>
    /// Title and message must be free of commas, because a comma separates the fields here and in
    /// CallRating.
    /// </summary>
    public void FirstTimeRating(string title, string msg, string rateUrl) =>
        Send(VTNativeAction._ACTION_VOID_FIRST_TIME_RATE, $"{title},{msg},{rateUrl}");
    public void CheckRatingOnStartup(string title, string msg, string rateUrl, bool newVersionRateAgain) =>
        CallRating(false, title, msg, rateUrl, newVersionRateAgain);
    public void PromptForRating(string title, string msg, string rateUrl, bool newVersionRateAgain) =>
        CallRating(true, title, msg, rateUrl, newVersionRateAgain);
    public void SetRateClickCallbackEnabled(bool enabled) => Send(VTNativeAction._ACTION_VOID_RATE_SET_CLICK_CALLBACK, ToFlag(enabled));
    /// <summary>
    /// Title and message are left empty, which keeps the address in third place, as in
    /// FirstTimeRating.
    /// </summary>
    public void RateDoRating(string rateUrl) => Send(VTNativeAction._ACTION_VOID_RATE_DO_RATING, $",,{rateUrl}");

    public void PlayUIImpactFeedback(int type) => Send(VTNativeAction._ACTION_VOID_UI_IMPACT_FEEDBACK, $"{type}");

    public void SendEMail(string toAddress, string subject, string content, string attachment) =>
        SendEMail($"{toAddress}|{subject}|{content}|{attachment}");
    public void SendEMail(string allInOne) => Send(VTNativeAction.ACTION_VOID_SENDMAIL, allInOne);
    /// <summary>
    /// The id comes last among the parameters but first in the string.
    /// </summary>
    public void FacebookUploadPhoto(string photoFileName, string description, string facebookId) =>
        Send(VTNativeAction.ACTION_VOID_UPLOAD_PHOTO_FACEBOOK, $"{facebookId}|{photoFileName}|{description}");
    public void SharePhoto(string photoFileName, string description, string facebookId) =>
        FacebookUploadPhoto(photoFileName, description, facebookId);
    public void RichSharePhoto(string photoFileName, string description, string url, string hashTag) =>
        Send(VTNativeAction.ACTION_VOID_IOS_RICH_SHARE_PHOTO, $"{photoFileName}|{description}|{url}|{hashTag}");

    /// <summary>
    /// The string has seven fields in a different order from the parameters' neighbours:
    /// cameraFrame follows the four touch and fullscreen flags, and otherParams closes the string.
    /// </summary>
    public void ShowARCamera(int callbackTag, string topFileName, bool topTouchAble, bool topFullscreen, bool bgTouchAble, bool bgFullscreen,
        Action<int, string>? callback, bool cameraFrame, string otherParams) =>
        CallAction_Void_Callback(VTNativeAction._ACTION_VOID_CALLBACK_ARCAMERA, callbackTag, string.Join('|', topFileName, ToFlag(topTouchAble),
            ToFlag(topFullscreen), ToFlag(bgTouchAble), ToFlag(bgFullscreen), ToFlag(cameraFrame), otherParams), callback);

    public void ShowAwardDialog(string thisAppId, string url) => Send(VTNativeAction.ACTION_VOID_AWARD_SHOW_DIALOG, $"{thisAppId}|{url}");
    public void ShowForParentDialog(string thisAppId, string url) => Send(VTNativeAction._ACTION_VOID_FORPARENTS_SHOW_DIALOG, $"{thisAppId}|{url}");
    /// <summary>
    /// Without values, the string is the event id alone, with no trailing comma. ("level", "3",
    /// "win") becomes "level,3,win".
    /// </summary>
    public void UmengEvent(string eventId, params string[] values) => Send(VTNativeAction.ACTION_VOID_UMENG, string.Join(',', [eventId, .. values]));
    public void OpenHuaWeiGiftCode() => Send(VTNativeAction._ACTION_VOID_GIFT_CODE_SHOW_DIALOG);
    public void ShowHuaweiSignInButton() => Send(VTNativeAction._ACTION_VOID_SHOW_HUAWEI_SIGNIN_BUTTON);
    public void HideHuaweiSignInButton() => Send(VTNativeAction._ACTION_VOID_HIDE_HUAWEI_SIGNIN_BUTTON);

    public void GameCenterLogin() => Send(VTNativeAction._ACTION_VOID_GAMECENTER_LOGIN);
    public void GameCenterShowLeaderBoard() => Send(VTNativeAction._ACTION_VOID_GAMECENTER_SHOW_LEADERBOARD);
    public void GameCenterShowAchievement() => Send(VTNativeAction._ACTION_VOID_GAMECENTER_SHOW_ACHIEVEMENT);
    public void GameCenterSubmitScore(long score, string category) =>
        Send(VTNativeAction._ACTION_VOID_GAMECENTER_SUBMIT_SCORE, $"{score},{category}");
    public void GameCenterSubmitAchievement(double percent, string achievement) =>
        Send(VTNativeAction._ACTION_VOID_GAMECENTER_SUBMIT_ACHIEVEMENT, $"{Text(percent, "F2")},{achievement}");

    public void RegisterNotification() => Send(VTNativeAction.ACTION_VOID_REGISTER_NOFITIFCATION);
    public void ClearAllLocalNotifications() => Send(VTNativeAction._ACTION_VOID_LOCAL_NOTIFI_CLEARALL);
    /// <summary>
    /// The delay is in seconds from now, not a time of day, so callers must convert as
    /// PlanNotifications does.
    /// </summary>
    public void AddLocalNotification(string notifiText, int waitSecond, bool clearAllNotifi, string soundFileName) =>
        Send(VTNativeAction._ACTION_VOID_LOCAL_NOTIFI_ADD, $"{notifiText}|{waitSecond}|{ToFlag(clearAllNotifi)}|{soundFileName}");

    /// <summary>Schedules one notification per day for a week. If a text has variants, separated by "|||", one is chosen at random.</summary>
    public void AddCommonLocalNotifications(string morrowMsg, string day357Msg, string day468Msg)
    {
        // Adds seven notifications and passes false for clearing, so a repeated call adds to the
        // earlier ones unless ClearAllLocalNotifications is called first.
        foreach (var (text, wait) in PlanNotifications(DateTime.Now, morrowMsg, day357Msg, day468Msg))
        {
            // A text without "|||" gives an array of one, from which index 0 is drawn.
            var variants = text.Split("|||");
            AddLocalNotification(variants[Random.Shared.Next(variants.Length)], wait, false, "notifi.mp3");
        }
    }

    /// <summary>
    /// Yields tomorrow's reminder, then the noon ones, then the evening ones, so the results aren't
    /// in order of time. The caller passes the current time, which keeps all delays relative to the
    /// same moment.
    /// </summary>
    internal static IEnumerable<(string Text, int Wait)> PlanNotifications(DateTime now, string morrow, string atNoon, string inTheEvening)
    {
        // Before 6 a.m., "tomorrow" means the current date, because most players haven't slept yet.
        var isNight = now.Hour < MorningHour;
        // At 02:00 this waits until 22:00 on the same date, 72000 seconds. At 23:30 it waits until
        // 22:00 the next day, 81000 seconds. At other times it waits exactly a day, 86400 seconds.
        yield return (morrow, isNight ? Until(0, 22) : now.Hour == LateEveningHour ? Until(1, 22) : 24 * 60 * 60);
        // Offsets count from today, so 2, 4 and 6 are the third, fifth and seventh day if today is
        // the first. On Monday at 10:00, the first is Wednesday noon, 180000 seconds away. On
        // Monday at 02:00, which still counts as Sunday, it is Tuesday noon, 122400 seconds away.
        foreach (var day in (int[])[2, 4, 6])
            yield return (atNoon, Until(isNight ? day - 1 : day, 12));
        // These days fall between and after the noon ones, so no date gets two reminders.
        foreach (var day in (int[])[3, 5, 7])
            yield return (inTheEvening, Until(isNight ? day - 1 : day, 18));

        // Subtracts the current time from the target hour on the target date and drops fractions
        // of a second. The nearest target is 22:00 seen from before 6:00, so the result stays
        // positive.
        int Until(int days, int hour) => (int)(now.Date.AddDays(days).AddHours(hour) - now).TotalSeconds;
    }

    void CallRating(bool prompt, string title, string msg, string rateUrl, bool newVersionRateAgain) =>
        Send(prompt ? VTNativeAction._ACTION_VOID_RATE_PROMPT : VTNativeAction._ACTION_VOID_RATE_CHECK_ONSTARTUP,
            $"{title},{msg},{rateUrl},{ToFlag(newVersionRateAgain)}");
}
