using System.Diagnostics.CodeAnalysis;
using System.Net.NetworkInformation;

namespace Casolet.Engine;

/// <summary>Sends HTTP requests. Other computers are only contacted over HTTPS, this computer also over HTTP.</summary>
public static class WebClient
{
    static HttpClient here, elsewhere, elsewhereWithoutRedirects;

    static WebClient()
    {
        ResetConnections();
        try
        {
            // After a change of network, requests over old connections get no answer. This also happens if the computer wakes up somewhere else.
            NetworkChange.NetworkAddressChanged += static (_, _) => ResetConnections();
        }
        catch (NetworkInformationException problem)
        {
            Log.Warning($"The system doesn't tell when the network changes: {problem.Message}");
        }
    }

    /// <summary>The program's local server, or null if there is none.</summary>
    public static Companion? Companion { get; set; }

    /// <summary>Sends a request. The task completes when the response headers are received, before the body.</summary>
    /// <param name="forbidsRedirects">Whether to stay at this address: redirects aren't followed, because they would receive the same headers.</param>
    public static Task<HttpResponseMessage> Send(HttpRequestMessage request, CancellationToken cancel, bool forbidsRedirects = false)
    {
        var address = request.RequestUri!;
        if (address.Host == Companion.Host)
            return Companion?.Send(here, request, cancel) ?? throw new HttpRequestException("the program has no server of its own");
        if (address.Scheme == Uri.UriSchemeHttp && !address.IsLoopback)
            throw new HttpRequestException($"{address.Host} is another computer and may only be asked by https");
        return (address.IsLoopback ? here : forbidsRedirects ? elsewhereWithoutRedirects : elsewhere).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    /// <summary>Makes new requests open new connections. Requests in flight are not interrupted.</summary>
    [MemberNotNull(nameof(here), nameof(elsewhere), nameof(elsewhereWithoutRedirects))]
    internal static void ResetConnections()
    {
        // Local servers need neither a proxy nor redirects.
        here = new(new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };
        // HttpClient doesn't follow redirects from HTTPS to HTTP.
        elsewhere = new() { Timeout = Timeout.InfiniteTimeSpan };
        elsewhereWithoutRedirects = new(new SocketsHttpHandler { AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };
    }
}
