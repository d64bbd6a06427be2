namespace Casolet.State;

/// <summary>One archive, as the service returns it.</summary>
public sealed class ArchiveData
{
    public string progress { get; set; } = "";
    public string update_time { get; set; } = "";
    public DataType dataType { get; set; } = DataType.binary;
    public string device_id { get; set; } = "";
}

public enum ArchiveResponseCode
{
    None = 0,
    NetworkProblem = 1,
    ErrorParameters = 2,
    NotExistedGameId = 3,
    ServerError = 4,
    NotExistedArchive = 5,
    Succeed = 6,
    Failed = 7,
}

/// <summary>An archive has arrived.</summary>
public readonly record struct ManagedModelDataFromServerEvent(ArchiveData data);

/// <summary>An archive was unpacked.</summary>
public readonly record struct ManagedModelDataFromServerSetMemoryReadyEvent;

public readonly record struct ManagedModelDataFromServerSetMemoryErrorEvent(Exception exception);
