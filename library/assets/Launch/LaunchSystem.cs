using System.Collections;
using Casolet.Base;
using Casolet.Platform;
using static Casolet.Assets.LaunchEvents;

namespace Casolet.Assets;

/// <summary>
/// Selects the content version to use, checks the server for a newer one, and loads code and content before the game starts.
/// Each step ends with a <see cref="DetailFinishEvent"/>, which starts the next step.
/// </summary>
public sealed class LaunchSystem : AbstractSystem
{
    readonly List<MainManifest> mainManifests = [];
    MainManifest? savedManifest;
    List<GroupManifest>? missingBundles;
    HotUpdateReply announced = HotUpdateReply.None;
    bool hotUpdate;
    bool autoStart;
    bool forceUpdateCheck;
    bool isUsingFallbackVersion;
    long? lastStoredByteCount;

    public static LaunchSystem? Instance { get; private set; }

    /// <summary>Manifest of the content version in use. All assets, scenes and bundles are looked up in it.</summary>
    public MainManifest? curMainManifest { get; private set; }

    /// <summary>Manifest of the content that is packaged with the program.</summary>
    public MainManifest? packMainManifest { get; private set; }

    public string ResourceVersion => curMainManifest?.resourceVersion ?? AddressableHelper.GetPackResourceVersion();

    /// <summary>Whether the current version needs other code than the installed one.</summary>
    internal bool NeedsNewCode => ContainsNewCode(curMainManifest!);

    /// <summary>SHA-256 digests of the current version's code modules, by file name, as sent by the update service.</summary>
    internal Dictionary<string, string> AnnouncedModuleDigests => announced.ResourceVersion == ResourceVersion ? announced.Modules : [];

    public void Launch(bool hotUpdate, bool autoStart, bool forceUpdateCheck)
    {
        (this.hotUpdate, this.autoStart, this.forceUpdateCheck) = (hotUpdate, autoStart, forceUpdateCheck);
        PatchwireHelper.HasLoadedUpdatedModules = false;
        Coroutines.Run(CheckAvailableSpace());
    }

    /// <summary>Makes the assets that were installed with the game available, unless another version of the assets is already in use.</summary>
    public void UsePackagedManifest()
    {
        if (curMainManifest == null && MainManifest.LoadFromPackage() is { } packed && IsValid(packed))
            curMainManifest = packed;
    }

    /// <summary>Checks for updates, and then loads the content that the game needs to start.</summary>
    public void Start()
    {
        if (forceUpdateCheck)
            Coroutines.Run(AppVersionUpdateCheck());
        else
            Finish(Detail.AppVersionUpdateCheck);
    }

    /// <summary>Makes the next start use another known version, unless the update server still offers the current one.</summary>
    public void DiscardVersion() => mainManifests.Find(other => other.resourceVersion != ResourceVersion)?.SaveToPersistentData();

    protected override void OnInit()
    {
        Instance = this;
        this.RegisterEvent<DetailFinishEvent>(RunNextStep);
    }

    void RunNextStep(DetailFinishEvent finished)
    {
        var isDevelopment = Constants.Mode == EMode.Development;
        switch (finished.detail)
        {
            case Detail.CheckAvailableSpace when !isDevelopment:
                Coroutines.Run(LoadLocalMainManifests());
                break;
            case Detail.LoadLocalMainManifests:
                Coroutines.Run(LoadAwakeAssetBundles());
                break;
            case Detail.CheckAvailableSpace:
            case Detail.LoadAwakeAssetBundles:
                Succeed(Step.Awake);
                if (autoStart)
                    Start();
                break;
            case Detail.AppVersionUpdateCheck when isDevelopment:
            case Detail.LoadStartAssetBundles:
                Succeed(Step.Start);
                break;
            case Detail.AppVersionUpdateCheck when hotUpdate:
                Coroutines.Run(VerifyWithServer());
                break;
            case Detail.VerifyWithServer:
                AddressableHelper.Track(EHotUpdateAction.HotUpdateRequestEnd);
                Coroutines.Run(LoadDheDlls());
                break;
            case Detail.AppVersionUpdateCheck:
            case Detail.LoadDheDlls:
                Coroutines.Run(LoadStartAssetBundles());
                break;
        }
    }

