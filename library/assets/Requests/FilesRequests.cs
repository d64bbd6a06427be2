namespace Casolet.Assets;

/// <summary>Request for several files. Succeeds when all files are available. Fails as soon as one file fails.</summary>
public sealed class FilesRequests(AddressableSystem system, long totalByteCount) : IWaitable
{
    int succeedCount;

    public HashSet<FileRequest> subRequests { get; } = [];
    public long loadedByteCount { get; private set; }
    public long totalByteCount { get; } = totalByteCount;
    public bool isComplete { get; private set; }
    public bool isCompleteSuccessfully { get; private set; }
    public bool isFaulted { get; private set; }
    public EErrorCode errorCode { get; private set; }
    public FileRequest? failedSubRequest { get; private set; }

    bool IWaitable.IsDone => isComplete;

    internal void OnSubRequestSucceed()
    {
        if (++succeedCount != subRequests.Count || isFaulted)
            return;
        isComplete = isCompleteSuccessfully = true;
        system.SendEvent(new MultipleFilesLoadEvents.SucceedEvent(this));
    }

    internal void OnSubRequestFailed(FileRequest request)
    {
        if (isFaulted)
            return;
        failedSubRequest = request;
        errorCode = request.errorCode;
        isFaulted = isComplete = true;
        system.SendEvent(new MultipleFilesLoadEvents.FailedEvent(this));
    }

    internal void OnProgress()
    {
        loadedByteCount = subRequests.Sum(static request => request.loadedByteCount);
        system.SendEvent(new MultipleFilesLoadEvents.ProgressEvent(this));
    }
}

public static class MultipleFilesLoadEvents
{
    public readonly record struct SucceedEvent(FilesRequests task);

    public readonly record struct FailedEvent(FilesRequests task);

    public readonly record struct ProgressEvent(FilesRequests task);
}
