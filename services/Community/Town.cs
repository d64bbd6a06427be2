using System.Data.Common;
using System.IO.Compression;
using System.Security.Cryptography;
using Casolet.Community;

namespace Casolet.Services.Community;

/// <summary>
/// The players of a town, with the homes and outfits that they have uploaded. They are in a database that several servers can share.
/// </summary>
sealed class Town(TownDatabase database, TimeProvider clock)
{
    const string Neighbours = "neighbours";

    const int MaxUploadsPerHour = 30;

    /// <summary>
    /// Players prove with a key that a name is theirs. A banned name that nobody uses yet gets this invalid hash, so that no key matches it.
    /// </summary>
    static readonly byte[] invalidKeyHash = [];

    static readonly TimeSpan replacedMediaLifetime = TimeSpan.FromDays(7);

    /// <summary>Returns the address of a picture with this hash. Identical pictures share one address and are stored once.</summary>
    public static string GetMediaPath(string hash) => hash.Length == 0 ? "" : $"/media/{hash}";

    long Now => clock.GetUtcNow().ToUnixTimeMilliseconds();

    public async Task<MediaFile?> Find(string hash)
    {
        var found = await database.Ask(step => step.Read("select type, data from media where hash = @hash",
            static row => new MediaFile(row.GetString(0), (byte[])row[1]), ("hash", hash)));
        return found.Count > 0 ? found[0] : null;
    }

    public async Task<WebGameData?> FindPlayer(string name)
    {
        // PostgreSQL reports an error for null characters.
        if (name.Contains('\0'))
            return null;
        var found = await database.Ask(step => step.Read("""
            select number, home_picture, outfit_picture, atlas, home, outfit from player where name = @name and not is_shut_out
            """, row => new WebGameData
        {
            postId = row.GetInt32(0),
            deviceId = name,
            decorationScreenshot = GetMediaPath(row.GetString(1)),
            dressingScreenshot = GetMediaPath(row.GetString(2)),
            mainDynamicAtlas = GetMediaPath(row.GetString(3)),
            decorationData = ReadBase64(row, 4),
            dressingData = ReadBase64(row, 5),
        }, ("name", name)));
        return found.Count > 0 ? found[0] : null;
    }

    /// <summary>Stores an upload completely, or not at all if it is rejected.</summary>
    /// <param name="canRegister">Called for the first upload of a new player. Returns false to reject it.</param>
    /// <returns>The HTTP status of the response.</returns>
    public async Task<int> Store(Upload upload, byte[] keyHash, Func<bool> canRegister)
    {
        var isNew = false;
        try
        {
            await database.Change(async step =>
            {
                var player = await CountUploadAndFindPlayer(step, upload.Name);
                if (player == null)
                {
                    if (!CommunityContract.CanUseName(upload.Name, keyHash))
                        throw new UploadRejectedException(StatusCodes.Status403Forbidden);
                    if (!isNew && !canRegister())
                        throw new UploadRejectedException(StatusCodes.Status429TooManyRequests);
                    isNew = true;
                    player = await AddPlayer(step, upload.Name, keyHash);
                }
                if (player.IsBanned || player.KeyHash == null || !CryptographicOperations.FixedTimeEquals(player.KeyHash, keyHash))
                    throw new UploadRejectedException(StatusCodes.Status403Forbidden);
                if (player.Uploads > MaxUploadsPerHour)
                    throw new UploadRejectedException(StatusCodes.Status429TooManyRequests);
                await SaveUpload(step, upload, player);
                return true;
            });
            return StatusCodes.Status200OK;
        }
        catch (UploadRejectedException refusal)
        {
            return refusal.Status;
        }
    }

    /// <summary>Adds the computer-controlled neighbours to the database, unless this file was already imported.</summary>
    /// <param name="file">A ZIP archive with one JSON file for each neighbour.</param>
    public async Task ImportNeighbours(string file)
    {
        var content = await File.ReadAllBytesAsync(file);
        var version = Convert.ToHexStringLower(SHA256.HashData(content));
        await database.Change(async step =>
        {
            await step.TakeLock();
            var known = await step.Read("select value from town where name = @name", static row => row.GetString(0), ("name", Neighbours));
            if (known.Contains(version))
                return false;
            var left = (await step.Read("select name from player where key_hash is null", static row => row.GetString(0))).ToHashSet();
            using var archive = new ZipArchive(new MemoryStream(content));
            foreach (var entry in archive.Entries)
            {
                var text = new byte[entry.Length];
                await using (var sent = await entry.OpenAsync())
                    await sent.ReadExactlyAsync(text);
                var upload = Upload.Read(text);
                await SaveUpload(step, upload, await CountUploadAndFindPlayer(step, upload.Name) ?? await AddPlayer(step, upload.Name, null));
                left.Remove(upload.Name);
            }
            foreach (var name in left)
                await DeleteUploads(step, name);
            await step.Run("insert into town (name, value) values (@name, @value) on conflict (name) do update set value = @value",
                ("name", Neighbours), ("value", version));
            return true;
        });
    }

