using System.Diagnostics;

namespace Casolet.Services.Community;

/// <summary>
/// Uploads on their way in: they lie on the disk until it is their turn, and only a few at a time are held in memory. What has arrived counts,
/// not what is announced, so nobody has more than a share of the disk.
/// </summary>
/// <param name="share">Bytes that one caller may send in a day.</param>
sealed class Arrivals(long share)
{
    const int AtATime = 2;

    /// <summary>So long the game waits for an answer.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(15);

    readonly Callers senders = new(share, TimeSpan.FromDays(1));
    readonly SemaphoreSlim turns = new(AtATime);

    /// <param name="store">Gets the whole text, and answers with a status.</param>
    /// <returns>The status to answer with.</returns>
    public async Task<int> Take(HttpContext context, Func<FileStream, Task<int>> store)
    {
        var began = Stopwatch.StartNew();
        var file = Path.Combine(Path.GetTempPath(), $"casolet-{Guid.NewGuid()}");
        await using var text = new FileStream(file, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.None, 0, FileOptions.DeleteOnClose);
        // So nothing is left of it, however this program ends. Windows sees to that by itself.
        if (!OperatingSystem.IsWindows())
            File.Delete(text.Name);
        if (!await Receive(context, text))
            return StatusCodes.Status429TooManyRequests;
        var left = patience - began.Elapsed;
        if (left < TimeSpan.Zero || !await turns.WaitAsync(left))
            return StatusCodes.Status503ServiceUnavailable;
        try
        {
            text.Position = 0;
            return await store(text);
        }
        finally
        {
            turns.Release();
        }
    }

    async Task<bool> Receive(HttpContext context, FileStream text)
    {
        // Nobody waits for the answer to what comes later.
        using var end = new CancellationTokenSource(patience);
        await using var late = end.Token.Register(context.Abort);
        var buffer = new byte[1 << 16];
        for (int count; (count = await context.Request.Body.ReadAsync(buffer)) > 0; text.Write(buffer, 0, count))
            if (senders.IsTooMuch(context.Connection.RemoteIpAddress, count))
                return false;
        return true;
    }
}
