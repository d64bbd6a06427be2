using System.Net;

namespace Casolet.Library.Tests.Platform;

/// <summary>Forwards requests to a server, but drops some of the requests and responses.</summary>
sealed class LossyConnection(string server) : TestProxy(server)
{
    /// <summary>Percentage of requests and of responses that are dropped.</summary>
    public int LossPercentage { get; set; } = 30;

    protected override async Task Forward(HttpListenerContext context)
    {
        if (Random.Shared.Next(100) < LossPercentage)
        {
            context.Response.Abort();
            return;
        }
        var body = new MemoryStream();
        await context.Request.InputStream.CopyToAsync(body);
        using var request = new HttpRequestMessage(new HttpMethod(context.Request.HttpMethod), Server + context.Request.RawUrl);
        request.Content = new ByteArrayContent(body.ToArray());
        request.Headers.Add("sign", context.Request.Headers["sign"]);
        using var answer = await Client.SendAsync(request);
        var text = await answer.Content.ReadAsByteArrayAsync();
        if (Random.Shared.Next(100) < LossPercentage)
        {
            context.Response.Abort();
            return;
        }
        context.Response.StatusCode = (int)answer.StatusCode;
        context.Response.Close(text, willBlock: true);
    }
}
