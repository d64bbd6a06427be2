using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Casolet.Community;

/// <summary>
/// Rules and limits for the game and the community server, which both compile this file. The server answers an upload with
/// status 200 and an empty body after it has stored all data. With any other status, nothing has changed: 400 for invalid
/// data, 403 if the name belongs to another player, 429 for too many requests, 503 for a temporary error.
/// </summary>
public static class CommunityContract
{
    /// <summary>
    /// Header with the player's key for this server: 64 random hexadecimal digits. Part of every request except those for "/media/". The first
    /// upload binds the player's name to the key. Whoever has the key can change the player's home, so it must not be sent to any other server.
    /// </summary>
    public const string KeyHeader = "Community-Key";

    public const int NameLength = 32, KeyLength = 64;

    /// <summary>The server stores this hash instead of the key.</summary>
    public static byte[] HashKey(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    /// <summary>Returns a player's public name, which is derived from the player's secret key.</summary>
    public static string DeriveName(byte[] keyHash) => Convert.ToHexString(keyHash)[..NameLength];

    /// <summary>
    /// Whether the owner of this key can use the name. A name with upper-case letters is derived from a
    /// key, and only the owner of that key can use it.
    /// </summary>
    public static bool CanUseName(string name, byte[] keyHash) => name == DeriveName(keyHash) || !name.Any(char.IsAsciiLetterUpper);

    /// <summary>
    /// Whether the name belongs to a neighbour, who is a character of the game and not a real player. In
    /// the server's lists, neighbours come after all players.
    /// </summary>
    public static bool IsNeighbour(string? name) => name?.StartsWith("neighbour-", StringComparison.Ordinal) == true;

    /// <summary>Maximum length of a list that the server returns, whatever length is requested.</summary>
    public const int MaxPosts = 100;

    public const int MaxRooms = 6, MaxRoomBytes = 256 << 10, MaxOutfitBytes = 64 << 10;

    public const int MaxImageBytes = 2 << 20, MaxImageWidth = 1080, MaxImageHeight = 2400;

    /// <summary>Maximum sizes of an outfit's texture atlas (4096 × 4096 pixels) and of the file with the positions of the images in it.</summary>
    public const int MaxAtlasBytes = (16 << 20) + 8, MaxAtlasLayoutBytes = 256 << 10;

    /// <summary>Limit for the whole body of an upload.</summary>
    public const int MaxUploadBytes = 26 << 20;

    /// <summary>
    /// The game and the server cancel an upload if it makes no progress for this time, in seconds. Long enough for a connection with 8 kbit/s.
    /// </summary>
    public const int UploadTimeoutSeconds = 120;

    // The default encoder would write each "+" in Base64 texts as six characters.
    static readonly JsonSerializerOptions strict = new() { RespectNullableAnnotations = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, strict);

    /// <exception cref="JsonException">The text can't be converted to this type.</exception>
    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, strict) ?? throw new JsonException($"null isn't a {typeof(T).Name}");

    /// <exception cref="JsonException">The text can't be converted to this type.</exception>
    public static T Read<T>(ReadOnlySpan<byte> text) =>
        JsonSerializer.Deserialize<T>(text, strict) ?? throw new JsonException($"null isn't a {typeof(T).Name}");
}
