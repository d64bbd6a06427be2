using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Core;

/// <summary>What the game asks of the program that runs it. The program's start connects the three.</summary>
public static class ProgramAround
{
    public static Func<string> ResourceVersion { get; set; } = static () => "";

    public static Func<VTLanguage> Language { get; set; } = static () => VTLanguage.English;

    /// <summary>The bytes of an asset by its path; null when there is none.</summary>
    public static Func<string, byte[]?> ReadAsset { get; set; } = static _ => null;

    /// <summary>True once the tables are loaded and all models and systems stand.</summary>
    public static bool IsReady { get; set; }

    public static string AppVersion => Application.Version;
}