    IEnumerator CheckAvailableSpace()
    {
        // If the disk is full, first delete the bundles of old versions.
        if (!DiskUtility.IsDiskEnough())
            yield return DeleteUnusedBundles();
        if (DiskUtility.IsDiskEnough())
        {
            Finish(Detail.CheckAvailableSpace);
            yield break;
        }
        this.LogError("[Addressable]进游戏检查，内存空间不足");
        Fail(EErrorCode.DiskFull);
    }

    IEnumerator LoadLocalMainManifests()
    {
        Progress(Step.Awake, 0);
        if (hotUpdate && Directory.Exists(Constants.LocalFolderPath))
            AddSavedManifestIfValid(savedManifest = MainManifest.LoadFromPersistentData());
        Progress(Step.Awake, 0.1f);
        yield return MainManifest.LoadFromStreamingAssets(SetPackagedManifest);
        Progress(Step.Awake, 0.15f);
        if (packMainManifest != null)
        {
            this.LogInformation($"[Addressable]从StreamingAssets获取到资源清单文件，版本为：{packMainManifest.resourceVersion}");
            if (!mainManifests.Exists(other => other.resourceVersion == packMainManifest.resourceVersion))
                mainManifests.Add(packMainManifest);
        }
        if (mainManifests.Count == 0)
        {
            this.LogError("[Addressable]资源清单文件加载失败");
            Fail(EErrorCode.FileCorrupt);
            yield break;
        }
        mainManifests.Sort(static (a, b) => string.CompareOrdinal(b.resourceVersion, a.resourceVersion));
        this.LogInformation($"[Addressable]排序后的资源清单文件：{string.Concat(mainManifests.Select(static (one, i) => $"{i} {one.resourceVersion} | "))}");
        curMainManifest = mainManifests[0];
        Progress(Step.Awake, 0.2f);
        Finish(Detail.LoadLocalMainManifests);
    }

    void AddSavedManifestIfValid(MainManifest? saved)
    {
        if (saved == null || !MatchesProgramVersion(saved))
            return;
        if (IsValid(saved))
        {
            mainManifests.Add(saved);
            this.LogInformation($"[Addressable]从PersistentData获取到资源清单文件，版本为：{saved.resourceVersion}");
        }
        else
            this.LogInformation($"[Addressable]从PersistentData获取到的版本为{saved.resourceVersion}的资源清单文件(Tree File)无效");
    }

    void SetPackagedManifest(MainManifest packed)
    {
        if (!MatchesProgramVersion(packed))
            this.LogInformation("[Addressable]从安装包获取资源清单文件失败，应用版本号或Kiln版本号不匹配");
        else if (IsValid(packed))
            packMainManifest = packed;
        else
            this.LogInformation($"[Addressable]从StreamingAssets获取到的版本为{packed.resourceVersion}的资源清单文件(Tree File)无效");
    }

    IEnumerator LoadAwakeAssetBundles()
    {
        var code = EErrorCode.None;
        yield return Confirm();
        if (code is not (EErrorCode.None or EErrorCode.DiskFull))
        {
            this.LogInformation($"[Addressable]从版本{curMainManifest!.resourceVersion}获取预加载资源失败，准备回滚");
            yield return TryFallbackMainManifest(Confirm, () => code == EErrorCode.None);
        }
        if (code == EErrorCode.None)
        {
            Finish(Detail.LoadAwakeAssetBundles);
            yield break;
        }
        if (code != EErrorCode.DiskFull)
            this.LogError($"[Addressable]从版本{curMainManifest!.resourceVersion}获取预加载资源失败：{code}");
        Fail(code == EErrorCode.DiskFull ? code : EErrorCode.FileCorrupt);

        IEnumerator Confirm()
        {
            var groups = curMainManifest!.manifestMap.Values.Where(static group => group.beforeCode).ToList();
            return AddressableHelper.ConfirmAssetBundles(false, groups, ended => code = ended, CreateProgressCallback(Step.Awake));
        }
    }

