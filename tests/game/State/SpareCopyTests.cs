using Casolet.Base;
using Casolet.Core;
using Casolet.Library.Tests;
using Casolet.Platform;
using Casolet.State;
using Casolet.Tests;

namespace Casolet.Game.Tests.State;

/// <summary>Tests save files that are damaged or replaced between two starts of the game.</summary>
public sealed class SpareCopyTests : IDisposable
{
    readonly TestFolder folder = new();

    public SpareCopyTests()
    {
        AppEnvironment.ResourceVersion = static () => "0001";
        Start();
        (Game.Diamond.Value, Game.Level.Value, Game.UnlockedRoomKey) = (300, 7, ["Room1", "Room2"]);
        Settings.Language.Value = nameof(VTLanguage.German);
        Rooms.GetRoomData("Room2").HasUnlock = true;
        Save();
        // The second save replaces the files of the first one, as in a real game.
        Save();
    }

    static GameModel Game => Architecture.Current.GetModel<GameModel>();

    static DecorModel Rooms => Architecture.Current.GetModel<DecorModel>();

    static SettingModel Settings => Architecture.Current.GetModel<SettingModel>();

    static string Found => $"{Game.Diamond.Value} {Game.Level.Value} {string.Join('+', Game.UnlockedRoomKey ?? [])} {Settings.Language.Value} {Rooms.GetRoomData("Room2").HasUnlock}";

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    [Theory]
    [InlineData("game.dat")]
    [InlineData("setting.dat")]
    public void Progress_is_restored_if_any_bit_of_a_save_file_is_damaged(string file)
    {
        var (path, whole, before) = (folder["game/" + file], File.ReadAllBytes(folder["game/" + file]), Found);
        var harmed = 0;
        for (var bit = 0; bit < whole.Length * 8; bit++)
        {
            var bytes = whole.ToArray();
            bytes[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(path, bytes);
            Start();
            if (Found != before)
                harmed++;
            File.Delete(path + ".kept1");
        }
        Assert.Equal(0, harmed);
    }

    [Fact]
    public void Progress_is_not_reset_if_another_program_blocks_a_save_and_its_spare_copy_for_a_moment()
    {
        var before = Found;
        using (new BlockedFiles(folder["game/game.dat"], folder["game/spare/game.dat"]))
            Start();
        Assert.Equal(before, Found);
    }

    public static MatrixTheoryData<string, string> FileStates => new(
        ["intact", "deleted", "damaged", "blocked", "only backup"],
        ["intact", "deleted", "damaged", "blocked"]);

    [Theory]
    [MemberData(nameof(FileStates))]
    public void Progress_is_only_reset_if_a_save_was_deleted_or_has_no_intact_copy(string file, string spareCopy)
    {
        var (before, path, sparePath) = (Found, folder["game/game.dat"], folder["game/spare/game.dat"]);
        Change(path, file);
        Change(sparePath, spareCopy);
        Start();
        // If the files couldn't be read, this must not overwrite them.
        Save();
        Array.ForEach([path, sparePath], BlockedFiles.Release);
        Start();
        Assert.Equal(file == "deleted" || file == "damaged" && spareCopy is "deleted" or "damaged", Found != before);

        static void Change(string path, string state)
        {
            if (state == "deleted")
                File.Delete(path);
            else if (state == "damaged")
                File.WriteAllText(path, "");
            else if (state == "blocked")
                BlockedFiles.Block(path);
            else if (state != "intact")
                File.Move(path, path + ".bak");
        }
    }

    [Fact]
    public void Interrupted_save_that_cannot_be_undone_at_the_start_is_undone_at_the_next_one()
    {
        var (before, path) = (Found, folder["game/game.dat"]);
        File.WriteAllText(ArchiveManager.saveArchiveLockFilePath, "");
        File.Move(path, path + ".bak");
        // A folder with this name prevents the file from being restored.
        Directory.CreateDirectory(path);
        Start();
        Save();
        Directory.Delete(path);
        Start();
        Assert.Equal(before, Found);
    }

    [Fact]
    public void Game_shows_an_error_instead_of_starting_without_saves_that_cannot_be_read()
    {
        var before = Found;
        string[] files = [folder["game/game.dat"], folder["game/spare/game.dat"]];
        Array.ForEach(files, BlockedFiles.Block);
        Assert.Contains("read or write the files", GetStartError());
        Array.ForEach(files, BlockedFiles.Release);
        Start();
        Assert.Equal(before, Found);
    }

    [Fact, ExpectsLoggedError]
    public void Game_shows_an_error_if_the_save_folder_is_a_link_to_a_missing_drive()
    {
        Directory.Delete(folder["game"], recursive: true);
        Directory.CreateSymbolicLink(folder["game"], folder["drive"]);
        Assert.Contains("read or write the files", GetStartError());
    }

    [Fact]
    public void Save_file_with_the_content_of_another_one_is_ignored()
    {
        var before = Found;
        File.Copy(folder["game/game.dat"], folder["game/setting.dat"], overwrite: true);
        Start();
        Assert.Equal(before, Found);
    }

    [Theory]
    [InlineData("")]
    [InlineData("spare/")]
    public void Save_files_written_by_another_version_of_the_game_are_accepted(string copy)
    {
        Game.Diamond.Value = 5;
        var bytes = Game.ToBytes();
        if (copy.Length == 0)
            Directory.Delete(folder["game/spare"], recursive: true);
        foreach (var place in (string[])["", copy])
            File.WriteAllBytes(folder[$"game/{place}game.dat"], bytes);
        Start();
        Assert.Equal(5, Game.Diamond.Value);
    }

    [Fact]
    public void Deleted_spare_copies_are_created_again_at_the_next_start()
    {
        var before = Found;
        Directory.Delete(folder["game/spare"], recursive: true);
        Start();
        File.WriteAllText(folder["game/game.dat"], "rubbish");
        Start();
        Assert.Equal(before, Found);
    }

    [Fact]
    public void Progress_can_be_restored_by_hand_after_a_save_was_deleted()
    {
        var (before, path) = (Found, folder["game/game.dat"]);
        File.Delete(path);
        Start();
        Save();
        File.Move(folder["game/spare/game.dat.kept1"], path, overwrite: true);
        Directory.Delete(folder["game/spare"], recursive: true);
        Start();
        Assert.Equal(before, Found);
    }

    [Fact]
    public void Restored_archive_is_not_overwritten_by_older_saves_or_spare_copies()
    {
        var (archive, before) = (new ArchiveData { progress = ArchiveManager.Instance!.ComposeData() }, Found);
        Game.Diamond.Value = 5;
        Save();
        Game.Diamond.Value = 6;
        // A folder with this name makes the next save fail.
        var obstacle = Directory.CreateDirectory(folder["game/game.dat.temp"]);
        Save();
        obstacle.Delete();
        Assert.True(ArchiveManager.Instance.DecomposeDataToFiles(archive, folder["game"]));
        Start();
        Assert.Equal(before, Found);
        File.WriteAllText(folder["game/game.dat"], "rubbish");
        Start();
        Assert.Equal(before, Found);
    }

    [Fact]
    public void Saving_works_even_if_the_old_checksum_file_cannot_be_replaced()
    {
        Directory.CreateDirectory(folder["game/spare/checksums.part"]);
        Game.Diamond.Value = 5;
        Save();
        Start();
        Assert.Equal(5, Game.Diamond.Value);
    }

    static void Save()
    {
        Game.Save([Game, Settings]);
        Rooms.Save();
        ArchiveManager.Instance!.Finish();
    }

    static void Start()
    {
        Architecture.Reset();
        Architecture.Current.Register(new ArchiveManager());
        Architecture.Current.Register(new SettingModel());
        Architecture.Current.Register(new GameModel());
        Architecture.Current.Register(new DecorModel());
    }

    static string GetStartError()
    {
        var program = new FakePlatform();
        VTNative.Host = program;
        Architecture.Reset();
        _ = Casolet.Interface;
        Stage.Step(.1);
        Stage.Step(.1);
        VTNative.Host = null;
        return program.Message;
    }

    sealed class FakePlatform : IPlatformServices
    {
        public string Message { get; private set; } = "";

        public void Send(int action, string parameter) { }

        public string Ask(int action, string parameter) => "";

        public void SendWithCallback(int action, int callbackTag, string parameter)
        {
            Message = parameter;
            // Close the message.
            VTNative.Instance.Native_Callback($"0#$#{VTNativeAction.ACTION_RESULT_NO}#$#{action}");
        }
    }
}
