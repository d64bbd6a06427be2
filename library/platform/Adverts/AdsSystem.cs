using System.Globalization;
using System.Numerics;

namespace Casolet.Platform;

/// <summary>
/// Shows ads. Each request ends with an event for a closed ad, even if no ad is available. Only interstitials on the GDPR page raise no event.
/// </summary>
public sealed class AdsSystem : AbstractSystem
{
    const string PageWithoutAdverts = "GDPR";

    static AdsPosition lastPosition = AdsPosition.Bottom;

    readonly Dictionary<string, int> adActionIds = new()
    {
        ["Start"] = 1,
        ["Finish"] = 2,
        ["Failed"] = 3,
        ["Click"] = 4,
        ["AdRevenue"] = 5,
    };

    bool isPlayingInterstitial;
    bool isPlayingRewardedVideo;
    string interstitialSource = "";
    string rewardedVideoSource = "";
    string rewardedVideoItemKey = "";
    DateTime lastInterstitialTime;

    /// <summary>Minimum time between two interstitials, in seconds.</summary>
    public float _interstitialCooldown { get; set; } = 30;

    string RewardedVideoTag => rewardedVideoItemKey.Length > 0 ? rewardedVideoItemKey : rewardedVideoSource;

    protected override void OnInit()
    {
        var native = VTNative.Instance;
        native.SetVintuNativeAndroidVersion(2);
        Unsubscribe();
        native.OnInterstitialStart += OnInterstitialStarted;
        native.OnInterstitialClose += OnInterstitialClosed;
        native.OnRewardedVideoStart += OnRewardedVideoStarted;
        native.OnRewardedVideoClose += OnRewardedVideoClosed;
        native.OnAdsClick += OnAdClicked;
        native.OnAdRevenue += OnRevenueEarned;
        native.OnSplashVideoStart += OnSplashStarted;
        native.OnSplashVideoClose += OnSplashClosed;
        ResetInterstitialCooldown();
    }

    protected override void OnReset() => Unsubscribe();

    /// <summary>Whether ads must be suitable for children.</summary>
    public bool ShouldShowChildSafeAds { get; private set; }

    public void SetAsFamilyProject() => ShouldShowChildSafeAds = true;

    public void ShowInterstitial(string source)
    {
        if (Pages.Active.Name == PageWithoutAdverts)
            return;
        var playing = Playing;
        if (playing != AdsFailReason.None)
        {
            this.LogInformation($"<color=red>插屏广告播放失败->{Describe(playing)}</color>");
            this.SendEvent(new InterstitialCloseEvent(source, false, playing));
            return;
        }
        interstitialSource = source;
        var native = VTNative.Instance;
        var reason = !native.IsNetworkAvailable() ? AdsFailReason.NetworkNotReachable
            : lastInterstitialTime.AddSeconds(_interstitialCooldown) > DateTime.Now ? AdsFailReason.Cooldown
            : !native.IsInterstitialReady() ? AdsFailReason.NotReady
            : AdsFailReason.None;
        if (reason == AdsFailReason.None)
        {
            this.LogInformation("<color=green>插屏广告即将播放</color>");
            native.ShowInterstitial();
            return;
        }
        this.LogInformation($"<color=red>插屏广告播放失败—>{Describe(reason)}</color>");
        Report(new BrimvaleInterstitialEvent(adActionIds["Failed"], source, reason, ""));
        this.SendEvent(new InterstitialCloseEvent(source, false, reason));
    }

