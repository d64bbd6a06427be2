/*
 * Turns requests for banners, full-screen ads, rewarded videos and links to other games into
 * messages for the native host. Commands go out through Send, while state is read through Ask,
 * whose text answer is compared or parsed here. Arguments are packed into one string, so their
 * order and separators are part of the contract with the host. News of an ad comes back through
 * HandleActionCallback, which shares the last video key and the map of unlocked rewards with
 * ShowRewardedVideo.
 */
using System.Numerics;

namespace Casolet.Platform;

public sealed partial class VTNative
{
    /// <summary>
    /// Reward state by lock key, kept in memory. HandleActionCallback sets an entry to true when a
    /// reward arrives, and a missing key counts as locked.
    /// </summary>
    readonly Dictionary<string, bool> rewardItemUnlockedMap = [];
    /// <summary>
    /// HandleActionCallback attaches this key to the reward, start and stop messages, so it must
    /// stay the key of the playing video until those have arrived.
    /// </summary>
    string lastRewardedVideoKey = "";
    bool isStartInterstitialPlayed;

    /// <summary>Called if no rewarded video can be shown. The argument is 1 if there is no network, and 2 if no video is ready.</summary>
    public Action<int>? OnRewardedVideoNotReady { get; set; }

    /// <summary>Decides whether the game may advertise other games of its publisher. If null, it may not.</summary>
    public static Func<bool>? IsMoreGameEnabledDelegate { get; set; }
    public static Func<bool>? IsPromoteInterstitialReadyDelegate { get; set; }

    /// <summary>
    /// Without a delegate the answer is no, because a null result doesn't equal true.
    /// </summary>
    public bool IsMoreGameEnable => IsMoreGameEnabledDelegate?.Invoke() == true;
    public bool IsPromoteInterstitialReady => IsPromoteInterstitialReadyDelegate?.Invoke() == true;

    /// <summary>
    /// These four hooks run before the request is sent, so they tell that the game asked for
    /// something, not that the host did it.
    /// </summary>
    public Action? onCallShowInterstitial { get; set; }
    public Action? onCallShowBanner { get; set; }
    public Action? onCallHideBanner { get; set; }
    public Action? onCallShowRewardedVideo { get; set; }

    public void StartBanner() => Send(VTNativeAction._ACTION_VOID_START_BANNER);

    public void ShowBanner(string adsId, char adSize, int x, int y)
    {
        onCallShowBanner?.Invoke();
        // If this call returns, isStarted still decides whether the message goes out. With 'B',
        // 10, 20 and "abc" the host gets "B,10,20,0,0,abc,0,0".
        QuitIfNotStarted();
        if (isStarted)
            Send(VTNativeAction._ACTION_VOID_SHOW_BANNER, $"{adSize},{x},{y},0,0,{adsId},0,0");
    }

    public void HideBanner()
    {
        onCallHideBanner?.Invoke();
        Send(VTNativeAction._ACTION_VOID_HIDE_BANNER);
    }

    public void RemoveBanner() => Send(VTNativeAction._ACTION_VOID_REMOVE_BANNER);
    public bool IsBannerVisible() => Ask(VTNativeAction._ACTION_RETSTR_BANNER_VISIBLE) == VTNativeAction.ACTION_RESULT_YES;
    public bool IsBannerReallyVisible() => Ask(VTNativeAction._ACTION_RETSTR_BANNER_REALLY_VISIBLE) == VTNativeAction.ACTION_RESULT_YES;

    public Vector2 GetBannerRealSize(char adSize) =>
        VTKilnHelper.ParsePositionString(Ask(VTNativeAction._ACTION_RETSTR_GET_BANNER_REAL_SIZE, $"{adSize}"));

    public bool IsInterstitialReady() => Ask(VTNativeAction.ACTION_RETSTR_INTERSTITIAL_READY) == "1";

