using Casolet.Base;

namespace Casolet.Widgets;

/// <summary>A component that depends on the game's language.</summary>
public interface ICulturable
{
    static VTLanguage Language => SettingReader.ScriptableObject?.Language ?? VTLanguage.English;

    bool IsDefaultLanguage => Language == VTLanguage.English;

    string GetLanguageName() => Language.ToString().ToLowerInvariant();

    void OnLanguageSwitched();
}
