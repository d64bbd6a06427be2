using System.Text.Json;

namespace Casolet.Assets;

/// <summary>Saves the checksums of downloaded code, so that the next start can verify the code.</summary>
static class ModuleDigests
{
    // If an update is interrupted, the game needs the checksums of the previous version, stored in "Before".
    sealed record SavedDigests(string ResourceVersion, Dictionary<string, string> Modules, SavedDigests? Before = null);

    static string FilePath => $"{Constants.LocalFolderPath}/modules.json";

    public static void Save(string resourceVersion, Dictionary<string, string> modules)
    {
        var kept = Read();
        if (kept?.ResourceVersion == resourceVersion && kept.Modules.Count == modules.Count && !kept.Modules.Except(modules).Any())
            return;
        Directory.CreateDirectory(Constants.LocalFolderPath);
        var before = kept == null ? null : kept with { Before = null };
        AtomicFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(new SavedDigests(resourceVersion, modules, before)));
    }

    /// <summary>Returns the SHA-256 digests of an update's code files, by file name. Empty if none were saved for this version.</summary>
    public static Dictionary<string, string> Load(string resourceVersion)
    {
        for (var kept = Read(); kept != null; kept = kept.Before)
            if (kept.ResourceVersion == resourceVersion)
                return kept.Modules;
        return [];
    }

    static SavedDigests? Read()
    {
        try
        {
            return File.Exists(FilePath) ? JsonSerializer.Deserialize<SavedDigests>(FileRetry.Do(static () => File.ReadAllBytes(FilePath))) : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or JsonException)
        {
            Engine.Log.Error($"[Patchwire] {FilePath}: {problem.Message}");
            return null;
        }
    }
}
