using Casolet.Base;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Library.Tests;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.State;

/// <summary>Tests save files that are damaged or replaced between two starts of the game.</summary>
public sealed class SpareTests : IDisposable
{
    readonly TestFolder folder = new();

    public SpareTests()
    {
        ProgramAround.ResourceVersion = static () => "0001";
        Start();
        (Game.Diamond.Value, Game.Level.Value, Game.UnlockedRoomKey) = (300, 7, ["Room1", "Room2"]);
        Settings.Language.Value = nameof(VTLanguage.German);
        Save();
        // Save again, so that the spare copies are up to date, too.
        Save();
    }

    static GameModel Game => Architecture.Current.GetModel<GameModel>();

    static SettingModel Settings => Architecture.Current.GetModel<SettingModel>();

    static string Found => $"{Game.Diamond.Value} {Game.Level.Value} {string.Join('+', Game.UnlockedRoomKey ?? [])} {Settings.Language.Value}";

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    [Theory]
    [InlineData("game.dat")]
    [InlineData("setting.dat")]
    public void No_flipped_bit_changes_what_the_player_has(string file)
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
    public void A_file_that_belongs_elsewhere_is_not_believed()
    {
        var before = Found;
        File.Copy(folder["game/game.dat"], folder["game/setting.dat"], overwrite: true);
        Start();
        Assert.Equal(before, Found);
    }

    [Theory]
    [InlineData("")]
    // Earlier versions of the game also wrote spare copies.
    [InlineData("spare/")]
    public void What_another_program_has_saved_is_believed(string copy)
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
    public void Whoever_has_deleted_the_copies_has_them_again_after_a_start()
    {
        var before = Found;
        Directory.Delete(folder["game/spare"], recursive: true);
        Start();
        File.WriteAllText(folder["game/game.dat"], "rubbish");
        Start();
        Assert.Equal(before, Found);
    }

    [Fact]
    public void An_archive_that_was_unpacked_into_the_saves_stays()
    {
        var (archive, before) = (new ArchiveData { progress = ArchiveManager.Instance!.ComposeData() }, Found);
        Game.Diamond.Value = 5;
        Save();
        Game.Diamond.Value = 6;
        // This save fails. It must not be repeated after the archive was unpacked.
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
    public void Old_checksums_that_cannot_be_changed_stand_in_no_saves_way()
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
        ArchiveManager.Instance!.Finish();
    }

    static void Start()
    {
        Architecture.Reset();
        Architecture.Current.Register(new ArchiveManager());
        Architecture.Current.Register(new SettingModel());
        Architecture.Current.Register(new GameModel());
    }
}
