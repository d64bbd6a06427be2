using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>The languages that the player has chosen in the system's settings.</summary>
public static unsafe class SystemLanguages
{
    /// <summary>Codes of the languages, such as "pt-BR", with the preferred one first. Empty if unknown.</summary>
    public static IReadOnlyList<string> Codes => OperatingSystem.IsLinux() ? GetFromVariables(Environment.GetEnvironmentVariable) : GetFromSdl();

    // Reads the same environment variables as other programs on Linux. SDL prefers LANG, which often only sets the formats of dates and numbers.
    internal static string[] GetFromVariables(Func<string, string?> getVariable)
    {
        var locale = ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(getVariable)
            .FirstOrDefault(static value => !string.IsNullOrEmpty(value)) ?? "";
        // With the locale "C" or "POSIX", programs don't translate their texts.
        return locale is "C" or "POSIX" ? [] : [.. $"{getVariable("LANGUAGE")}:{locale}".Split(':')
            .Select(static name => name.Split('.', '@')[0].Replace('_', '-')).Where(static code => code is not ("" or "C" or "POSIX")).Distinct()];
    }

    static List<string> GetFromSdl()
    {
        var codes = new List<string>();
        var count = 0;
        var locales = SDL_GetPreferredLocales(&count);
        for (var i = 0; i < count; i++)
        {
            var (language, country) = (ToText(locales[i]->language), ToText(locales[i]->country));
            codes.Add(string.IsNullOrEmpty(country) ? $"{language}" : $"{language}-{country}");
        }
        SDL_free(locales);
        return codes;
    }

    static string? ToText(byte* text) => Marshal.PtrToStringUTF8((nint)text);
}
