using Casolet.Base;

namespace Casolet.Core;

/// <summary>Functions and values that the lower layers of the game need from the program that runs them: the game itself, or a test.</summary>
public static class AppEnvironment
{
    public static Func<string> ResourceVersion { get; set; } = static () => "";

    public static Func<VTLanguage> Language { get; set; } = static () => VTLanguage.English;

    /// <summary>Returns the bytes of the asset at a path; null if there is none.</summary>
    public static Func<string, byte[]?> ReadAsset { get; set; } = static _ => null;

    /// <summary>Whether the configuration tables are loaded and all models and systems are initialized.</summary>
    public static bool IsReady { get; set; }

    public static string AppVersion => Application.Version;
}