    /// <summary>
    /// Switches to the other known content versions, newest first, and runs <paramref name="onTryFallback"/> for each of them until
    /// <paramref name="checkBreak"/> returns true.
    /// </summary>
    public IEnumerator TryFallbackMainManifest(Func<IEnumerator> onTryFallback, Func<bool> checkBreak)
    {
        foreach (var manifest in mainManifests.ToArray())
        {
            if (manifest.resourceVersion == curMainManifest!.resourceVersion)
                continue;
            this.LogInformation($"[Addressable]尝试回滚到版本：{manifest.resourceVersion}");
            curMainManifest = manifest;
            yield return onTryFallback();
            if (checkBreak())
                yield break;
        }
    }

    IEnumerator AppVersionUpdateCheck()
    {
        var reply = AppUpdateReply.None;
        yield return ForceUpdateServerRequest(answer => reply = answer);
        if (reply.ForceUpdate)
            this.SendEvent(new ForceUpdateEvent(reply.Text));
        else if (reply.HasOptionalUpdate)
            this.SendEvent(new OptionalUpdateEvent(() => Finish(Detail.AppVersionUpdateCheck), reply.Text));
        else
            Finish(Detail.AppVersionUpdateCheck);
    }

    public IEnumerator ForceUpdateServerRequest(Action<AppUpdateReply> onFinished)
    {
        AddressableHelper.Track(EHotUpdateAction.ForceUpdateRequestStart);
        var isOnline = false;
        yield return this.GetSystem<NetworkSystem>().CheckIsNetworkAvailable(answer => isOnline = answer);
        if (!isOnline)
        {
            this.LogInformation("[Addressable]无网络跳过强更配置检查");
            onFinished(AppUpdateReply.None);
            yield break;
        }
        var url = $"{Constants.ForceUpdateUrl}?{GetClientUrlParameters()}&appVersionStr={Application.Version}"
            + $"&languageCode={(int)VTNative.Instance.GetVTSystemLanguage()}{Device()}";
        this.LogInformation($"[Addressable]向服务器请求强更配置，请求链接为：{url}");
        var reply = AppUpdateReply.None;
        yield return Ask(url, body => reply = AppUpdateReply.Parse(body), this.LogError);
        onFinished(reply);
    }

    IEnumerator VerifyWithServer()
    {
        Progress(Step.Start, 0);
        announced = HotUpdateReply.None;
        if (Constants.Mode is EMode.PrivateServer or EMode.PublicServer)
        {
            yield return HotUpdateServerRequest(reply => announced = reply);
            announced.ApplyServerSettings();
            Progress(Step.Start, 0.05f);
            if (announced.ResourceVersion.Length == 0)
                this.LogInformation("[Addressable]从服务器获取资源版本失败，取消检验");
            else if (announced.ResourceVersion == curMainManifest!.resourceVersion)
                this.LogInformation("[Addressable]服务器版本与本地版本一致，使用本地版本");
            else
                yield return SwitchToServerVersion(announced.ResourceVersion);
        }
        // Don't delete bundles that belong to an unfinished update.
        if (announced.ResourceVersion == ResourceVersion || string.CompareOrdinal(ResourceVersion, Constants.LastValidResourceVersion) > 0)
            yield return DeleteUnusedBundles();
        Progress(Step.Start, 0.1f);
        Finish(Detail.VerifyWithServer);
    }

