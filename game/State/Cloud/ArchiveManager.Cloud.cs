using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Casolet.Base;
using Casolet.Platform.Time;

namespace Casolet.State;

// Uploads and downloads a backup of all saves. This is private data: never log more than its size and the response code.
public sealed partial class ArchiveManager
{
    const int NotFound = 404;

    public long LastUploadDateTime { get; private set; }

    public (string Upload, string Download) GetActiveUrls() => (ArchiveDataSetting.Instance.uploadUrl, ArchiveDataSetting.Instance.downloadUrl);

    /// <param name="retryMax">Maximum number of retries, unlimited if negative. <paramref name="onFinished"/> is called after each attempt.</param>
    public void UploadData(string userId, string channel, string deviceId, int loginState, int timeout, int retryMax, float retryInterval, bool force,
        Action<ArchiveResponseCode, string, ArchiveData?>? onFinished) =>
        Request(GetActiveUrls().Upload, () => GetRequestData(userId, channel, deviceId, loginState, ComposeData()),
            timeout, retryMax, retryInterval, force, (code, message, archive) =>
            {
                if (code == ArchiveResponseCode.Succeed)
                    this.LogInformation("上传后台成功");
                onFinished?.Invoke(code, message, archive);
            });

    public void DownloadData(string userId, string channel, int loginState, int timeout, int retryMax, float retryInterval,
        Action<ArchiveResponseCode, string, ArchiveData?>? onFinished) =>
        Request(GetActiveUrls().Download, () => GetRequestData(userId, channel, "", loginState, ""),
            timeout, retryMax, retryInterval, force: false, (code, message, archive) =>
            {
                onFinished?.Invoke(code, message, archive);
                if (code != ArchiveResponseCode.Succeed || archive == null)
                    return;
                this.LogInformation("获取数据成功，时间为：" + archive.update_time);
                this.SendEvent(new ManagedModelDataFromServerEvent(archive));
            });

    public string ComposeData() => ArchiveDataSetting.Instance.dataType switch
    {
        DataType.binary => Convert.ToBase64String(ZipParser.CompactZip()),
        DataType.json => JsonParser.CompactJson(),
        _ => "",
    };

    public byte[] GetRequestData(string userId, string channel, string deviceId, int loginState, string data)
    {
        var settings = ArchiveDataSetting.Instance;
        LastUploadDateTime = new DateTimeOffset(ServerTime.UtcNow()).ToUnixTimeSeconds();
        var request = new JsonObject
        {
            ["player_id"] = userId,
            ["game_id"] = settings.gameId,
            ["update_time"] = (int)LastUploadDateTime,
            ["progress"] = data,
            ["account_source"] = loginState,
            ["channel"] = channel,
            ["type"] = settings.dataType.ToString(),
        };
        if (deviceId.Length > 0)
            request["device_id"] = deviceId;
        var body = CryptUtils.Encrypt(request.ToJsonString(), settings.pw, settings.iv, EncryptType.T);
        this.LogInformation($"Send: {body.Length} bytes");
        return Encoding.UTF8.GetBytes(body);
    }

    public bool DecomposeDataToMemory(ArchiveData archive) => RestoreArchive(archive, null);

    public bool DecomposeDataToFiles(ArchiveData archive, string folder) => RestoreArchive(archive, folder);

    bool RestoreArchive(ArchiveData archive, string? folder)
    {
        try
        {
            Finish();
            if (folder != null && Path.GetFullPath(folder + "/") == Path.GetFullPath(pathProvider.GetSavePath()))
                UnpackToSaves(archive);
            else
                Unpack(archive, folder);
            // Discard older data that couldn't be written yet. Otherwise, it would overwrite the restored backup.
            if (folder == null)
                DiscardUnwrittenData();
            this.SendEvent<ManagedModelDataFromServerSetMemoryReadyEvent>();
            return true;
        }
        catch (Exception problem)
        {
            this.LogError(problem.Message);
            this.SendEvent(new ManagedModelDataFromServerSetMemoryErrorEvent(problem));
            return false;
        }
    }

    void Unpack(ArchiveData archive, string? folder)
    {
        if (folder != null)
            Directory.CreateDirectory(folder);
        if (archive.dataType == DataType.json)
            JsonParser.HandleJsonString(archive.progress, folder);
        else
            ZipParser.HandleZipBytes(Convert.FromBase64String(archive.progress), folder);
    }

