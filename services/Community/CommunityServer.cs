using System.Buffers.Text;
using System.Data.Common;
using System.Text;
using Casolet.Community;
using Microsoft.AspNetCore.Http.Features;

namespace Casolet.Services.Community;

/// <summary>
/// The server of a town, where players visit each other's homes and see each other's
/// outfits. Several servers can share one town, because all of its state is in the database.
/// </summary>
/// <param name="fileOrConnectionString">The path of an SQLite file, or the connection string of a PostgreSQL database.</param>
/// <param name="neighbours">The path of the archive with the computer-controlled neighbours. The file may be missing.</param>
/// <param name="maxNewPlayersPerDay">The number of players who can join per day from the same address.</param>
sealed class CommunityServer(string fileOrConnectionString, string neighbours, bool isLocal, int maxNewPlayersPerDay)
{
    const int MaxUploadAttemptsPerMinute = 60;

    /// <summary>
    /// Number of bytes that one address can upload per day. Enough for hundreds of outfits. Limits the disk space that an attacker can fill, because
    /// replaced pictures are only deleted after a week.
    /// </summary>
    const long MaxBytesPerDay = 1 << 30;

    /// <summary>Maximum memory for all responses that haven't been sent completely.</summary>
    const long MaxResponseBytes = 256 << 20;

    /// <summary>Maximum number of responses that are loaded at the same time. Loading a response takes several times its size in memory.</summary>
    const int MaxConcurrentLoads = 4;

    /// <summary>Bytes of a response that are sent at a time. A multiple of 3, so that each part can be encoded as Base64 on its own.</summary>
    const int MaxWriteBytes = 48 << 10;

    readonly Callers attempts = new(MaxUploadAttemptsPerMinute, TimeSpan.FromMinutes(1));
    readonly Callers newPlayerLimiter = new(maxNewPlayersPerDay, TimeSpan.FromDays(1));
    readonly UploadReceiver uploadReceiver = new(isLocal ? long.MaxValue : MaxBytesPerDay);
    readonly TransferLimiter responses = new(MaxResponseBytes);
    readonly SemaphoreSlim loadSlots = new(MaxConcurrentLoads);
    readonly Lock opening = new();
    Task<(TownDatabase Database, Town Town, ResidentCache Residents)>? open;

    Task<(TownDatabase Database, Town Town, ResidentCache Residents)> Opened
    {
        get
        {
            lock (opening)
                return open is null or { IsFaulted: true } ? open = Open() : open;
        }
    }

    public void Map(WebApplication app)
    {
        app.MapGet("/api/getRandomPostList", List);
        app.MapGet("/api/getRandomVotePost", List);
        app.MapGet("/api/getPostsByDeviceId", (HttpContext context, string deviceId) => Answer(context, async () =>
        {
            await Write(context, "application/json", await Load(context, async town =>
                Encoding.UTF8.GetBytes(CommunityContract.Write(new ResponseOnlyOnePlayerData { data = await town.FindPlayer(deviceId) }))));
        }));
        app.MapPost("/api/uploadData", context => Answer(context, async () => context.Response.StatusCode = await ReceiveUpload(context)));
        app.MapGet("/media/{hash}", (HttpContext context, string hash) => Answer(context, () => SendMedia(context, hash)));

        var cleaning = new Timer(_ => _ = Clean());
        // Open the database after the server has started, because the game waits for the start.
        app.Lifetime.ApplicationStarted.Register(() =>
        {
            _ = Opened;
            // Delete old pictures every hour. A local server starts immediately, because some players play for less than a minute.
            // Public servers wait until all of them have opened the database, because the deletion would block that.
            cleaning.Change(isLocal ? TimeSpan.Zero : TimeSpan.FromMinutes(1), TimeSpan.FromHours(1));
        });
        app.Lifetime.ApplicationStopped.Register(cleaning.Dispose);
    }

    async Task<(TownDatabase, Town, ResidentCache)> Open()
    {
        try
        {
            // SQLite blocks the thread. Continue on another one, so that the caller doesn't have to wait.
            await Task.Yield();
            var database = await (isLocal
                ? LocalDatabaseFile.Open(fileOrConnectionString, TownDatabase.Open)
                : TownDatabase.Open(fileOrConnectionString));
            var town = new Town(database, TimeProvider.System);
            if (File.Exists(neighbours))
                await town.ImportNeighbours(neighbours);
            return (database, town, new(database));
        }
        catch (Exception problem)
        {
            ServerLog.Write($"The town's database can't be opened: {problem.Message}");
            throw;
        }
    }

