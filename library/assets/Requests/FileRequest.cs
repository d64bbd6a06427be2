using System.Collections;
using Casolet.Engine;

namespace Casolet.Assets;

/// <summary>One file that must come from the package or a server. Everybody who needs the file shares the request.</summary>
public abstract class FileRequest(AddressableSystem system, string fileName, string localPath) : IWaitable
{
    public AddressableSystem system { get; } = system;
    public string fileName { get; } = fileName;

    /// <summary>Where the file must lie in the end.</summary>
    public string localPath { get; } = localPath;

    public HashSet<FilesRequests> mainRequests { get; } = [];

    /// <summary>The file's path below a server's address.</summary>
    public string address { get; protected init; } = "";

    public string[] serverDomains { get; private set; } = [];
    public Downloader? downloader { get; internal set; }
    public Routine? downloadStepwork { get; internal set; }
    public long loadedByteCount { get; protected set; }
    public long totalByteCount { get; protected init; } = -1;

    /// <summary>The checksum of the whole file, where it is known.</summary>
    public virtual uint? Crc => null;

    /// <summary>No server may send more than it has announced, or than this where it has announced nothing.</summary>
    public long MostBytes => totalByteCount > 0 ? totalByteCount : MainManifest.MostBytes;

    /// <summary>Seconds that the player can be kept waiting for it at most; 0 as long as it goes on.</summary>
    public virtual int Patience => 0;

    public bool isCompleted { get; protected set; }
    public bool isCompletedSuccessfully { get; protected set; }
    public bool isFaulted { get; protected set; }
    public bool isCanceled { get; protected set; }
    public EErrorCode errorCode { get; protected set; }

    bool IWaitable.IsDone => isCompleted;

    protected bool IsOver => isFaulted || isCanceled || isCompleted;

    /// <summary>Gets the file. A download may go on after the routine has ended.</summary>
    public abstract IEnumerator SendRequest();

    public abstract void OnDownloadSucceed();

    public abstract void OnDownloadFailed(EErrorCode code);

    protected abstract string FailureText(EErrorCode code);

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
        system.LogInformation(FailureText(code));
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

    /// <summary>Finds out where to download from, asking the update service if need be, and queues the download.</summary>
    protected IEnumerator CheckDomainAndNetworkThenCreateDownloader()
    {
        if (Constants.Mode is not (EMode.PrivateServer or EMode.PublicServer))
            serverDomains = Constants.LocalDomains;
        else
        {
            if (Constants.RemoteDomains is null or [])
                yield return system.GetSystem<LaunchSystem>().HotUpdateServerRequest(static reply => reply.UseServers());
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
