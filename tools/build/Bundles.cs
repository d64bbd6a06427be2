using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Casolet.Art;
using Casolet.Assets;
using Casolet.Engine;

namespace Casolet.Build;

/// <summary>Packs the built files into bundles with a manifest, and copies them to a folder for the server that offers updates.</summary>
sealed class Bundles(string folder, string updateFolder, string engineVersion)
{
    /// <summary>The root folder of all content files inside the bundles.</summary>
    public const string Prefix = "Assets/Casolet";

    const string BundleId = "casolet", Platform = "desktop", Channel = "direct";

    // The bundles that the launch screen needs before the game's code is loaded.
    static readonly string[] beforeCode = ["launch", "fonts", "interface"];

    string BundleFolder => Path.Combine(folder, Constants.ASSETBUNDLE_FOLDER_NAME);

    public void Write(IReadOnlyList<BuiltFile> products)
    {
        var tree = new BundleFileTree();
        var files = new HashSet<string> { Constants.MAIN_MANIFEST_NAME };
        Directory.CreateDirectory(BundleFolder);
        var bundles = products.Where(static product => product.Bundle.Length > 0).GroupBy(static product => product.Bundle);
        foreach (var bundle in bundles.OrderBy(static bundle => bundle.Key, StringComparer.Ordinal))
            foreach (var pages in bundle.GroupBy(IsPage).OrderBy(static group => group.Key))
                files.Add(Write(tree, bundle.Key, [.. pages.OrderBy(static product => product.Path, StringComparer.Ordinal)], pages.Key));
        var version = WriteManifest(tree, string.Join(' ', [engineVersion, .. files.Order(StringComparer.Ordinal)]));
        WriteResources(products, version);
        WriteUpdate(version, files, products.Where(IsCode));
        // Only updates need the bundle with the code. The installed game has the same code as a precompiled module.
        files.RemoveWhere(static file => file.StartsWith(Constants.DHE_ASSEMBLIES_GROUP_NAME, StringComparison.Ordinal));
        foreach (var old in Directory.GetFiles(BundleFolder).Where(path => !files.Contains(Path.GetFileName(path))))
            FileRetry.Do(() => File.Delete(old));
    }

    static bool IsPage(BuiltFile product) => product.Path.EndsWith(".page", StringComparison.Ordinal);

    static bool IsCode(BuiltFile product) => product.Bundle == Constants.DHE_ASSEMBLIES_GROUP_NAME;

    static string GetAssetPath(BuiltFile product) => $"{(IsCode(product) ? Constants.DHAO_DIR : Prefix)}/{product.Path}";

    string Write(BundleFileTree tree, string bundle, List<BuiltFile> products, bool arePages)
    {
        var name = bundle + (arePages ? Constants.SCENE_ASSETBUNDLE_NAME_SUFFIX : Constants.ASSET_ASSETBUNDLE_NAME_SUFFIX);
        const int namesAndSizes = 1 << 20;
        var stream = new MemoryStream(products.Sum(static product => product.Bytes.Length) + namesAndSizes);
        AssetBundle.Write(stream, name, [.. products.Select(static product => (GetAssetPath(product), product.Bytes))]);
        var bytes = stream.GetBuffer().AsSpan(0, (int)stream.Length);
        var group = new GroupManifest
        {
            name = name,
            crc = System.IO.Hashing.Crc32.HashToUInt32(bytes),
            size = bytes.Length,
            embedded = true,
            beforeCode = beforeCode.Contains(bundle),
            // Updates of all bundles must be complete before the game starts, because it can load any file at any time.
            beforeGame = true,
            isScene = arePages,
        };
        tree.manifests.Add(group);
        foreach (var product in products)
            tree.AddTreeNode(GetAssetPath(product), NodeData.Of(GetAssetPath(product), name), arePages ? NodeType.Scene : NodeType.File);
        var file = AssetBundleUtility.GetFileName(group);
        if (!StoredFileCheck.IsUsable(Path.Combine(BundleFolder, file)))
            AtomicFile.WriteWithoutFlush(Path.Combine(BundleFolder, file), bytes);
        return file;
    }

    // Writes the manifest and returns its version, which increases if the content has changed.
    string WriteManifest(BundleFileTree tree, string content)
    {
        var path = Path.Combine(BundleFolder, Constants.MAIN_MANIFEST_NAME);
        var memory = Path.Combine(folder, "version");
        var before = File.Exists(memory) ? File.ReadAllLines(memory) : [];
        var version = before is [var known, var same] && same == content ? known : NextVersion(before.FirstOrDefault());
        AtomicFile.WriteWithoutFlush(memory, Encoding.UTF8.GetBytes($"{version}\n{content}\n"));
        var stream = new MemoryStream();
        new MainManifest(version) { kilnVersion = engineVersion, ManifestTree = tree }.ToBytes(new BinaryWriter(stream));
        AtomicFile.WriteWithoutFlush(path, stream.ToArray());
        return version;
    }

    // Returns the current time, or the last version plus 1 if the time isn't higher, for example because the clock was set back.
    static string NextVersion(string? last) =>
        Math.Max(long.Parse(DateTime.UtcNow.ToString("yyyyMMddHHmmss")), long.TryParse(last, out var known) ? known + 1 : 0).ToString();

    void WriteResources(IReadOnlyList<BuiltFile> products, string version)
    {
        var settings = $"AddressableSettings {{ mode=PrivateServer bundleId={BundleId} platform={Platform} channel={Channel} "
            + $"extendID=\"{engineVersion}\" prefixPath={Prefix} lastEditorBuildVersion=\"{version}\" }}\n";
        var resources = products.Where(static product => product.Bundle.Length == 0)
            .Append(new("", "AddressableSettings.asset", Encoding.UTF8.GetBytes(settings)));
        foreach (var (_, path, bytes, _) in resources)
        {
            var file = Path.Combine(folder, "resources", path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            AtomicFile.WriteWithoutFlush(file, bytes);
        }
    }

    void WriteUpdate(string version, IEnumerable<string> files, IEnumerable<BuiltFile> code)
    {
        var all = Path.Combine(updateFolder, BundleId);
        var here = Path.Combine(all, Platform, Channel, engineVersion, version);
        if (Directory.Exists(here) && Directory.EnumerateFiles(here).All(StoredFileCheck.IsUsable))
            return;
        if (Directory.Exists(all))
            FileRetry.Do(() => Directory.Delete(all, recursive: true));
        // The folder gets its final name when all files are complete.
        var unfinished = Directory.CreateDirectory(here + ".part").FullName;
        foreach (var file in files.Where(static file => file != Constants.MAIN_MANIFEST_NAME))
            File.Copy(Path.Combine(BundleFolder, file), Path.Combine(unfinished, file));
        using (var archive = ZipFile.Open(Path.Combine(unfinished, "groups.zip"), ZipArchiveMode.Create))
            archive.CreateEntryFromFile(Path.Combine(BundleFolder, Constants.MAIN_MANIFEST_NAME), Constants.MAIN_MANIFEST_NAME);
        // The server sends these digests with its reply, so that games can verify the code.
        File.WriteAllText(Path.Combine(unfinished, "modules.json"),
            JsonSerializer.Serialize(code.ToDictionary(static file => file.Path, static file => Convert.ToHexString(SHA256.HashData(file.Bytes)))));
        FileRetry.Do(() => Directory.Move(unfinished, here));
    }
}