    async Task Clean()
    {
        try
        {
            await (await Opened).Town.DeleteReplacedMedia();
        }
        catch (DbException problem)
        {
            ServerLog.Write($"Replaced files can't be deleted from the town's database: {problem.Message}");
        }
    }

    /// <summary>Runs a request handler. If the database fails, responds with status 503, so that the game tries again later.</summary>
    static async Task Answer(HttpContext context, Func<Task> answer)
    {
        context.Response.Headers.XContentTypeOptions = "nosniff";
        try
        {
            await answer();
        }
        catch (DbException problem)
        {
            ServerLog.Write($"A request failed, because the town's database reported an error: {problem.Message}");
            context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        }
    }

    Task List(HttpContext context, int size) => Answer(context, async () =>
    {
        var asker = ReadPlayerKey(context) is { } key ? CommunityContract.HashKey(key) : null;
        var list = await (await Opened).Residents.List(Math.Clamp(size, 0, CommunityContract.MaxPosts), asker);
        await Write(context, "application/json", list);
    });

    async Task SendMedia(HttpContext context, string hash)
    {
        if (await Load(context, town => town.Find(hash)) is not var (type, data))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        // Cache the file for only a day, because it is deleted if the player who uploaded it is banned.
        context.Response.Headers.CacheControl = "public, max-age=86400";
        await Write(context, type, data);
    }

    async Task<T> Load<T>(HttpContext context, Func<Town, Task<T>> load)
    {
        var town = (await Opened).Town;
        await loadSlots.WaitAsync(context.RequestAborted);
        try
        {
            return await load(town);
        }
        finally
        {
            loadSlots.Release();
        }
    }

    async Task<int> ReceiveUpload(HttpContext context)
    {
        var caller = context.Connection.RemoteIpAddress;
        if (!isLocal && attempts.ExceedsLimit(caller))
            return StatusCodes.Status429TooManyRequests;
        if (ReadPlayerKey(context) is not { } key || context.Request.ContentLength is not { } length || length > CommunityContract.MaxUploadBytes)
            return StatusCodes.Status400BadRequest;
        context.Features.Get<IHttpMaxRequestBodySizeFeature>()?.MaxRequestBodySize = CommunityContract.MaxUploadBytes;
        return await uploadReceiver.Take(context, async text => Read(text) is { } upload
            ? await (await Opened).Town.Store(upload, CommunityContract.HashKey(key), () => isLocal || !newPlayerLimiter.ExceedsLimit(caller))
            : StatusCodes.Status400BadRequest);
    }

    /// <summary>Whether the text has the format of a player's name. Names of computer-controlled neighbours have a different format.</summary>
    public static bool IsPlayerName(string text) => IsHexadecimal(text, CommunityContract.NameLength);

    /// <returns>Null if the data is invalid.</returns>
    static Upload? Read(FileStream file)
    {
        var text = new byte[file.Length];
        file.ReadExactly(text);
        try
        {
            var upload = Upload.Read(text);
            return IsPlayerName(upload.Name) ? upload : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    async Task Write(HttpContext context, string type, byte[] data)
    {
        using var transfer = responses.Add(context, data.Length);
        // Archives are sent as Base64 text. They are encoded in parts, because the whole text would need more memory than the archive.
        var text = type == MediaFile.Packed ? new byte[Base64.GetMaxEncodedToUtf8Length(MaxWriteBytes)] : null;
        context.Response.ContentType = type;
        context.Response.ContentLength = text == null ? data.Length : Base64.GetMaxEncodedToUtf8Length(data.Length);
        // Each write copies its data and waits until most of it has been sent. A single write would need twice the memory.
        for (var sent = 0; sent < data.Length; sent += MaxWriteBytes)
        {
            var part = data.AsMemory(sent, Math.Min(MaxWriteBytes, data.Length - sent));
            if (text != null)
            {
                Base64.EncodeToUtf8(part.Span, text, out _, out var length);
                part = text.AsMemory(0, length);
            }
            await context.Response.Body.WriteAsync(part);
        }
    }

    static string? ReadPlayerKey(HttpContext context) =>
        $"{context.Request.Headers[CommunityContract.KeyHeader]}" is var key && IsHexadecimal(key, CommunityContract.KeyLength) ? key : null;

    static bool IsHexadecimal(string text, int length) => text.Length == length && text.All(char.IsAsciiHexDigit);
}
