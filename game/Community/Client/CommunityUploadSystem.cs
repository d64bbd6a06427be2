using System.Security.Cryptography;
using System.Text;

namespace Casolet.Community;

/// <summary>Uploads the player's home and outfit to the community server, and checks whether the server has lost them.</summary>
public sealed class CommunityUploadSystem : AbstractSystem
{
    // The newest upload of each kind that the server hasn't answered. The key is the screenshot's file name. The value identifies the upload.
    readonly Dictionary<string, object> pendingUploads = [];

    // The uploads that are being sent, identified by the screenshot's file name. A newer upload of the same kind waits until the server has answered.
    readonly HashSet<string> sentUploads = [];

    // The server that CheckForLostData has already checked since the game started.
    string lastCheckedServer = "";

    public bool IsUploading(string picture) => pendingUploads.ContainsKey(picture);

    /// <summary>Whether the home or outfit that belongs to this screenshot still has to be uploaded to the current server.</summary>
    public static bool NeedsUpload(string picture) =>
        File.Exists(Screenshots.GetPath(picture)) && !CommunityAccount.IsCurrentServer(KeyValueSettings.Get(Key(picture), ""));

    /// <summary>
    /// Checks whether the server still has the data that were last uploaded to it, and marks lost data for upload. Data can be lost if the server was
    /// reset or restored from a backup.
    /// </summary>
    public void CheckForLostData(Action done)
    {
        var town = CommunityAccount.Server;
        if (lastCheckedServer == town)
        {
            done();
            return;
        }
        lastCheckedServer = town;
        this.GetSystem<HttpServerSystem>().GetSpecialPlayerData(CommunityAccount.Name, "", "", (isAnswered, answer) =>
        {
            if (isAnswered && CommunityAccount.Server == town)
            {
                MarkForUploadIfLost(Screenshots.Home, answer!.data?.decorationData);
                MarkForUploadIfLost(Screenshots.Outfit, answer.data?.dressingData);
            }
            else
                lastCheckedServer = "";
            done();
        });
    }

    /// <summary>Reads the screenshot for an upload. Logs an error and returns null if it is missing or can't be read.</summary>
    internal byte[]? ReadScreenshot(string picture)
    {
        var (path, name) = (Screenshots.GetPath(picture), Path.GetFileNameWithoutExtension(picture));
        try
        {
            if (File.Exists(path))
                return File.ReadAllBytes(path);
            this.LogError($"{name} Texture not found: {path}");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            this.LogError($"{name} Texture can't be read: {problem.Message}");
        }
        return null;
    }

    /// <summary>
    /// Packs data on a background thread and uploads them. Waits until the previous upload of this kind is answered, so that the newest arrives last.
    /// If an even newer upload begins in the meantime, this one is cancelled, because each can take minutes on a slow line.
    /// </summary>
    /// <param name="packing">
    /// Functions that create the texts to upload. The first text is the home or outfit itself; its checksum is saved for
    /// <see cref="CheckForLostData"/>.
    /// </param>
    /// <param name="send">Receives the created texts, in the same order, and uploads them.</param>
    internal IEnumerator Send(string picture, Func<string>[] packing, Action<string[], Action<bool, string>> send, Action<bool, string>? callback)
    {
        KeyValueSettings.Delete(Key(picture));
        var (town, upload) = (CommunityAccount.Server, new object());
        pendingUploads[picture] = upload;
        var packed = Task.Run(() =>
        {
            var texts = Array.ConvertAll(packing, static pack => pack());
            return (Texts: texts, Sum: Sum(texts[0]));
        });
        do
        {
            yield return null;
            if (pendingUploads.GetValueOrDefault(picture) != upload)
            {
                callback?.Invoke(false, "replaced by a newer upload");
                yield break;
            }
        }
        while (!packed.IsCompleted || sentUploads.Contains(picture));
        if (!packed.IsCompletedSuccessfully)
        {
            var problem = packed.Exception!.GetBaseException().Message;
            this.LogError($"the data can't be packed for the upload: {problem}");
            OnAnswered(isStored: false, problem);
            yield break;
        }
        sentUploads.Add(picture);
        send(packed.Result.Texts, OnAnswered);

        void OnAnswered(bool isStored, string answer)
        {
            sentUploads.Remove(picture);
            // Ignore the answer if a newer upload has been started in the meantime.
            if (pendingUploads[picture] == upload)
            {
                pendingUploads.Remove(picture);
                if (isStored)
                {
                    KeyValueSettings.Set(GetChecksumSettingName(picture), packed.Result.Sum);
                    KeyValueSettings.Set(Key(picture), town);
                }
            }
            callback?.Invoke(isStored, answer);
        }
    }

    // Marks data for upload if the server has lost or changed them. Skips data that are being uploaded anyway.
    void MarkForUploadIfLost(string picture, string? text)
    {
        if (!IsUploading(picture) && Sum(text ?? "") != KeyValueSettings.Get(GetChecksumSettingName(picture), ""))
            KeyValueSettings.Delete(Key(picture));
    }

    static string Key(string picture) => $"CommunityHas:{picture}";

    static string GetChecksumSettingName(string picture) => $"CommunitySum:{picture}";

    static string Sum(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
