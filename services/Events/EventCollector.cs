using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Data.Sqlite;

namespace Casolet.Services.Events;

/// <summary>
/// Collects analytics events from games. "errorCode" 0 tells the game that the events are stored, 1 that they are invalid and must not be sent again.
/// Status 503 makes the game try again later. Invalid events need errorCode 1, because after an HTTP error, the game would repeat them forever.
/// </summary>
sealed class EventCollector(string file, string key, int retentionDays, bool isLocal)
{
    const int MaxBodyBytes = 2 << 20;
    const int MaxRequestsPerMinute = 1200;

    /// <summary>Maximum memory for all requests that haven't arrived completely. Their signatures can't be checked before that.</summary>
    const long MaxUnfinishedBytes = 64 << 20;

    static readonly IResult stored = Results.Json(new { errorCode = 0 });
    static readonly IResult refused = Results.Json(new { errorCode = 1 });
    static readonly IResult later = Results.StatusCode(StatusCodes.Status503ServiceUnavailable);

    readonly Callers callers = new(MaxRequestsPerMinute, TimeSpan.FromMinutes(1));
    readonly TransferLimiter unfinished = new(MaxUnfinishedBytes);
    readonly Lock opening = new();
    EventStore? store;

    // Opened on first use, because the game waits until the server has started. If opening fails, the next use tries again.
    EventStore Events
    {
        get
        {
            lock (opening)
                return store ??= EventStore.Open(file);
        }
    }

    public void Map(WebApplication app)
    {
        app.MapPost("/v2/track/{appID}", (HttpContext context, string appID) => Track(context));
        app.MapGet("/v2/install/{appID}", Install);
        var cleaning = new Timer(_ => Store(() => Events.Forget(retentionDays)), null, TimeSpan.FromMinutes(1), TimeSpan.FromDays(1));
        app.Lifetime.ApplicationStopped.Register(() =>
        {
            cleaning.Dispose();
            store?.Dispose();
        });
    }

    async Task<IResult> Track(HttpContext context)
    {
        if (!IsAllowed(context))
            return later;
        if (await Read(context) is not { } body || !IsSigned(context, body))
            return refused;
        return Store(() =>
        {
            using var batch = JsonDocument.Parse(body);
            Events.Add(batch.RootElement);
        });
    }

    IResult Install(HttpContext context, string appID)
    {
        if (!IsAllowed(context))
            return later;
        var query = context.Request.Query;
        var signed = context.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;
        if (!IsSigned(context, Encoding.UTF8.GetBytes(signed[(signed.LastIndexOf('/') + 1)..])) || $"{query["id"]}" is not { Length: > 0 } uid)
            return refused;
        var device = query.Where(static part => part.Key != "id").ToDictionary(static part => part.Key, static part => $"{part.Value}");
        return Store(() => Events.AddDevice(uid, JsonSerializer.Serialize(device)));
    }

    // Limits the number of requests. Requests from other computers must use HTTPS, because unencrypted ones could be forged.
    bool IsAllowed(HttpContext context)
    {
        var address = context.Connection.RemoteIpAddress;
        return isLocal || (context.Request.IsHttps || address != null && IPAddress.IsLoopback(address)) && !callers.ExceedsLimit(address);
    }

    async Task<byte[]?> Read(HttpContext context)
    {
        using var transfer = unfinished.Add(context, Math.Min(context.Request.ContentLength ?? MaxBodyBytes, MaxBodyBytes));
        context.Features.Get<IHttpMaxRequestBodySizeFeature>()?.MaxRequestBodySize = null;
        var body = new MemoryStream();
        var buffer = new byte[1 << 16];
        for (int count; (count = await context.Request.Body.ReadAsync(buffer, context.RequestAborted)) > 0;)
            if (body.Length <= MaxBodyBytes)
                body.Write(buffer, 0, count);
        return body.Length <= MaxBodyBytes ? body.ToArray() : null;
    }

    bool IsSigned(HttpContext context, byte[] body)
    {
        var expected = Convert.ToHexStringLower(MD5.HashData([.. body, .. Encoding.UTF8.GetBytes(key)]));
        return CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes($"{context.Request.Headers["sign"]}"));
    }

    static IResult Store(Action add)
    {
        try
        {
            add();
            return stored;
        }
        catch (Exception problem) when (problem is SqliteException or IOException or UnauthorizedAccessException)
        {
            ServerLog.Write($"Events can't be stored: {problem.Message}");
            return later;
        }
        catch (Exception problem)
            when (problem is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or ArgumentException)
        {
            return refused;
        }
    }
}
