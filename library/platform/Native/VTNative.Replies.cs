/*
 * Receives messages from the native host and passes them on to the game as events and callbacks.
 * HandleActionCallback selects by action number, then either raises a listener directly through
 * Raise or first has the text value parsed by HandleAdClick, HandleAdRevenue or HandleSplashAd.
 * Rewarded videos also depend on state set by ShowRewardedVideo: the last lock key is attached to
 * their messages, and a reward unlocks that key. The return value tells whether the action was
 * recognised, not whether anyone listened or the value was valid.
 */
using System.Globalization;
using System.Text.Json;

namespace Casolet.Platform;

/// <param name="getFreeLockKey">Identifies the offer for which the player watches the video.</param>
/// <param name="rewarded">Not used by the game.</param>
public readonly record struct RewardedVideoInfo(string getFreeLockKey, int rewarded, string adSourceName);

/// <param name="splashType">"1" for an ad at the start of the program, "2" for an ad when the player returns to it.</param>
public readonly record struct SplashVideoInfo(string splashType, string adSourceName);

/// <summary>
/// HandleAdRevenue fills this from JSON, with a default for each missing property, and leaves
/// extraParam empty.
/// </summary>
public readonly record struct AdRevenueInfo(int adFormat, double adRevenue, string adCurrency, string adNetwork, string extraParam);

// This part of the class handles messages from the platform, such as the end of an ad.
public sealed partial class VTNative
{
    /// <summary>
    /// Events let several listeners subscribe side by side. The settable properties further down
    /// can be replaced by a plain assignment, which drops the earlier handler.
    /// </summary>
    public event Action<string>? OnInterstitialStart;
    public event Action<string>? OnInterstitialClose;
    public event Action<string>? OnBannerShow;
    public event Action<string>? OnBannerHide;
    public event Action<int, string>? OnAdsClick;
    public event Action<RewardedVideoInfo>? OnRewardedVideoReward;
    public event Action<RewardedVideoInfo>? OnRewardedVideoStart;
    public event Action<RewardedVideoInfo>? OnRewardedVideoClose;
    public event Action<SplashVideoInfo>? OnSplashVideoStart;
    public event Action<SplashVideoInfo>? OnSplashVideoClose;
    public event Action<AdRevenueInfo>? OnAdRevenue;
    public event Action? OnFeedListShow;
    public event Action? OnFeedListHide;
    public event Action? OnShowGDPRDialog;
    public event Action? OnRealNameAuthenticationSuceess;
    public event Action? OnRealNameAuthenticationUIClose;
    public event Action? OnMoreGameShow;
    public event Action? OnMoreGameHide;

    public Action<string>? OnBannerLoaded { get; set; }
    public Action<string>? OnBannerLoadFail { get; set; }
    public Action<string>? OnInterstitialLoaded { get; set; }
    public Action<string>? OnInterstitialLoadFail { get; set; }
    public Action<string>? OnRewardedVideoLoaded { get; set; }
    public Action<string>? OnRewardedVideoLoadFail { get; set; }
    public Action<string>? OnFeedListLoaded { get; set; }
    public Action<string>? OnFeedListLoadFail { get; set; }
    public Action? OnHuaWeiGiftCodeSuccessed { get; set; }
    public Action<string>? onTrimMemory { get; set; }
    public Action? OnUserConfirmQuit { get; set; }

    /// <summary>
    /// Code outside the class can't raise its events, so this method does it on request. The host's
    /// own more-game messages don't come through here: HandleActionCallback passes them to the
    /// application instance.
    /// </summary>
    public void InvokeMoreGameEvent(bool isShow) => (isShow ? OnMoreGameShow : OnMoreGameHide)?.Invoke();