    public void ShowRewardedVideo(string source, string? itemKey = null)
    {
        var playing = Playing;
        if (playing != AdsFailReason.None)
        {
            this.LogInformation($"<color=red>激励视频广告播放失败->{Describe(playing)}</color>");
            this.SendEvent(new RewardedVideoCloseEvent(string.IsNullOrEmpty(itemKey) ? source : itemKey, false, playing));
            return;
        }
        rewardedVideoSource = source;
        rewardedVideoItemKey = itemKey ?? "";
        var native = VTNative.Instance;
        var reason = !native.IsNetworkAvailable() ? AdsFailReason.NetworkNotReachable
            : !native.IsRewardedVideoReady() ? AdsFailReason.NotReady
            : AdsFailReason.None;
        if (reason == AdsFailReason.None)
        {
            native.ShowRewardedVideo(source, true);
            return;
        }
        this.LogInformation($"<color=red>激励视频广告播放失败—>{Describe(reason)}</color>");
        Report(new BrimvaleRewardedVideoEvent(adActionIds["Failed"], source, reason, ""));
        this.SendEvent(new RewardedVideoCloseEvent(RewardedVideoTag, false, reason));
    }

    public void ShowBanner(AdsPosition position)
    {
        lastPosition = position;
        VTNative.Instance.ShowBanner("", VTNativeConstants.ADSIZE_BANNER_AUTO, VTNativeConstants.ADPOS_X_CENTER,
            position == AdsPosition.Top ? VTNativeConstants.ADPOS_Y_TOP : VTNativeConstants.ADPOS_Y_BOTTOM);
    }

    public void HideBanner() => VTNative.Instance.HideBanner();
    public void RemoveBanner() => VTNative.Instance.RemoveBanner();
    public AdsPosition GetAdsLastPos() => lastPosition;
    public Vector2 GetAdsRealSize() => VTNative.Instance.GetBannerRealSize(VTNativeConstants.ADSIZE_BANNER_AUTO);
    public bool IsAdsReallyVisible() => VTNative.Instance.IsBannerReallyVisible();

    public void SetInterstitialCooldown(float seconds) => _interstitialCooldown = seconds;
    public void ResetInterstitialCooldown() => lastInterstitialTime = DateTime.Now;
    public void SetLastInterstitialTime(DateTime time) => lastInterstitialTime = time;
    public void SetIsPlayingInterstitial(bool isPlaying) => isPlayingInterstitial = isPlaying;
    public void SetIsPlayingRewardedVideo(bool isPlaying) => isPlayingRewardedVideo = isPlaying;

    public void RemapAdsSystemBehavior(IReadOnlyDictionary<string, int>? behaviours)
    {
        foreach (var (name, code) in behaviours ?? new Dictionary<string, int>())
            adActionIds[name] = code;
    }

    AdsFailReason Playing => isPlayingInterstitial ? AdsFailReason.PlayingInterstitial
        : isPlayingRewardedVideo ? AdsFailReason.PlayingRewardedVideo : AdsFailReason.None;

    static string Describe(AdsFailReason reason) => reason switch
    {
        AdsFailReason.PlayingInterstitial => "插屏广告播放中",
        AdsFailReason.PlayingRewardedVideo => "激励视频广告播放中",
        AdsFailReason.NetworkNotReachable => "网络不可达",
        AdsFailReason.Cooldown => "尚未冷却完毕",
        _ => "广告未缓存成功",
    };

    void Unsubscribe()
    {
        var native = VTNative.Instance;
        native.OnInterstitialStart -= OnInterstitialStarted;
        native.OnInterstitialClose -= OnInterstitialClosed;
        native.OnRewardedVideoStart -= OnRewardedVideoStarted;
        native.OnRewardedVideoClose -= OnRewardedVideoClosed;
        native.OnAdsClick -= OnAdClicked;
        native.OnAdRevenue -= OnRevenueEarned;
        native.OnSplashVideoStart -= OnSplashStarted;
        native.OnSplashVideoClose -= OnSplashClosed;
    }

    void OnInterstitialStarted(string network)
    {
        this.LogInformation("插屏开始");
        Report(new BrimvaleInterstitialEvent(adActionIds["Start"], interstitialSource, network));
        this.SendEvent(new InterstitialStartEvent(interstitialSource));
    }

