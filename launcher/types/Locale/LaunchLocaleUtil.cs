using Casolet.Base;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <param name="DisplayName">As its speakers write it.</param>
public readonly record struct LaunchLocaleData(string DisplayName, VTLanguage SystemLanguage);

/// <summary>The languages that the program speaks.</summary>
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

    /// <summary>The device's language, or English where we don't speak that.</summary>
    public static VTLanguage GetLanguage()
    {
        var language = SwitchSystemLanguage(VTNative.Instance.GetVTSystemLanguage());
        return GetLanguageIndex(language) < 0 ? VTLanguage.English : language;
    }

    /// <summary>All kinds of Chinese are written in the traditional way.</summary>
    public static VTLanguage SwitchSystemLanguage(VTLanguage language) =>
        language is VTLanguage.Chinese or VTLanguage.ChineseSimplified ? VTLanguage.ChineseTraditional : language;

    /// <summary>-1 for a language that isn't in the list.</summary>
    public static int GetLanguageIndex(VTLanguage language)
    {
        Log.Information($"VTLanguage: {language}");
        for (var i = 0; i < ValidLanguageList.Count; i++)
            if (ValidLanguageList[i].SystemLanguage == language)
                return i;
        return -1;
    }
}
