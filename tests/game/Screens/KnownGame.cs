using System.Reflection;
using Casolet.App;
using Casolet.Base;
using Casolet.Community;
using Casolet.Config;
using Casolet.Core;
using Casolet.DressUp;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.Pages;
using Casolet.Platform;
using Casolet.Platform.Time;
using Casolet.Progression;
using Casolet.State;
using Casolet.Store;
using Casolet.Tabs;

namespace Casolet.Game.Tests.Screens;

/// <summary>Starts the game with the same date, random numbers, saved data and friends each time, so that it always looks the same.</summary>
sealed class KnownGame : IPlatformServices, IDisposable
{
    const string ImageExtension = ".webp";

    static readonly System.DateTime noon = new System.DateTime(2027, 3, 1, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();
    static readonly FieldInfo generator = Random.Shared.GetType().GetField("t_random", BindingFlags.NonPublic | BindingFlags.Static)!;
    static readonly FieldInfo[] generatorState = generator.FieldType.GetFields(BindingFlags.NonPublic | BindingFlags.Instance);

    static TimeSpan passed;

    readonly Func<System.DateTime> originalClock = ServerTime.Device;
    readonly string originalCommunityUrl = NetworkSettings.Instance.communityUrl;
    readonly FakeCommunityServer town = new();
    readonly GameFixture game;
    readonly IDisposable frames;
    readonly TaskCompletionSource end = new();

    public KnownGame()
    {
        // Other tests may have left another window size, which affects taps at the edge of the screen.
        GameScreen.Resize(540, 960);
        // Nothing is drawn, so images only need a size. Decoding them would take most of the test's time.
        AssetFormats.Add(ImageExtension, static file =>
            ReadSize(file) is var (width, height) ? new Texture(width, height) { Name = file.Path } : Decode(file));
        (ServerTime.Device, NetworkSettings.Instance.communityUrl) = (static () => noon + passed, town.Address);
        passed = default;
        game = new();
        VTNative.Host = this;
        frames = Events<FrameEvent>.Register(static _ => OnFrame());
        Game.SendCommand(new LanguageChangedCommand(VTLanguage.English));
        Game.GetModel<TownMapModel>().AddNpcSaveData([new() { npcId = 16, npcType = TownMapSystem.TaskNpcType, roomId = 3, taskId = 1 }]);
        GiveNewItems();
        var tasks = Game.GetModel<DailyTaskModel>();
        tasks.lastDailyTaskTime = TimeUtil.GetYearMonthDay();
        tasks.tasksData = new()
        {
            [(int)TaskType.LoginGame] = new() { difficulty = 1, CompletionTimes = 1 },
            [(int)TaskType.PutDecor] = new() { difficulty = 2 },
            [(int)TaskType.Vote] = new() { difficulty = 3, CompletionTimes = 2 },
        };
        // All friends have the player's rooms and outfits.
        town.PostListAnswer = static _ => CommunityContract.Write(new ResponsePostsData
        {
            data = [.. Enumerable.Range(1, 100).Select(static i => new WebPostData { postId = i, deviceId = $"{i}" })],
        });
        town.MediaAnswer = Pack(new() { ["PlayerHead"] = [], ["PlayerHead_Skin"] = [] });
        town.Answer = CommunityContract.Write(new ResponseOnlyOnePlayerData
        {
            data = new()
            {
                deviceId = "Friend",
                decorationData = Pack(GameFixture.Saves.Pack()),
                dressingData = Pack(Game.SendQuery(new DressUpBytesDataQuery())),
                mainDynamicAtlas = "/media/skin",
            },
        });
        Game.SendCommand(new AddMyPostCommand(EPostType.DressPost, "missing.png", postId: 40000, postSource: 1));
        Game.SendCommand(new PreDownloadPostCommand());
        // After a second, the game notices that there is a daily reward.
        PageDriver.Wait(1.1);
    }

    /// <summary>Whether the town receives requests, but doesn't answer them, as with a very slow connection.</summary>
    public static bool IsTownSilent { get; private set; }

    static Architecture Game => Architecture.Current;

    /// <summary>Whether the player closes each video before its end.</summary>
    public static bool AreVideosAborted { get; set; }

    public static int VideoCount { get; private set; }

    /// <summary>Simulates a player who has already watched all videos of the day.</summary>
    public static void UseUpVideos() => Game.GetModel<GameModel>().GetFreeCountPerDay = Enum.GetValues<RewardedVideoSource>()
        .ToDictionary(static source => Game.GetSystem<ClAdSystem>().GetRewardAdCountTodayKey($"{(int)source}"), static _ => int.MaxValue / 2);

    /// <summary>Sets the clock forward by a minute.</summary>
    public static void PassMinute() => passed += TimeSpan.FromMinutes(1);

    // Each video ends immediately.
    void IPlatformServices.Send(int action, string parameter)
    {
        if (action == VTNativeAction.ACTION_VOID_REWARDEDVIDEO_PLAY)
        {
            VideoCount++;
            Engine.Timer.RunInNextFrame(static () =>
            {
                if (!AreVideosAborted)
                    VTNative.Instance.Native_Callback($"1#$#Films#$#{VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_REWARD}");
                VTNative.Instance.Native_Callback($"1#$#Films#$#{VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_STOP}");
            });
        }
    }

    string IPlatformServices.Ask(int action, string parameter) => action == VTNativeAction.ACTION_RETSTR_REWARDEDVIDEO_IS_READY ? "1" : "";

    void IPlatformServices.SendWithCallback(int action, int callbackTag, string parameter) { }

    /// <summary>Lets all further requests to the town wait until this game ends.</summary>
    public void SilenceTown()
    {
        IsTownSilent = true;
        town.Pause = end.Task;
        // Skip the first contests, whose pictures come with the game and not from the town.
        var votes = Game.GetModel<VoteModel>().SerializerData;
        votes.dressVoteShowTimes = votes.decorVoteShowTimes = 20;
    }

    public void Dispose()
    {
        IsTownSilent = AreVideosAborted = false;
        VTNative.Host = null;
        end.SetResult();
        frames.Dispose();
        game.Dispose();
        town.Dispose();
        (ServerTime.Device, NetworkSettings.Instance.communityUrl) = (originalClock, originalCommunityUrl);
        AssetFormats.Add(ImageExtension, Decode);
    }

    static Texture Decode(AssetFile file) => Texture.DecodeInBackground(file.Bytes, file.Path);

    /// <summary>Returns the size of a WebP image with an extended header, and null for other images.</summary>
    static (int Width, int Height)? ReadSize(AssetFile file)
    {
        var header = file.Bytes.Span;
        return header[12..16].SequenceEqual("VP8X"u8) ? (ReadNumber(header[24..]), ReadNumber(header[27..])) : null;

        static int ReadNumber(ReadOnlySpan<byte> bytes) => 1 + bytes[0] + (bytes[1] << 8) + (bytes[2] << 16);
    }

    /// <summary>Gives the player furniture and clothes, which the catalogues mark as new.</summary>
    static void GiveNewItems()
    {
        foreach (var row in PutItemTemplateByte.Instance!.Lis().Where(static row => row.imageName is "Icon_CloudBench" or "Icon_GingerbreadTable"))
            Game.SendCommand(new UnlockDecorItemsCommand("Decor", Game.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)), row.useKey, save: true));
        foreach (var row in DressAssetRows.All.Where(static row => row.key is "Hairdo_Ruffled" or "Top_BowBlouse"))
            Game.SendCommand(new UnlockDressItemCommand("Dress", DressAssetRows.GetTabId(row), row.id, save: true));
    }

    static string Pack(Dictionary<string, byte[]> parts) => Game.GetSystem<WebDataSystem>().EncryptData(parts);

    static void OnFrame()
    {
        // Random.Shared can't be seeded, so set its state. Doing this in each frame makes the numbers independent of the loading times.
        _ = Random.Shared.Next();
        // If the second field is 0, the next random number is 0. It often selects the first row of a table, no matter how many rows there are.
        foreach (var number in generatorState)
            number.SetValue(generator.GetValue(null), number.Name == "_s1" ? 0 : 0x9E3779B97F4A7C15ul);
        // Stop the store's icon, which would change every two seconds. It determines what the store shows first.
        if (Clock.Frame % 30 == 0)
            foreach (var icon in Engine.Pages.GetAll<PackIconController>())
                icon.StopIconSwitch();
    }
}
