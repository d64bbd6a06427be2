using System.Collections.Concurrent;
using System.Net;

namespace Casolet.Services.Events;

/// <summary>Counts in memory who asks how often; nobody's address is kept longer than a minute.</summary>
sealed class Callers(int mostInAMinute)
{
    readonly ConcurrentDictionary<IPAddress, int> counts = [];
    long minute;

    public bool IsTooMuch(IPAddress? address)
    {
        var now = Environment.TickCount64 / 60_000;
        if (Interlocked.Exchange(ref minute, now) != now)
            counts.Clear();
        return address != null && counts.AddOrUpdate(address, 1, static (_, count) => count + 1) > mostInAMinute;
    }
}
