using System.Collections;
using Timer = Casolet.Engine.Timer;

namespace Casolet.Assets;

/// <summary>Queues downloads, runs several at the same time, and cancels all of them if no data arrives for too long.</summary>
public sealed class DownloaderSystem(AddressableSystem mainSystem) : IModelAndSystemUser
{
    readonly List<FileRequest> waitingTasks = [];
    readonly List<FileRequest> downloadingTasks = [];
    readonly List<IDisposable> registrations = [];
    float timeoutTimer;
    long byteCountThisSecond;

    public long downloadedByteCountPerSecond { get; private set; }

    public int DownloadingTaskCount => downloadingTasks.Count;

    internal void OnInit()
    {
        registrations.Add(Timer.Every(1, UpdateSpeed, useRealTime: true));
        registrations.Add(mainSystem.RegisterEvent<DownloadEvents.CreateEvent>(e => CreateDownloader(e.task)));
        registrations.Add(mainSystem.RegisterEvent<DownloadEvents.SpeedUpdateEvent>(
            e => Interlocked.Add(ref byteCountThisSecond, e.downloadByteCountPerSecond)));
    }

    internal void OnReset()
    {
        waitingTasks.Clear();
        downloadingTasks.Clear();
        foreach (var registration in registrations)
            registration.Dispose();
        registrations.Clear();
    }

    internal void OnDestroy() => Cancel(EErrorCode.NetProblem, new OperationCanceledException(Constants.USER_ABORTED));

    internal void OnUpdate()
    {
        if (downloadingTasks.Count > 0)
            Watch();
        else
            timeoutTimer = 0;
        while (downloadingTasks.Count < Constants.Setting!.maxExecutableRequestCount && waitingTasks.Count > 0)
        {
            var task = waitingTasks[0];
            waitingTasks.RemoveAt(0);
            Run(task);
        }
    }

    void CreateDownloader(FileRequest task)
    {
        task.downloader = Constants.Mode is EMode.PrivateServer or EMode.PublicServer
            ? new HttpRequestDownloader(this, task)
            : new KilnWebRequestDownloader(this, task);
        this.LogInformation($"[Addressable]创建下载任务：{task.downloader.Url}");
        waitingTasks.Add(task);
    }

    void Run(FileRequest task)
    {
        downloadingTasks.Add(task);
        task.downloadStepwork = Coroutines.Run(Download(task, task.downloader!));
    }

    IEnumerator Download(FileRequest task, Downloader downloader)
    {
        this.LogInformation($"[Addressable]开始下载任务：{downloader.Url}");
        AddressableHelper.Track(EHotUpdateAction.DownloadStart, downloader.Url, "", 0);
        mainSystem.SendEvent(new DownloadEvents.StartedEvent(task));
        yield return downloader.SendRequest();
        if (!downloader.isFaulted)
            Succeed(task, downloader);
        else if (downloader.errorCode is EErrorCode.NetProblem or EErrorCode.FileCorrupt or EErrorCode.FileLost && downloader.HasNextDomain)
            Retry(task, downloader);
        else
            Failed(task, downloader);
    }

    void Succeed(FileRequest task, Downloader downloader)
    {
        downloadingTasks.Remove(task);
        this.LogInformation($"[Addressable]下载任务成功：{downloader.Url}，并保存文件到：{task.localPath}");
        AddressableHelper.Track(EHotUpdateAction.DownloadSucceed, downloader.Url, "", 0);
        mainSystem.SendEvent(new DownloadEvents.SucceedEvent(task));
    }

    void Retry(FileRequest task, Downloader downloader)
    {
        this.LogInformation($"[Addressable]下载任务失败：{downloader.Url}，失败原因为：{downloader.failedException?.Message}，准备换地址重试");
        TrackFailure(downloader);
        downloadingTasks.Remove(task);
        downloader.UseNextDomain();
        this.LogInformation($"[Addressable]重试下载任务：{downloader.Url}");
        Run(task);
    }

    void Failed(FileRequest task, Downloader downloader)
    {
        downloadingTasks.Remove(task);
        Tell(task, downloader.failedException!);
        Cancel(downloader.errorCode, downloader.failedException!);
    }

    /// <summary>Cancels all running and waiting downloads with the same error.</summary>
    void Cancel(EErrorCode code, Exception reason)
    {
        var ended = new List<FileRequest>([.. downloadingTasks, .. waitingTasks]);
        downloadingTasks.Clear();
        waitingTasks.Clear();
        foreach (var task in ended)
        {
            task.downloader!.MarkCancel(code, reason);
            task.downloadStepwork?.Stop();
        }
        foreach (var task in ended)
            Tell(task, reason);
    }

    void Tell(FileRequest task, Exception reason)
    {
        this.LogInformation($"[Addressable]下载任务失败：{task.downloader!.Url}，失败原因为：{reason}");
        TrackFailure(task.downloader);
        mainSystem.SendEvent(new DownloadEvents.FailedEvent(task));
    }

    void Watch()
    {
        timeoutTimer += Clock.UnscaledDelta;
        var timeout = WebRequest.ToTimeout(Constants.Timeout);
        if (timeout == Timeout.InfiniteTimeSpan || timeoutTimer <= timeout.TotalSeconds)
            return;
        timeoutTimer = 0;
        Cancel(EErrorCode.NetProblem, new TimeoutException(Constants.LONG_TIME_NO_DOWNLOADED_BYTE));
    }

    void UpdateSpeed()
    {
        downloadedByteCountPerSecond = Interlocked.Exchange(ref byteCountThisSecond, 0);
        if (downloadedByteCountPerSecond > 0)
            timeoutTimer = 0;
    }

    static void TrackFailure(Downloader downloader) =>
        AddressableHelper.Track(EHotUpdateAction.DownloadFailed, downloader.Url, downloader.failedException?.Message, downloader.downloadedByteCount);
}
