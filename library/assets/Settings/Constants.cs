namespace Casolet.Assets;

/// <summary>Names, keys, folders and URLs of the asset system.</summary>
public static class Constants
{
    public const long MB = 1048576;
    public const uint DEFAULT_GROUP_VARIANT_VALUE = 0;
    public const int VARIANT_GROUP_MAX_COUNT = 8;
    public const int VARIANT_SUB_MAX_COUNT = 16;
    public const int SHORT_TIMEOUT = 10;

    public const string UPPER_ASSET_PATH_START = "Assets/";
    public const string LOWER_ASSET_PATH_START = "assets/";
    public const string MANIFEST_EXTENSION = ".manifest";
    public const string MAIN_MANIFEST_NAME = "groups.manifest";
    public const string VERSION_JSON_NAME = "config.json";
    public const string DLL_MANIFEST_FILE = "manifest.json";
    public const string ASSETBUNDLE_FOLDER_NAME = "AddressableAssetBundles";
    public const string SCENE_ASSETBUNDLE_NAME_SUFFIX = "_scenes";
    public const string ASSET_ASSETBUNDLE_NAME_SUFFIX = "_assets";
    public const string DHAO_DIR = "Assets/Game/DHAOs";
    public const string DHE_ASSEMBLIES_GROUP_NAME = "[dheassemblies]";
    public const string HOTUPDATE_ASSEMBLIES_GROUP_NAME = "[hotupdateassemblies]";
    public const string DLL_EXTENSION = ".dll";
    public const string DLL_BYTES_EXTENSION = ".dll.bytes";
    public const string ZIP_EXTENSION = ".zip";
    public const string RESOURCES_VERSION_PREF_KEY = "ResourcesVersion";
    public const string EVENT_NAME = "hotUpdate";

    public const string USER_ABORTED = "408 (User Aborted)";
    public const string LONG_TIME_NO_DOWNLOADED_BYTE = "408 (Long Time No Downloaded Byte)";
    public const string REQUESTED_RANGE_NOT_SATISFIABLE = "416 (Requested Range Not Satisfiable)";
    public const string DISK_FULL = "114514 (Disk Full)";
    public const string DISK_FULL_CODE = "114514";
    public const string NONE_SERVER_DOMAINS = "-1 (None Server Domains)";

    public const string RESPONSE_DATA_KEY = "data";
    public const string RESPONSE_RESOURCE_VERSION_KEY = "resourcesVersion";
    public const string RESPONSE_SERVER_URL_KEY = "serverUrl";
    public const string RESPONSE_TIME_OUT_KEY = "timeout";
    public const string RESPONSE_OPTIONAL_UPDATE_KEY = "optionalUpdate";
    public const string RESPONSE_FORCE_UPDATE_KEY = "forceUpdate";
    public const string RESPONSE_FORCE_TEXT_KEY = "forceText";

    const string _RESOURCE_VERSION_KEY = "Addressble_ResourceVersion";
    const string HotUpdatePath = "/kiln_up/hot-update/resource";
    const string ForceUpdatePath = "/kiln_up/force-update/config";

    public static AddressableSettings? Setting => AddressableSettings.Instance;

    public static EMode Mode
    {
        get
        {
            var mode = Setting?.mode ?? EMode.Development;
            if (mode == EMode.Development)
                Log.Error("[Addressable]开发模式只能在Editor中使用");
            return mode;
        }
    }

    public static string LastValidResourceVersion
    {
        get => KeyValueSettings.Get(_RESOURCE_VERSION_KEY, "");
        set => KeyValueSettings.Set(_RESOURCE_VERSION_KEY, value);
    }

    /// <summary>Base URL of the services for content updates and program updates. Empty if there is no update server.</summary>
    public static string UpdateServer { get; set; } = "";

    public static string HotUpdateUrl => UpdateServer + HotUpdatePath;
    public static string ForceUpdateUrl => UpdateServer + ForceUpdatePath;

    public static string PrefixPath
    {
        get
        {
            if (Setting is { prefixPath.Length: 0 })
                Log.Error("[Addressable]必须给定一个用于路径拼接的前缀路径");
            return Setting?.prefixPath ?? "";
        }
    }

    public static string PersistentDataPath => Application.PersistentDataPath;
    public static string LocalFolderPath => $"{PersistentDataPath}/{ASSETBUNDLE_FOLDER_NAME}";
    public static string StreamingAssetsPath => Application.StreamingAssetsPath;
    public static string PackFolderPath => $"{StreamingAssetsPath}/{ASSETBUNDLE_FOLDER_NAME}";
    public static string StreamingAssetsUrl => Extensions.ToURL(StreamingAssetsPath);
    public static string PackDomain => $"{StreamingAssetsUrl}/{ASSETBUNDLE_FOLDER_NAME}/";
    public static string PersistentDataUrl => Extensions.ToURL(PersistentDataPath);

    /// <summary>Folder with the files that players download. If no download server is configured, the game copies them from this folder.</summary>
    public static string OutputFolderPath { get; set; } = $"{AppContext.BaseDirectory}/{ASSETBUNDLE_FOLDER_NAME}/Outputs";

    public static string[] LocalDomains => [Extensions.ToURL(OutputFolderPath) + "/"];

    /// <summary>Base URLs of the download servers. Null until the update service has sent them.</summary>
    public static string[]? RemoteDomains { get; set; }

    /// <summary>Version of the installed engine. Part of the server's paths, so that each game only gets updates that fit its engine.</summary>
    public static string EngineVersion => Setting!.extendID;

    public static string FolderAddress => $"{Setting!.bundleId}/{Setting.platform}/{Setting.channel}/{Setting.customId}";

    public static uint ActivatedVariant { get; set; } = DEFAULT_GROUP_VARIANT_VALUE;

    /// <summary>Downloads are cancelled if no data arrives for this many seconds.</summary>
    public static int Timeout { get; set; } = 30;

    /// <summary>Returns the program's version as one number, for example 10203 for 1.2.3. Empty if a part of the version isn't a number.</summary>
    public static string GetAppVersionNumber()
    {
        var parts = Application.Version.Split('.');
        if (!parts.All(static part => int.TryParse(part, out _)))
        {
            Log.Error($"[Addressable]{Application.Version}存在有无效字符串");
            return "";
        }
        var text = parts[0] + string.Concat(parts.Skip(1).Select(static part => part.PadLeft(2, '0')));
        if (int.TryParse(text, out var number))
            return number.ToString();
        Log.Error($"[Addressable]{text}无法转为int");
        return "";
    }
}