    // Restores a backup to the save folder. The files are written like a normal save, so that they get spare copies and checksums.
    void UnpackToSaves(ArchiveData archive)
    {
        var unpacked = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Unpack(archive, unpacked);
            Replace([.. Directory.GetFiles(unpacked).Select(static path => (Path.GetFileName(path), File.ReadAllBytes(path)))]);
            // Replace() doesn't restore subfolders, so copy them here.
            foreach (var model in GetAllModels().Item2)
                if (model.GetSaveFolder() is { Length: > 0 } own && Directory.Exists(Path.Combine(unpacked, own))
                    && !FileHelper.CopyDirectoryAllChildren(Path.Combine(unpacked, own), model.GetParentPath()))
                    throw new IOException($"{own} can't be written");
        }
        finally
        {
            Directory.Delete(unpacked, recursive: true);
        }
    }

    void Request(string url, Func<byte[]> body, int timeout, int retryMax, float retryInterval, bool force,
        Action<ArchiveResponseCode, string, ArchiveData?> callback)
    {
        if (ArchiveDataSetting.Instance is { pw.Length: > 0, iv.Length: > 0 })
            Coroutines.Run(Post(url, body(), callback, timeout, retryMax, retryInterval, force));
        else
            callback(ArchiveResponseCode.Failed, "No encryption key is set, so nothing is sent", null);
    }

    IEnumerator Post(string url, byte[] bytes, Action<ArchiveResponseCode, string, ArchiveData?> callback,
        int timeout, int retryMax, float retryInterval, bool force)
    {
        for (var retry = 0; ; retry++)
        {
            if (Reachability.State == NetworkState.None)
                callback(ArchiveResponseCode.NetworkProblem, $"Post 网络不通:{Reachability.State}", null);
            else
            {
                using var request = WebRequest.Post(url, bytes, timeout)
                    .With("Content-Type", "application/json").With("game_id", $"{ArchiveDataSetting.Instance.gameId}");
                if (force && retry == 0)
                    request.With("force", "true");
                this.LogInformation("Send Request: " + url);
                yield return request.Send();
                HandleResponseData(url, request.IsSuccess, request.IsSuccess ? request.Text : $"{url}  {request.Error}", callback);
                if (request.IsSuccess || request.Status == NotFound)
                    yield break;
            }
            yield return Wait.Seconds(retryInterval);
            if (retryMax >= 0 && retry >= retryMax)
                yield break;
        }
    }

    internal void HandleResponseData(string url, bool isSucceed, string msgOrData, Action<ArchiveResponseCode, string, ArchiveData?> callback)
    {
        if (!isSucceed)
        {
            this.LogError($"{url} {msgOrData}");
            callback(ArchiveResponseCode.NetworkProblem, msgOrData, null);
            return;
        }
        this.LogInformation($"Recieved: {msgOrData.Length} bytes");
        JsonObject? answer;
        string json;
        try
        {
            json = CryptUtils.Decrypt(msgOrData, ArchiveDataSetting.Instance.pw, ArchiveDataSetting.Instance.iv, EncryptType.T);
            answer = JsonNode.Parse(json, documentOptions: new() { AllowDuplicateProperties = false }) as JsonObject;
        }
        catch (Exception problem) when (problem is FormatException or CryptographicException or JsonException)
        {
            this.LogError($"请求失败：{url} {problem.Message}");
            callback(ArchiveResponseCode.Failed, $"{url} {problem.Message}", null);
            return;
        }
        var code = answer?["code"]?.ToString() switch
        {
            "0" => ArchiveResponseCode.Succeed,
            "1" => ArchiveResponseCode.ErrorParameters,
            "2" => ArchiveResponseCode.NotExistedGameId,
            "3" => ArchiveResponseCode.ServerError,
            "4" => ArchiveResponseCode.NotExistedArchive,
            _ => ArchiveResponseCode.Failed,
        };
        if (code == ArchiveResponseCode.Failed)
            this.LogError($"请求失败：{url} {answer?["code"]}");
        if (code == ArchiveResponseCode.Succeed)
            callback(code, "", ParseArchive(answer!["data"]));
        else
            callback(code, $"{url} {json}", null);
    }

    static ArchiveData? ParseArchive(JsonNode? data)
    {
        if (data is not JsonObject { Count: > 0 } fields)
            return null;
        return new()
        {
            progress = fields["progress"]?.ToString() ?? "",
            device_id = fields["device_id"]?.ToString() ?? "",
            update_time = fields["update_time"]?.ToString() ?? "",
            dataType = Enum.TryParse<DataType>(fields["type"]?.ToString(), out var type) ? type : DataType.binary,
        };
    }
}