    /// <summary>Deletes bundles that don't belong to any usable content version. Otherwise they would stay on the disk forever.</summary>
    IEnumerator DeleteUnusedBundles()
    {
        if (!Directory.Exists(Constants.LocalFolderPath))
            yield break;
        savedManifest ??= MainManifest.LoadFromPersistentData();
        UsePackagedManifest();
        // If the saved manifest exists but can't be read at the moment, any bundle may belong to it, so delete none.
        if (curMainManifest == null || savedManifest == null && File.Exists(MainManifest.GetMainManifestSavePath()))
            yield break;
        MainManifest[] known = [savedManifest ?? curMainManifest, curMainManifest, .. mainManifests];
        if (Array.TrueForAll(known, IsValid))
            yield return AssetBundleUtility.DeleteAllExcept(known.SelectMany(static manifest => manifest.manifestMap.Values));
    }

    IEnumerator SwitchToServerVersion(string version)
    {
        this.LogInformation("[Addressable]服务器版本与本地版本不一致，使用服务器版本，开始拉取资源清单文件");
        MainManifest? downloaded = null;
        yield return MainManifest.DownloadFromServer(version, manifest => downloaded = manifest);
        if (downloaded == null || !IsAcceptable(downloaded))
        {
            this.LogInformation("[Addressable]从服务器获取资源清单文件失败，继续使用本地版本");
            yield break;
        }
        this.LogInformation($"[Addressable]从服务器获取到资源清单文件，资源版本号为{downloaded.resourceVersion}");
        curMainManifest = downloaded;
        mainManifests.Add(downloaded);
    }

    bool IsAcceptable(MainManifest manifest)
    {
        var found = $"[Addressable]从服务器获取到的版本为{manifest.resourceVersion}的资源清单文件";
        if (manifest.appVersion.IsDiffWith(Application.Version))
            this.LogInformation($"{found}，应用版本{manifest.appVersion}和应用版本{Application.Version}不一致，不能使用服务器版本");
        else if (manifest.kilnVersion.IsDiffWith(Constants.EngineVersion))
            this.LogInformation($"{found}，Kiln版本{manifest.kilnVersion}和应用Kiln版本{Constants.EngineVersion}不一致，不能使用服务器版本");
        else if (!IsValid(manifest))
            this.LogInformation($"{found}(Tree File)无效");
        else
            return true;
        return false;
    }

    /// <summary>Asks the update service which content version to use. The callback doesn't run if the response is invalid.</summary>
    public IEnumerator HotUpdateServerRequest(Action<HotUpdateReply> onFinished)
    {
        AddressableHelper.Track(EHotUpdateAction.HotUpdateRequestStart);
        var isOnline = false;
        yield return this.GetSystem<NetworkSystem>().CheckIsNetworkAvailable(answer => isOnline = answer);
        if (!isOnline)
        {
            this.LogInformation("[Addressable]无网络跳过热更新配置检查");
            onFinished(HotUpdateReply.None);
            yield break;
        }
        var url = $"{Constants.HotUpdateUrl}?{GetClientUrlParameters()}&kilnVersion={Constants.EngineVersion}"
            + $"&appVersionNum={Constants.GetAppVersionNumber()}&resourceVersion={AddressableHelper.GetPackResourceVersion()}{Device()}";
        this.LogInformation($"[Addressable]向服务器请求资源配置，请求链接为：{url}");
        yield return Ask(url, body => onFinished(HotUpdateReply.Parse(body)), this.LogInformation);
    }

    /// <summary>Makes the next start use the same content version, unless it is only a fallback after a failed update.</summary>
    void CommitVersion()
    {
        // If another program has blocked the saved manifest at the start, it can be loaded now. Don't replace it.
        if (!isUsingFallbackVersion && (savedManifest != null || MainManifest.LoadFromPersistentData() == null))
            SaveVersion();
        Constants.LastValidResourceVersion = ResourceVersion;
        AddressableHelper.Track(EHotUpdateAction.UpdateResourceVersion);
    }

    void SaveVersion()
    {
        try
        {
            // Save the digests of the new code before the manifest. Without the digests, the next start couldn't verify the code.
            if (PatchwireHelper.UpdatedModuleDigests.Count > 0)
                ModuleDigests.Save(ResourceVersion, PatchwireHelper.UpdatedModuleDigests);
            curMainManifest!.SaveToPersistentData();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            this.LogError($"[Addressable]{problem}");
        }
    }

