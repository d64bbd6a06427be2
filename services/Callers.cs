using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Casolet.Services;

/// <summary>
/// Limits how many requests or bytes each caller can send in a period. IP addresses are only stored in memory, and deleted after each period.
/// </summary>
sealed class Callers(long limit, TimeSpan period)
{
    /// <summary>Length of the part of an IPv6 address that all devices of a household usually share. They count as one caller.</summary>
    const int Ipv6PrefixBytes = 8;

    readonly ConcurrentDictionary<IPAddress, long> counts = [];
    long current;

    public bool ExceedsLimit(IPAddress? address, long amount = 1)
    {
        var now = Environment.TickCount64 / (long)period.TotalMilliseconds;
        if (Interlocked.Exchange(ref current, now) != now)
            counts.Clear();
        return address != null
            && counts.AddOrUpdate(GetNetworkAddress(address), static (_, more) => more, static (_, count, more) => count + more, amount) > limit;
    }

    /// <summary>Returns the same address for all devices that count as one caller.</summary>
    public static IPAddress GetNetworkAddress(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6
            ? new([.. address.GetAddressBytes()[..Ipv6PrefixBytes], .. new byte[Ipv6PrefixBytes]])
            : address;
    }
}
