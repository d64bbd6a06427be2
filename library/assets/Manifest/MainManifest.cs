namespace Casolet.Assets;

/// <summary>Describes one version of the game's content: its bundles and the assets in them. The tree of assets is parsed on first use.</summary>
public sealed class MainManifest
{
    /// <summary>Maximum accepted size of a manifest, in bytes. Real manifests are much smaller.</summary>
    public const int MaxBytes = 8 << 20;

    const int Magic = 114514;

    readonly Dictionary<string, GroupManifest> _manifestMap = [];
    byte[]? _manifestTreeBytes;
    BundleFileTree? _manifestTree;

    public MainManifest() { }

    public MainManifest(string resourceVersion)
    {
        this.resourceVersion = resourceVersion;
        appVersion = Application.Version;
    }

    /// <summary>Location of an asset: its bundle and its path in that bundle.</summary>
    public readonly record struct VariantValue(string assetPath, GroupManifest manifest);

    public string resourceVersion { get; set; } = "";
    public string kilnVersion { get; set; } = "";
    public string appVersion { get; set; } = "";

    public BundleFileTree? ManifestTree
    {
        get => _manifestTree ??= _manifestTreeBytes is { Length: > 0 } bytes ? BundleFileTree.FromBytes(bytes) : null;
        set => _manifestTree = value;
    }

    public Dictionary<string, GroupManifest> manifestMap
    {
        get
        {
            if (_manifestMap.Count == 0 && IsTreeManifestValid)
                foreach (var group in ManifestTree!.manifests)
                    _manifestMap[group.name] = group;
            return _manifestMap;
        }
    }

    public bool IsTreeManifestValid => ManifestTree is { manifests.Count: > 0 };

    public static string GetMainManifestSavePath()
    {
        Directory.CreateDirectory(Constants.LocalFolderPath);
        return $"{Constants.LocalFolderPath}/{Constants.MAIN_MANIFEST_NAME}";
    }

    /// <summary>Loads the manifest that an earlier launch saved. Null if there is none or it can't be read.</summary>
    public static MainManifest? LoadFromPersistentData() => Load(GetMainManifestSavePath(), SavedManifest.Read);

    /// <summary>Loads the packaged manifest. Null if there is none or it can't be read.</summary>
    public static MainManifest? LoadFromPackage() => Load($"{Constants.PackFolderPath}/{Constants.MAIN_MANIFEST_NAME}", File.ReadAllBytes);

    public void SaveToPersistentData()
    {
        var stream = new MemoryStream();
        ToBytes(new BinaryWriter(stream));
        FileRetry.Do(() => SavedManifest.Write(GetMainManifestSavePath(), stream.ToArray()));
    }

    public static MainManifest Read(byte[] bytes)
    {
        var manifest = new MainManifest();
        manifest.FromBytes(new BinaryReader(new MemoryStream(bytes)));
        return manifest;
    }

    static MainManifest? Load(string path, Func<string, byte[]> read)
    {
        Log.Information("[Addressable]开始从本地加载资源清单：" + path);
        try
        {
            return File.Exists(path) ? Read(FileRetry.Do(() => read(path))) : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or FormatException)
        {
            Log.Information($"[Addressable]从本地解析清单文件失败：{path}，错误为：{problem}");
            return null;
        }
    }

    public void ToBytes(BinaryWriter writer)
    {
        writer.Write(resourceVersion);
        writer.Write(kilnVersion);
        writer.Write(appVersion);
        writer.Write(Magic);
        ManifestTree?.ToBytes(writer);
    }

    public void FromBytes(BinaryReader reader)
    {
        resourceVersion = reader.ReadString();
        kilnVersion = reader.ReadString();
        appVersion = reader.ReadString();
        if (reader.ReadInt32() != Magic)
            Log.Error("[Addressable]无效数据");
        _manifestTreeBytes = reader.ReadBytes((int)(reader.BaseStream.Length - reader.BaseStream.Position));
    }

    public bool ContainsManifest(string name) => manifestMap.ContainsKey(name);

    public bool TryGetManifestByName(string name, out GroupManifest? group) => manifestMap.TryGetValue(name, out group);

    /// <summary>
    /// Finds the asset bundle and the scene bundle with this name. If the name ends with "_assets" or "_scenes", finds only that bundle.
    /// </summary>
    public bool TryGetManifestByName(string name, out GroupManifest? assets, out GroupManifest? scenes)
    {
        assets = scenes = null;
        if (name.EndsWith(Constants.ASSET_ASSETBUNDLE_NAME_SUFFIX, StringComparison.Ordinal))
            return TryGetManifestByName(name, out assets);
        if (name.EndsWith(Constants.SCENE_ASSETBUNDLE_NAME_SUFFIX, StringComparison.Ordinal))
            return TryGetManifestByName(name, out scenes);
        return TryGetManifestByName(name + Constants.ASSET_ASSETBUNDLE_NAME_SUFFIX, out assets)
            | TryGetManifestByName(name + Constants.SCENE_ASSETBUNDLE_NAME_SUFFIX, out scenes);
    }

    public bool ContainsAssetPath(uint variant, string path) => ManifestTree?.TryGetFile(path, out _, variant) == true;

    public bool ContainsSceneName(uint variant, string sceneName) => ManifestTree?.TryGetScene(sceneName, out _, variant) == true;

    public bool TryGetValueByAssetPathAndVariant(string path, uint variant, out VariantValue value)
    {
        value = default;
        if (ManifestTree?.TryGetFile(path, out var found, variant) != true || !TryGetGroup(found, out var group))
            return false;
        value = new(found!.assetPath, group!);
        return true;
    }

    public bool TryGetManifestByAssetPathAndVariant(string path, uint variant, out GroupManifest? group)
    {
        group = null;
        return ManifestTree?.TryGetFile(path, out var found, variant) == true && TryGetGroup(found, out group);
    }

    public bool TryGetManifestBySceneNameAndVariant(string sceneName, uint variant, out GroupManifest? group)
    {
        group = null;
        return ManifestTree?.TryGetScene(sceneName, out var found, variant) == true && TryGetGroup(found, out group);
    }

    bool TryGetGroup(Assets.VariantValue? found, out GroupManifest? group)
    {
        group = null;
        if (found == null)
            return false;
        if (TryGetManifestByName(found.manifestName, out group))
            return true;
        Log.Error($"[Addressable]FileTree返回的AssetBundle [{found.manifestName}]不存在");
        return false;
    }
}
