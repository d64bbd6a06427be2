namespace Casolet.Assets;

/// <summary>Result of a file request or of the launch. None means success.</summary>
public enum EErrorCode
{
    None,
    AOTMetaDataLoadFailed,
    DHEPackedDataLoadFailed,
    DHEUpdateDataLoadFailed,
    DHEToAssemblyFailed,
    HotUpdateAssemblyLoadFailed,
    FileCorrupt,
    NetProblem,
    DiskFull,
    FileLost,
    Unknown,
}
