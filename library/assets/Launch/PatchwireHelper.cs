using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Casolet.Assets;

/// <summary>Loads the game's code modules: the packaged ones, or their replacements from the current content version.</summary>
public static class PatchwireHelper
{
    public sealed record DllManifest(string[] dheAssemblyNames);

    public sealed class DHEDllInfo(string assName)
    {
        public string assName { get; } = assName;
        public byte[]? originalMetaVersinFileBytes { get; set; }
        public byte[]? currentDllBytes { get; set; }
        public byte[]? currentMetaVersionFileBytes { get; set; }

        public bool HasUpdatedModule => currentDllBytes != null && currentMetaVersionFileBytes != null;
    }

    const string PackagedModulesFolder = "/dhedlls/";
    const string MetaVersionExtension = ".mv.bytes";

    /// <summary>Whether code from an update is running. This code can't be unloaded and needs the content of the same version.</summary>
    public static bool HasLoadedUpdatedModules { get; internal set; }

    /// <summary>SHA-256 digests of the code files that come with an update of the game, by file name.</summary>
    internal static Dictionary<string, string> UpdatedModuleDigests { get; private set; } = [];

    public static IEnumerator LoadDHEDll(Action<EErrorCode> onFinished, Action<float> onProgress)
    {
        UpdatedModuleDigests = [];
        if (Constants.Mode == EMode.Development)
        {
            onFinished(EErrorCode.None);
            yield break;
        }
        DllManifest? list = null;
        var folder = Constants.StreamingAssetsPath + PackagedModulesFolder;
        yield return ReadFileBytesFromStreamingAssets(folder + Constants.DLL_MANIFEST_FILE,
            (_, bytes) => list = LoadManifest(Encoding.UTF8.GetString(bytes)));
        if (list is not { dheAssemblyNames.Length: > 0 })
        {
            Log.Error("[Patchwire] AOT程序集清单文件加载失败，请查看错误日志");
            onFinished(EErrorCode.DHEPackedDataLoadFailed);
            yield break;
        }
        Log.Information($"[Patchwire] DHE程序集个数：{list.dheAssemblyNames.Length}");
        var modules = Array.ConvertAll(list.dheAssemblyNames, static name => new DHEDllInfo(name));
        foreach (var module in modules)
            yield return ReadFileBytesFromStreamingAssets(folder + module.assName + MetaVersionExtension, (_, bytes) =>
            {
                Log.Information($"[Patchwire] 从StreamingAssets获取Meta Version文件: {module.assName}");
                module.originalMetaVersinFileBytes = bytes;
            });
        if (Array.Exists(modules, static module => module.originalMetaVersinFileBytes == null))
        {
            onFinished(EErrorCode.DHEPackedDataLoadFailed);
            yield break;
        }

        var code = EErrorCode.None;
        if (LaunchSystem.Instance!.NeedsNewCode)
        {
            yield return AddressableHelper.ConfirmAssetBundle(Constants.DHE_ASSEMBLIES_GROUP_NAME, ended => code = ended,
                (_, loaded, total) => onProgress(total == 0 ? 1 : (float)loaded / total));
            if (code != EErrorCode.None)
                Log.Error($"[Patchwire]加载DHE程序集AB包出错，错误为：{code}");
            else
                code = ReadUpdatedModules(modules);
        }
        if (code == EErrorCode.None && LoadDheAssembly(modules) != 0)
            code = EErrorCode.DHEToAssemblyFailed;
        onFinished(code);
    }

    public static IEnumerator ReadFileBytesFromStreamingAssets(string fullPath, Action<string, byte[]> onFinished)
    {
        var url = Extensions.ToURL(fullPath);
        Log.Information($"[Patchwire] 安卓平台下加载：{url}");
        using var request = WebRequest.Get(url);
        yield return request.Send();
        if (request.IsSuccess)
            onFinished(fullPath, request.Bytes);
        else
            Log.Error($"[Patchwire] 安卓平台下加载失败：{url} {request.Status}  {request.Error}");
    }

