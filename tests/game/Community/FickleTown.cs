/*
 * Serves canned answers over HTTP on the local machine, so that tests can see how a client copes
 * with good, broken or late replies. A background loop takes one request after another, notes its
 * path and picks the reply from whatever the test has set by then. Properties can change between
 * requests, and the next request sees the new value. Closing the listener ends the loop.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Casolet.Game.Tests.Community;

/// <summary>A town's server that gives every question the same answer, however wrong, and whoever wants a picture or a skin another one.</summary>
sealed class FickleTown : IDisposable
{
    public const string Half = "half", Elsewhere = "elsewhere";

    readonly HttpListener listener = new();

    public FickleTown()
    {
        // Port 0 lets the system pick a free port. The probe is disposed before the HTTP listener
        // takes that port over.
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

    /// <summary>Comes instead for whoever asks for a number of people.</summary>
    public Func<int, string>? People { get; set; }

    public string Media { get; set; } = "";

    /// <summary>Comes for each address of a picture, once it is there.</summary>
    public Task<byte[]>? Picture { get; set; }

    /// <summary>Paths that were asked for.</summary>
    public List<string> Asked { get; } = [];

    public void Dispose() => listener.Close();

    async Task Listen()
    {
        // Closing the listener makes the pending wait throw, and the filter then ends the loop
        // quietly.
        try
        {
            while (true)
                Reply(await listener.GetContextAsync());
        }
        catch (Exception) when (!listener.IsListening)
        {
        }
    }

    void Reply(HttpListenerContext context)
    {
        lock (Asked)
            Asked.Add(context.Request.Url!.AbsolutePath);
        var response = context.Response;
        if (Picture != null && context.Request.Url.AbsolutePath.StartsWith("/media/"))
        {
            _ = Send(Picture, response);
            return;
        }
        // With People set, ?size=30 gets People(30). Without a readable size, Answer is sent.
        var answer = context.Request.Url.AbsolutePath.StartsWith("/media/") ? Media
            : People != null && int.TryParse(context.Request.QueryString["size"], out var size) ? People(size)
            : Answer;
        switch (answer)
        {
            case Half:
                // Promises 1000 bytes but sends only 9 before aborting, so the client sees the
                // connection break in the middle.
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
