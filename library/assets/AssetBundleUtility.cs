using System.Collections;
using System.Text.RegularExpressions;

namespace Casolet.Assets;

/// <summary>A loaded asset bundle and the checksum it was loaded with.</summary>
public sealed record AssetBundleInfo(AssetBundle AssetBundle, uint Crc);

/// <summary>Loads asset bundles from the local disk together with their dependencies, and caches them in memory.</summary>
public static partial class AssetBundleUtility
{
    static readonly Dictionary<string, AssetBundleInfo> loadedBundles = [];

    public static string GetFileName(GroupManifest group) => $"{group.name}_{group.crc}";

    public static string GetSavePath(GroupManifest group)
    {
        Directory.CreateDirectory(Constants.LocalFolderPath);
        return $"{Constants.LocalFolderPath}/{GetFileName(group)}";
    }

    internal static string GetPackedPath(GroupManifest group) => $"{Constants.PackFolderPath}/{GetFileName(group)}";

    /// <summary>Whether the bundle must be copied or downloaded before it can be loaded.</summary>
    public static bool IsNeedRequest(GroupManifest group) => !IsValidInMemory(group) && !File.Exists(GetSavePath(group));

    public static bool IsNeedDownload(MainManifest? packed, GroupManifest group) =>
        IsNeedRequest(group)
        && !(group.embedded && packed != null && packed.TryGetManifestByName(group.name, out var same) && same!.crc == group.crc);

    public static bool TryGetInfoByNameInMemory(string name, out AssetBundleInfo? info)
    {
        if (!loadedBundles.TryGetValue(name, out info))
            return false;
        if (info.AssetBundle.Exists())
            return true;
        loadedBundles.Remove(name);
        info = null;
        return false;
    }

    public static bool IsValidInMemory(GroupManifest group) =>
        TryGetInfoByNameInMemory(group.name, out var info) && info!.Crc == group.crc;

    public static void AddToMemory(AssetBundle bundle, uint crc) =>
        loadedBundles.TryAdd(bundle.Name, new AssetBundleInfo(bundle, crc));

    /// <summary>Unloads an outdated asset bundle and its outdated dependencies. Assets that were already loaded from them stay valid.</summary>
    public static void RemoveInvalidFromMemory(MainManifest mainManifest, GroupManifest group, AssetBundleInfo info)
    {
        foreach (var name in group.dependencies)
            if (mainManifest.TryGetManifestByName(name, out var dependency)
                && TryGetInfoByNameInMemory(name, out var cached) && cached!.Crc != dependency!.crc)
                Remove(name, cached);
        Remove(group.name, info);

        static void Remove(string name, AssetBundleInfo info)
        {
            if (info.AssetBundle.Exists())
                info.AssetBundle.Unload();
            loadedBundles.Remove(name);
        }
    }

    /// <summary>Returns these bundles and all their dependencies. Each bundle comes after the ones it depends on.</summary>
    public static List<GroupManifest> GetManifestsWithDependencies(MainManifest mainManifest, IEnumerable<GroupManifest> groups)
    {
        var names = new HashSet<string>();
        var ordered = new List<GroupManifest>();
        foreach (var group in groups)
        {
            foreach (var name in group.dependencies)
                if (mainManifest.TryGetManifestByName(name, out var dependency) && names.Add(name))
                    ordered.Add(dependency!);
            if (names.Add(group.name))
                ordered.Add(group);
        }
        return ordered;
    }

    public static AssetBundle? LoadWithDependencies(MainManifest mainManifest, GroupManifest target)
    {
        AssetBundle? loaded = null;
        foreach (var group in GetManifestsWithDependencies(mainManifest, [target]))
        {
            var bundle = Load(mainManifest, group);
            if (group.name == target.name)
                loaded = bundle;
        }
        return loaded;
    }

