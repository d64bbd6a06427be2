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
    /// the player's name, 32 such digits, to it. Whoever has the key can change the home: it goes to this server alone.
    /// </summary>
    public const string KeyHeader = "Community-Key";

    public const int NameLength = 32, KeyLength = 64;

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
    public static T Read<T>(ReadOnlySpan<byte> text) => JsonSerializer.Deserialize<T>(text, strict) ?? throw new JsonException($"null is no {typeof(T).Name}");
}
