/*
 * Starts the community server program with a temporary directory of its own, points the game at
 * it, and undoes both when disposed. The static helpers act on whichever server the game currently
 * uses: MoveIn chooses the account, then Send uploads with it. Until steps the game while it
 * waits, so that answers can arrive.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using Casolet.Community;
using Casolet.Platform;

namespace Casolet.Game.Tests.Community;

/// <summary>Runs the real community server during a test.</summary>
sealed class RealCommunityServer : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Read by the initializer, before the constructor replaces the address.
    /// </summary>
    readonly string originalCommunityUrl = NetworkSettings.Instance.communityUrl;
    readonly string place = Directory.CreateTempSubdirectory("town").FullName;
    readonly Companion companion;

    /// <param name="old">Path of an existing database. Null for a new one.</param>
    public RealCommunityServer(int neighbours = 0, string? old = null)
    {
        // The server works on a copy, so the given database stays as it is.
        if (old != null)
            File.Copy(old, Path.Combine(place, "community.db"));
        // The block closes the archive before the server starts. Without neighbours, the archive
        // is still created, but empty.
        using (var archive = ZipFile.Open(Path.Combine(place, "neighbours.zip"), ZipArchiveMode.Create))
            for (var i = 0; i < neighbours; i++)
            {
                using var entry = new StreamWriter(archive.CreateEntry($"{i}.json").Open());
                entry.Write(CommunityContract.Write(CreateNeighbourData($"neighbour-{i}")));
            }
        // The last directory of the tests' output is reused for the server: from Tests/debug/, the
        // path leads to Casolet.Services/debug/. Without trimming the separator, GetFileName would
        // return an empty string.
        var program = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Casolet.Services",
            Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory)), "Casolet.Services.dll"));
        companion = new(program, "beside", "--content", place, "--community", Path.Combine(place, "community.db"));
        Assert.True(companion.Place.Wait(timeout));
        (WebClient.Companion, NetworkSettings.Instance.communityUrl) = (companion, "");
    }

    /// <summary>Switches the game to another account on the community server.</summary>
    /// <param name="known">An existing account. By default, the game creates a new one.</param>
    public static void MoveIn((string Name, string Key) known = default)
    {
        // The settings' names contain the server, so its address must be set before. A default
        // tuple holds nulls, which are stored as empty strings.
        KeyValueSettings.Set($"CommunityName:{CommunityAccount.Server}", known.Name ?? "");
        KeyValueSettings.Set($"CommunityKey:{CommunityAccount.Server}", known.Key ?? "");
    }

    /// <summary>Uploads a home and an outfit. Returns false if the server rejects them.</summary>
    public static bool Send(string name, string content, Vector2Int pictureSize)
    {
        var answers = new List<bool>();
        var picture = Picture(pictureSize);
        var server = Architecture.Current.GetSystem<HttpServerSystem>();
        server.UploadCasoletData(name, Pack("Room1", content), picture, (isTaken, _) => answers.Add(isTaken));
        Until(() => answers.Count == 1);
        server.UploadDressUpsData(name, Pack("PlayerDressUpModel", content), picture, "", "", (isTaken, _) => answers.Add(isTaken));
        Until(() => answers.Count == 2);
        // Fails if the server takes one upload and rejects the other.
        return Assert.Single(answers.Distinct());
    }

    public static void Until(Func<bool> isDone)
    {
        // A condition that already holds costs no game time. Otherwise, each round advances the
        // game by 0.02 seconds, however much real time has passed.
        for (var clock = Stopwatch.StartNew(); !isDone(); Thread.Sleep(1))
        {
            Assert.True(clock.Elapsed < timeout, "the server doesn't respond");
            Stage.Step(.02);
        }
    }

    public void Dispose()
    {
        // The server's database lies in the directory that is deleted below, so the server goes
        // first.
        companion.Dispose();
        (WebClient.Companion, NetworkSettings.Instance.communityUrl) = (null, originalCommunityUrl);
        Directory.Delete(place, recursive: true);
    }

    static WebUploadGameData CreateNeighbourData(string name) => new()
    {
        deviceId = name,
        decorationData = Pack("Room1", name),
        decorationScreenshot = Picture(new(30, 40)),
        dressingData = Pack("PlayerDressUpModel", name),
        dressingScreenshot = Picture(new(30, 40)),
    };

    static string Picture(Vector2Int size) => Convert.ToBase64String(new Texture(size.X, size.Y).EncodePng());

    static string Pack(string piece, string content) =>
        Architecture.Current.GetSystem<WebDataSystem>().EncryptData(new Dictionary<string, byte[]> { [piece] = Encoding.UTF8.GetBytes(content) });
}
