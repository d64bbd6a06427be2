using System.Security.Cryptography;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Community;

/// <summary>
/// The town that the player lives in: its server, and who the player is there. For each town a key of its own is drawn by chance, and the
/// name follows from it: nothing leads from one town to the other, nor to the device.
/// </summary>
public static class TownAddress
{
    const string Media = "/media/", NameSetting = "CommunityName:", KeySetting = "CommunityKey:";
    const int MostPictureBytes = CommunityContract.MostPictureBytes;

    /// <summary>Without a slash at its end. None in the settings is the server beside the game.</summary>
    public static string Server => NetworkSettings.Instance.communityUrl is { Length: > 0 } named ? named : Companion.Address;

    /// <summary>What the player is called here. Everybody may know it.</summary>
    public static string Name => Remembered(
        NameSetting, CommunityContract.NameLength, static () => CommunityContract.NameOf(CommunityContract.HashOf(Key)));

    /// <summary>Whoever has it can change the home. It is sent to <see cref="Server"/> alone, and never logged.</summary>
    public static string Key => Remembered(
        KeySetting, CommunityContract.KeyLength, static () => RandomNumberGenerator.GetHexString(CommunityContract.KeyLength, lowercase: true));

    /// <summary>Whether this is where the player was seen last.</summary>
    public static bool IsKnown => IsHere(KeyValueSettings.Get("CommunityHome", ""));

    public static void SettleDown() => KeyValueSettings.Set("CommunityHome", Server);

    /// <summary>Whether it's the address of this town, however it is spelled.</summary>
    public static bool IsHere(string address) => address == Server
        || Uri.TryCreate(address, UriKind.Absolute, out var there) && Uri.TryCreate(Server, UriKind.Absolute, out var here)
        && (there.Scheme, there.IdnHost, there.Port, there.PathAndQuery) == (here.Scheme, here.IdnHost, here.Port, here.PathAndQuery);

    /// <summary>A request that goes to the town's server and nowhere else, however it answers. Null for the address of anybody else.</summary>
    /// <param name="path">As the server writes addresses: without scheme and host.</param>
    public static WebRequest? GetMedia(string path, double timeout, int mostBytes) =>
        IsMedia(path) ? WebRequest.Get(Server + path, timeout).Guarded(mostBytes) : null;

    public static WebRequest? GetPicture(string path, double timeout) =>
        IsMedia(path)
            ? WebRequest.GetPicture(Server + path, timeout)
                .Guarded(MostPictureBytes, new(CommunityContract.MostPictureWidth, CommunityContract.MostPictureHeight))
            : null;

    /// <summary>The hash of what lies there, and nothing that could lead out of the folder.</summary>
    internal static bool IsMedia(string path) =>
        path.StartsWith(Media, StringComparison.Ordinal) && path.Length > Media.Length
        && path.AsSpan(Media.Length).IndexOfAnyExceptInRange('0', 'z') < 0
        && path.AsSpan(Media.Length).IndexOfAny(":;<=>?@[\\]^_`") < 0;

    // The address as it was spelled when the player moved in.
    static string Spelling => IsNamed(Server) ? Server : KeyValueSettings.KeysFrom(NameSetting)
        .Select(static key => key[NameSetting.Length..])
        .FirstOrDefault(static address => IsNamed(address) && IsHere(address)) ?? Server;

    static bool IsNamed(string address) => KeyValueSettings.Get(NameSetting + address, "").Length == CommunityContract.NameLength;

    static string Remembered(string what, int digits, Func<string> make)
    {
        var setting = what + Spelling;
        if (KeyValueSettings.Get(setting, "") is { } known && known.Length == digits)
            return known;
        var made = make();
        KeyValueSettings.Set(setting, made);
        return made;
    }
}
