using Casolet.Base;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <param name="DisplayName">The language's name in the language itself, such as "Deutsch".</param>
public readonly record struct LaunchLocaleData(string DisplayName, VTLanguage SystemLanguage);

/// <summary>The languages that the program supports.</summary>
public static class LaunchLocaleUtil
{
    public static IReadOnlyList<LaunchLocaleData> ValidLanguageList { get; } =
    [
        new("English", VTLanguage.English),
        new("Русский", VTLanguage.Russian),
        new("日本語", VTLanguage.Japanese),
        new("한국어", VTLanguage.Korean),
        new("Português", VTLanguage.Portuguese),
        new("Español", VTLanguage.Spanish),
        new("Tiếng Việt", VTLanguage.Vietnamese),
        new("ภาษาไทย", VTLanguage.Thai),
        new("Bahasa Indonesia", VTLanguage.Indonesian),
        new("Türkçe", VTLanguage.Turkish),
        new("العربية", VTLanguage.Arabic),
        new("中文繁體", VTLanguage.ChineseTraditional),
        new("Deutsch", VTLanguage.German),
        new("Français", VTLanguage.French),
    ];

    /// <summary>Returns the device's language, or English if it isn't supported.</summary>
    public static VTLanguage GetLanguage()
    {
        var language = SwitchSystemLanguage(VTNative.Instance.GetVTSystemLanguage());
        return GetLanguageIndex(language) < 0 ? VTLanguage.English : language;
    }

    /// <summary>Returns the first of these language codes that the program supports. If it supports none, returns an empty string.</summary>
    public static string FindSupported(IEnumerable<string> codes) => codes.FirstOrDefault(static code =>
        VTNative.FindLanguage(code) is { } language && GetLanguageIndex(SwitchSystemLanguage(language)) >= 0) ?? "";

    /// <summary>Replaces all variants of Chinese with Traditional Chinese, the only supported one.</summary>
    public static VTLanguage SwitchSystemLanguage(VTLanguage language) =>
        language is VTLanguage.Chinese or VTLanguage.ChineseSimplified ? VTLanguage.ChineseTraditional : language;

    /// <summary>Returns the index of a language in <see cref="ValidLanguageList"/>, or -1 if it isn't supported.</summary>
    public static int GetLanguageIndex(VTLanguage language)
    {
        Log.Information($"VTLanguage: {language}");
        for (var i = 0; i < ValidLanguageList.Count; i++)
            if (ValidLanguageList[i].SystemLanguage == language)
                return i;
        return -1;
    }
}
