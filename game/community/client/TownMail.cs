using System.Collections;
using Casolet.Engine;

namespace Casolet.Community;

/// <summary>Remembers what of the player the town doesn't have yet, so that it is sent again.</summary>
public sealed class TownMail : AbstractSystem
{
    /// <summary>Pictures that were taken when something was saved.</summary>
    public const string Home = "Casolet.png", Outfit = "DressUpBody.png";

    // The last one of each kind, as long as it is on its way.
    readonly Dictionary<string, Letter> underWay = [];

    public static string PathOf(string picture) => Path.Combine(Application.PersistentDataPath, "BackGroundCapture", picture);

    public bool IsUnderWay(string picture) => underWay.ContainsKey(picture);

    /// <summary>There is something to send, and this town doesn't have it.</summary>
    public static bool IsWaiting(string picture) => File.Exists(PathOf(picture)) && KeyValueSettings.Get(Key(picture), "") != TownAddress.Server;

    /// <summary>Null if there is none, or none that can be read: play goes on without it.</summary>
    internal byte[]? ReadPicture(string picture)
    {
        var (path, name) = (PathOf(picture), Path.GetFileNameWithoutExtension(picture));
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

    /// <summary>Packs beside the main thread, which has frames to draw, and sends it. What was saved later also arrives later.</summary>
    /// <param name="send">Gets the packed texts, in their order.</param>
    internal IEnumerator Send(string picture, Func<string>[] packing, Action<string[], Action<bool, string>> send, Action<bool, string>? heard)
    {
        KeyValueSettings.Delete(Key(picture));
        var (town, letter, before) = (TownAddress.Server, new Letter(), underWay.GetValueOrDefault(picture));
        underWay[picture] = letter;
        var packed = Task.Run(() => Array.ConvertAll(packing, static pack => pack()));
        while (!packed.IsCompleted || before is { IsAnswered: false })
            yield return null;
        if (!packed.IsCompletedSuccessfully)
        {
            var problem = packed.Exception!.GetBaseException().Message;
            this.LogError($"it can't be packed for the town: {problem}");
            Hear(isStored: false, problem);
            yield break;
        }
        send(packed.Result, Hear);

        void Hear(bool isStored, string answer)
        {
            letter.IsAnswered = true;
            // Of what was saved meanwhile this says nothing.
            if (underWay[picture] == letter)
            {
                underWay.Remove(picture);
                if (isStored)
                    KeyValueSettings.Set(Key(picture), town);
            }
            heard?.Invoke(isStored, answer);
        }
    }

    static string Key(string picture) => $"CommunityHas:{picture}";

    sealed class Letter
    {
        public bool IsAnswered { get; set; }
    }
}
