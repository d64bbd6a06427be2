using Casolet.Base;

namespace Casolet.Platform;

// This part of the class provides information about the device, the store and the player.
public sealed partial class VTNative
{
    public enum ReviewStatus { Uninitialized = -1, NotInReview, InReview }

    string? storeName;

    public string CachedChannelName => string.IsNullOrEmpty(field) ? field = GetChannelName() : field;

    public string GetDeviceUID() =>
        Ask(VTNativeAction.ACTION_RETSTR_GET_IDFA_ORIGINAL) is { Length: > 0 } id ? id : Ask(VTNativeAction.ACTION_RETSTR_GET_IDFV_ORIGINAL);
    public string GetIdleBVUID() => Ask(VTNativeAction._ACTION_RETSTR_GET_IDLE_BVUID);
    public string GetChannelName() => Ask(VTNativeAction._ACTION_RETSTR_GET_VINTU_CHANNEL_NAME);
    public string GetPlatformStoreName() => storeName ??= Ask(VTNativeAction._ACTION_RETSTR_GET_PLATFORM_STORE_NAME);
    public string GetSystemLanguage() => Ask(VTNativeAction._ACTION_RETSTR_GET_SYSTEM_LANGUAGE);
    public string GetLocaleCountryCode() => Ask(VTNativeAction._ACTION_RETSTR_LOCALE_COUNTRY_CODE);
    public string GetThisAppVerName() => Application.Version;
    public string GetPackageName() => Ask(VTNativeAction._ACTION_RETSTR_GET_ANDROID_PACKAGENAME);
    public string GetAppBundleID() => GetPackageName();
    public string GetDeviceType() => Ask(VTNativeAction.ACTION_RETSTR_GET_DEVICE_TYPE);
    public string GetDeviceModel() => Ask(VTNativeAction.ACTION_RETSTR_GET_DEVICE_MODEL);
    public string GetDeviceOSFullname() => Ask(VTNativeAction._ACTION_RETSTR_GET_DEVICE_OS_FULLNAME);
    public string GetOrreryBIStyleDeviceType() => Ask(VTNativeAction._ACTION_RETSTR_GET_ORRERYBI_STYLE_DEVICE);
    public int GetUserLevel() => Ask(VTNativeAction._ACTION_RETSTR_USER_INFO) is ['1' or '2' or '3'] level ? level[0] - '0' : 0;
    public ReviewStatus IsInReviewStatus() => ReviewStatus.NotInReview;
    /// <summary>Whether the screen is narrower than 9:16, so that it probably has a notch.</summary>
    public bool IsAndroidNotchSupport() => GameScreen.Width / GameScreen.Height < .5625f;
    public bool CheckPermission(string permission) =>
        Ask(VTNativeAction._ACTION_RETSTR_HAS_PERMISSION, permission) == VTNativeAction.ACTION_RESULT_YES;
    public void RequestCameraPermission() => Send(VTNativeAction._ACTION_VOID_REQUEST_PERMISSION, "android.permission.CAMERA");

    /// <summary>Whether there is a network connection. Returns the last known state, because this is called in every frame.</summary>
    public bool IsNetworkAvailable() => Reachability.State != NetworkState.None;

    public bool IsWifiNetworkAvailable() => Reachability.State == NetworkState.Local;

    public void SetVintuNativeAndroidVersion(int version)
    {
        if (Ask(VTNativeAction._ACTION_RETSTR_VINTU_ANDROID_NATIVE_VERSION, $"{version}") == VTNativeAction.ACTION_RESULT_YES)
            KeyValueSettings.Set("IsNewVintuAndroidNativeVersion", 1);
    }

    public bool IsUseNewAndroidAdRule() => KeyValueSettings.Get("IsNewVintuAndroidNativeVersion", 0) == 1;

    /// <summary>Returns the device's language, or English if the game doesn't support that language.</summary>
    public VTLanguage GetVTSystemLanguage()
    {
        var code = GetSystemLanguage();
        Log.Information($"从原生获取到的系统语言编码为：{code}");
        return FindLanguage(code) ?? VTLanguage.English;
    }

    /// <summary>Returns the language with a code such as "pt-BR". Null if the game doesn't know it.</summary>
    public static VTLanguage? FindLanguage(string code)
    {
        code = code.ToLowerInvariant().Replace('_', '-');
        return code.Split('-')[0] switch
        {
            "ar" => VTLanguage.Arabic,
            "de" => VTLanguage.German,
            "en" => VTLanguage.English,
            "es" => VTLanguage.Spanish,
            "fr" => VTLanguage.French,
            // Some systems use the former code of Indonesian.
            "id" or "in" => VTLanguage.Indonesian,
            "ja" => VTLanguage.Japanese,
            "ko" => VTLanguage.Korean,
            "ms" => VTLanguage.Malay,
            "pt" => VTLanguage.Portuguese,
            "ru" => VTLanguage.Russian,
            "th" => VTLanguage.Thai,
            "tr" => VTLanguage.Turkish,
            "vi" => VTLanguage.Vietnamese,
            "zh" => Chinese(code),
            _ => null,
        };
    }

    static VTLanguage Chinese(string code) =>
        !code.Contains("hant") && !code.Contains("cht") && (code.Contains("hans") || code.Contains("chs") || code == "zh-cn")
            ? VTLanguage.ChineseSimplified
            : VTLanguage.ChineseTraditional;
}
