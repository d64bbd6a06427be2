namespace Casolet.Assets;

/// <summary>Whether the program uses asset bundles, and which server it downloads them from.</summary>
public enum EMode
{
    /// <summary>Loads nothing from asset bundles. Only for developers.</summary>
    Development = 0,
    NoneServer = 1,
    LocalServer = 2,
    PrivateServer = 3,
    PublicServer = 4,
}

/// <summary>Settings of the asset system. Written by the content build.</summary>
public sealed class AddressableSettings : DataAsset
{
    static AddressableSettings? instance;

    List<string>? variantNames;

    public static AddressableSettings? Instance
    {
        get
        {
            if (instance.Exists())
                return instance;
            instance = Resources.Load<AddressableSettings>(nameof(AddressableSettings));
            if (instance == null)
                Log.Error("[Addressable]没有加载到AddressableSettings");
            return instance;
        }
        set => instance = value;
    }

    public EMode mode { get; set; }
    public string bundleId { get; set; } = "";
    public string platform { get; set; } = "";
    public string channel { get; set; } = "";
    public string extendID { get; set; } = "";

    /// <summary>Folder that is added in front of asset paths that don't start with "assets/".</summary>
    public string prefixPath { get; set; } = "";

    /// <summary>Version of the content that was installed with the game.</summary>
    public string lastEditorBuildVersion { get; set; } = "";

    public long maxDownloadBytePerSecond { get; set; } = 10 * Constants.MB;
    public int maxExecutableRequestCount { get; set; } = 4;
    public uint activeVariant { get; set; }

    // The settings file contains these values, but the game doesn't use them.
    public string encryptKey { get; set; } = "";
    public bool logOnLoadAssetBundleFromMemory { get; set; }
    public List<string> buildVariantNames { get; set; } = [];
    public bool enableLZ4Compress { get; set; } = true;
    public bool incrementalBuild { get; set; } = true;
    public bool strictMode { get; set; } = true;

    public string customId => extendID.Length > 0 ? extendID : "Default";

    /// <summary>Names for alternative versions of assets. This game has only the default versions.</summary>
    public List<string> VariantNames
    {
        get
        {
            const int all = Constants.VARIANT_GROUP_MAX_COUNT * Constants.VARIANT_SUB_MAX_COUNT;
            if (variantNames?.Count != all)
                variantNames = [.. Enumerable.Range(0, all).Select(static i => i % Constants.VARIANT_SUB_MAX_COUNT == 0 ? "Default" : "")];
            return variantNames;
        }
        set => variantNames = value;
    }

    public List<string> GetVariantGroupNames(int group) =>
        [.. VariantNames.Skip(group * Constants.VARIANT_SUB_MAX_COUNT).Take(Constants.VARIANT_SUB_MAX_COUNT)];

    public void SetVariantGroupNames(int group, List<string>? names)
    {
        var start = group * Constants.VARIANT_SUB_MAX_COUNT;
        if (names == null)
            return;
        if (start >= VariantNames.Count)
            Log.Error($"StartIndex:{start} 超过最大数:{VariantNames.Count}");
        for (var i = 0; i < names.Count && start + i < VariantNames.Count; i++)
            VariantNames[start + i] = names[i];
    }
}
