using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Casolet.Base;

public static class NetWorkUtils
{
    public enum ADDRESSFAM { IPv4, IPv6 }

    /// <summary>Returns the device's last IP address of this type. Empty if there is none, null if the device doesn't support IPv6.</summary>
    public static string? GetIP(ADDRESSFAM Addfam)
    {
        if (Addfam == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;
        var family = Addfam == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        return NetworkInterface.GetAllNetworkInterfaces().SelectMany(static card => card.GetIPProperties().UnicastAddresses)
            .LastOrDefault(address => address.Address.AddressFamily == family)?.Address.ToString() ?? "";
    }
}
