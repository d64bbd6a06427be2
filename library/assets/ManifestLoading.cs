using System.Collections;

namespace Casolet.Assets;

/// <summary>Loads manifests, which list the game's asset bundles, and uses them to load assets and scenes.</summary>
public static class ManifestLoading
{
    extension(MainManifest manifest)
    {
        /// <summary>Reads the list of asset bundles installed with the game. The callback runs only on success.</summary>
        public static IEnumerator LoadFromStreamingAssets(Action<MainManifest> succeeded)
        {
            var request = new MainManifestRequest(AddressableSystem.Instance, Constants.PackDomain + Constants.MAIN_MANIFEST_NAME);
            yield return request.SendRequest();
            if (request.isCompletedSuccessfully)
                succeeded(request.result!);
        }

        /// <summary>Downloads the manifest of a content version. The callback runs only on success.</summary>
        public static IEnumerator DownloadFromServer(string resourceVersion, Action<MainManifest> succeeded)
        {
            var fileName = Path.ChangeExtension(Constants.MAIN_MANIFEST_NAME, Constants.ZIP_EXTENSION);
            var request = new MainManifestRequest(AddressableSystem.Instance, fileName,
                Path.ChangeExtension(MainManifest.GetMainManifestSavePath(), Constants.ZIP_EXTENSION),
                $"{Constants.FolderAddress}/{resourceVersion}/{fileName}");
            yield return request.SendRequest();
            yield return request;
            if (request.isCompletedSuccessfully)
                succeeded(request.result!);
        }

        public Asset? LoadAssetAtPath(Type type, string assetPath, uint variant, string? subAssetName)
        {
            if (manifest.TryGetValueByAssetPathAndVariant(assetPath, variant, out var found))
                return manifest.LoadAssetAtPath(type, found.manifest, found.assetPath, subAssetName);
            Log.Error($"[Addressable]资源清单文件中找不到{variant}变体组下的这个资源 {assetPath}, 请检查路径是否正确");
            return null;
        }

        public Asset? LoadAssetAtPath(Type type, GroupManifest group, string assetPath, string? subAssetName)
        {
            if (AssetBundleUtility.IsNeedRequest(group) && !AssetBundleUtility.IsPacked(group))
            {
                Log.Error($"[Addressable]AB包{group.name}无法同步加载，不能加载资源");
                return null;
            }
            if (AssetBundleUtility.LoadWithDependencies(manifest, group) is not { } bundle)
            {
                Log.Error($"[Addressable]同步加载AB包{group.name}失败，不能加载资源");
                return null;
            }
            return string.IsNullOrEmpty(subAssetName)
                ? bundle.Load(type, assetPath)
                : bundle.LoadSubAssets<Asset>(assetPath).FirstOrDefault(asset => type.IsInstanceOfType(asset) && asset.Name == subAssetName);
        }

        /// <summary>
        /// Loads a scene's asset bundles, and downloads them first if necessary. Also succeeds for scenes without a bundle: they may be built in.
        /// </summary>
        public IEnumerator WaitUtilSceneIsReady(string sceneName, uint variant,
            Finished? finished, ProgressCallback? progress, IReadOnlyCollection<GroupManifest>? extra)
        {
            if (!AddressableHelper.IsUsingAssetBundle)
            {
                finished?.Invoke(EErrorCode.None);
                yield break;
            }
            sceneName = sceneName.ToLowerInvariant();
            if (!manifest.TryGetManifestBySceneNameAndVariant(sceneName, variant, out var group))
            {
                Log.Error($"[Addressable]没有在资源清单文件中找到场景资源{sceneName}");
                finished?.Invoke(EErrorCode.None);
                yield break;
            }
            var code = EErrorCode.None;
            yield return AddressableHelper.ConfirmAssetBundles(true, [group!, .. extra ?? []], ended => code = ended, progress);
            if (code != EErrorCode.None)
                Log.Error($"[Addressable]请求场景{sceneName}的AB包{group!.name}失败，错误为{code}");
            else
            {
                AssetBundleUtility.LoadWithDependencies(manifest, group!);
                Log.Information($"[Addressable]场景{sceneName}及其相关AB包准备就绪");
            }
            finished?.Invoke(code);
        }

        public IEnumerator LoadSceneAsync(string sceneName, uint variant, bool alone,
            Finished? finished, ProgressCallback? progress, IReadOnlyCollection<GroupManifest>? extra)
        {
            var code = EErrorCode.None;
            yield return manifest.WaitUtilSceneIsReady(sceneName, variant, ended => code = ended, progress, extra);
            if (code == EErrorCode.None && AddressableHelper.IsUsingAssetBundle)
            {
                Log.Information($"[Addressable]开始加载场景{sceneName}");
                var change = Pages.Load(sceneName, alone);
                yield return change;
                if (change.Error != null)
                    code = EErrorCode.FileLost;
            }
            finished?.Invoke(code);
        }
    }
}
