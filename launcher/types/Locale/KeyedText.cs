using Casolet.Engine;

namespace Casolet.Launcher;

/// <summary>Shows a text by its key, in the font of the player's language.</summary>
public abstract class KeyedText : Stagehand, IArchitectureMember
{
    public string mLocaleKey = "";
    /// <summary>Off for a text that keeps the font of its template.</summary>
    public bool mIsAutoChangeFont = true;

    Text? text;

    [NotWired]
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
            this.LogError($"{Object.Path} needs a text on the same object");
            IsEnabled = false;
            return;
        }
        Font = new TextFont(text);
        FollowLanguage();
    }

    /// <summary>Calls <see cref="OnLanguageChangedEvent"/> now, and whenever the language changes.</summary>
    protected abstract void FollowLanguage();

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

    /// <param name="force">Also where the template keeps its font, for a text that is in a language of its own.</param>
    public void ReloadFontResource(string? languageCode, bool force)
    {
        if ((force || mIsAutoChangeFont) && Font?.Change(languageCode ?? "") == true)
            FontChanged();
    }

    protected virtual void FontChanged() { }

    public void ReloadMaterialResource(string languageCode, string materialSuffix) => Font?.ChangeMaterial(languageCode, materialSuffix);

    public void ReloadMaterialResource(string languageCode, int materialIndex) => ReloadMaterialResource(languageCode, $"Material{materialIndex:D3}");
}

/// <summary>A text of the launcher.</summary>
public sealed class LaunchLocaleController : KeyedText
{
    protected override void FollowLanguage() => OnLanguageChangedEvent(LaunchLocaleSystem.CurrentLanguage);

    protected override string Find(string key) => this.GetSystem<LaunchLocaleSystem>().GetLocaleContent(key);
}
