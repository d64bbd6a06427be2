namespace Casolet.Assets;

/// <summary>How a request, or the launch, ended.</summary>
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
