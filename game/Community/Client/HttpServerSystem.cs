using System.Text.Json;

namespace Casolet.Community;

/// <summary>Client of the community server. Response handlers are called when the answer arrives, or immediately if there is no network.</summary>
public sealed class HttpServerSystem : AbstractSystem
{
    const string appVersion = "appVersion", resourceVersion = "resourceVersion", platform = "platform";
    const int TimeoutSeconds = 15;

    public string mPostUrl => CommunityAccount.Server + "/api/getRandomPostList";
    public string mPullPlayerUrl => CommunityAccount.Server + "/api/getRandomVotePost";
    public string mPullSpecialPlayerUrl => CommunityAccount.Server + "/api/getPostsByDeviceId";
    public string mUploadDataUrl => CommunityAccount.Server + "/api/uploadData";

    public static string GetPlatform() => "android";

    public static string GetExtraParams() =>
        $"{appVersion}={Escape(AppEnvironment.AppVersion)}&{resourceVersion}={Escape(AppEnvironment.ResourceVersion())}&{platform}={GetPlatform()}";

    /// <summary>Requests posts of random other players, for the in-game phone and the town map.</summary>
    public void GetPostData(int size, Action<bool, string>? handleResponse) => RequestPlayerList(mPostUrl, size, handleResponse);

    /// <summary>Requests random players whose outfits and homes can be shown in contests.</summary>
    public void GetPlayerData(int size, Action<bool, string>? handleResponse) => RequestPlayerList(mPullPlayerUrl, size, handleResponse);

    /// <summary>Requests everything that one player has uploaded.</summary>
    public void GetSpecialPlayerData(string? deviceId, string? postId, string? accountId, Action<bool, ResponseOnlyOnePlayerData?>? handleResponse)
    {
        var player = $"deviceId={Escape(deviceId)}&postId={Escape(postId)}&accountId={Escape(accountId)}";
        Coroutines.Run(WebRequestUtil.Get($"{mPullSpecialPlayerUrl}?{player}&{GetExtraParams()}", TimeoutSeconds,
            (isAnswered, text) => Read(isAnswered, text, handleResponse)));
    }

    public void UploadCasoletData(string deviceId, string decorationData, string decorationScreenshot, Action<bool, string>? handleResponse) =>
        Upload(new() { deviceId = deviceId, decorationData = decorationData, decorationScreenshot = decorationScreenshot }, handleResponse);

    public void UploadDressUpsData(
        string deviceId, string dressingData, string dressingScreenshot, string dressingAvatar, string mainDynamicAtlas,
        Action<bool, string>? handleResponse) => Upload(new()
        {
            deviceId = deviceId,
            dressingData = dressingData,
            dressingScreenshot = dressingScreenshot,
            dressingAvatar = dressingAvatar,
            mainDynamicAtlas = mainDynamicAtlas,
        }, handleResponse);

    /// <summary>Parses an answer and passes it to the handler. An invalid answer counts as a failed request.</summary>
    internal static void Read<T>(bool isAnswered, string text, Action<bool, T?>? handleResponse) where T : class
    {
        T? answer = null;
        try
        {
            answer = isAnswered ? CommunityContract.Read<T>(text) : null;
        }
        catch (JsonException problem)
        {
            Log.Error($"the response of the town's server is invalid: {problem.Message}");
        }
        handleResponse?.Invoke(answer != null, answer);
    }

    static void RequestPlayerList(string url, int size, Action<bool, string>? handleResponse) =>
        Coroutines.Run(WebRequestUtil.Get($"{url}?size={size}&{GetExtraParams()}", TimeoutSeconds, handleResponse));

    // Leaves the device model and the system version empty, because the server doesn't store them.
    void Upload(WebUploadGameData data, Action<bool, string>? handleResponse)
    {
        (data.platform, data.resourceVersion) = (GetPlatform(), AppEnvironment.ResourceVersion());
        var body = CommunityContract.Write(data);
        // If the response is a web page, it doesn't come from the community server, but for example from the login page of a hotel's network.
        Coroutines.Run(WebRequestUtil.Post($"{mUploadDataUrl}?{GetExtraParams()}", body, CommunityContract.UploadTimeoutSeconds,
            (isAnswered, text) => handleResponse?.Invoke(isAnswered && text.TrimStart() is not ['<', ..], text)));
    }

    static string Escape(string? text) => Uri.EscapeDataString(text ?? "");
}

/// <summary>Source of posts of random other players, for the in-game phone and the town map.</summary>
public sealed class SocialServiceSystem : AbstractSystem
{
    public void GetRandomPostList(int size, Action<bool, ResponsePostsData?>? handleResponse) =>
        this.GetSystem<HttpServerSystem>().GetPostData(size, (isAnswered, text) => HttpServerSystem.Read(isAnswered, text, handleResponse));
}

/// <summary>Requests other players' outfits and homes for contests, in which the player votes on them.</summary>
public sealed class VotingServiceSystem : AbstractSystem
{
    public void GetPlayerData(int size, Action<bool, ResponsePostsData?>? handleResponse) =>
        this.GetSystem<HttpServerSystem>().GetPlayerData(size, (isAnswered, text) => HttpServerSystem.Read(isAnswered, text, handleResponse));
}
