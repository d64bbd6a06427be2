using System.Diagnostics.CodeAnalysis;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Casolet.Engine;

/// <summary>Sends HTTP requests. Other computers are only contacted over HTTPS. Plain HTTP is allowed for this computer.</summary>
public static class WebClient
{
    // Data in this buffer counts as sent. On a slow line, sending the content of a large buffer would take longer than the timeout of an upload.
    const int SendBufferBytes = 64 << 10;

    // Shorter than the timeout of uploads, because a server that can't be reached should be reported soon.
    static readonly TimeSpan connectTimeout = TimeSpan.FromSeconds(15);

    static HttpClient localClient, remoteClient, remoteClientWithoutRedirects;

    static WebClient()
    {
        ResetConnections();
        try
        {
            // Old connections stop working when the network changes.
            NetworkChange.NetworkAddressChanged += static (_, _) => ResetConnections();
        }
        catch (NetworkInformationException problem)
        {
            Log.Warning($"Network changes can't be detected: {problem.Message}");
        }
    }

    /// <summary>The program's local server, or null if there is none.</summary>
    public static Companion? Companion { get; set; }

    /// <summary>Sends a request. The task completes when the response headers are received, before the body.</summary>
    /// <param name="forbidsRedirects">Whether to ignore redirects, so that another server never receives the headers, which may be secret.</param>
    public static Task<HttpResponseMessage> Send(HttpRequestMessage request, CancellationToken cancel, bool forbidsRedirects = false)
    {
        var address = request.RequestUri!;
        if (address.Host == Companion.Host)
            return Companion?.Send(request, cancel) ?? throw new HttpRequestException("the program has no local server");
        if (address.Scheme == Uri.UriSchemeHttp && !address.IsLoopback)
            throw new HttpRequestException($"{address.Host} is not this computer, so it may only be accessed over HTTPS");
        return (address.IsLoopback ? localClient : forbidsRedirects ? remoteClientWithoutRedirects : remoteClient)
            .SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    /// <summary>Makes new requests open new connections. Running requests are not interrupted.</summary>
    [MemberNotNull(nameof(localClient), nameof(remoteClient), nameof(remoteClientWithoutRedirects))]
    internal static void ResetConnections()
    {
        // Local servers need neither a proxy nor redirects.
        localClient = CreateWithoutRedirects(new() { UseProxy = false });
        // This client follows redirects, but never from HTTPS to HTTP, so its requests stay encrypted.
        remoteClient = new() { Timeout = Timeout.InfiniteTimeSpan };
        remoteClientWithoutRedirects = CreateWithoutRedirects(new() { ConnectTimeout = connectTimeout });
    }

    static HttpClient CreateWithoutRedirects(SocketsHttpHandler handler)
    {
        (handler.AllowAutoRedirect, handler.ConnectCallback) = (false, Connect);
        return new(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancel)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, SendBufferSize = SendBufferBytes };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, cancel);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
