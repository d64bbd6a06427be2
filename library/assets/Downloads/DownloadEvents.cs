namespace Casolet.Assets;

public static class DownloadEvents
{
    public readonly record struct CreateEvent(FileRequest task);

    public readonly record struct StartedEvent(FileRequest task);

    public readonly record struct SucceedEvent(FileRequest task);

    public readonly record struct FailedEvent(FileRequest task);

    /// <summary>Bytes that have just arrived. Comes from any thread.</summary>
    public readonly record struct SpeedUpdateEvent(long downloadByteCountPerSecond);
}
