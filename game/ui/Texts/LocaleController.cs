using Casolet.App;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>A text now wears another font: whoever has bent its letters must do so again.</summary>
public readonly record struct LanguageFontChangedEvent;

public readonly record struct UpdateMeshVerticesEvent;

/// <summary>Shows a text by its key, in the player's language and its font.</summary>
public sealed class LocaleController : AbstractDataStagehandBehaviourController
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
            this.LogError($"{Object.Path} needs a text component on the same object");
            IsEnabled = false;
            return;
        }
        font = new TextFont(text);
        this.GetModel<SettingModel>().Language.RegisterWithInitValue(OnLanguageChangedEvent).EndWith(this);
    }

    public void RefreshText()
    {
        if (mLocaleKey.Length > 0 && text.Exists())
            text.Value = this.GetSystem<LocaleSystem>().GetLocaleContent(mLocaleKey);
    }

    /// <param name="force">Also where the template keeps its font, for a text that is in a language of its own.</param>
    public void ReloadFontResource(string? languageCode, bool force)
    {
        if ((force || mIsAutoChangeFont) && font?.Change(languageCode ?? "") == true)
            this.SendEvent<LanguageFontChangedEvent>();
    }

    public void ReloadMaterialResource(string languageCode, string materialSuffix) => font?.ChangeMaterial(languageCode, materialSuffix);

    public void ReloadMaterialResource(string languageCode, int materialIndex) => ReloadMaterialResource(languageCode, $"Material{materialIndex:D3}");

    public void OnLanguageChangedEvent(string? languageCode)
    {
        ReloadFontResource(languageCode, false);
        RefreshText();
    }
}
