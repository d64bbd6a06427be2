using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;
using System.Security.Cryptography;
using System.Text;

namespace Casolet.Engine;

/// <summary>Identifies a build of a code module. Stored in a text file of three lines next to the module.</summary>
public sealed record ModuleIdentity(string Name, Guid Version, string Digest)
{
    public static ModuleIdentity Of(byte[] module)
    {
        using var file = new PEReader(new MemoryStream(module));
        var metadata = file.GetMetadataReader();
        return new ModuleIdentity(
            metadata.GetString(metadata.GetAssemblyDefinition().Name),
            metadata.GetGuid(metadata.GetModuleDefinition().Mvid),
            Convert.ToHexString(SHA256.HashData(module)));
    }

    public static ModuleIdentity? Read(byte[] bytes) =>
        Encoding.UTF8.GetString(bytes).Split('\n') is [var name, var version, var digest, ..] && Guid.TryParse(version, out var id)
            ? new ModuleIdentity(name, id, digest)
            : null;

    public byte[] ToBytes() => Encoding.UTF8.GetBytes($"{Name}\n{Version}\n{Digest}\n");
}

/// <summary>
/// Loads the assemblies that contain the game's code. They stay loaded until the program exits. Their module initializers register the types that
/// data files can refer to. The assemblies are loaded from files, because .NET ignores precompiled code in assemblies loaded from memory.
/// </summary>
public static class GameModules
{
    // Return values of LoadPackaged and LoadReplacement.
    public const int Loaded = 0;
    public const int NotFoundError = 1;
    public const int ModuleIdentityMismatchError = 2;
    public const int NameMismatchError = 3;
    public const int OtherVersionLoadedError = 4;
    public const int SystemMismatchError = 5;

    static readonly List<Assembly> modules = [];

    /// <summary>Folder of the modules that are installed with the program.</summary>
    public static string PackagedFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "modules");

    /// <summary>The loaded modules, in loading order.</summary>
    public static IReadOnlyList<Assembly> All => modules;

    public static int LoadPackaged(string name)
    {
        var path = Path.Combine(PackagedFolder, name + ".dll");
        if (!File.Exists(path))
            return NotFoundError;
        Run(AssemblyLoadContext.Default.LoadFromAssemblyPath(path));
        return Loaded;
    }

    /// <summary>Loads a newer version of an installed module. Returns <see cref="Loaded"/> or an error code.</summary>
    public static int LoadReplacement(byte[] code, byte[] packagedIdentity, byte[] replacementIdentity)
    {
        if (ModuleIdentity.Read(packagedIdentity) is not { } packaged || ModuleIdentity.Read(replacementIdentity) is not { } replacement)
            return ModuleIdentityMismatchError;
        if (ModuleIdentity.Of(code) != replacement)
            return ModuleIdentityMismatchError;
        if (replacement.Name != packaged.Name)
            return NameMismatchError;
        // Check this before loading: after a failed attempt, .NET can't load the packaged module either.
        if (!IsCompiledForThisSystem(code))
            return SystemMismatchError;

        var folder = Directory.CreateDirectory(Path.Combine(Application.CachePath, "modules", replacement.Name, replacement.Version.ToString("N")));
        // Delete the code of earlier updates.
        foreach (var earlier in folder.Parent!.GetDirectories().Where(other => other.Name != folder.Name))
            FileRetry.DoOnce(() => earlier.Delete(recursive: true), static problem => Log.Information(problem.Message));
        var path = Path.Combine(folder.FullName, replacement.Name + ".dll");
        // The file may have been modified. Don't write an intact one again, because that fails while another program is using it.
        if (!File.Exists(path) || !FileRetry.Do(() => File.ReadAllBytes(path)).SequenceEqual(code))
            FileRetry.Do(() => File.WriteAllBytes(path, code));
        // While this file is open, no other program can lock it. After a failed attempt to load it, .NET wouldn't try again.
        using var file = FileRetry.Do(() => File.OpenRead(path));
        var module = AssemblyLoadContext.Default.LoadFromAssemblyPath(path);
        if (module.ManifestModule.ModuleVersionId != replacement.Version)
            return OtherVersionLoadedError;
        Run(module);
        return Loaded;
    }

    // Precompiled code contains a number for its operating system and processor, which must be the same as in .NET's own library.
    static bool IsCompiledForThisSystem(byte[] code)
    {
        using var module = new PEReader(new MemoryStream(code));
        using var library = new PEReader(File.OpenRead(typeof(object).Assembly.Location));
        return module.PEHeaders.CorHeader!.Flags.HasFlag(CorFlags.ILOnly)
            || module.PEHeaders.CoffHeader.Machine == library.PEHeaders.CoffHeader.Machine;
    }

    static void Run(Assembly module)
    {
        RuntimeHelpers.RunModuleConstructor(module.ManifestModule.ModuleHandle);
        modules.Add(module);
    }
}
