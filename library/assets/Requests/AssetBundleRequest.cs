using System.Collections;

namespace Casolet.Assets;

/// <summary>Copies a packaged asset bundle to the data folder, or downloads it.</summary>
public sealed class AssetBundleRequest : FileRequest
{
    const int MaxCopyWaitMilliseconds = 8;

    readonly bool allowDownload;
    readonly bool belongsToProgram;
    bool isProgramDamaged;

    public AssetBundleRequest(AddressableSystem system, string fileName, MainManifest mainManifest, GroupManifest manifest, bool allowDownload)
        : base(system, fileName, AssetBundleUtility.GetSavePath(manifest))
    {
        this.allowDownload = allowDownload;
        belongsToProgram = manifest.embedded && mainManifest.resourceVersion == AddressableHelper.GetPackResourceVersion();
        this.manifest = manifest;
        packUrl = Constants.PackDomain + fileName;
        address = $"{Constants.FolderAddress}/{mainManifest.resourceVersion}/{fileName}";
        totalByteCount = manifest.size;
    }

    public GroupManifest manifest { get; }
    public string packUrl { get; }

    public override uint? Crc => manifest.crc;

    /// <summary>Whether the request has been queued in the asset system.</summary>
    public bool isStarted { get; internal set; }

    public override IEnumerator SendRequest()
    {
        if (!AssetBundleUtility.IsNeedRequest(manifest))
        {
            Progress(totalByteCount);
            Succeed();
            yield break;
        }
        system.LogInformation($"[Addressable]无法同步加载，开始异步请求AB包：{fileName}");
        if (totalByteCount > 0 && !AddressableHelper.RequireSpace(totalByteCount))
        {
            Failed(EErrorCode.DiskFull);
            yield break;
        }
        if (manifest.embedded)
        {
            yield return CopyFromPackage();
            if (isCompleted)
                yield break;
        }
        if (allowDownload)
            Coroutines.Run(CheckDomainAndNetworkThenCreateDownloader());
        else
            Failed(EErrorCode.FileLost);
    }

    public override void OnDownloadSucceed()
    {
        system.LogInformation($"[Addressable]下载AB包成功：{downloader?.Url} -> {localPath}");
        Progress(totalByteCount);
        Succeed();
    }

    public override void OnDownloadFailed(EErrorCode code)
    {
        if (IsOver)
            return;
        system.LogInformation($"[Addressable]下载AB包失败：{fileName}");
        End(isProgramDamaged && code != EErrorCode.DiskFull ? EErrorCode.FileCorrupt : code, faulted: false);
    }

    protected override string GetFailureText(EErrorCode code) => $"[Addressable]加载AB包失败：{fileName} {code}";

    IEnumerator CopyFromPackage()
    {
        var packaged = AssetBundleUtility.GetPackedPath(manifest);
        var copy = Task.Run(() =>
        {
            if (AssetBundle.CalculateChecksum(packaged) != manifest.crc)
                throw new InvalidDataException($"the checksum of {packaged} isn't {manifest.crc}");
            AtomicFile.Copy(packaged, localPath);
        });
        // Most copies take less than a frame, so wait briefly before yielding.
        while (Task.WaitAny([copy], MaxCopyWaitMilliseconds) < 0)
            yield return null;
        if (copy.IsCompletedSuccessfully)
        {
            system.LogInformation($"[Addressable][Android]转移AB包成功：{packUrl} -> {localPath}");
            Progress(totalByteCount);
            Succeed();
            yield break;
        }
        system.LogInformation($"[Addressable][Android]转移AB包失败：{packUrl} -> {localPath}，失败原因为：{copy.Exception?.InnerException}");
        // After other errors, for example if another program is using the file, the file may be intact.
        isProgramDamaged = belongsToProgram && copy.Exception?.InnerException is InvalidDataException or FileNotFoundException;
        if (!AddressableHelper.RequireSpace(totalByteCount))
            Failed(EErrorCode.DiskFull);
    }
}
