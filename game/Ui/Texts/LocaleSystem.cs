using Casolet.Base;
using Casolet.Config;
using Casolet.Launcher;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>The game's texts in the player's language.</summary>
public sealed class LocaleSystem : AbstractSystem
{
    readonly Dictionary<string, Dictionary<string, string>> mLocaleData = [];
    string mCurrentLanguage = "";

    protected override void OnInit() => this.GetModel<SettingModel>().Language.RegisterAndCallNow(OnLanguageChanged);

    protected override void OnReset() => ClearCache();

    /// <summary>Returns a text by its key, or the key itself if there is no such text.</summary>
    public string GetLocaleContent(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        if (!mLocaleData.TryGetValue(mCurrentLanguage, out var texts))
            mLocaleData[mCurrentLanguage] = texts = [];
        if (texts.TryGetValue(key, out var known))
            return known;
        return LocaleTemplateByte.Instance?.Tem(key) is { } row ? texts[key] = row.current ?? key : key;
    }

    /// <summary>Returns the short name of a level, such as "Lv.5".</summary>
    public string FormatLevel(int level) => $"{GetLocaleContent("Common_Level")}{level}";

    public void ClearCache() => mLocaleData.Clear();

    public void ClearLanguageCache(string language) => mLocaleData.Remove(language);

    void OnLanguageChanged(string? language)
    {
        if (language == null || language == mCurrentLanguage)
            return;
        mCurrentLanguage = language;
        // The launcher's texts also appear in the game, as loading tips and in message boxes.
        this.GetSystem<LaunchLocaleSystem>().ChangeLanguage(language);
        if (ExcelConfig.ReloadConfig(nameof(LocaleTemplateByte)) is not { } bytes)
            return;
        LocaleTemplateByte.ReloadByBytes(bytes, language);
        ClearLanguageCache(language);
    }
}

/// <summary>The languages that the player can choose in the settings.</summary>
public static class LocaleUtil
{
    public static IReadOnlyList<LaunchLocaleData> ValidLanguageList => LaunchLocaleUtil.ValidLanguageList;

    public static VTLanguage GetLanguage() => LaunchLocaleUtil.GetLanguage();

    public static VTLanguage SwitchSystemLanguage(VTLanguage language) => LaunchLocaleUtil.SwitchSystemLanguage(language);

    public static int GetLanguageIndex(VTLanguage language) => LaunchLocaleUtil.GetLanguageIndex(language);
}