    public void ShowInterstitial(InterstitialLocation location = InterstitialLocation.Default)
    {
        onCallShowInterstitial?.Invoke();
        Send(VTNativeAction.ACTION_VOID_INTERSTITIAL, $"{(int)location}");
    }

    /// <summary>Shows a full-screen ad once per start of the game, but not when a new player first presses Play.</summary>
    public void ShowInterstitialOnPlayButton()
    {
        // A refused click changes neither the flag nor the saved setting, so it doesn't use up the
        // first press.
        if (!CanClick("playClick", 3))
            return;
        var isFirst = KeyValueSettings.Get("isFirstPlay", 1) == 1;
        // On a new player's first accepted press, no ad is requested and isFirstPlay becomes 0.
        // This flag stays false, so the second accepted press requests the ad even in the same
        // run, and the third doesn't.
        if (!isStartInterstitialPlayed && !isFirst)
        {
            ShowInterstitial(InterstitialLocation.Startup);
            isStartInterstitialPlayed = true;
        }
        if (!isFirst)
            return;
        KeyValueSettings.Set("isFirstPlay", 0);
        KeyValueSettings.Save();
    }

    public bool IsRewardedVideoReady(string rvLockKey = "") => Ask(VTNativeAction.ACTION_RETSTR_REWARDEDVIDEO_IS_READY, rvLockKey) == "1";

    public void ShowRewardedVideo(string rvLockKey, bool resetItemLocked)
    {
        onCallShowRewardedVideo?.Invoke();
        // Without a listener, or on the AUDIT channel, the checks are skipped and the play request
        // goes out regardless.
        if (CachedChannelName != "AUDIT" && OnRewardedVideoNotReady != null)
        {
            // The network is tested first, so the listener gets 1 when both conditions apply.
            var problem = !IsNetworkAvailable() ? 1 : !IsRewardedVideoReady() ? 2 : 0;
            if (problem != 0)
            {
                OnRewardedVideoNotReady(problem);
                return;
            }
        }
        // Key and lock are set before Send, so that a reward message finds them ready even if it
        // arrives during the call. Without resetItemLocked, an unlock from an earlier video stays
        // in the map.
        lastRewardedVideoKey = rvLockKey;
        if (resetItemLocked)
            SetRewardItemUnlocked(rvLockKey, false);
        Send(VTNativeAction.ACTION_VOID_REWARDEDVIDEO_PLAY, rvLockKey);
    }

    public bool IsRewardItemUnlocked(string rvLockKey) => rewardItemUnlockedMap.GetValueOrDefault(rvLockKey);
    public void SetRewardItemUnlocked(string rvLockKey, bool value) => rewardItemUnlockedMap[rvLockKey] = value;
    public void ClearAllRewardItemUnlocked() => rewardItemUnlockedMap.Clear();
    public string GetLastRewardedVideoLockKey() => lastRewardedVideoKey;

    public void PrepareAdsFullScreen(string interstitialId) => Send(VTNativeAction._ACTION_VOID_PREPARE_ADS_FULLSCREEN, interstitialId);
    public void ShowAdsFullScreen() => Send(VTNativeAction._ACTION_VOID_SHOW_ADS_FULLSCREEN);
    public void ChartboostParentControlPass(bool didPass) => Send(VTNativeAction._ACTION_VOID_CB_PARENTCONTROL_RESULT, ToFlag(didPass));
    public void ShowVintuCrossInterstitial() => Send(VTNativeAction._ACTION_VOID_VINTU_CROSS_INTERSTITIAL);
    public void ShowFeedList(double x, double y, double width, double height) =>
        Send(VTNativeAction._ACTION_VOID_SHOW_FEEDLIST,
            string.Join("|||", Text(x, "0.00"), Text(y, "0.00"), Text(width, "0.00"), Text(height, "0.00")));
    public void HideFeedList() => Send(VTNativeAction._ACTION_VOID_HIDE_FEEDLIST);
    public void StartFeedList() => Send(VTNativeAction._ACTION_VOID_START_FEEDLIST);
    public void ShowFloatAds(double x, double y) => Send(VTNativeAction._ACTION_VOID_SHOW_FLOATER_ADS, $"{Text(x, "0.00")},{Text(y, "0.00")}");
    public void HideFloaterAds() => Send(VTNativeAction._ACTION_VOID_HIDE_FLOATER_ADS);
    public void SetMaxUserID(string userID) => Send(VTNativeAction._ACTION_VOID_SET_MAX_USERID, userID);

