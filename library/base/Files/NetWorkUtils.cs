using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Casolet.Base;

public static class NetWorkUtils
{
    public enum ADDRESSFAM { IPv4, IPv6 }

    /// <summary>
    /// Returns the device's IP address, or the last one if it has several. Empty if it has none. Null for IPv6 if the device doesn't support it.
    /// </summary>
    public static string? GetIP(ADDRESSFAM Addfam)
    {
        if (Addfam == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;
        var family = Addfam == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        return NetworkInterface.GetAllNetworkInterfaces().SelectMany(static card => card.GetIPProperties().UnicastAddresses)
            .LastOrDefault(address => address.Address.AddressFamily == family)?.Address.ToString() ?? "";
    }
}
