namespace Casolet.Assets;

/// <summary>Gets the game's asset bundles from the installed files or from the server.</summary>
public sealed class AddressableSystem : AbstractSystem
{
    /// <summary>Maximum time for starting requests in each frame, in seconds.</summary>
    const double MaxSecondsPerFrame = .012;

    readonly Dictionary<string, FileRequest> requests = [];
    readonly Queue<AssetBundleRequest> waitingRequests = new();
    Routine? running;

    public static AddressableSystem Instance => Architecture.Current.GetSystem<AddressableSystem>();

    public DownloaderSystem downloaderSystem { get; private set; } = null!;

    /// <summary>Requests the asset bundles of the given groups, and the bundles that they depend on.</summary>
    public FilesRequests CreateAssetBundlesRequest(bool allowDownload, MainManifest mainManifest, IEnumerable<GroupManifest> groups)
    {
        var order = AssetBundleUtility.GetManifestsWithDependencies(mainManifest, groups);
        var all = new FilesRequests(this, order.Sum(static group => group.size));
        foreach (var group in order)
            CreateAssetBundleRequest(allowDownload, mainManifest, group, all);
        foreach (var request in all.subRequests.OfType<AssetBundleRequest>())
        {
            if (request.isStarted)
                continue;
            request.isStarted = true;
            waitingRequests.Enqueue(request);
        }
        return all;
    }

    /// <summary>Returns the pending request for the asset bundle's file, or creates one.</summary>
    public FileRequest CreateAssetBundleRequest(bool allowDownload, MainManifest mainManifest, GroupManifest group, FilesRequests? all)
    {
        var fileName = AssetBundleUtility.GetFileName(group);
        if (!requests.TryGetValue(fileName, out var request))
            requests[fileName] = request = new AssetBundleRequest(this, fileName, mainManifest, group, allowDownload);
        if (all != null)
        {
            request.mainRequests.Add(all);
            all.subRequests.Add(request);
        }
        return request;
    }

    /// <summary>Returns the download speed as text, for example "1.50mb/s". Empty while nothing is being downloaded.</summary>
    public string GetDownloadSpeedStr() =>
        downloaderSystem.DownloadingTaskCount == 0 ? "" : AddressableHelper.GetSizeStr(downloaderSystem.downloadedByteCountPerSecond) + "/s";

    protected override void OnInit()
    {
        downloaderSystem = new DownloaderSystem(this);
        downloaderSystem.OnInit();
        this.RegisterEvent<FrameEvent>(OnUpdate);
        this.RegisterEvent<RequestEvents.SucceedEvent>(OnRequestSucceeded);
        this.RegisterEvent<RequestEvents.FailedEvent>(OnFailed);
        this.RegisterEvent<RequestEvents.ProgressEvent>(OnProgress);
        this.RegisterEvent<DownloadEvents.SucceedEvent>(static e => e.task.OnDownloadSucceed());
        this.RegisterEvent<DownloadEvents.FailedEvent>(static e => e.task.OnDownloadFailed(e.task.downloader!.errorCode));
        this.RegisterEvent<ApplicationQuitEvent>(_ => downloaderSystem.OnDestroy());
    }

    protected override void OnReset() => downloaderSystem.OnReset();

    void OnUpdate(FrameEvent frame)
    {
        var began = Clock.RealTime;
        while (running is not { IsDone: false } && Clock.RealTime - began < MaxSecondsPerFrame && waitingRequests.TryDequeue(out var next))
            running = Coroutines.Run(next.SendRequest());
        downloaderSystem.OnUpdate();
    }

    void OnRequestSucceeded(RequestEvents.SucceedEvent e)
    {
        requests.Remove(e.task.fileName);
        foreach (var all in e.task.mainRequests)
            all.OnSubRequestSucceed();
    }

    void OnFailed(RequestEvents.FailedEvent e)
    {
        requests.Remove(e.task.fileName);
        foreach (var all in e.task.mainRequests)
            all.OnSubRequestFailed(e.task);
    }

    static void OnProgress(RequestEvents.ProgressEvent e)
    {
        foreach (var all in e.task.mainRequests)
            all.OnProgress();
    }
}