    /// <summary>Bans a player: deletes all uploads immediately and rejects new ones. Also works for a name that isn't registered yet.</summary>
    /// <returns>Whether the name was registered.</returns>
    public Task<bool> Ban(string name) => database.Change(async step =>
    {
        var known = await CountUploadAndFindPlayer(step, name);
        var player = known ?? await AddPlayer(step, name, invalidKeyHash);
        await step.Run("update player set is_shut_out = true where name = @name", ("name", name));
        await DeleteUploads(step, name);
        // If other players have the same picture as the banned player, keep it and make one of them its owner.
        await step.Run("""
            update media set owner = (select min(number) from player where hash in (home_picture, outfit_picture, atlas))
            where owner = @number and exists (select 1 from player where hash in (home_picture, outfit_picture, atlas))
            """, ("number", player.Number));
        await step.Run("delete from media where owner = @number", ("number", player.Number));
        return known != null;
    });

    /// <summary>
    /// Deletes pictures a week after they were replaced. Until then, games may still request them, because they cache lists of players.
    /// </summary>
    public Task<int> DeleteReplacedMedia() => database.Change(step => step.Run("""
        delete from media where replaced < @end and hash in (select hash from media where replaced < @end
            except select home_picture from player except select outfit_picture from player except select atlas from player)
        """, ("end", Now - (long)replacedMediaLifetime.TotalMilliseconds)));

    static string ReadBase64(DbDataReader row, int column) => row.IsDBNull(column) ? "" : Convert.ToBase64String((byte[])row[column]);

    Task DeleteUploads(TownDatabase.Step step, string name) => step.Run("""
        update player set home = null, outfit = null, home_picture = '', outfit_picture = '', atlas = '', changed = @now
        where name = @name
        """, ("now", Now), ("name", name));

    /// <summary>Adds a player or a computer-controlled neighbour to the database. If the name already exists, returns its current entry.</summary>
    /// <param name="keyHash">Null for neighbours, so that nobody can send uploads in their name.</param>
    async Task<PlayerRow> AddPlayer(TownDatabase.Step step, string name, byte[]? keyHash)
    {
        await step.Run("insert into player (name, key_hash) values (@name, @key) on conflict (name) do nothing", ("name", name), ("key", keyHash));
        // If another request has already inserted this name, its row is used.
        return await CountUploadAndFindPlayer(step, name) ?? throw new InvalidOperationException($"{name} was deleted at the same time");
    }

    /// <summary>
    /// Increases a player's number of uploads and returns the player, or null for an unknown name. Locks the player until the transaction ends.
    /// </summary>
    async Task<PlayerRow?> CountUploadAndFindPlayer(TownDatabase.Step step, string name)
    {
        var found = await step.Read("""
            update player set uploads = case when hour = @hour then uploads + 1 else 1 end, hour = @hour where name = @name
            returning number, key_hash, is_shut_out, uploads, home_picture, outfit_picture, atlas
            """, PlayerRow.Read, ("hour", clock.GetUtcNow().ToUnixTimeSeconds() / 3600), ("name", name));
        return found.Count > 0 ? found[0] : null;
    }

    async Task SaveUpload(TownDatabase.Step step, Upload upload, PlayerRow player)
    {
        var media = new SortedDictionary<string, MediaFile?>(StringComparer.Ordinal);
        var (homePicture, outfitPicture, atlas) = (player.HomePicture, player.OutfitPicture, player.Atlas);
        if (upload.Home != null)
            homePicture = Replace(homePicture, upload.HomePicture);
        if (upload.Outfit != null)
        {
            outfitPicture = Replace(outfitPicture, upload.OutfitPicture);
            atlas = Replace(atlas, upload.Atlas);
        }
        // The pictures are sorted by hash. Two uploads with the same pictures lock them in the same order, so they can't deadlock.
        foreach (var (hash, medium) in media)
            await (medium is var (type, data)
                ? step.Run("""
                    insert into media (hash, type, data, owner) values (@hash, @type, @data, @owner)
                    on conflict (hash) do update set replaced = null, owner = @owner
                    """, ("hash", hash), ("type", type), ("data", data), ("owner", player.Number))
                : step.Run("update media set replaced = @now where hash = @hash", ("now", Now), ("hash", hash)));
        await step.Run("""
            update player set home = coalesce(@home, home), outfit = coalesce(@outfit, outfit),
                home_picture = @home_picture, outfit_picture = @outfit_picture, atlas = @atlas, changed = @now
            where name = @name
            """, ("home", upload.Home), ("outfit", upload.Outfit),
            ("home_picture", homePicture), ("outfit_picture", outfitPicture), ("atlas", atlas), ("now", Now), ("name", upload.Name));

        string Replace(string old, MediaFile? medium)
        {
            if (old.Length > 0)
                media.TryAdd(old, null);
            if (medium is not { } known)
                return "";
            var hash = Convert.ToHexStringLower(SHA256.HashData(known.Data));
            media[hash] = known;
            return hash;
        }
    }

    sealed record PlayerRow(int Number, byte[]? KeyHash, bool IsBanned, int Uploads, string HomePicture, string OutfitPicture, string Atlas)
    {
        public static PlayerRow Read(DbDataReader row) => new(row.GetInt32(0), row.IsDBNull(1) ? null : (byte[])row[1],
            row.GetBoolean(2), row.GetInt32(3), row.GetString(4), row.GetString(5), row.GetString(6));
    }

    /// <summary>Thrown to reject an upload and roll back its transaction.</summary>
    sealed class UploadRejectedException(int status) : Exception
    {
        public int Status => status;
    }
}
