using System.Collections;

namespace Casolet.Assets;

/// <summary>Request for a file that is packaged with the program or on a server. All callers that need the same file share one request.</summary>
public abstract class FileRequest(AddressableSystem system, string fileName, string localPath) : IWaitable
{
    public AddressableSystem system { get; } = system;
    public string fileName { get; } = fileName;

    /// <summary>Final path of the file on the disk.</summary>
    public string localPath { get; } = localPath;

    public HashSet<FilesRequests> mainRequests { get; } = [];

    /// <summary>Path of the file relative to the server's URL.</summary>
    public string address { get; protected init; } = "";

    public string[] serverDomains { get; private set; } = [];
    public Downloader? downloader { get; internal set; }
    public Routine? downloadStepwork { get; internal set; }
    public long loadedByteCount { get; protected set; }
    public long totalByteCount { get; protected init; } = -1;

    /// <summary>CRC-32 checksum of the file. Null if unknown.</summary>
    public virtual uint? Crc => null;

    /// <summary>Maximum number of bytes accepted from a server: the file's size, or a general limit if the size is unknown.</summary>
    public long MaxBytes => totalByteCount > 0 ? totalByteCount : MainManifest.MaxBytes;

    public bool isCompleted { get; protected set; }
    public bool isCompletedSuccessfully { get; protected set; }
    public bool isFaulted { get; protected set; }
    public bool isCanceled { get; protected set; }
    public EErrorCode errorCode { get; protected set; }

    bool IWaitable.IsDone => isCompleted;

    protected bool IsOver => isFaulted || isCanceled || isCompleted;

    /// <summary>Copies the file or starts its download. Doesn't wait for the end of the download.</summary>
    public abstract IEnumerator SendRequest();

    public abstract void OnDownloadSucceed();

    public abstract void OnDownloadFailed(EErrorCode code);

    protected abstract string GetFailureText(EErrorCode code);

    public void Succeed()
    {
        isFaulted = false;
        isCompleted = isCompletedSuccessfully = true;
        system.SendEvent(new RequestEvents.SucceedEvent(this));
    }

    public void Failed(EErrorCode code)
    {
        if (IsOver)
            return;
        system.LogInformation(GetFailureText(code));
        End(code, faulted: true);
    }

    public void Progress(long byteCount)
    {
        loadedByteCount = byteCount;
        system.SendEvent(new RequestEvents.ProgressEvent(this));
    }

    protected void End(EErrorCode code, bool faulted)
    {
        errorCode = code;
        isCompleted = true;
        isCompletedSuccessfully = false;
        isFaulted = faulted;
        isCanceled = !faulted;
        system.SendEvent(new RequestEvents.FailedEvent(this));
    }

    /// <summary>Determines the download servers, asks the update service for them if necessary, and queues the download.</summary>
    protected IEnumerator CheckDomainAndNetworkThenCreateDownloader()
    {
        if (Constants.Mode is not (EMode.PrivateServer or EMode.PublicServer))
            serverDomains = Constants.LocalDomains;
        else
        {
            if (Constants.RemoteDomains is null or [])
                yield return system.GetSystem<LaunchSystem>().HotUpdateServerRequest(static reply => reply.ApplyServerSettings());
            serverDomains = Constants.RemoteDomains ?? [];
        }
        if (serverDomains.Length > 0)
            system.SendEvent(new DownloadEvents.CreateEvent(this));
        else
            OnDownloadFailed(EErrorCode.NetProblem);
    }
}

public static class RequestEvents
{
    public readonly record struct SucceedEvent(FileRequest task);

    public readonly record struct FailedEvent(FileRequest task);

    public readonly record struct ProgressEvent(FileRequest task);
}