    /// <summary>Loads all bundles that are in the data folder. Uses a background thread, so that the game doesn't stutter.</summary>
    public static IEnumerator PreloadAll(MainManifest mainManifest)
    {
        foreach (var group in mainManifest.manifestMap.Values.ToArray())
        {
            if (TryGetInfoByNameInMemory(group.name, out _) || IsNeedRequest(group))
                continue;
            var (path, crc) = (GetSavePath(group), group.crc);
            var opening = Task.Run(() => AssetBundle.LoadFromFile(path, crc));
            while (!opening.IsCompleted)
                yield return null;
            // The result is null if the bundle's file is damaged.
            if (opening.Result is not { } bundle)
                continue;
            // The game may have loaded the bundle in the meantime.
            if (TryGetInfoByNameInMemory(group.name, out _))
                bundle.Unload();
            else
                AddToMemory(bundle, crc);
        }
    }

    public static AssetBundle? Load(MainManifest mainManifest, GroupManifest group) =>
        LoadFromMemory(mainManifest, group, out var bundle) || LoadFromPersistentData(mainManifest, group, out bundle)
            || LoadFromStreamingAssets(group, out bundle) ? bundle : null;

    public static bool LoadFromMemory(MainManifest mainManifest, GroupManifest group, out AssetBundle? bundle)
    {
        bundle = null;
        if (!TryGetInfoByNameInMemory(group.name, out var info))
            return false;
        if (info!.Crc != group.crc)
        {
            Log.Information($"[Addressable]内存中AB包不匹配，它自己和它的依赖都进行卸载：{info.AssetBundle.Name}");
            RemoveInvalidFromMemory(mainManifest, group, info);
            return false;
        }
        bundle = info.AssetBundle;
        return true;
    }

    /// <summary>Whether the bundle is packaged with the program.</summary>
    public static bool IsPacked(GroupManifest group) => group.embedded && File.Exists(GetPackedPath(group));

    /// <summary>Loads the copy of a bundle that is packaged with the program.</summary>
    public static bool LoadFromStreamingAssets(GroupManifest group, out AssetBundle? bundle)
    {
        bundle = IsPacked(group) ? AssetBundle.LoadFromFile(GetPackedPath(group), group.crc) : null;
        if (bundle != null)
            AddToMemory(bundle, group.crc);
        return bundle != null;
    }

    public static bool LoadFromPersistentData(MainManifest mainManifest, GroupManifest group, out AssetBundle? bundle)
    {
        bundle = null;
        var path = GetSavePath(group);
        if (!File.Exists(path))
            return false;
        bundle = AssetBundle.LoadFromFile(path, group.crc);
        if (bundle != null)
        {
            Log.Information($"[Addressable]CRC【{group.crc}】实际匹配且是使用中版本{mainManifest.resourceVersion}，从PersistentData加载同名AB包：{group.name}");
            AddToMemory(bundle, group.crc);
            return true;
        }
        Log.Information($"[Addressable]CRC【{group.crc}】不匹配, 这种情况不应该发生，以防万一把AB包删除了：{group.name}");
        try
        {
            // This throws if another program is using the file. Then the file may be intact, so it isn't deleted.
            if (AssetBundle.CalculateChecksum(path) != group.crc)
                File.Delete(path);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException && IsPacked(group))
        {
            // Another program is using the file, so the packaged copy is loaded instead.
            Log.Information($"[Addressable]{problem.Message}");
        }
        return false;
    }

    /// <summary>Deletes all bundles and partial downloads from the data folder, except those of the given manifest entries.</summary>
    public static IEnumerator DeleteAllExcept(IEnumerable<GroupManifest> groups)
    {
        string[] endings = ["", ".vt", ".part"];
        var kept = groups.SelectMany(group => endings.Select(ending => GetFileName(group) + ending)).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var others = Array.FindAll(Directory.GetFiles(Constants.LocalFolderPath, "*_*"),
            path => !kept.Contains(Path.GetFileName(path)) && BundleFileRegex().IsMatch(path));
        if (others.Length == 0)
            yield break;
        // Use a background thread: deleting the bundles of many old versions can take seconds.
        var deleting = Task.Run(() => Array.ForEach(others, Delete));
        while (!deleting.IsCompleted)
            yield return null;

        // Files that can't be deleted are deleted at the next start of the game.
        static void Delete(string path) => FileRetry.DoOnce(() => File.Delete(path), problem => Log.Information($"[Addressable]{problem.Message}"));
    }

    [GeneratedRegex(@"_(assets|scenes)_\d+(\.vt|\.part)?$")]
    private static partial Regex BundleFileRegex();
}
