using Casolet.Community;

namespace Casolet.Services.Community;

/// <summary>
/// Receives uploads. They are written to disk first, so that only a few at a time are in memory. Each caller can only send a limited number of bytes
/// per day. The limit applies to the bytes that have arrived, because the announced length can be false.
/// </summary>
sealed class UploadReceiver(long maxBytesPerDay)
{
    const int MaxConcurrentUploads = 2;

    /// <summary>
    /// Maximum disk space for all unfinished uploads together. There can be many, because an upload can take hours on a slow connection.
    /// </summary>
    const long MaxTemporaryBytes = 256 << 20;

    // The game cancels an upload after the same time without progress.
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(CommunityContract.UploadTimeoutSeconds);

    readonly Callers senders = new(maxBytesPerDay, TimeSpan.FromDays(1));
    readonly TransferLimiter unfinished = new(MaxTemporaryBytes);
    readonly SemaphoreSlim storeSlots = new(MaxConcurrentUploads);

    /// <summary>Receives an upload.</summary>
    /// <param name="store">Processes the complete upload and returns an HTTP status.</param>
    /// <returns>The HTTP status of the response.</returns>
    public async Task<int> Take(HttpContext context, Func<FileStream, Task<int>> store)
    {
        var file = Path.Combine(Path.GetTempPath(), $"casolet-{Guid.NewGuid()}");
        await using var text = new FileStream(file, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.None, 0, FileOptions.DeleteOnClose);
        // Delete the open file now. It stays usable until it is closed, and a crash can't leave it behind. Windows deletes it automatically.
        if (!OperatingSystem.IsWindows())
            File.Delete(text.Name);
        using var transfer = unfinished.Add(context, context.Request.ContentLength ?? 0);
        if (!await Receive(context, text))
            return StatusCodes.Status429TooManyRequests;
        if (!await storeSlots.WaitAsync(timeout, context.RequestAborted))
            return StatusCodes.Status503ServiceUnavailable;
        try
        {
            text.Position = 0;
            return await store(text);
        }
        finally
        {
            storeSlots.Release();
        }
    }

    async Task<bool> Receive(HttpContext context, FileStream text)
    {
        // Abort the upload if no more data arrives.
        using var end = new CancellationTokenSource(timeout);
        await using var late = end.Token.Register(context.Abort);
        var buffer = new byte[1 << 16];
        for (int count; (count = await context.Request.Body.ReadAsync(buffer)) > 0; text.Write(buffer, 0, count))
        {
            if (senders.ExceedsLimit(context.Connection.RemoteIpAddress, count))
                return false;
            end.CancelAfter(timeout);
        }
        return true;
    }
}
