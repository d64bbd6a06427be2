using System.Diagnostics.CodeAnalysis;
using System.Net.NetworkInformation;

namespace Casolet.Engine;

/// <summary>Sends HTTP requests. Other computers are only contacted over HTTPS. Plain HTTP is allowed for this computer.</summary>
public static class WebClient
{
    // Large uploads may take minutes, but shouldn't wait that long for a server that can't be reached.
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
        return (address.IsLoopback ? localClient : forbidsRedirects ? remoteClientWithoutRedirects : remoteClient).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    /// <summary>Makes new requests open new connections. Running requests are not interrupted.</summary>
    [MemberNotNull(nameof(localClient), nameof(remoteClient), nameof(remoteClientWithoutRedirects))]
    internal static void ResetConnections()
    {
        // Local servers need neither a proxy nor redirects.
        localClient = new(new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };
        // This client follows redirects, but never from HTTPS to HTTP, so its requests stay encrypted.
        remoteClient = new() { Timeout = Timeout.InfiniteTimeSpan };
        remoteClientWithoutRedirects = new(new SocketsHttpHandler { AllowAutoRedirect = false, ConnectTimeout = connectTimeout })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
    }
}