    public static DllManifest? LoadManifest(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<DllManifest>(json.TrimStart('\uFEFF'));
        }
        catch (JsonException problem)
        {
            Log.Error($"{problem}\n{json}");
            return null;
        }
    }

    /// <summary>Finds a loaded assembly by its simple name.</summary>
    public static bool TryGetAssemblyByName(string name, [NotNullWhen(true)] out Assembly? module)
    {
        module = Array.Find(AppDomain.CurrentDomain.GetAssemblies(), module => module.GetName().Name == name);
        return module != null;
    }

    // Always null: code from updates is loaded like all other assemblies, so there is no separate list of it.
    public static Assembly[]? GetAllDheAssemblies() => null;

    public static Type? GetTypeFromDHE(string typeName) => null;

    static EErrorCode ReadUpdatedModules(DHEDllInfo[] modules)
    {
        var bundles = AddressableHelper.LoadAssetBundle(Constants.DHE_ASSEMBLIES_GROUP_NAME);
        foreach (var module in modules)
        {
            module.currentDllBytes = Read(module.assName + Constants.DLL_BYTES_EXTENSION);
            module.currentMetaVersionFileBytes = Read(module.assName + MetaVersionExtension);
        }
        if (!Array.TrueForAll(modules, static module => module.HasUpdatedModule))
        {
            Log.Error("[Patchwire]加载DHE程序集AB包出错，错误为：从AB包中获取文件失败");
            return EErrorCode.DHEUpdateDataLoadFailed;
        }
        if (HaveExpectedDigests(modules))
            return EErrorCode.None;
        Log.Error($"[Patchwire]加载DHE程序集AB包出错，错误为：{EErrorCode.DHEUpdateDataLoadFailed}");
        return EErrorCode.DHEUpdateDataLoadFailed;

        byte[]? Read(string name) =>
            bundles.Select(bundle => bundle?.Load<TextAsset>($"{Constants.DHAO_DIR}/{name}")?.Bytes).FirstOrDefault(static bytes => bytes != null);
    }

    static bool HaveExpectedDigests(DHEDllInfo[] modules)
    {
        foreach (var module in modules)
        {
            UpdatedModuleDigests[module.assName + Constants.DLL_BYTES_EXTENSION] = Convert.ToHexString(SHA256.HashData(module.currentDllBytes!));
            UpdatedModuleDigests[module.assName + MetaVersionExtension] = Convert.ToHexString(SHA256.HashData(module.currentMetaVersionFileBytes!));
        }
        // Digests that were accepted once stay valid, even if the server can't be reached or sends different ones later.
        return AreIn(LaunchSystem.Instance!.AnnouncedModuleDigests) || AreIn(ModuleDigests.Load(LaunchSystem.Instance.ResourceVersion));

        static bool AreIn(Dictionary<string, string> expected) =>
            UpdatedModuleDigests.All(file => expected.TryGetValue(file.Key, out var digest)
                && digest.Equals(file.Value, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Loads the modules. Returns 0 on success, otherwise the error code of the first module that failed.</summary>
    public static int LoadDheAssembly(IReadOnlyCollection<DHEDllInfo> modules)
    {
        const int failed = 3;
        Log.Information($"[Patchwire] DHE Start Load: {modules.Count}");
        foreach (var module in modules)
        {
            try
            {
                var result = module.HasUpdatedModule
                    ? GameModules.LoadReplacement(module.currentDllBytes!, module.originalMetaVersinFileBytes!, module.currentMetaVersionFileBytes!)
                    : GameModules.LoadPackaged(module.assName);
                if (result != 0)
                {
                    Log.Error($"LoadDheAssembly {module.assName} failed, err={result}");
                    return result;
                }
            }
            catch (Exception problem)
            {
                Log.Error($"LoadDheAssembly {module.assName} failed, err={problem}");
                return failed;
            }
            finally
            {
                // Even if an error has occurred, the module may already be loaded.
                HasLoadedUpdatedModules |= module.HasUpdatedModule && TryGetAssemblyByName(module.assName, out _);
            }
            Log.Information($"LoadDheAssembly {module.assName} OK");
        }
        return 0;
    }
}