    IEnumerator LoadDheDlls()
    {
        // Loaded code can't be unloaded, so first make sure that the new version is complete.
        var isUpdated = mainManifests.Exists(ContainsNewCode);
        var code = isUpdated ? EErrorCode.FileLost : EErrorCode.None;
        if (isUpdated)
            yield return EnsureStartBundlesExist(ended => code = ended);
        if (code == EErrorCode.None)
        {
            // The download has already filled the loading bar, so the next steps must not move it back.
            var hasDownloaded = missingBundles?.Count > 0;
            if (hasDownloaded)
                missingBundles = [];
            // Stays set if another program is using the bundle with the code.
            code = EErrorCode.FileLost;
            yield return PatchwireHelper.LoadDHEDll(ended => code = ended,
                share => Progress(Step.Start, hasDownloaded ? 1 : share * 0.1f + 0.1f));
        }
        if (code == EErrorCode.None)
            Finish(Detail.LoadDheDlls);
        else if (TryFallBack(code))
            Coroutines.Run(LoadDheDlls());
        else if (code is EErrorCode.NetProblem or EErrorCode.FileLost)
            FailAndOfferRetry(LoadDheDlls);
        else
            Fail(code);
    }

    IEnumerator LoadStartAssetBundles()
    {
        var code = EErrorCode.FileLost;
        yield return EnsureStartBundlesExist(ended => code = ended);
        switch (code)
        {
            case EErrorCode.None:
                if (hotUpdate)
                    CommitVersion();
                Finish(Detail.LoadStartAssetBundles);
                break;
            case var _ when TryFallBack(code):
                Coroutines.Run(LoadStartAssetBundles());
                break;
            case EErrorCode.DiskFull:
                Fail(code);
                break;
            case EErrorCode.NetProblem or EErrorCode.FileLost:
                FailAndOfferRetry(LoadStartAssetBundles);
                break;
            default:
                this.LogError($"[Addressable]从版本{curMainManifest!.resourceVersion}获取游戏前资源失败：{code}");
                Fail(EErrorCode.FileCorrupt);
                break;
        }
    }

    /// <summary>Downloads all bundles that are missing. The callback doesn't run if another program is using a bundle.</summary>
    IEnumerator EnsureStartBundlesExist(Finished finished)
    {
        yield return AddressableHelper.ConfirmAssetBundles(true, missingBundles ??= FindMissingBundles(), finished,
            missingBundles.Count > 0 ? CreateProgressCallback(Step.Start) : null);
    }

    bool ContainsNewCode(MainManifest manifest) => FindCodeBundle(manifest) is { } code && !IsInstalledCode(code);

    // The installed code is a precompiled module. Its bundle only exists on the server, for other installations.
    bool IsInstalledCode(GroupManifest group) =>
        FindCodeBundle(mainManifests.Find(static manifest => manifest.resourceVersion == AddressableHelper.GetPackResourceVersion())) is { } code
            && (group.name, group.crc) == (code.name, code.crc);

    GroupManifest? FindCodeBundle(MainManifest? manifest) =>
        manifest != null && IsValid(manifest) && manifest.TryGetManifestByName(Constants.DHE_ASSEMBLIES_GROUP_NAME, out var code, out _)
            ? code
            : null;

    List<GroupManifest> FindMissingBundles()
    {
        var all = curMainManifest!.manifestMap.Values.Where(group => group.beforeGame && !IsInstalledCode(group)).ToList();
        // Load the downloaded bundles to find damaged files, which are deleted and downloaded again.
        foreach (var group in all)
            if (!AssetBundleUtility.IsNeedRequest(group) && !AssetBundleUtility.IsPacked(group))
                AssetBundleUtility.LoadWithDependencies(curMainManifest, group);
        return all.FindAll(static group => AddressableHelper.IsAssetBundleOrItsDependenciesNeedRequest(group.name));
    }

