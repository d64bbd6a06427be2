using Casolet.Engine;
using Casolet.Launcher;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>Whoever lays texts on floors does so anew.</summary>
public readonly record struct UpdateMeshVerticesEvent;

/// <summary>A text has taken the font of another language.</summary>
public readonly record struct LanguageFontChangedEvent;

/// <summary>A text of the game. It follows the settings.</summary>
public class LocaleController : KeyedText
{
    protected override void FollowLanguage() => this.GetModel<SettingModel>().Language.RegisterWithInitValue(OnLanguageChangedEvent).EndWith(this);

    protected override string Find(string key) => this.GetSystem<LocaleSystem>().GetLocaleContent(key);

    protected override void FontChanged() => this.SendEvent(new LanguageFontChangedEvent());
}

/// <summary>The same for a text that stands in the world.</summary>
public sealed class LocaleMeshText3DController : LocaleController;
