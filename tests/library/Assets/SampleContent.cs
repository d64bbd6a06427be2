using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Casolet.Assets;

namespace Casolet.Library.Tests.Assets;

/// <summary>A few game files for tests, which can be installed or offered as an update.</summary>
sealed class SampleContent(string version)
{
    public static readonly string[] Bundles = ["texts_assets", "more_assets"];

    readonly BundleFileTree tree = new();
    readonly Dictionary<string, byte[]> files = [];
    Dictionary<string, string> announced = [];

    /// <summary>The engine version that this content needs. The sample program has no engine version.</summary>
    public string EngineVersion { get; init; } = "";

    public SampleContent With(string bundle, params (string Path, byte[] Bytes)[] assets)
    {
        var stream = new MemoryStream();
        AssetBundle.Write(stream, bundle, assets);
        var group = new GroupManifest
        {
            name = bundle,
            crc = System.IO.Hashing.Crc32.HashToUInt32(stream.ToArray()),
            size = stream.Length,
            embedded = true,
            beforeGame = true,
        };
        tree.manifests.Add(group);
        foreach (var (path, _) in assets)
            tree.AddTreeNode(path, NodeData.Of(path, bundle), NodeType.File);
        files[AssetBundleUtility.GetFileName(group)] = stream.ToArray();
        return this;
    }

    /// <summary>Adds a DLL for the program, and a checksum with which the game can verify the DLL.</summary>
    /// <param name="identity">The module's <see cref="ModuleIdentity"/>, if it isn't the correct one.</param>
    public SampleContent WithGameDll(string module, byte[] code, byte[]? identity = null)
    {
        (string Name, byte[] Bytes)[] parts = [($"{module}.dll.bytes", code), ($"{module}.mv.bytes", identity ?? ModuleIdentity.Of(code).ToBytes())];
        announced = parts.ToDictionary(static part => part.Name, static part => Convert.ToHexString(SHA256.HashData(part.Bytes)));
        return With("[dheassemblies]_assets", Array.ConvertAll(parts, static part => ($"Assets/Game/DHAOs/{part.Name}", part.Bytes)));
    }

    public SampleContent WithText(string text) => With(Bundles[0], ("Assets/Sample/Hello.txt", Encoding.UTF8.GetBytes(text)));

    /// <summary>Adds a second bundle with a file of this size, in bytes.</summary>
    public SampleContent WithSecondBundle(int size) => With(Bundles[1], ("Assets/Sample/More.txt", new byte[size]));

    public void WriteToStreamingAssets(string streamingAssets)
    {
        var folder = Directory.CreateDirectory(Path.Combine(streamingAssets, Constants.ASSETBUNDLE_FOLDER_NAME)).FullName;
        File.WriteAllBytes(Path.Combine(folder, Constants.MAIN_MANIFEST_NAME), Manifest());
        WriteFiles(folder);
        // As in a real installation, the code is only installed as a module.
        foreach (var code in Directory.GetFiles(folder, Constants.DHE_ASSEMBLIES_GROUP_NAME + "*"))
            File.Delete(code);
    }

    /// <returns>The server's folder with the sample content.</returns>
    public string PutOnServer(string server)
    {
        var folder = Directory.CreateDirectory(Path.Combine(server, "sample", "desktop", "test", "Default", version)).FullName;
        WriteFiles(folder);
        File.WriteAllText(Path.Combine(folder, "modules.json"), JsonSerializer.Serialize(announced));
        using var archive = ZipFile.Open(Path.Combine(folder, "groups.zip"), ZipArchiveMode.Create);
        using var entry = archive.CreateEntry(Constants.MAIN_MANIFEST_NAME).Open();
        entry.Write(Manifest());
        return folder;
    }

    void WriteFiles(string folder)
    {
        foreach (var (name, bytes) in files)
            File.WriteAllBytes(Path.Combine(folder, name), bytes);
    }

    byte[] Manifest()
    {
        var stream = new MemoryStream();
        new MainManifest(version) { kilnVersion = EngineVersion, ManifestTree = tree }.ToBytes(new BinaryWriter(stream));
        return stream.ToArray();
    }
}
