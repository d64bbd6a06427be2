using System.Net;

namespace Casolet.Services;

/// <summary>
/// Limits how much space all unfinished transfers need together. If they need more, the largest transfers of the caller who needs the most space are
/// aborted. So a caller with many slow transfers doesn't affect others.
/// </summary>
sealed class TransferLimiter(long maxBytes)
{
    readonly List<Transfer> transfers = [];

    /// <summary>Counts a transfer until the returned object is disposed.</summary>
    /// <param name="bytes">The space that the transfer needs until then.</param>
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