    /// <summary>Handles a message about an event on the device, such as the end of an ad. Returns false for all other messages.</summary>
    public bool HandleActionCallback(int tag, string value, int action)
    {
        switch (action)
        {
            case VTNativeAction.ACTION_VOID_CONFIRM_QUIT:
                // Listeners run before the program quits, so this is their chance to finish work.
                // Quitting doesn't depend on there being one.
                OnUserConfirmQuit?.Invoke();
                Stage.Quit();
                return true;
            case VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_REWARD:
                // Unlocks before raising the event, so a listener that calls IsRewardItemUnlocked
                // already gets true. The item is unlocked even if nobody listens.
                SetRewardItemUnlocked(lastRewardedVideoKey, true);
                return Raise(OnRewardedVideoReward, new(lastRewardedVideoKey, tag, value));
            case VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_START:
                return Raise(OnRewardedVideoStart, new(lastRewardedVideoKey, tag, value));
            case VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_STOP:
                // The end of a video doesn't touch the unlock state, so this event alone doesn't
                // prove that the player earned the reward.
                return Raise(OnRewardedVideoClose, new(lastRewardedVideoKey, tag, value));
            case VTNativeAction._ACTION_VOID_CALLBACK_MOREGAME_SHOW:
            case VTNativeAction._ACTION_VOID_CALLBACK_MOREGAME_CLOSE:
            case VTNativeAction._ACTION_VOID_CALLBACK_MOREGAME_SELECTED:
                // The distance from the SHOW action becomes the enum value: SHOW itself gives 0.
                // The numbering of these three actions and the order of MoreGameEvent must
                // therefore change together. Without an application instance the message is
                // dropped but still counts as handled.
                VTApplicationBase.AppInstance?.OnMoreGameEvent(
                    (VTApplicationBase.MoreGameEvent)(action - VTNativeAction._ACTION_VOID_CALLBACK_MOREGAME_SHOW));
                return true;
            // These messages need no reaction but are listed so that they return true instead of
            // falling into the default case.
            case VTNativeAction._ACTION_VOID_CALLBACK_MOREGAME_BUTTON_CLICKED:
            case VTNativeAction._ACTION_VOID_CALLBACK_PAUSE_SOUND:
            case VTNativeAction._ACTION_VOID_CALLBACK_RESUME_SOUND:
            case VTNativeAction._ACTION_VOID_CALLBACK_INTERSTITIAL_FAIL:
                return true;
            case VTNativeAction._ACTION_VOID_CALLBACK_GIFT_CODE_SUCCESS:
                return Raise(OnHuaWeiGiftCodeSuccessed);
            case VTNativeAction._ACTION_VOID_CALLBACK_INTERSTITIAL_START:
                return Raise(OnInterstitialStart, value);
            case VTNativeAction._ACTION_VOID_CALLBACK_INTERSTITIAL_STOP:
                return Raise(OnInterstitialClose, value);
            case VTNativeAction._ACTION_VOID_CALLBACK_ADS_CLICK:
                return HandleAdClick(value);
            case VTNativeAction._ACTION_VOID_CALLBACK_SHOW_GDPR_DIALOG:
                return Raise(OnShowGDPRDialog);
            case VTNativeAction._ACTION_VOID_CALLBACK_FEEDLIST_SHOW:
                return Raise(OnFeedListShow);
            case VTNativeAction._ACTION_VOID_CALLBACK_FEEDLIST_HIDE:
                return Raise(OnFeedListHide);
            case VTNativeAction._ACTION_VOID_CALLBACK_BANNER_START:
                return Raise(OnBannerShow, value);
            case VTNativeAction._ACTION_VOID_CALLBACK_BANNER_STOP:
                return Raise(OnBannerHide, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_BANNER_LOADED:
                return Raise(OnBannerLoaded, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_BANNER_LOAD_FAIL:
                return Raise(OnBannerLoadFail, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_INTERSTITIAL_LOADED:
                return Raise(OnInterstitialLoaded, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_INTERSTITIAL_LOAD_FAIL:
                return Raise(OnInterstitialLoadFail, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_REWARDED_VIDEO_LOADED:
                return Raise(OnRewardedVideoLoaded, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_REWARDED_VIDEO_LOAD_FAIL:
                return Raise(OnRewardedVideoLoadFail, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_FEEDLIST_LOADED:
                return Raise(OnFeedListLoaded, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_FEEDLIST_LOAD_FAIL:
                return Raise(OnFeedListLoadFail, value);
            case VTNativeAction.ACTION_VOID_CALLBACK_AD_REVENUE:
                return HandleAdRevenue(value);
            case VTNativeAction.ACTION_VOID_CALLBACK_SPLASH_VIDEO_START:
                // The error text is passed in so that the log tells a faulty start message from a
                // faulty end message.
                return HandleSplashAd(value, OnSplashVideoStart, "开屏广告开始返回参数错误: ");
            case VTNativeAction.ACTION_VOID_CALLBACK_SPLASH_VIDEO_STOP:
                return HandleSplashAd(value, OnSplashVideoClose, "开屏广告结束返回参数错误: ");
            case VTNativeAction._ACTION_VOID_VERIFIED_REWARD:
                return Raise(OnRealNameAuthenticationSuceess);
            case VTNativeAction._ACTION_VOID_VERIFIED_DIALOG_CLOSE:
                return Raise(OnRealNameAuthenticationUIClose);
            case VTNativeAction._ACTION_VOID_TRIM_MEMORY:
                return Raise(onTrimMemory, value);
            default:
                // Leaves the message to the caller, which can tell from false that nothing here
                // has reacted to it.
                return false;
        }
    }

    /// <summary>
    /// Returns true even without listeners, so that a case can raise and report the message as
    /// handled in one statement. An exception from a listener isn't caught here and reaches the
    /// caller of HandleActionCallback.
    /// </summary>
    static bool Raise(Action? listeners)
    {
        listeners?.Invoke();
        return true;
    }

    static bool Raise<T>(Action<T>? listeners, T what)
    {
        listeners?.Invoke(what);
        return true;
    }

    // The value contains the kind of ad and, if known, its network: "3|Network" or "3".
    bool HandleAdClick(string value)
    {
        // The kind is a single character. "3|Network" gives 3 and "Network", skipping the
        // separator at index 1, while "3" and "3|" give 3 and an empty network.
        var kind = value.Length > 1 ? value[..1] : value;
        // An empty value or a kind that isn't a digit raises no event, but the message still
        // counts as handled.
        if (int.TryParse(kind, CultureInfo.InvariantCulture, out var number))
            OnAdsClick?.Invoke(number, value.Length > 2 ? value[2..] : "");
        return true;
    }

    bool HandleAdRevenue(string value)
    {
        // Spares the parsing when nobody listens, so malformed JSON isn't logged in that case
        // either.
        if (OnAdRevenue == null)
            return true;
        try
        {
            // The document is disposed when this block ends. Listeners may keep the info, because
            // it holds numbers and separate strings rather than JSON elements.
            using var document = JsonDocument.Parse(value);
            var root = document.RootElement;
            // Defaults apply when a property is missing: {"adRevenue":0.01} gives format 0,
            // revenue 0.01 and currency "USD". A currency or network that is present but null
            // becomes an empty string instead. A null or text in a number property throws, and
            // then no event is raised.
            OnAdRevenue(new AdRevenueInfo(
                root.TryGetProperty("adFormat", out var format) ? format.GetInt32() : 0,
                root.TryGetProperty("adRevenue", out var revenue) ? revenue.GetDouble() : 0,
                root.TryGetProperty("adCurrency", out var currency) ? currency.GetString() ?? "" : "USD",
                root.TryGetProperty("adNetwork", out var network) ? network.GetString() ?? "" : "AppLovin",
                ""));
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException or FormatException)
        {
            // Besides broken JSON, this covers a root that isn't an object and a number that
            // doesn't fit, such as 1.5 for adFormat. The message is logged and dropped.
            Log.Information($"Failed To Parse Ad Revenue Info : {problem.Message}");
        }
        return true;
    }

    static bool HandleSplashAd(string value, Action<SplashVideoInfo>? listeners, string error)
    {
        if (listeners == null)
            return true;
        // The length is tested first, because reading index 1 of a shorter value would throw.
        if (value.Length < 2 || value[1] != '|')
            Log.Error(error + value);
        else
            listeners(new SplashVideoInfo(value[0] == '4' ? "1" : "2", value.Split('|')[1]));
        return true;
    }
}
