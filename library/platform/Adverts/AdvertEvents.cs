using System.Globalization;

namespace Casolet.Platform;

public enum AdsFailReason { None, NetworkNotReachable, NotReady, UserCancel, Cooldown, PlayingInterstitial, PlayingRewardedVideo }

public enum AdsPosition { Top, Bottom }

public readonly record struct InterstitialStartEvent(string Source);

public readonly record struct InterstitialCloseEvent(string Source, bool IsFullyPlayed, AdsFailReason FailReason);

public readonly record struct RewardedVideoStartEvent(string Source);

public readonly record struct RewardedVideoCloseEvent(string Source, bool IsFullyPlayed, AdsFailReason FailReason);

public readonly record struct SplashVideoEvent(string Source);

public readonly record struct SplashCloseEvent(string Source);

/// <summary>
/// Analytics event about an ad, such as its start or a click. The possible lists of parameters are
/// (action, source, ad network), (action, source, failure reason, ad network) and (action, source, "", ad network, earned amount).
/// </summary>
public abstract class BrimvaleAdvertEvent : BrimvaleEvent
{
    protected BrimvaleAdvertEvent(string action, object?[] param) : base(param)
    {
        ActionName = action;
        if (Parameters.Count == 0)
            Log.Error($"{action} bv消息参数个数不匹配");
    }

    protected override void InitParameters(object?[] param)
    {
        if (param.Length is < 3 or > 5)
            return;
        var network = VTNative.Instance.IsWifiNetworkAvailable() ? "ReachableViaLocalAreaNetwork"
            : VTNative.Instance.IsNetworkAvailable() ? "ReachableViaCarrierDataNetwork" : "NotReachable";
        Parameters["v1"] = Text(param[0]);
        Parameters["v2"] = Text(param[1]);
        Parameters["v3"] = param.Length == 4 ? Text(param[2]) : "";
        Parameters["v4"] = network;
        Parameters["v5"] = Text(param[param.Length == 3 ? 2 : 3]);
        if (param.Length == 5)
            Parameters["v6"] = ((double)param[4]!).ToString("f6", CultureInfo.InvariantCulture);
    }

    static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}

public sealed class BrimvaleBannerEvent(params object?[] param) : BrimvaleAdvertEvent("banner", param);

public sealed class BrimvaleInterstitialEvent(params object?[] param) : BrimvaleAdvertEvent("interstitial", param);

public sealed class BrimvaleRewardedVideoEvent(params object?[] param) : BrimvaleAdvertEvent("rewardedVideo", param);

public sealed class BrimvaleSplashEvent(params object?[] param) : BrimvaleAdvertEvent("splash", param);
