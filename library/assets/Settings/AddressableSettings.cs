using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>Whether bundles are used, and which servers offer them.</summary>
public enum EMode
{
    /// <summary>No bundles: for developers only.</summary>
    Development = 0,
    NoneServer = 1,
    LocalServer = 2,
    PrivateServer = 3,
    PublicServer = 4,
}

/// <summary>What the content build tells the asset system.</summary>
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

    /// <summary>The folder that short asset paths begin in.</summary>
    public string prefixPath { get; set; } = "";

    /// <summary>The version of the content that came with the program.</summary>
    public string lastEditorBuildVersion { get; set; } = "";

    public long maxDownloadBytePerSecond { get; set; } = 10 * Constants.MB;
    public int maxExecutableRequestCount { get; set; } = 4;
    public uint activeVariant { get; set; }

    // For whoever builds content by other means: the program reads none of these.
    public string encryptKey { get; set; } = "";
    public bool logOnLoadAssetBundleFromMemory { get; set; }
    public List<string> buildVariantNames { get; set; } = [];
    public bool enableLZ4Compress { get; set; } = true;
    public bool incrementalBuild { get; set; } = true;
    public bool strictMode { get; set; } = true;

    public string customId => extendID.Length > 0 ? extendID : "Default";

    /// <summary>Sixteen names for each of the eight groups.</summary>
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
