using System.Text.Json;

namespace Casolet.Assets;

/// <summary>Response of the update service: the content version to use, and the servers to download it from.</summary>
/// <param name="Modules">SHA-256 digests of the code modules of this version, by file name.</param>
public sealed record HotUpdateReply(string ResourceVersion, string ServerUrl, int Timeout, Dictionary<string, string> Modules)
{
    public const int KeepCurrentTimeout = -1;

    const int MaxTimeoutSeconds = 60;

    public static HotUpdateReply None { get; } = new("", "", KeepCurrentTimeout, []);

    public static HotUpdateReply Parse(string json)
    {
        using var reply = JsonDocument.Parse(json);
        var data = reply.RootElement.GetProperty(Constants.RESPONSE_DATA_KEY);
        var modules = new Dictionary<string, string>();
        if (data.TryGetProperty("modules", out var moduleList))
            foreach (var module in moduleList.EnumerateObject())
                modules[module.Name] = module.Value.GetString() ?? "";
        return new HotUpdateReply(Text(Constants.RESPONSE_RESOURCE_VERSION_KEY), Text(Constants.RESPONSE_SERVER_URL_KEY),
            int.TryParse(Text(Constants.RESPONSE_TIME_OUT_KEY), out var timeout) ? timeout : KeepCurrentTimeout, modules);

        string Text(string key) => data.TryGetProperty(key, out var value) ? value.ToString() : "";
    }

    /// <summary>Applies the server URLs and the timeout to all further downloads.</summary>
    public void ApplyServerSettings()
    {
        if (ServerUrl.Length > 0)
            Constants.RemoteDomains = ServerUrl.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (Timeout > 0)
            Constants.Timeout = Math.Min(Timeout, MaxTimeoutSeconds);
    }
}

public sealed record AppUpdateReply(bool HasOptionalUpdate, bool ForceUpdate, string Text)
{
    public static AppUpdateReply None { get; } = new(false, false, "");

    public static AppUpdateReply Parse(string json)
    {
        using var reply = JsonDocument.Parse(json);
        if (!reply.RootElement.TryGetProperty(Constants.RESPONSE_DATA_KEY, out var data))
            return None;
        return new AppUpdateReply(IsOne(Constants.RESPONSE_OPTIONAL_UPDATE_KEY), IsOne(Constants.RESPONSE_FORCE_UPDATE_KEY),
            data.TryGetProperty(Constants.RESPONSE_FORCE_TEXT_KEY, out var text) ? text.GetString() ?? "" : "");

        bool IsOne(string key) => data.TryGetProperty(key, out var value) && value.GetInt32() == 1;
    }
}
