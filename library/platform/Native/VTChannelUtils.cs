/*
 * Asks the platform questions by action number and turns its text replies into a bool, a width or
 * a language. Every question goes through CallAction_RetStr, and the yes-or-no ones also through
 * CallAction_RetBool, which accepts only the exact text ACTION_RESULT_YES. Without a host,
 * features therefore count as not allowed, the notch width is 0 and the language comes from
 * VTNative.
 */
using System.Globalization;
using Casolet.Base;

namespace Casolet.Platform;

/// <summary>Finds out which features the app store allows, for example a button to rate the game.</summary>
public static class VTChannelUtils
{
    public const int ACTION_RETURN_STR_IS_ALLOW_INFO = 1101;
    public const int ACTION_RETURN_STR_IS_ALLOW_LIKEUS = 1102;
    public const int ACTION_RETURN_STR_IS_ALLOW_CONTACTUS = 1103;
    public const int ACTION_RETURN_STR_IS_ALLOW_RATEUS = 1104;
    public const int ACTION_RETURN_STR_IS_ALLOW_READ_BTN = 1106;
    public const int ACTION_RETURN_STR_IS_ALLOW_MOREGAME = 1107;
    public const int ACTION_RETURN_STR_IS_ALLOW_FORPARENT = 1108;
    public const int ACTION_RETURN_STR_GET_SYSTEM_LANGUAGE = 1402;
    public const int ACTION_RETURN_STR_IS_NOTCHSCREEN = 1501;
    public const int ACTION_RETURN_STR_GET_NOTCH_WIDTH = 1502;

    /// <summary>
    /// Separate from the Host of VTAdUtils: setting one doesn't set the other.
    /// </summary>
    public static IPlatformServices? Host { get; set; }

    /// <summary>
    /// A missing host and a null reply both become an empty text, so callers needn't check for
    /// null.
    /// </summary>
    public static string CallAction_RetStr(int actiontype, string param) => Host?.Ask(actiontype, param) ?? "";

    /// <param name="param">Has no effect: requests with a yes-or-no reply don't need a parameter.</param>
    public static bool CallAction_RetBool(int actiontype, string param = "") => CallAction_RetStr(actiontype, "") == VTNativeAction.ACTION_RESULT_YES;

    public static bool IsAllowInfo() => CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_INFO);
    public static bool IsAllowLikeUs() => CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_LIKEUS);
    public static bool IsAllowContactUs() => CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_CONTACTUS);
    public static bool IsAllowRateUs() => CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_RATEUS);
    public static bool IsAllowReadBtn() => CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_READ_BTN);
    public static bool IsAllowForParent() => CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_FORPARENT);
    public static bool IsNotchScreen() => CallAction_RetBool(ACTION_RETURN_STR_IS_NOTCHSCREEN);

    /// <summary>Returns the width of the screen's notch, or 0 if it is unknown.</summary>
    public static int GetNotchWidth()
    {
        var answer = CallAction_RetStr(ACTION_RETURN_STR_GET_NOTCH_WIDTH, "");
        // Only digits with an optional leading sign are accepted: "80" gives 80, while "80.5", "
        // 80" and an empty reply give 0. A negative reply is passed on as it is.
        return int.TryParse(answer, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var width) ? width : 0;
    }

    /// <summary>
    /// The reply must match in lower case. With any other, such as "Chinese", the system language
    /// decides: its three Chinese variants become Chinese and the rest English, so callers get only
    /// these two values.
    /// </summary>
    public static VTLanguage GetLanguageByChannel() => CallAction_RetStr(ACTION_RETURN_STR_GET_SYSTEM_LANGUAGE, "") switch
    {
        "chinese" => VTLanguage.Chinese,
        "english" => VTLanguage.English,
        _ => VTNative.Instance.GetVTSystemLanguage() is VTLanguage.Chinese or VTLanguage.ChineseSimplified or VTLanguage.ChineseTraditional
            ? VTLanguage.Chinese
            : VTLanguage.English,
    };
}
