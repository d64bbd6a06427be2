using System.Collections;
using System.Net;
using System.Net.Http.Headers;
using WebClient = Casolet.Engine.WebClient;
using WebRequest = Casolet.Engine.WebRequest;

namespace Casolet.Assets;

/// <summary>Downloads a file to the disk on a background thread. Resumes partial downloads.</summary>
sealed class HttpRequestDownloader(DownloaderSystem system, FileRequest task) : Downloader(system, task)
{
    const int READ_BUFFER_COUNT = 4096;

    readonly string tempFileSavePath = task.localPath + ".vt";
    CancellationTokenSource? cancelSource;

    public override IEnumerator SendRequest()
    {
        Begin();
        cancelSource = new CancellationTokenSource();
        var transfer = Prepare() ? Task.Run(() => Transfer(cancelSource.Token)) : Task.CompletedTask;
        while (!transfer.IsCompleted)
        {
            if (task.totalByteCount > 0)
                task.Progress(downloadedByteCount);
            yield return null;
        }
        cancelSource = null;
        End();
    }

    protected override void Abort() => cancelSource?.Cancel();

    bool Prepare()
    {
        try
        {
            var part = new FileInfo(tempFileSavePath);
            downloadedByteCount = part.Exists ? part.Length : 0;
            // A partial file can only be resumed if the total size is known and not exceeded.
            if (task.totalByteCount < 1 || downloadedByteCount > task.totalByteCount)
            {
                FileRetry.Do(() => File.Delete(tempFileSavePath));
                downloadedByteCount = 0;
            }
            if (downloadedByteCount == 0)
                FileRetry.Do(() => File.Delete(task.localPath));
            return HasSpaceFor(task.totalByteCount - downloadedByteCount);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            MarkFailed(EErrorCode.NetProblem, problem);
            return false;
        }
    }

    async Task Transfer(CancellationToken cancel)
    {
        var reported = downloadedByteCount;
        try
        {
            using var speed = new System.Threading.Timer(_ => ReportSpeed(), null, 1000, 1000);
            var isResumed = downloadedByteCount > 0;
            // The file from an earlier attempt can already be complete.
            if (!isResumed || downloadedByteCount != task.totalByteCount)
                await Receive(cancel);
            if (isResumed && downloadedByteCount >= task.totalByteCount && !HasCorrectChecksum())
            {
                // The part from the earlier attempt may be wrong, or the server may have sent another part, so download the whole file again.
                downloadedByteCount = 0;
                await Receive(cancel);
            }
            Install();
        }
        catch (Exception problem)
        {
            if (!isCanceled)
                Fail(problem);
        }
        finally
        {
            ReportSpeed();
        }

        void ReportSpeed()
        {
            var now = downloadedByteCount;
            // If the download has started over, the difference is negative.
            system.SendEvent(new DownloadEvents.SpeedUpdateEvent(Math.Max(now - Interlocked.Exchange(ref reported, now), 0)));
        }
    }

    async Task Receive(CancellationToken cancel)
    {
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        timeout.CancelAfter(WebRequest.ToTimeout(Constants.Timeout));
        using var request = new HttpRequestMessage(HttpMethod.Get, Url);
        request.Headers.Range = new RangeHeaderValue(downloadedByteCount, null);
        using var response = await WebClient.Send(request, timeout.Token);
        if (!response.IsSuccessStatusCode)
            throw new HttpRequestException($"{(int)response.StatusCode} ({response.ReasonPhrase})", null, response.StatusCode);
        // Bundles may arrive slowly. The manifest, whose size is unknown, is small, so it must be complete within the timeout.
        if (task.totalByteCount > 0)
            timeout.CancelAfter(Timeout.InfiniteTimeSpan);
        // Servers may ignore the range header. Any status other than 206 means that the response contains the whole file.
        if (response.StatusCode != HttpStatusCode.PartialContent)
            downloadedByteCount = 0;
        await using var file = FileRetry.Do(() => new FileStream(tempFileSavePath,
            downloadedByteCount == 0 ? FileMode.Create : FileMode.Append, FileAccess.Write, FileShare.None, READ_BUFFER_COUNT));
        await using var body = await response.Content.ReadAsStreamAsync(cancel);
        var buffer = new byte[READ_BUFFER_COUNT];
        for (int count; downloadedByteCount <= task.MaxBytes && (count = await body.ReadAsync(buffer, timeout.Token)) > 0;)
        {
            var share = (double)Constants.Setting!.maxDownloadBytePerSecond / Math.Max(system.DownloadingTaskCount, 1);
            var delay = share > 0 ? (int)(1000 / share * count) : 0;
            if (delay > 0)
                await Task.Delay(delay, cancel);
            await file.WriteAsync(buffer.AsMemory(0, count), cancel);
            downloadedByteCount += count;
        }
    }

    void Install()
    {
        if (downloadedByteCount > task.MaxBytes || downloadedByteCount < task.totalByteCount)
            throw new InvalidDataException($"{downloadedByteCount} of {task.MaxBytes} bytes were received");
        if (!HasCorrectChecksum())
            throw new InvalidDataException($"the file's checksum isn't {task.Crc}");
        AtomicFile.Install(tempFileSavePath, task.localPath);
    }

    bool HasCorrectChecksum() => task.Crc == null || AssetBundle.CalculateChecksum(tempFileSavePath) == task.Crc;

    void Fail(Exception problem)
    {
        var status = (problem as HttpRequestException)?.StatusCode;
        if (status == HttpStatusCode.RequestedRangeNotSatisfiable)
        {
            system.LogError($"[Addressable]产生416错误：{Url}");
            FileRetry.DoOnce(() => File.Delete(tempFileSavePath),
                fault => system.LogError($"[Addressable]416错误需要删除文件：{tempFileSavePath}，但删除失败，错误为：{fault}"));
        }
        // NetProblem makes the launch retry. That is pointless if a server responds but doesn't have the file.
        var code = status == null ? EErrorCode.NetProblem : EErrorCode.FileLost;
        MarkFailed(problem is InvalidDataException ? EErrorCode.FileCorrupt : code, problem);
    }
}
