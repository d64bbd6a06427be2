using System.Text.Json;
using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>The digests that the update service gave for the code modules of the version in force, kept beside its manifest.</summary>
static class ModuleDigests
{
    sealed record Kept(string ResourceVersion, Dictionary<string, string> Modules);

    static string FilePath => $"{Constants.LocalFolderPath}/modules.json";

    public static void Save(string resourceVersion, Dictionary<string, string> modules)
    {
        Directory.CreateDirectory(Constants.LocalFolderPath);
        WholeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(new Kept(resourceVersion, modules)));
    }

    /// <summary>None when nothing was kept for this version.</summary>
    public static Dictionary<string, string> Load(string resourceVersion)
    {
        try
        {
            if (File.Exists(FilePath) && JsonSerializer.Deserialize<Kept>(File.ReadAllBytes(FilePath)) is { } kept && kept.ResourceVersion == resourceVersion)
                return kept.Modules;
        }
        catch (Exception problem) when (problem is IOException or JsonException)
        {
            Engine.Log.Error($"[Patchwire] {FilePath}: {problem.Message}");
        }
        return [];
    }
}
