namespace Casolet.Launcher;

/// <summary>Displays the text with a given key in the player's language, with a font that supports this language.</summary>
public abstract class LocalizedText : UpdatableComponent, IModelAndSystemUser
{
    public string mLocaleKey = "";
    /// <summary>Whether the text changes its font to suit the player's language.</summary>
    public bool mIsAutoChangeFont = true;

    Text? text;

    [DataIgnore]
    public string LocaleKey
    {
        get => mLocaleKey;
        set
        {
            if (value == mLocaleKey)
                return;
            mLocaleKey = value;
            RefreshText();
        }
    }

    protected TextFont? Font { get; private set; }

    public static string GetFontPathByLanguage(string languageCode) => TextFont.GetFontPathByLanguage(languageCode);

    public static string GetFontMaterialPathByLanguage(string languageCode, string materialSuffix) =>
        TextFont.GetFontMaterialPathByLanguage(languageCode, materialSuffix);

    protected sealed override void Created()
    {
        text = Get<Text>();
        if (text == null)
        {
            this.LogError($"{Object.Path} needs a Text component on the same object");
            IsEnabled = false;
            return;
        }
        Font = new TextFont(text);
        ObserveLanguage();
    }

    /// <summary>Overrides must call <see cref="OnLanguageChangedEvent"/> immediately and whenever the language changes.</summary>
    protected abstract void ObserveLanguage();

    protected abstract string Find(string key);

    public void RefreshText()
    {
        if (mLocaleKey.Length > 0 && text.Exists())
            text.Value = Find(mLocaleKey);
    }

    public void OnLanguageChangedEvent(string? languageCode)
    {
        ReloadFontResource(languageCode, false);
        RefreshText();
    }

    /// <param name="force">Whether to change the font even if <see cref="mIsAutoChangeFont"/> is false.</param>
    public void ReloadFontResource(string? languageCode, bool force)
    {
        if ((force || mIsAutoChangeFont) && Font?.Change(languageCode ?? "") == true)
            OnFontChanged();
    }

    protected virtual void OnFontChanged() { }

    public void ReloadMaterialResource(string languageCode, string materialSuffix) => Font?.ChangeMaterial(languageCode, materialSuffix);

    public void ReloadMaterialResource(string languageCode, int materialIndex) => ReloadMaterialResource(languageCode, $"Material{materialIndex:D3}");
}

/// <summary>Displays a translated text on the launch screen, before the game's own translations are loaded.</summary>
public sealed class LaunchLocaleController : LocalizedText
{
    protected override void ObserveLanguage() => OnLanguageChangedEvent(LaunchLocaleSystem.CurrentLanguage);

    protected override string Find(string key) => this.GetSystem<LaunchLocaleSystem>().GetLocaleContent(key);
}