    /// <summary>
    /// Falls back to the newest complete version if an update fails, for example because of damaged files or a full disk.
    /// Returns false if there is no such version, if code of the update is already running, or if the download should be retried.
    /// </summary>
    bool TryFallBack(EErrorCode code)
    {
        if (PatchwireHelper.HasLoadedUpdatedModules
            || code == EErrorCode.NetProblem && Constants.RemoteDomains is { Length: > 0 } && HasDownloadProgressed())
            return false;
        var completeManifest = mainManifests.Find(manifest => manifest != curMainManifest && IsValid(manifest)
            && manifest.manifestMap.Values.All(group =>
                !group.beforeGame || IsInstalledCode(group) || !AssetBundleUtility.IsNeedDownload(packMainManifest, group)));
        if (completeManifest == null)
            return false;
        this.LogInformation($"[Addressable]尝试回滚到版本：{completeManifest.resourceVersion}");
        mainManifests.Remove(curMainManifest!);
        curMainManifest = completeManifest;
        missingBundles = null;
        isUsingFallbackVersion = true;
        return true;
    }

    /// <summary>
    /// Whether the download of an update has made progress since the last call. If so, it is worth another try after a connection error.
    /// </summary>
    bool HasDownloadProgressed()
    {
        var before = lastStoredByteCount;
        lastStoredByteCount = new DirectoryInfo(Constants.LocalFolderPath).EnumerateFiles().Sum(static file => file.Length);
        return lastStoredByteCount != before;
    }

    /// <summary>Sends a request and passes the response to <paramref name="read"/>, whatever its status code. Invalid responses are logged.</summary>
    IEnumerator Ask(string url, Action<string> read, Action<string> logEmptyResponse)
    {
        using var request = WebRequest.Get(url, Constants.SHORT_TIMEOUT);
        yield return request.Send();
        if (request.Text.Length == 0)
        {
            logEmptyResponse($"[Addressable]从{url}获取的内容为空");
            yield break;
        }
        this.LogInformation($"[Addressable]获取到服务器信息：{request.Text}");
        try
        {
            read(request.Text);
        }
        catch (Exception problem)
            when (problem is System.Text.Json.JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            this.LogError($"[Addressable]解析{url}的内容失败，错误为{problem}");
        }
    }

    static string GetClientUrlParameters()
    {
        var settings = Constants.Setting!;
        return $"bundleId={settings.bundleId}&platform={settings.platform}&channel={settings.channel}&customId={settings.customId}";
    }

    static string Device() => Constants.Mode == EMode.PublicServer ? $"&deviceId={VTNative.Instance.GetDeviceUID()}" : "";

    static bool MatchesProgramVersion(MainManifest manifest) =>
        manifest.kilnVersion.IsSameAs(Constants.EngineVersion) && manifest.appVersion.IsSameAs(Application.Version);

    bool IsValid(MainManifest manifest)
    {
        try
        {
            return manifest.IsTreeManifestValid;
        }
        catch (Exception problem)
        {
            // Any exception means that the manifest is damaged.
            this.LogError($"[Addressable]版本为{manifest.resourceVersion}的资源清单文件(Tree File)报错：{problem}");
            return false;
        }
    }

    ProgressCallback CreateProgressCallback(Step step) => (_, loaded, total) => Progress(step, total == 0 ? 1 : (float)loaded / total * 0.8f + 0.2f);

    void Progress(Step step, float progress) => this.SendEvent(new ProgressEvent(step, progress));

    void Finish(Detail detail) => this.SendEvent(new DetailFinishEvent(detail));

    void Succeed(Step step)
    {
        Progress(step, 1);
        this.SendEvent(new SucceedEvent(step));
    }

    void Fail(EErrorCode code) => this.SendEvent(new FailedEvent(code, false, null));

    void FailAndOfferRetry(Func<IEnumerator> detail) =>
        this.SendEvent(new FailedEvent(EErrorCode.NetProblem, true, () => Coroutines.Run(detail())));
}
