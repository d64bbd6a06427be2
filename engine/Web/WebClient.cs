namespace Casolet.Engine;

/// <summary>Sends requests to whom the program may speak: to other computers by https alone, to this one also by http.</summary>
public static class WebClient
{
    // On this computer nothing needs a proxy, and no answer has reason to send us elsewhere.
    static readonly HttpClient here = With(new() { UseProxy = false, AllowAutoRedirect = false });
    // Never follows an answer from https to http.
    static readonly HttpClient elsewhere = With(new());
    static readonly HttpClient onlyThere = With(new() { AllowAutoRedirect = false });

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

    static HttpClient With(SocketsHttpHandler handler)
    {
        // What was open before the computer slept leads nowhere in another network, and a question there would wait in vain.
        handler.PooledConnectionIdleTimeout = TimeSpan.FromSeconds(5);
        return new(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }
}
