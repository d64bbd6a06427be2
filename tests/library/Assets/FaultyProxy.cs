using System.Net;

namespace Casolet.Library.Tests.Assets;

/// <summary>Forwards the responses of a real server, but truncates or replaces some of them.</summary>
sealed class FaultyProxy(string server) : TestProxy(server)
{
    /// <summary>The proxy closes the connection after sending this many bytes of a file.</summary>
    public int DisconnectAfterBytes { get; init; } = int.MaxValue;

    /// <summary>Changes the bodies of responses to requests whose URL contains this text. A body can consist of several parts.</summary>
    public (string UrlPart, Func<byte[], IEnumerable<byte[]>> ChangeBody)? ResponseReplacement { get; init; }

    /// <summary>The HTTP status code of responses that <see cref="ResponseReplacement"/> changes.</summary>
    public int Status { get; init; } = 200;

    public bool HasReplacedResponse { get; private set; }

    public int Files { get; private set; }

    protected override async Task Forward(HttpListenerContext context)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, Server + context.Request.RawUrl);
        request.Headers.Host = new Uri(Address).Authority;
        if (ResponseReplacement == null && context.Request.Headers["Range"] is { } range)
            request.Headers.Add("Range", range);
        using var answer = await Client.SendAsync(request);
        var body = await answer.Content.ReadAsByteArrayAsync();
        if (ResponseReplacement is var (urlPart, changeBody) && context.Request.RawUrl!.Contains(urlPart))
        {
            HasReplacedResponse = true;
            context.Response.StatusCode = Status;
            await Tell(context.Response, changeBody(body));
            return;
        }
        var isFile = context.Request.RawUrl!.StartsWith("/files/", StringComparison.Ordinal)
            && !context.Request.RawUrl.EndsWith(".zip", StringComparison.Ordinal);
        var sent = isFile ? Math.Min(body.Length, DisconnectAfterBytes) : body.Length;
        Files += isFile ? 1 : 0;
        context.Response.StatusCode = (int)answer.StatusCode;
        context.Response.ContentLength64 = body.Length;
        await context.Response.OutputStream.WriteAsync(body.AsMemory(0, sent));
        if (sent < body.Length)
            context.Response.Abort();
        else
            context.Response.Close();
    }

    static async Task Tell(HttpListenerResponse response, IEnumerable<byte[]> pieces)
    {
        try
        {
            foreach (var piece in pieces)
            {
                await response.OutputStream.WriteAsync(piece);
                await response.OutputStream.FlushAsync();
            }
            response.Close();
        }
        catch (Exception problem) when (problem is HttpListenerException or IOException or ObjectDisposedException)
        {
            // The client has closed the connection.
        }
    }
}
