using System.Net;
using Casolet.Library.Tests.Assets;

namespace Casolet.Library.Tests.Platform;

/// <summary>A way to a server on which requests get lost, and answers too.</summary>
sealed class LossyConnection : IDisposable
{
    readonly HttpListener listener = new();
    readonly HttpClient client = new();
    readonly string server;

    public LossyConnection(string server)
    {
        this.server = server;
        listener.Prefixes.Add($"{Address}/");
        listener.Start();
        _ = Listen();
    }

    public string Address { get; } = $"http://127.0.0.1:{SampleProgram.FreePort()}";

    /// <summary>Of 100 requests and of 100 answers.</summary>
    public int Lost { get; set; } = 30;

    public void Dispose()
    {
        listener.Close();
        client.Dispose();
    }

    async Task Listen()
    {
        try
        {
            while (true)
                _ = HandOn(await listener.GetContextAsync());
        }
        catch (Exception) when (!listener.IsListening)
        {
        }
    }

    async Task HandOn(HttpListenerContext context)
    {
        if (Random.Shared.Next(100) < Lost)
        {
            context.Response.Abort();
            return;
        }
        var body = new MemoryStream();
        await context.Request.InputStream.CopyToAsync(body);
        using var request = new HttpRequestMessage(new HttpMethod(context.Request.HttpMethod), server + context.Request.RawUrl) { Content = new ByteArrayContent(body.ToArray()) };
        request.Headers.Add("sign", context.Request.Headers["sign"]);
        using var answer = await client.SendAsync(request);
        var text = await answer.Content.ReadAsByteArrayAsync();
        if (Random.Shared.Next(100) < Lost)
        {
            context.Response.Abort();
            return;
        }
        context.Response.StatusCode = (int)answer.StatusCode;
        context.Response.Close(text, willBlock: true);
    }
}
