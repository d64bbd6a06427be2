using System.Collections;

namespace Casolet.Assets;

/// <summary>Downloads the file of one request. If a server fails, the next server in the list is tried.</summary>
public abstract class Downloader(DownloaderSystem system, FileRequest task)
{
    protected DownloaderSystem system { get; } = system;
    public FileRequest task { get; } = task;
    public int domainIndex { get; private set; }

    /// <summary>Number of bytes downloaded so far, including those of earlier attempts.</summary>
    public long downloadedByteCount { get => Interlocked.Read(ref byteCount); protected set => Interlocked.Exchange(ref byteCount, value); }

    public Exception? failedException { get; protected set; }
    public EErrorCode errorCode { get; protected set; }
    public bool isStarted { get; protected set; }
    public bool isCanceled { get; private set; }
    public bool isCompleted { get; protected set; }
    public bool isCompletedSuccessfully { get; protected set; }
    public bool isFaulted { get; protected set; }

    public string Url => (task.serverDomains.Length > 0 ? task.serverDomains[domainIndex] : "") + task.address;

    public bool HasNextDomain => domainIndex + 1 < task.serverDomains.Length;

    long byteCount;
    EErrorCode? answer;

    public abstract IEnumerator SendRequest();

    /// <summary>Stops the running transfer. A partial file is kept if the downloader can resume it.</summary>
    protected abstract void Abort();

    public void UseNextDomain()
    {
        isFaulted = isStarted = isCanceled = isCompleted = isCompletedSuccessfully = false;
        domainIndex++;
    }

    public void MarkFailed(EErrorCode code, Exception problem)
    {
        if (isFaulted)
        {
            system.LogInformation($"[Addressable]重复标记失败：{Url}，已存在失败原因：{failedException?.Message}，新失败原因为：{problem.Message}，请检查代码");
            return;
        }
        failedException = problem;
        // If one server has answered with an error, report that error, even if the next server can't be reached.
        if (code != EErrorCode.NetProblem)
            answer = code;
        errorCode = answer ?? code;
        isFaulted = true;
    }

    public void MarkCancel(EErrorCode code, Exception reason)
    {
        if (isCanceled || isCompleted)
            return;
        failedException = reason;
        errorCode = code;
        isCanceled = isCompleted = true;
        isCompletedSuccessfully = isFaulted = false;
        system.LogInformation($"[Addressable]{(isStarted ? "下载过程中" : "等待队列中")}被取消：{Url}，原因是：{reason}");
        Abort();
    }

    protected void Begin()
    {
        isStarted = true;
        errorCode = EErrorCode.None;
        failedException = null;
    }

    protected void End()
    {
        isCompletedSuccessfully = !isFaulted && !isCanceled;
        isCompleted = true;
    }

    protected bool HasSpaceFor(long bytes)
    {
        if (bytes < 1 || AddressableHelper.RequireSpace(bytes))
            return true;
        MarkFailed(EErrorCode.DiskFull, new IOException(Constants.DISK_FULL));
        return false;
    }
}
