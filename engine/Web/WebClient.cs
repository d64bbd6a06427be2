using System.Diagnostics.CodeAnalysis;
using System.Net.NetworkInformation;

namespace Casolet.Engine;

/// <summary>Sends requests to whom the program may speak: to other computers by https alone, to this one also by http.</summary>
public static class WebClient
{
    static HttpClient here, elsewhere, onlyThere;

    static WebClient()
    {
        ForgetConnections();
        try
        {
            // After sleep the computer may be somewhere else. What was open before leads nowhere then, and who asks there waits in vain.
            NetworkChange.NetworkAddressChanged += static (_, _) => ForgetConnections();
        }
        catch (NetworkInformationException problem)
        {
            Log.Warning($"The system doesn't tell when the network changes: {problem.Message}");
        }
    }

    /// <summary>The program's own server, where it has one.</summary>
    public static Companion? Companion { get; set; }

    /// <summary>Comes back with the answer's headers; its body is still on the way.</summary>
    /// <param name="staysThere">Follows no answer to another address: headers would go along.</param>
    public static Task<HttpResponseMessage> Send(HttpRequestMessage request, CancellationToken cancel, bool staysThere = false)
    {
        var address = request.RequestUri!;
        if (address.Host == Companion.Host)
            return Companion?.Send(here, request, cancel) ?? throw new HttpRequestException("the program has no server of its own");
        if (address.Scheme == Uri.UriSchemeHttp && !address.IsLoopback)
            throw new HttpRequestException($"{address.Host} is another computer and may only be asked by https");
        return (address.IsLoopback ? here : staysThere ? onlyThere : elsewhere).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    /// <summary>Whoever asks from now on is connected anew; what is under way goes on.</summary>
    [MemberNotNull(nameof(here), nameof(elsewhere), nameof(onlyThere))]
    internal static void ForgetConnections()
    {
        // On this computer nothing needs a proxy, and no answer has reason to send us elsewhere.
        here = new(new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };
        // Never follows an answer from https to http.
        elsewhere = new() { Timeout = Timeout.InfiniteTimeSpan };
        onlyThere = new(new SocketsHttpHandler { AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };
    }
}
