using Casolet.Launcher;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>Tells all texts that are drawn on a floor to update their shape. See <see cref="IsoMeshText"/>.</summary>
public readonly record struct UpdateMeshVerticesEvent;

/// <summary>Raised when a text has switched to the font of another language.</summary>
public readonly record struct LanguageFontChangedEvent;

/// <summary>A localized text. Updates when the player changes the language.</summary>
public class LocaleController : LocalizedText
{
    protected override void ObserveLanguage() => this.GetModel<SettingModel>().Language.RegisterAndCallNow(OnLanguageChangedEvent).DisposeWith(this);

    protected override string Find(string key) => this.GetSystem<LocaleSystem>().GetLocaleContent(key);

    protected override void OnFontChanged() => this.SendEvent(new LanguageFontChangedEvent());
}

/// <summary>A localized text in the world instead of the user interface.</summary>
public sealed class LocaleMeshText3DController : LocaleController;
