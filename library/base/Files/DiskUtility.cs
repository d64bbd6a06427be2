namespace Casolet.Base;

/// <summary>Checks the free disk space in the game's data folder. Sizes are in megabytes.</summary>
public static class DiskUtility
{
    const int _MB = 1 << 20;

    public static float MinimumSpace { get; set; } = 300;

    /// <summary>Simulated free disk space in megabytes, for developers and tests. Null to use the real free space.</summary>
    public static int? SimulationAvailableSpace { get; set; }

    public static int Check() =>
        SimulationAvailableSpace ?? (int)Math.Min(new DriveInfo(GetCheckPath()).AvailableFreeSpace / _MB, int.MaxValue);

    public static string GetCheckPath() => Application.PersistentDataPath;

    public static int CheckAvailableSpace() => Check();

    public static int GetAvailableSpace() => Check();

    public static bool IsDiskEnough() => MinimumSpace < Check();

    public static bool IsDiskEnough(long byteCount) => Math.Max((float)byteCount / _MB, MinimumSpace) < Check();
}
