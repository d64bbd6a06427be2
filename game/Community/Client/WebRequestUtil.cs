using System.Collections;
using System.Text;
using Casolet.Engine;

namespace Casolet.Community;

/// <summary>One question to the town's server. Who asks hears whether it was answered, and the answer or what went wrong.</summary>
public static class WebRequestUtil
{
    /// <summary>A hundred players, or one with six full rooms.</summary>
    const int MostAnswerBytes = 8 << 20;

    public static IEnumerator Get(string url, int timeout, Action<bool, string>? handleResponse) =>
        Ask(() => WebRequest.Get(url, timeout), nameof(Get), url, handleResponse);

    public static IEnumerator Post(string url, string body, int timeout, Action<bool, string>? handleResponse) =>
        Ask(() => WebRequest.Post(url, Encoding.UTF8.GetBytes(body), timeout).With("Content-Type", "application/json"),
            nameof(Post), url, handleResponse);

    // Its first step runs inside the call: without a network the answer is there at once.
    static IEnumerator Ask(Func<WebRequest> make, string method, string url, Action<bool, string>? handleResponse)
    {
        if (Reachability.State == NetworkState.None)
        {
            handleResponse?.Invoke(false, "NotReachable");
            yield break;
        }
        using var request = make().With(CommunityContract.KeyHeader, TownAddress.Key).Guarded(MostAnswerBytes);
        yield return request.Send();
        if (request.IsSuccess)
            Log.Information($"Do{method}:{url},{request.Bytes.Length} bytes");
        else
            Log.Error($"Do{method}:{url},{request.Error}");
        handleResponse?.Invoke(request.IsSuccess, request.IsSuccess ? request.Text : request.Error!);
    }
}
