using System.Collections;
using System.IO.Hashing;

namespace Casolet.Assets;

/// <summary>Gets files from a local folder instead of a server. Can't resume interrupted transfers.</summary>
sealed class KilnWebRequestDownloader(DownloaderSystem system, FileRequest task) : Downloader(system, task)
{
    WebRequest? request;

    public override IEnumerator SendRequest()
    {
        Begin();
        if (HasSpaceFor(task.totalByteCount))
            yield return Fetch();
        End();
    }

    protected override void Abort() => request?.Abort();

    IEnumerator Fetch()
    {
        using var sent = request = WebRequest.Get(Url);
        sent.Send();
        var second = 0f;
        var received = 0L;
        while (!sent.IsDone && !isCanceled)
        {
            var count = sent.ReceivedBytes;
            second += Clock.UnscaledDelta;
            received += count - downloadedByteCount;
            downloadedByteCount = count;
            if (second >= 1)
            {
                system.SendEvent(new DownloadEvents.SpeedUpdateEvent(received));
                (second, received) = (0, 0);
            }
            yield return null;
            if (task.totalByteCount >= 0)
                task.Progress(downloadedByteCount);
        }
        request = null;
        if (isCanceled)
            yield break;
        if (!sent.IsSuccess)
            MarkFailed(sent.Status > 0 ? EErrorCode.FileLost : EErrorCode.NetProblem, new IOException($"{sent.Status} ({sent.Error})"));
        else if (task.totalByteCount > 0 && sent.Bytes.Length != task.totalByteCount)
            MarkFailed(EErrorCode.FileCorrupt, new InvalidDataException($"{sent.Bytes.Length} of {task.totalByteCount} bytes were received"));
        else if (task.Crc is { } crc && Crc32.HashToUInt32(sent.Bytes) != crc)
            MarkFailed(EErrorCode.FileCorrupt, new InvalidDataException($"the file's checksum isn't {crc}"));
        else
            FileRetry.DoOnce(() => AtomicFile.Write(task.localPath, sent.Bytes), problem => MarkFailed(EErrorCode.NetProblem, problem));
    }
}
