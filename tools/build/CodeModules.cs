using System.Reflection;
using System.Text.Json;
using Casolet.Assets;
using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Describes the game's code for the launcher, and adds it to the update that the server offers.</summary>
static class CodeModules
{
    public static Assembly Game => typeof(ExcelConfig).Assembly;

    /// <summary>Writes the files that tell the launcher which code modules are installed.</summary>
    /// <returns>The files that installed games need to replace these modules.</returns>
    public static BuiltFile[] Write(string folder)
    {
        var name = Game.GetName().Name!;
        var code = File.ReadAllBytes(Game.Location);
        var identity = ModuleIdentity.Of(code).ToBytes();
        var into = Directory.CreateDirectory(Path.Combine(folder, "dhedlls")).FullName;
        AtomicFile.WriteWithoutFlush(Path.Combine(into, Constants.DLL_MANIFEST_FILE),
            JsonSerializer.SerializeToUtf8Bytes(new { dheAssemblyNames = new[] { name } }));
        AtomicFile.WriteWithoutFlush(Path.Combine(into, name + ".mv.bytes"), identity);
        return
        [
            new(Constants.DHE_ASSEMBLIES_GROUP_NAME, name + Constants.DLL_BYTES_EXTENSION, code),
            new(Constants.DHE_ASSEMBLIES_GROUP_NAME, name + ".mv.bytes", identity),
        ];
    }
}
