using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Casolet.Game.Tests.Community;

/// <summary>A community server for tests, which sends the same response to most requests.</summary>
sealed class FakeCommunityServer : IDisposable
{
    public const string Half = "half", Elsewhere = "elsewhere";

    readonly HttpListener listener = new();

    public FakeCommunityServer()
    {
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}";
        }
        listener.Prefixes.Add($"{Address}/");
        listener.Start();
        _ = Listen();
    }

    public string Address { get; }

    public string Answer { get; set; } = "";

    /// <summary>Converts the number of requested posts to a response. Null to send <see cref="Answer"/>.</summary>
    public Func<int, string>? PostListAnswer { get; set; }

    public string MediaAnswer { get; set; } = "";

    /// <summary>The response to requests for pictures, sent when this task completes. Null to send <see cref="MediaAnswer"/>.</summary>
    public Task<byte[]>? Picture { get; set; }

    /// <summary>Requests wait until this task completes.</summary>
    public Task Pause { get; set; } = Task.CompletedTask;

    public List<string> RequestedPaths { get; } = [];

    public void Dispose() => listener.Close();

    async Task Listen()
    {
        try
        {
            while (true)
            {
                var request = await listener.GetContextAsync();
                if (Pause.IsCompleted)
                    Reply(request);
                else
                    _ = Pause.ContinueWith(_ => Reply(request), TaskScheduler.Default);
            }
        }
        catch (Exception) when (!listener.IsListening)
        {
        }
    }

    void Reply(HttpListenerContext context)
    {
        lock (RequestedPaths)
            RequestedPaths.Add(context.Request.Url!.AbsolutePath);
        var response = context.Response;
        if (Picture != null && context.Request.Url.AbsolutePath.StartsWith("/media/"))
        {
            _ = Send(Picture, response);
            return;
        }
        var answer = context.Request.Url.AbsolutePath.StartsWith("/media/") ? MediaAnswer
            : PostListAnswer != null && int.TryParse(context.Request.QueryString["size"], out var size) ? PostListAnswer(size)
            : Answer;
        switch (answer)
        {
            case Half:
                response.ContentLength64 = 1000;
                response.OutputStream.Write("{\"data\":["u8);
                response.OutputStream.Flush();
                response.Abort();
                break;
            case Elsewhere:
                response.Redirect($"{Address}/elsewhere");
                response.Close();
                break;
            default:
                response.Close(Encoding.UTF8.GetBytes(answer), willBlock: true);
                break;
        }
    }

    static async Task Send(Task<byte[]> picture, HttpListenerResponse response) => response.Close(await picture, willBlock: true);
}
