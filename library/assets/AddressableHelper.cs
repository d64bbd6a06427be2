using System.Collections;
using System.Globalization;

namespace Casolet.Assets;

public enum EHotUpdateAction
{
    DownloadStart = 1,
    DownloadSucceed,
    DownloadFailed,
    UpdateResourceVersion,
    ForceUpdateRequestStart,
    HotUpdateRequestStart,
    HotUpdateRequestEnd,
}

/// <summary>Callback for the end of a request for asset bundles or a scene. The code is None if the request succeeded.</summary>
public delegate void Finished(EErrorCode code);

public delegate void ProgressCallback(string text, long loadedBytes, long totalBytes);

/// <summary>Main interface of the asset system: loads assets by short paths, and copies or downloads the asset bundles that contain them.</summary>
public static class AddressableHelper
{
    const int GuidPrefixLength = 34;

    /// <summary>Function that checks whether the disk has room for a number of bytes. Set by the launcher; null skips the check.</summary>
    public static Func<long, bool>? requireSpace { get; set; }

    /// <summary>Function that sends an event name and its parameters to analytics. Set by the launcher.</summary>
    public static Action<string, object[]>? track { get; set; }

    public static MainManifest? MainManifest => LaunchSystem.Instance?.curMainManifest;

    public static MainManifest? PackMainManifest => LaunchSystem.Instance?.packMainManifest;

    public static bool IsUsingAssetBundle => Constants.Mode != EMode.Development;

    /// <summary>Converts an asset path to the form that manifests use: the full path in lower case.</summary>
    public static string FixAssetPath(string path)
    {
        if (path.Length > GuidPrefixLength && path[0] == '&' && IsRooted(path[GuidPrefixLength..]))
            path = path[GuidPrefixLength..];
        else if (!IsRooted(path) && !(path.Length > GuidPrefixLength && path[0] == '&'))
            path = $"{Constants.PrefixPath}/{path}";
        return path.ToLowerInvariant();

        static bool IsRooted(string path) => path.StartsWith(Constants.UPPER_ASSET_PATH_START) || path.StartsWith(Constants.LOWER_ASSET_PATH_START);
    }

    public static T? LoadAssetAtPath<T>(string path, string? subAssetName = null) where T : Asset =>
        LoadAssetAtPath(typeof(T), path, subAssetName) as T;

    public static Asset? LoadAssetAtPath(Type type, string path, string? subAssetName = null) =>
        MainManifest?.LoadAssetAtPath(type, FixAssetPath(path), Constants.ActivatedVariant, subAssetName);

    public static bool ContainsAsset(string path) => MainManifest?.ContainsAssetPath(Constants.ActivatedVariant, FixAssetPath(path)) == true;

    public static T? LoadFromResources<T>(string path) where T : Asset
    {
        var asset = Resources.Load<T>(path);
        if (asset == null)
            Log.Error($"[Addressable]从Resources加载资源{path}失败");
        return asset;
    }

    public static bool ContainsScene(string sceneName) =>
        MainManifest?.ContainsSceneName(Constants.ActivatedVariant, sceneName.ToLowerInvariant()) == true;

    public static bool ContainsManifest(string name) =>
        TryGetManifestByName(name, out _, out _) || MainManifest?.ContainsManifest(name.ToLowerInvariant()) == true;

    public static bool TryGetManifestByName(string name, out GroupManifest? assets, out GroupManifest? scenes)
    {
        assets = scenes = null;
        return !IsUsingAssetBundle || MainManifest?.TryGetManifestByName(name.ToLowerInvariant(), out assets, out scenes) == true;
    }

    public static bool TryGetManifestByAsset(string path, out GroupManifest? group)
    {
        group = null;
        return !IsUsingAssetBundle
            || MainManifest?.TryGetManifestByAssetPathAndVariant(FixAssetPath(path), Constants.ActivatedVariant, out group) == true;
    }

    public static bool TryGetManifestBySceneName(string sceneName, out GroupManifest? group)
    {
        group = null;
        return !IsUsingAssetBundle
            || MainManifest?.TryGetManifestBySceneNameAndVariant(sceneName.ToLowerInvariant(), Constants.ActivatedVariant, out group) == true;
    }

    public static List<GroupManifest> GetManifestsStartsWith(string prefix)
    {
        prefix = prefix.ToLowerInvariant();
        return !IsUsingAssetBundle || MainManifest == null
            ? []
            : MainManifest.manifestMap.Values.Where(group => group.name.StartsWith(prefix, StringComparison.Ordinal)).ToList();
    }

    /// <summary>Returns the missing asset bundles, except those that scenes need. Null if the list of bundles isn't loaded.</summary>
    public static List<GroupManifest>? GetAllNotSceneDependOnManifests()
    {
        if (!IsUsingAssetBundle || MainManifest is not { } manifest)
            return null;
        var ofPages = new HashSet<string>();
        foreach (var group in manifest.manifestMap.Values)
            if (group.name.EndsWith(Constants.SCENE_ASSETBUNDLE_NAME_SUFFIX, StringComparison.Ordinal))
                ofPages.UnionWith([group.name, .. group.dependencies]);
        return manifest.manifestMap.Values.Where(group => !ofPages.Contains(group.name) && AssetBundleUtility.IsNeedRequest(group)).ToList();
    }

    public static bool IsAssetBundleOrItsDependenciesNeedRequest(string name)
    {
        if (!IsUsingAssetBundle || MainManifest == null || !TryGetManifestByName(name, out var assets, out var scenes))
            return false;
        return IsNeeded(assets) || IsNeeded(scenes);

        static bool IsNeeded(GroupManifest? group) => group != null && (AssetBundleUtility.IsNeedRequest(group) || IsDependenciesNeedRequest(group));
    }

