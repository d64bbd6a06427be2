using Casolet.Config;

namespace Casolet.Launcher;

/// <summary>The texts of the launcher, which are available before those of the game are loaded.</summary>
public sealed class LaunchLocaleSystem : AbstractSystem
{
    const string LanguageSettingKey = "GameLanguage";

    readonly Dictionary<string, string> mLocaleData = [];
    string loadedLanguage = "";

    /// <summary>The language in which the game last ran, or the language of the device if the game has never been started.</summary>
    public static string CurrentLanguage =>
        KeyValueSettings.Get(LanguageSettingKey, "") is { Length: > 0 } chosen ? chosen : LaunchLocaleUtil.GetLanguage().ToString();

    /// <summary>Changes the language of the launcher's texts, and saves it for later starts.</summary>
    public void ChangeLanguage(string language)
    {
        if (KeyValueSettings.Get(LanguageSettingKey, "") != language)
            KeyValueSettings.Set(LanguageSettingKey, language);
        if (loadedLanguage != language)
            ReloadLocaleTemplate(language);
    }

    public void LoadLocaleConfig() => ReloadLocaleTemplate(CurrentLanguage);

    public void ReloadLocaleTemplate(string language)
    {
        if (ReloadConfig("LocaleTemplateByte") is not { } bytes)
            return;
        LaunchLocaleTemplateByte.ReloadByBytes(bytes, language);
        loadedLanguage = language;
        mLocaleData.Clear();
    }

    public byte[]? ReloadConfig(string configName)
    {
        var bytes = LaunchResourceUtil.LoadAsset<RawTemplateBinaryAsset>($"AOT/Config/{configName}.rtb")?.DataBytes;
        if (bytes == null)
            this.LogError($"{configName}.rtb not be FOUND!");
        return bytes;
    }

    /// <summary>Returns the text with this key, or the key itself if there is none.</summary>
    public string GetLocaleContent(string key)
    {
        if (mLocaleData.TryGetValue(key, out var known))
            return known;
        if (key.Length == 0 || LaunchLocaleTemplateByte.Instance?.Tem(key) is not { } row)
            return key;
        return mLocaleData[key] = row.current ?? key;
    }
}
