using Casolet.Engine;

namespace Casolet.Launcher;

/// <summary>Shows a text of the launcher by its key, in the font of the player's language.</summary>
public sealed class LaunchLocaleController : Component, IArchitectureMember
{
    public string mLocaleKey = "";
    public bool mIsAutoChangeFont = true;

    Text? text;
    TextFont? font;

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

    protected override void Created()
    {
        text = Get<Text>();
        if (text == null)
        {
            this.LogError($"{Object.Path} has no text to show");
            IsEnabled = false;
            return;
        }
        font = new TextFont(text);
        OnLanguageChangedEvent(LaunchLocaleSystem.CurrentLanguage);
    }

    public void RefreshText()
    {
        if (mLocaleKey.Length > 0 && text != null)
            text.Value = this.GetSystem<LaunchLocaleSystem>().GetLocaleContent(mLocaleKey);
    }

    public void OnLanguageChangedEvent(string languageCode)
    {
        ReloadFontResource(languageCode, false);
        RefreshText();
    }

    public void ReloadFontResource(string languageCode, bool force)
    {
        if (force || mIsAutoChangeFont)
            font?.Change(languageCode);
    }
}
