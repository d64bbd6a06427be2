namespace Casolet.State;

/// <summary>A backup of all saves, as returned by the server.</summary>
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

/// <summary>Raised when a backup was downloaded.</summary>
public readonly record struct ManagedModelDataFromServerEvent(ArchiveData data);

/// <summary>Raised when the player's saves were restored from a backup on the server.</summary>
public readonly record struct ManagedModelDataFromServerSetMemoryReadyEvent;

public readonly record struct ManagedModelDataFromServerSetMemoryErrorEvent(Exception exception);
