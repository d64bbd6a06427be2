using Casolet.App;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>A text now wears another font: whoever has bent its letters must do so again.</summary>
public readonly record struct LanguageFontChangedEvent;

public readonly record struct UpdateMeshVerticesEvent;

/// <summary>A text of the game. It follows the settings.</summary>
public sealed class LocaleController : KeyedText
{
    protected override void FollowLanguage() => this.GetModel<SettingModel>().Language.RegisterWithInitValue(OnLanguageChangedEvent).EndWith(this);

    protected override string Find(string key) => this.GetSystem<LocaleSystem>().GetLocaleContent(key);

    protected override void FontChanged() => this.SendEvent<LanguageFontChangedEvent>();
}
