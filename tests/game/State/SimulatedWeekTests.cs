using Casolet.Base;
using Casolet.Config;
using Casolet.Core;
using Casolet.DressUp;
using Casolet.Game.Tests.Config;
using Casolet.Library.Tests;
using Casolet.State;
using Casolet.Tables;
using Casolet.Tabs;

namespace Casolet.Game.Tests.State;

/// <summary>Simulates a week of play with updates and damaged files. The player must not lose any progress.</summary>
public sealed class SimulatedWeekTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly string version = Application.Version;
    readonly string saves;

    public SimulatedWeekTests()
    {
        saves = folder["game/"];
        AppEnvironment.ResourceVersion = static () => "0001";
        AppEnvironment.Language = static () => VTLanguage.German;
        var build = new TableBuilder();
        build.Add("MatchTask.csv", "key, order, order02\nCafe, 2, 1\nHarbour, 1, 2\n");
        MatchTaskTemplateByte.ReloadByBytes(build.Write()["MatchTaskTemplateByte"]);
    }

    public void Dispose()
    {
        Architecture.Reset();
        Application.Version = version;
        ArchiveDataSetting.Instance.pw = ArchiveDataSetting.Instance.iv = "";
        folder.Dispose();
    }

    [Fact]
    public void Progress_survives_updates_damaged_files_and_restored_archives()
    {
        // A new player starts with the default values.
        Start();
        Assert.Equal((1, 0, "Harbour"), (Game.Level.Value, Game.Diamond.Value, Game.MarchTaskKey.Value));
        Assert.Equal(("Player", "German", true),
            (Get<PlayerModel>().MainPlayerName.Value, Get<SettingModel>().Language.Value, Get<SettingModel>().IsOnMusic.Value));
        Assert.Equal(100518, Rooms.GetPaperUseKey("Room2", WallType.LeftWall));
        Game.Diamond.Value = 30;
        Game.Save();
        FloorOfRoom1.Add(Item(7, 100, 100));
        FloorOfRoom1[0].Children!.Add(Item(8, 101, 100));
        Rooms.Save(null);
        FloorOfRoom1.Add(Item(9, 110, 100));

        // After a restart, only the item that wasn't saved is missing.
        Start();
        Assert.Equal(30, Game.Diamond.Value);
        var lamp = Assert.Single(Assert.Single(FloorOfRoom1).Children!);
        Assert.Equal("8_101_100", lamp.Uid);
        lamp.AnimationState = 2;
        Rooms.Save(null);

        // A new version of the game saves all files again.
        Application.Version = "1.1.0";
        Start();
        Assert.Equal(2, FloorOfRoom1[0].Children![0].AnimationState);
        Assert.Equal("1.1.0", File.ReadAllBytes(saves + "game.dat").DeserializeToGameModelBinaryObject().AppVersion);
        Get<UnlockedItemModel>().UnlockItem("Decor", 41);
        Get<UnlockedItemModel>().Save();

        // The game restores damaged files from copies.
        File.WriteAllText(saves + "game.dat", "rubbish");
        File.WriteAllBytes(saves + "Room1.dat", File.ReadAllBytes(saves + "Room1.dat")[..100]);
        Start();
        Assert.Equal((30, true), (Game.Diamond.Value, Get<UnlockedItemModel>().IsUnlock("Decor", 41)));
        Assert.Single(FloorOfRoom1);
        Assert.Equal("rubbish", File.ReadAllText(saves + "game.dat.kept1"));
        Assert.Equal(100, File.ReadAllBytes(saves + "Room1.dat.kept1").Length);

        // After an interrupted save, the file may be missing, but its backup exists.
        Game.Diamond.Value = 12;
        Game.Save();
        Archive.Finish();
        File.Move(saves + "game.dat", saves + "game.dat.bak");
        Start();
        Assert.Equal(12, Game.Diamond.Value);

        // An older version of the game must keep a copy of the newer save file.
        Application.Version = version;
        Start();
        Assert.Equal(12, Game.Diamond.Value);
        Assert.Equal("1.1.0", File.ReadAllBytes(saves + "game.dat.kept2").DeserializeToGameModelBinaryObject().AppVersion);

        // Restore all deleted data from an archive.
        Rooms.GetItemList("Room3", WallType.Carpet)!.Add(Item(5, 90, 90));
        var archive = new ArchiveData { progress = Archive.ComposeData() };
        Directory.Delete(saves, recursive: true);
        Start();
        Assert.Equal(0, Game.Diamond.Value);
        Assert.False(Archive.DecomposeDataToMemory(new() { progress = "no archive" }));
        Assert.True(Archive.DecomposeDataToMemory(archive));
        Assert.Equal(12, Game.Diamond.Value);
        // The home page reloads the rooms.
        Rooms.ReLoad();
        Assert.Single(Rooms.GetItemList("Room3", WallType.Carpet)!);
    }

    [Fact]
    public void Archive_upload_is_encrypted_and_fails_without_a_key()
    {
        Start();
        (ArchiveResponseCode Code, ArchiveData? Archive) heard = default;
        Archive.UploadData("player", "shop", "", 1, 1, 0, 0, false, (code, _, _) => heard.Code = code);
        Assert.Equal(ArchiveResponseCode.Failed, heard.Code);

        var settings = ArchiveDataSetting.Instance;
        (settings.pw, settings.iv) = ("0123456789abcdef", "fedcba9876543210");
        using var log = new LogWatch();
        var sent = System.Text.Encoding.UTF8.GetString(Archive.GetRequestData("player", "shop", "", 1, "all of it"));
        var json = CryptUtils.Decrypt(sent, settings.pw, settings.iv, EncryptType.T);
        Assert.StartsWith("{\"player_id\":\"player\",\"game_id\":0,\"update_time\":", json);
        Assert.EndsWith("\"progress\":\"all of it\",\"account_source\":1,\"channel\":\"shop\",\"type\":\"binary\"}", json);
        Assert.DoesNotContain(log.Lines, line => line.Contains("player_id") || line.Contains("all of it"));

        void Answer(string text) => Archive.HandleResponseData("url", true,
            CryptUtils.Encrypt(text, settings.pw, settings.iv, EncryptType.T), (code, _, archive) => heard = (code, archive));
        Answer("""{"code":4}""");
        Assert.Equal(ArchiveResponseCode.NotExistedArchive, heard.Code);
        Answer("""{"code":"0","data":{"progress":"abc","type":"json","update_time":12}}""");
        Assert.Equal((ArchiveResponseCode.Succeed, "abc", DataType.json), (heard.Code, heard.Archive!.progress, heard.Archive.dataType));
        Archive.HandleResponseData("url", true, "<html>", (code, _, _) => heard.Code = code);
        Assert.Equal(ArchiveResponseCode.Failed, heard.Code);
        heard = default;
        Answer("""{"code":"0","data":{"progress":"abc","progress":"def"}}""");
        Assert.Equal(ArchiveResponseCode.Failed, heard.Code);
    }

    static GameModel Game => Get<GameModel>();
    static DecorModel Rooms => Get<DecorModel>();
    static List<PutItemBinaryObject> FloorOfRoom1 => Rooms.GetItemList("Room1", WallType.Floor)!;
    static ArchiveManager Archive => ArchiveManager.Instance!;

    static T Get<T>() where T : class => Architecture.Current.GetModel<T>();

    static PutItemBinaryObject Item(int key, int x, int y) => new($"{key}_{x}_{y}", x, y, Degree.Zero, default) { ConfigKey = key, Children = [] };

    // Simulates a start of the game, which loads all saved data.
    static void Start()
    {
        Architecture.Reset();
        var game = Architecture.Current;
        game.Register(new ArchiveManager());
        game.Register(new SettingModel());
        // The default outfits need the tabs of the wardrobe.
        game.Register(new TabCacheIngModel());
        game.Register(new DailyTaskModel());
        game.Register(new DecorModel());
        game.Register(new GameModel());
        game.Register(new PlayerModel());
        game.Register(new PetModel());
        game.Register(new UnlockedItemModel());
        game.Register(new DressUpCacheDataModel());
        game.Register(new StyleStoreModel());
        foreach (var model in game.Models.OfType<IVersionManagedModel>())
            model.SaveVersionData();
        Archive.Finish();
    }
}
