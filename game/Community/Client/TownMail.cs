using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Casolet.Engine;

namespace Casolet.Community;

/// <summary>Remembers what of the player the town doesn't have yet, so that it is sent again.</summary>
public sealed class TownMail : AbstractSystem
{
    /// <summary>Pictures that were taken when something was saved.</summary>
    public const string Home = "Casolet.png", Outfit = "DressUpBody.png";

    // The last one of each kind, as long as it is on its way.
    readonly Dictionary<string, Letter> underWay = [];

    // It is asked once in a run.
    string askedTown = "";

    public static string PathOf(string picture) => Path.Combine(Application.PersistentDataPath, "BackGroundCapture", picture);

    public bool IsUnderWay(string picture) => underWay.ContainsKey(picture);

    /// <summary>There is something to send, and this town doesn't have it.</summary>
    public static bool IsWaiting(string picture) => File.Exists(PathOf(picture)) && !TownAddress.IsHere(KeyValueSettings.Get(Key(picture), ""));

    /// <summary>Looks whether the town still has what it was sent last: it may have been moved, lost or set back. What it lacks waits then.</summary>
    public void FindLost(Action done)
    {
        var town = TownAddress.Server;
        if (askedTown == town)
        {
            done();
            return;
        }
        askedTown = town;
        this.GetSystem<HttpServerSystem>().GetSpecialPlayerData(TownAddress.Name, "", "", (isAnswered, answer) =>
        {
            if (isAnswered && TownAddress.Server == town)
            {
                Compare(Home, answer!.data?.decorationData);
                Compare(Outfit, answer.data?.dressingData);
            }
            else
                askedTown = "";
            done();
        });
    }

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
    /// <param name="packing">The first text is the home or outfit itself, by which it is known again.</param>
    /// <param name="send">Gets the packed texts, in their order.</param>
    internal IEnumerator Send(string picture, Func<string>[] packing, Action<string[], Action<bool, string>> send, Action<bool, string>? heard)
    {
        KeyValueSettings.Delete(Key(picture));
        var (town, letter, before) = (TownAddress.Server, new Letter(), underWay.GetValueOrDefault(picture));
        underWay[picture] = letter;
        var packed = Task.Run(() =>
        {
            var texts = Array.ConvertAll(packing, static pack => pack());
            return (Texts: texts, Sum: Sum(texts[0]));
        });
        while (!packed.IsCompleted || before is { IsAnswered: false })
            yield return null;
        if (!packed.IsCompletedSuccessfully)
        {
            var problem = packed.Exception!.GetBaseException().Message;
            this.LogError($"it can't be packed for the town: {problem}");
            Hear(isStored: false, problem);
            yield break;
        }
        send(packed.Result.Texts, Hear);

        void Hear(bool isStored, string answer)
        {
            letter.IsAnswered = true;
            // Of what was saved meanwhile this says nothing.
            if (underWay[picture] == letter)
            {
                underWay.Remove(picture);
                if (isStored)
                {
                    KeyValueSettings.Set(SumKey(picture), packed.Result.Sum);
                    KeyValueSettings.Set(Key(picture), town);
                }
            }
            heard?.Invoke(isStored, answer);
        }
    }

    // What is on its way is sent anyway.
    void Compare(string picture, string? text)
    {
        if (!IsUnderWay(picture) && Sum(text ?? "") != KeyValueSettings.Get(SumKey(picture), ""))
            KeyValueSettings.Delete(Key(picture));
    }

    static string Key(string picture) => $"CommunityHas:{picture}";

    static string SumKey(string picture) => $"CommunitySum:{picture}";

    static string Sum(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    sealed class Letter
    {
        public bool IsAnswered { get; set; }
    }
}
