namespace Casolet.Assets;

public static class DownloadEvents
{
    public readonly record struct CreateEvent(FileRequest task);

    public readonly record struct StartedEvent(FileRequest task);

    public readonly record struct SucceedEvent(FileRequest task);

    public readonly record struct FailedEvent(FileRequest task);

    /// <summary>Sent about once a second, with the number of bytes received since the last event. Can be sent from any thread.</summary>
    public readonly record struct SpeedUpdateEvent(long downloadByteCountPerSecond);
}
