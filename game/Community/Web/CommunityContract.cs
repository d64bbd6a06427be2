using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Casolet.Community;

/// <summary>
/// What the game and the server of a town agree on; both compile this folder. An upload is answered with status 200 once all of it is stored.
/// Else nothing has changed: 400 for what the game could not have sent, 403 for another's name, 429 for too many, 503 for "come again".
/// </summary>
public static class CommunityContract
{
    /// <summary>
    /// With every request but those for "/media/": the player's key for this town, 64 hexadecimal digits drawn by chance. The first upload binds
    /// the player's name to it. Whoever has the key can change the home: it goes to this server alone.
    /// </summary>
    public const string KeyHeader = "Community-Key";

    public const int NameLength = 32, KeyLength = 64;

    /// <summary>All that a town keeps of a key.</summary>
    public static byte[] HashOf(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    /// <summary>
    /// What the player with this key is called. Everybody may know it, and nobody else can take it, not even in a town that has forgotten the player.
    /// </summary>
    public static string NameOf(byte[] keyHash) => Convert.ToHexString(keyHash)[..NameLength];

    /// <summary>Earlier versions drew names by chance, without capitals: a town gives such a one to whoever comes first.</summary>
    public static bool CanTake(string name, byte[] keyHash) => name == NameOf(keyHash) || !name.Any(char.IsAsciiLetterUpper);

    /// <summary>Lists name all players before the first neighbour.</summary>
    public static bool IsNeighbour(string? name) => name?.StartsWith("neighbour-", StringComparison.Ordinal) == true;

    /// <summary>A longer list isn't given, whatever is asked.</summary>
    public const int MostPosts = 100;

    public const int MostRooms = 6, MostRoomBytes = 256 << 10, MostOutfitBytes = 64 << 10;

    public const int MostPictureBytes = 2 << 20, MostPictureWidth = 1080, MostPictureHeight = 2400;

    /// <summary>Of 4096 pixels each way, with what says where its parts lie.</summary>
    public const int MostAtlasBytes = (16 << 20) + 8, MostAtlasLayoutBytes = 256 << 10;

    /// <summary>Of a whole upload.</summary>
    public const int MostUploadBytes = 26 << 20;

    // With null instead of a text it isn't one of these records. Nothing of it comes into a web page, so Base64 stays as it is.
    static readonly JsonSerializerOptions strict = new() { RespectNullableAnnotations = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, strict);

    /// <exception cref="JsonException">It isn't such a record.</exception>
    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, strict) ?? throw new JsonException($"null is no {typeof(T).Name}");

    /// <exception cref="JsonException">It isn't such a record.</exception>
    public static T Read<T>(ReadOnlySpan<byte> text) =>
        JsonSerializer.Deserialize<T>(text, strict) ?? throw new JsonException($"null is no {typeof(T).Name}");
}
