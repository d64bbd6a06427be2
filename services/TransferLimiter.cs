using System.Net;

namespace Casolet.Services;

/// <summary>
/// Limits the memory or disk space for all unfinished transfers. If they exceed the limit, aborts the largest transfer of the caller who uses the
/// most space. So a caller with many slow transfers doesn't affect others.
/// </summary>
sealed class TransferLimiter(long maxBytes)
{
    readonly List<Transfer> transfers = [];

    /// <summary>Adds a transfer. Dispose the returned object when the transfer ends.</summary>
    /// <param name="bytes">The memory or disk space that the transfer uses.</param>
    public IDisposable Add(HttpContext context, long bytes)
    {
        var added = new Transfer(this, context, Callers.GetNetworkAddress(context.Connection.RemoteIpAddress ?? IPAddress.None), bytes);
        lock (transfers)
        {
            transfers.Add(added);
            while (transfers.Sum(static transfer => transfer.Bytes) > maxBytes)
            {
                var largest = transfers.GroupBy(static transfer => transfer.Caller)
                    .MaxBy(static caller => caller.Sum(static transfer => transfer.Bytes))!.MaxBy(static transfer => transfer.Bytes)!;
                transfers.Remove(largest);
                largest.Context.Abort();
            }
        }
        return added;
    }

    sealed class Transfer(TransferLimiter limiter, HttpContext context, IPAddress caller, long bytes) : IDisposable
    {
        public HttpContext Context => context;

        public IPAddress Caller => caller;

        public long Bytes => bytes;

        public void Dispose()
        {
            lock (limiter.transfers)
                limiter.transfers.Remove(this);
        }
    }
}