    void OnInterstitialClosed(string network)
    {
        this.LogInformation("插屏关闭");
        Report(new BrimvaleInterstitialEvent(adActionIds["Finish"], interstitialSource, network));
        ResetInterstitialCooldown();
        isPlayingInterstitial = false;
        this.SendEvent(new InterstitialCloseEvent(interstitialSource, true, AdsFailReason.None));
        interstitialSource = "";
    }

    void OnRewardedVideoStarted(RewardedVideoInfo video)
    {
        this.LogInformation($"激励视频开始 {video.getFreeLockKey}");
        rewardedVideoSource = video.getFreeLockKey;
        Report(new BrimvaleRewardedVideoEvent(adActionIds["Start"], rewardedVideoSource, video.adSourceName));
        this.SendEvent(new RewardedVideoStartEvent(RewardedVideoTag));
    }

    void OnRewardedVideoClosed(RewardedVideoInfo video)
    {
        rewardedVideoSource = video.getFreeLockKey;
        var isEarned = VTNative.Instance.IsRewardItemUnlocked(rewardedVideoSource);
        this.LogInformation($"{(isEarned ? "激励视频正常结束" : "激励视频被终止")} {rewardedVideoSource}");
        Report(isEarned
            ? new BrimvaleRewardedVideoEvent(adActionIds["Finish"], rewardedVideoSource, video.adSourceName)
            : new BrimvaleRewardedVideoEvent(adActionIds["Failed"], rewardedVideoSource, AdsFailReason.UserCancel, video.adSourceName));
        this.SendEvent(new RewardedVideoCloseEvent(RewardedVideoTag, isEarned, isEarned ? AdsFailReason.None : AdsFailReason.UserCancel));
        rewardedVideoSource = rewardedVideoItemKey = "";
    }

    void OnSplashStarted(SplashVideoInfo splash)
    {
        this.LogInformation(splash.splashType == "1" ? "开屏广告开始" : "热开屏广告开始");
        Report(new BrimvaleSplashEvent(adActionIds["Start"], splash.splashType, splash.adSourceName));
        this.SendEvent(new SplashVideoEvent(splash.splashType));
    }

    void OnSplashClosed(SplashVideoInfo splash)
    {
        this.LogInformation(splash.splashType == "1" ? "开屏广告结束" : "热开屏广告结束");
        Report(new BrimvaleSplashEvent(adActionIds["Finish"], splash.splashType, splash.adSourceName));
        this.SendEvent(new SplashCloseEvent(splash.splashType));
    }

    void OnAdClicked(int kind, string network)
    {
        if (kind is >= 1 and <= 5)
            this.LogInformation($"<color=red>点击{((string[])["Banner广告", "插屏广告", "激励视频广告", "开屏广告", "热开屏广告"])[kind - 1]}</color>");
        Report(Event(kind, source => [adActionIds["Click"], source, network]));
    }

    void OnRevenueEarned(AdRevenueInfo advert)
    {
        this.LogInformation($"OnAdRevenue: adFormat = {advert.adFormat} adRevenue = {advert.adRevenue.ToString(CultureInfo.InvariantCulture)}");
        Report(Event(advert.adFormat, source => [adActionIds["AdRevenue"], source, "", advert.adNetwork, advert.adRevenue]));
    }

    // Creates the analytics event for an ad. Returns null if the kind of ad is unknown.
    BrimvaleEvent? Event(int kind, Func<string, object?[]> parameters) => kind switch
    {
        1 => new BrimvaleBannerEvent(parameters("1")),
        2 => new BrimvaleInterstitialEvent(parameters(interstitialSource)),
        3 => new BrimvaleRewardedVideoEvent(parameters(rewardedVideoSource)),
        4 => new BrimvaleSplashEvent(parameters("1")),
        5 => new BrimvaleSplashEvent(parameters("2")),
        _ => null,
    };

    void Report(BrimvaleEvent? evt)
    {
        if (evt is not null)
            this.SendEvent(new SyncBrimvaleDataEvent(evt));
    }
}
