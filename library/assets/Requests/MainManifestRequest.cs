using System.Collections;
using Casolet.Base;

namespace Casolet.Assets;

/// <summary>Reads the list of asset bundles from the installed game, or downloads it from the server.</summary>
public sealed class MainManifestRequest : FileRequest
{
    const long MinFreeBytes = 10 * Constants.MB;

    readonly string? packUrl;

    /// <summary>Creates a request that reads the manifest that was installed with the game.</summary>
    public MainManifestRequest(AddressableSystem system, string packUrl)
        : base(system, Constants.MAIN_MANIFEST_NAME, MainManifest.GetMainManifestSavePath()) => this.packUrl = packUrl;

    /// <summary>Creates a request that downloads a manifest from the server.</summary>
    public MainManifestRequest(AddressableSystem system, string fileName, string localPath, string address)
        : base(system, fileName, localPath) => this.address = address;

    public MainManifest? result { get; private set; }

    public override IEnumerator SendRequest() => packUrl == null ? CheckDomainAndNetworkThenCreateDownloader() : ReadPackagedManifest(packUrl);

    public override void OnDownloadSucceed()
    {
        try
        {
            // Only load the new manifest into memory. It replaces the saved manifest later, if the update succeeds.
            result = MainManifest.Read(FileRetry.Do(() => ZipHelper.ReadFile(localPath, Constants.MAIN_MANIFEST_NAME, MainManifest.MaxBytes)));
            FileRetry.Do(() => File.Delete(localPath));
            system.LogInformation($"[Addressable]加载服务器资源清单文件成功：{localPath}");
        }
        catch (Exception problem)
        {
            system.LogError($"[Addressable]加载服务器资源清单文件失败：{localPath}，错误为：{problem}");
            OnDownloadFailed(EErrorCode.NetProblem);
            return;
        }
        Succeed();
    }

    public override void OnDownloadFailed(EErrorCode code)
    {
        system.LogInformation($"[Addressable]下载服务器资源清单文件失败：{downloader?.Url} -> {localPath}");
        End(code, faulted: true);
    }

    protected override string GetFailureText(EErrorCode code) => $"[Addressable]加载清单文件失败，{code}";

    IEnumerator ReadPackagedManifest(string url)
    {
        if (!AddressableHelper.RequireSpace(MinFreeBytes))
        {
            Failed(EErrorCode.DiskFull);
            yield break;
        }
        system.LogInformation($"[Addressable][Android]开始从安装包加载资源清单：{url}");
        using var request = WebRequest.Get(url);
        yield return request.Send();
        if (!request.IsSuccess)
        {
            system.LogInformation($"[Addressable][Android]从安装包加载资源清单失败：{url}，错误为：{request.Error}");
            Failed(EErrorCode.FileLost);
            yield break;
        }
        try
        {
            result = MainManifest.Read(request.Bytes);
        }
        catch (Exception problem)
        {
            system.LogInformation($"[Addressable][Android]从安装包加载资源清单失败：{url}，错误为：{problem}");
            Failed(EErrorCode.FileLost);
            yield break;
        }
        system.LogInformation($"[Addressable][Android]从安装包加载资源清单成功：{url}");
        Succeed();
    }
}
