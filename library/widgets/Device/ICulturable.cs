using Casolet.Base;

namespace Casolet.Widgets;

/// <summary>Something that differs by the program's language.</summary>
public interface ICulturable
{
    static VTLanguage Language => SettingReader.ScriptableObject?.Language ?? VTLanguage.English;

    bool IsDefaultLanguage => Language == VTLanguage.English;

    string GetLanguageName() => Language.ToString().ToLowerInvariant();

    void OnLanguageSwitched();
}
