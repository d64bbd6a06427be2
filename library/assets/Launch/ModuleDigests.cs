using System.Text.Json;
using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>The digests of the code modules that an update has brought, kept beside its manifest.</summary>
static class ModuleDigests
{
    // Until the manifest has followed, that of the version before still needs its own.
    sealed record Kept(string ResourceVersion, Dictionary<string, string> Modules, Kept? Before = null);

    static string FilePath => $"{Constants.LocalFolderPath}/modules.json";

    public static void Save(string resourceVersion, Dictionary<string, string> modules)
    {
        var kept = Read();
        if (kept?.ResourceVersion == resourceVersion && kept.Modules.Count == modules.Count && !kept.Modules.Except(modules).Any())
            return;
        Directory.CreateDirectory(Constants.LocalFolderPath);
        var before = kept == null ? null : kept with { Before = null };
        WholeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(new Kept(resourceVersion, modules, before)));
    }

    /// <summary>None when nothing was kept for this version.</summary>
    public static Dictionary<string, string> Load(string resourceVersion)
    {
        for (var kept = Read(); kept != null; kept = kept.Before)
            if (kept.ResourceVersion == resourceVersion)
                return kept.Modules;
        return [];
    }

    static Kept? Read()
    {
        try
        {
            return File.Exists(FilePath) ? JsonSerializer.Deserialize<Kept>(File.ReadAllBytes(FilePath)) : null;
        }
        catch (Exception problem) when (problem is IOException or JsonException)
        {
            Engine.Log.Error($"[Patchwire] {FilePath}: {problem.Message}");
            return null;
        }
    }
}
