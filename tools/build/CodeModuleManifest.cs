using System.Text.Json;
using Casolet.Assets;
using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Writes the files that tell the launcher which code modules exist, and for which engine version they were built.</summary>
static class CodeModuleManifest
{
    public static void Write(string folder)
    {
        var game = typeof(ExcelConfig).Assembly;
        var name = game.GetName().Name!;
        var into = Directory.CreateDirectory(Path.Combine(folder, "dhedlls")).FullName;
        AtomicFile.WriteWithoutFlush(Path.Combine(into, Constants.DLL_MANIFEST_FILE),
            JsonSerializer.SerializeToUtf8Bytes(new { dheAssemblyNames = new[] { name } }));
        AtomicFile.WriteWithoutFlush(Path.Combine(into, name + ".mv.bytes"),
            ModuleIdentity.Of(File.ReadAllBytes(game.Location), Application.EngineVersion).ToBytes());
    }
}
