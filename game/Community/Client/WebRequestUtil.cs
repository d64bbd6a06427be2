using System.Text;

namespace Casolet.Community;

/// <summary>Sends requests to the community server. Response handlers receive true and the answer, or false and an error message.</summary>
public static class WebRequestUtil
{
    /// <summary>Enough for a list of 100 players, or for one player with six full rooms.</summary>
    const int MaxResponseBytes = 8 << 20;

    public static IEnumerator Get(string url, int timeout, Action<bool, string>? handleResponse) =>
        SendIfReachable(DoGet(url, timeout, handleResponse), handleResponse);

    public static IEnumerator Post(string url, string body, int timeout, Action<bool, string>? handleResponse) =>
        SendIfReachable(DoPost(url, body, timeout, handleResponse), handleResponse);

    /// <summary>Sends the request without checking whether there is a network.</summary>
    public static IEnumerator DoGet(string url, int timeout, Action<bool, string>? handleResponse) =>
        Ask(() => WebRequest.Get(url, timeout), nameof(DoGet), url, handleResponse);

    /// <inheritdoc cref="DoGet"/>
    public static IEnumerator DoPost(string url, string body, int timeout, Action<bool, string>? handleResponse) =>
        Ask(() => WebRequest.Post(url, Encoding.UTF8.GetBytes(body), timeout).With("Content-Type", "application/json"),
            nameof(DoPost), url, handleResponse);

    // Sends the request. Without a network, reports a failure immediately.
    static IEnumerator SendIfReachable(IEnumerator request, Action<bool, string>? handleResponse)
    {
        if (Reachability.State == NetworkState.None)
            handleResponse?.Invoke(false, "NotReachable");
        else
            yield return request;
    }

    static IEnumerator Ask(Func<WebRequest> make, string method, string url, Action<bool, string>? handleResponse)
    {
        using var request = make().With(CommunityContract.KeyHeader, CommunityAccount.Key).Guarded(MaxResponseBytes);
        yield return request.Send();
        // Log only the size of the response, because the text can be very long.
        if (request.IsSuccess)
            Log.Information($"{method}:{url},{request.Bytes.Length} bytes");
        else
            Log.Error($"{method}:{url},{request.Error}");
        handleResponse?.Invoke(request.IsSuccess, request.IsSuccess ? request.Text : request.Error!);
    }
}