    public void TryGetNativeAdInfo() => Send(VTNativeAction.ACTION_VOID_CALLBACK_GET_NATIVE_AD_INFO);
    public string GetNativeAdInfo() => Ask(VTNativeAction.ACTION_RETSTR_GET_NATIVE_AD_INFO);
    public void NavigateToMiniGame(string packageId) => Send(VTNativeAction.ACTION_VOID_TO_MINIGAME, packageId);
    public void ReportNativeAdClick(string nativeAdId) => Send(VTNativeAction.ACTION_VOID_REPORT_NATIVE_AD_CLICK, nativeAdId);
    public void ReportNativeAdShow(string nativeAdId) => Send(VTNativeAction.ACTION_VOID_REPORT_NATIVE_AD_SHOW, nativeAdId);

    public void ShowMoreGameButton(int x, int y, int w, int h, string thisAppId, string defUrl, char textColor, bool clickCallback) =>
        Send(VTNativeAction._ACTION_VOID_MOREGAME_SHOW_BUTTON, $"{x},{y},{w},{h},{textColor},{thisAppId},{defUrl},{ToFlag(clickCallback)}");
    public void HideMoreGameButton() => Send(VTNativeAction._ACTION_VOID_MOREGAME_HIDE_BUTTON);
    public void RequestMoreGameData() => Send(VTNativeAction._ACTION_VOID_CALLBACK_MOREGAME_DATA_READY);
    /// <summary>
    /// The first field is left empty: "app1" is sent as ",0,app1".
    /// </summary>
    public void UpdateMoreGameData(string thisAppId)
    {
        QuitIfNotStarted();
        if (isStarted)
            Send(VTNativeAction._ACTION_VOID_MOREGAME_UPDATE, $",0,{thisAppId}");
    }
    public void ShowMoreGameDialog(string thisAppId, string defUrl) =>
        Send(VTNativeAction._ACTION_VOID_MOREGAME_SHOW_DIALOG, $"{thisAppId},{defUrl}");
    /// <summary>
    /// Unlike the readiness questions above, any answer except "0" counts as yes. This asks the
    /// host, whereas IsMoreGameEnable asks the game's own delegate.
    /// </summary>
    public bool IsMoreGameEnabled() => Ask(VTNativeAction._ACTION_RETSTR_GET_MOREGAME_ENABLED) != "0";
    public void ReportMoreGameShow(string param) => Send(VTNativeAction._ACTION_VOID_MOREGAME_BUTTON_SHOW, param);
    public void ReportMoreGameClick(string param) => Send(VTNativeAction._ACTION_VOID_MOREGAME_BUTTON_CLICK, param);

    public void SetGDPRAdsConsent(bool consent) => Send(VTNativeAction._ACTION_VOID_SET_GDPR_CONSENT, ToFlag(consent));
    /// <summary>
    /// A leading 0 gives SDK_NOT_INITIALIZED whatever the second digit is. After a leading 1, the
    /// second digit decides: "10" means no consent, and "11" reaches the default case.
    /// </summary>
    public GDPRConsentStatus GetGDPRAdsConsent() => Ask(VTNativeAction._ACTION_RETSTR_GDPR_CONSENT) switch
    {
        "00" or "01" => GDPRConsentStatus.SDK_NOT_INITIALIZED,
        "10" => GDPRConsentStatus.NO_USER_CONSENT,
        _ => GDPRConsentStatus.HAS_USER_CONSENT,
    };
}
