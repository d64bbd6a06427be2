using System.Security.Cryptography;
using Casolet.Platform;

namespace Casolet.Community;

/// <summary>
/// The community server that the game uses, and the player's identity on it. Each server gets its own random key, from which the player's name is
/// derived, so that nobody can link the player to another server or to the device.
/// </summary>
public static class CommunityAccount
{
    const string MediaPathPrefix = "/media/", NameSettingPrefix = "CommunityName:", KeySettingPrefix = "CommunityKey:";
    const int MaxImageBytes = CommunityContract.MaxImageBytes;

    /// <summary>Base URL of the server, without a slash at the end. By default, a local server that runs alongside the game.</summary>
    public static string Server => NetworkSettings.Instance.communityUrl is { Length: > 0 } named ? named : Companion.Address;

    /// <summary>The player's public name on this server.</summary>
    public static string Name => GetOrCreateSetting(
        NameSettingPrefix, CommunityContract.NameLength, static () => CommunityContract.DeriveName(CommunityContract.HashKey(Key)));

    /// <summary>The player's secret key, which allows changes to the player's home. Sent to <see cref="Server"/> only, and never logged.</summary>
    public static string Key => GetOrCreateSetting(
        KeySettingPrefix, CommunityContract.KeyLength, static () => RandomNumberGenerator.GetHexString(CommunityContract.KeyLength, lowercase: true));

    /// <summary>Whether <see cref="Server"/> is the server that the game used last.</summary>
    public static bool IsServerUnchanged => IsCurrentServer(KeyValueSettings.Get("CommunityHome", ""));

    public static void RememberServer() => KeyValueSettings.Set("CommunityHome", Server);

    /// <summary>Whether the address belongs to the current server, even if it is spelled differently.</summary>
    public static bool IsCurrentServer(string address) => address == Server
        || Uri.TryCreate(address, UriKind.Absolute, out var there) && Uri.TryCreate(Server, UriKind.Absolute, out var here)
        && (there.Scheme, there.IdnHost, there.Port, there.PathAndQuery) == (here.Scheme, here.IdnHost, here.Port, here.PathAndQuery);

    /// <summary>
    /// Creates a request for a file on the community server. Redirects to other servers are not followed. Null if the path is invalid.
    /// </summary>
    /// <param name="path">Path as the server sends it, without scheme and host.</param>
    public static WebRequest? CreateMediaRequest(string path, double timeout, int maxBytes) =>
        IsMediaPath(path) ? WebRequest.Get(Server + path, timeout).Guarded(maxBytes) : null;

    public static WebRequest? CreateImageRequest(string path, double timeout) =>
        IsMediaPath(path)
            ? WebRequest.GetPicture(Server + path, timeout)
                .Guarded(MaxImageBytes, new(CommunityContract.MaxImageWidth, CommunityContract.MaxImageHeight))
            : null;

    /// <summary>Whether the path is "/media/" followed by a hash, without any character that could lead to another folder.</summary>
    internal static bool IsMediaPath(string path) =>
        path.StartsWith(MediaPathPrefix, StringComparison.Ordinal) && path.Length > MediaPathPrefix.Length
        && path.AsSpan(MediaPathPrefix.Length).IndexOfAnyExceptInRange('0', 'z') < 0
        && path.AsSpan(MediaPathPrefix.Length).IndexOfAny(":;<=>?@[\\]^_`") < 0;

    // The server's address as it was saved. Upper and lower case can differ from Server.
    static string SavedServerAddress => HasSavedName(Server) ? Server : KeyValueSettings.GetKeysWithPrefix(NameSettingPrefix)
        .Select(static key => key[NameSettingPrefix.Length..])
        .FirstOrDefault(static address => HasSavedName(address) && IsCurrentServer(address)) ?? Server;

    static bool HasSavedName(string address) => KeyValueSettings.Get(NameSettingPrefix + address, "").Length == CommunityContract.NameLength;

    static string GetOrCreateSetting(string prefix, int length, Func<string> create)
    {
        var setting = prefix + SavedServerAddress;
        if (KeyValueSettings.Get(setting, "") is { } known && known.Length == length)
            return known;
        var made = create();
        KeyValueSettings.Set(setting, made);
        return made;
    }
}
