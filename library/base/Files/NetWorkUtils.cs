using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Casolet.Base;

public static class NetWorkUtils
{
    public enum ADDRESSFAM { IPv4, IPv6 }

    /// <summary>The device's last address of the kind; empty when it has none, null where the kind is unknown.</summary>
    public static string? GetIP(ADDRESSFAM Addfam)
    {
        if (Addfam == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;
        var family = Addfam == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        return NetworkInterface.GetAllNetworkInterfaces().SelectMany(static card => card.GetIPProperties().UnicastAddresses)
            .LastOrDefault(address => address.Address.AddressFamily == family)?.Address.ToString() ?? "";
    }
}