    public static bool IsDependenciesNeedRequest(GroupManifest group) =>
        group.dependencies.Exists(static name =>
            MainManifest?.TryGetManifestByName(name, out var dependency) == true && AssetBundleUtility.IsNeedRequest(dependency!));

    /// <summary>Loads the bundle of assets and the bundle of scenes with this name. The result contains null if one of them fails to load.</summary>
    public static HashSet<AssetBundle?> LoadAssetBundle(string name)
    {
        var bundles = new HashSet<AssetBundle?>();
        if (!TryGetManifestByName(name, out var assets, out var scenes))
            return bundles;
        if (assets != null)
            bundles.Add(AssetBundleUtility.LoadWithDependencies(MainManifest!, assets));
        if (scenes != null)
            bundles.Add(AssetBundleUtility.LoadWithDependencies(MainManifest!, scenes));
        return bundles;
    }

    public static void UnloadAssetFromAssetBundle(Asset? asset)
    {
        if (asset.Exists())
            asset.Destroy();
    }

    public static IEnumerator ConfirmAssetBundle(string name, Finished? finished, ProgressCallback? progress = null) =>
        ConfirmAssetBundles([name], finished, progress);

    public static IEnumerator ConfirmAssetBundles(IReadOnlyCollection<string> names, Finished? finished, ProgressCallback? progress = null)
    {
        if (!IsUsingAssetBundle || MainManifest != null && names.Count == 0)
        {
            finished?.Invoke(EErrorCode.None);
            yield break;
        }
        if (MainManifest == null)
            yield break;
        var groups = new HashSet<GroupManifest>();
        foreach (var name in names)
        {
            TryGetManifestByName(name, out var assets, out var scenes);
            if (assets != null)
                groups.Add(assets);
            if (scenes != null)
                groups.Add(scenes);
        }
        if (groups.Count == 0)
        {
            Log.Warning($"[Addressable]创建加载多个AB包任务失败，请检查是否存在这些AB包：{string.Concat(names.Select(static name => name + "，"))}");
            finished?.Invoke(EErrorCode.FileLost);
            yield break;
        }
        yield return ConfirmAssetBundles(true, groups, finished, progress);
    }

    public static IEnumerator ConfirmAssetBundles(IReadOnlyCollection<GroupManifest> groups, Finished? finished, ProgressCallback? progress = null)
    {
        if (!IsUsingAssetBundle || MainManifest != null && groups.Count == 0)
            finished?.Invoke(EErrorCode.None);
        else if (MainManifest != null)
            yield return ConfirmAssetBundles(true, groups, finished, progress);
    }

    /// <summary>Makes sure that the asset bundles are in the data folder, but doesn't load them.</summary>
    public static IEnumerator ConfirmAssetBundles(bool allowDownload, IReadOnlyCollection<GroupManifest> groups,
        Finished? finished, ProgressCallback? progress = null)
    {
        if (groups.Count == 0)
        {
            progress?.Invoke("", 1, 1);
            finished?.Invoke(EErrorCode.None);
            yield break;
        }
        if (MainManifest is not { } manifest)
            yield break;
        var request = AddressableSystem.Instance.CreateAssetBundlesRequest(allowDownload, manifest, groups);
        while (true)
        {
            progress?.Invoke("", request.loadedByteCount, request.totalByteCount);
            if (request.isComplete)
                break;
            yield return null;
        }
        finished?.Invoke(request.errorCode);
    }

    public static IEnumerator WaitUtilSceneIsReady(string sceneName, Finished? finished, ProgressCallback? progress = null) =>
        MainManifest?.WaitUtilSceneIsReady(sceneName, Constants.ActivatedVariant, finished, progress, null) ?? Nothing();

    public static IEnumerator LoadSceneAsync(string sceneName, Finished? finished, bool alone = true,
        ProgressCallback? progress = null, IReadOnlyCollection<GroupManifest>? extra = null) =>
        MainManifest?.LoadSceneAsync(sceneName, Constants.ActivatedVariant, alone, finished, progress, extra) ?? Nothing();

    public static string GetDownloadSpeed() => IsUsingAssetBundle ? AddressableSystem.Instance.GetDownloadSpeedStr() : "";

    public static string GetSizeStr(long bytes)
    {
        if (bytes < 1025)
            return $"{bytes}b";
        var thousands = bytes / 1024.0;
        return thousands > 1024 ? Text(thousands / 1024) + "mb" : Text(thousands) + "kb";

        static string Text(double size) => size.ToString("F2", CultureInfo.InvariantCulture);
    }

    public static string GetPackResourceVersion() => Constants.Setting?.lastEditorBuildVersion ?? "";

    public static string GetLastValidResourceVersion() =>
        Constants.LastValidResourceVersion is { Length: > 0 } version ? version : GetPackResourceVersion();

    public static bool RequireSpace(long bytes) => requireSpace?.Invoke(bytes) ?? true;

    public static void Track(EHotUpdateAction action) => track?.Invoke(Constants.EVENT_NAME, [(int)action]);

    // Analytics must not receive the path of the data folder: it often contains the player's name.
    public static void Track(EHotUpdateAction action, string fileName, string? reason, long bytes) =>
        track?.Invoke(Constants.EVENT_NAME, [(int)action, fileName, reason?.Replace(Application.PersistentDataPath, "") ?? "", bytes]);

    static IEnumerator Nothing()
    {
        yield break;
    }
}
