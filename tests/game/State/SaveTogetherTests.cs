/*
 * Checks that a purchase, which touches game.dat and a room file, is saved in one step and isn't
 * lost if writing fails for a while. The constructor registers the manager and both models, waits
 * for their first saves and only then starts counting. Refuse leaves a purchase in memory that the
 * disk doesn't have yet, and CutSaves tries a restart after each step on the disk. Time passes
 * only through Stage.Step, so a test decides when repeats become due.
 */
using Casolet.Base;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Library.Tests;
using Casolet.Platform;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.State;

public sealed class SaveTogetherTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly GameModel game;
    readonly DecorModel rooms;
    int saves;

    public SaveTogetherTests()
    {
        var container = Architecture.Current;
        container.Register(new ArchiveManager());
        (game, rooms) = (container.Register(new GameModel()), container.Register(new DecorModel()));
        ArchiveManager.Instance!.Finish();
        container.RegisterEvent<SaveArchiveSucceedEvent>(_ => saves++);
    }

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    string[] Written => [.. Directory.GetFiles(folder["game"]).Select(static path => Path.GetFileName(path)).Order()];

    [Fact]
    public void What_belongs_together_is_written_in_one_step()
    {
        using (ArchiveManager.SaveAsOne())
        {
            game.Diamond.Value = 5;
            game.Save();
            rooms.UnlockRoom("Room2");
            game.Diamond.Value = 7;
            // Leaving this inner scope must not release the save, as the check for game.dat below
            // shows.
            using (ArchiveManager.SaveAsOne())
                game.Save();
            Assert.DoesNotContain("game.dat", Written);
        }
        ArchiveManager.Instance!.Finish();
        Assert.Equal(1, saves);
        Assert.Contains("Room2.dat", Written);
        Assert.Equal(7, File.ReadAllBytes(folder["game/game.dat"]).DeserializeToGameModelBinaryObject().Diamond);
    }

    [Fact]
    public void What_could_not_be_written_is_one_step_with_the_next_save()
    {
        var obstacle = Refuse();
        game.Diamond.Value = 7;
        obstacle.Delete();
        // The action saves only the game, yet the room that failed earlier must come with it. Each
        // cut may show 0 diamonds and False or 7 and True, and no cut may fall back to the old
        // state after the new one.
        CutSaves.AssertWhole(() => game.Save(), Describe);
        Assert.Equal("7 diamonds, Room2 True", Describe(folder["game/"]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_could_not_be_written_is_written_soon_and_at_the_latest_when_the_program_ends(bool ends)
    {
        var obstacle = Refuse();
        // Reloading the rooms must not discard the changes that are still unsaved.
        rooms.ReLoad();
        Assert.True(rooms.GetRoomData("Room2").HasUnlock);
        obstacle.Delete();
        if (ends)
            Architecture.Current.SendEvent<ApplicationQuitEvent>();
        // Gives the repeat 30 steps of .1, so 3 in all. If the program ends, no step is taken and
        // the quit event has to be enough.
        for (var i = 0; i < 30 && !ends; i++)
            Stage.Step(.1);
        ArchiveManager.Instance!.Finish();
        Assert.Equal("5 diamonds, Room2 True", Describe(folder["game/"]));
    }

    [Fact]
    public void While_another_program_holds_a_backup_of_the_last_save_the_next_one_waits_and_then_comes_whole()
    {
        game.Save();
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        // The success file names Room3.dat as part of an earlier save, and the folder at its
        // backup path resists being deleted as a file. The new save can't get through until that
        // folder is removed inside the action.
        File.WriteAllText(ArchiveManager.saveArchiveSucceedFilePath, "Room3.dat");
        var held = Directory.CreateDirectory(folder["game/Room3.dat.bak"]);
        CutSaves.AssertWhole(() =>
        {
            Buy();
            ArchiveManager.Instance.Finish();
            held.Delete();
            game.Save();
        }, Describe);
    }

    [Fact]
    public void A_backup_that_an_earlier_program_has_forgotten_does_not_undo_what_was_bought_since()
    {
        game.Save();
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        // Sets the locked room aside before the purchase, under a name that the next save ignores.
        // Once it is called .bak, a failing save might restore it, which would show as Room2 False
        // despite 5 diamonds.
        File.Copy(folder["game/Room2.dat"], folder["game/Room2.dat.forgotten"]);
        Buy();
        ArchiveManager.Instance.Finish();
        File.Move(folder["game/Room2.dat.forgotten"], folder["game/Room2.dat.bak"]);
        // Lets the next save fail halfway.
        Directory.CreateDirectory(folder["game/game.dat.bak"]);
        game.Save();
        ArchiveManager.Instance.Finish();
        Assert.Equal("5 diamonds, Room2 True", Describe(folder["game/"]));
    }

    [Fact]
    public void A_file_that_another_user_has_left_in_the_way_is_replaced()
    {
        // This link can be deleted, but not written to.
        File.CreateSymbolicLink(folder["game/game.dat.temp"], folder["none/none"]);
        game.Diamond.Value = 5;
        game.Save();
        ArchiveManager.Instance!.Finish();
        Assert.Equal(5, File.ReadAllBytes(folder["game/game.dat"]).DeserializeToGameModelBinaryObject().Diamond);
    }

    [Fact]
    public void Who_plays_on_though_nothing_can_be_saved_is_told_once_and_not_for_a_moment()
    {
        var told = 0;
        using var listening = Architecture.Current.RegisterEvent<NothingIsSavedEvent>(_ => told++);
        Refuse();
        // Saving again and again for 80 steps, 8 in all, must not bring the message. It is due
        // during the following 200 steps, and only once, although the failure goes on: the folder
        // that Refuse returns is never deleted here.
        for (var tap = 0; tap < 80; tap++)
        {
            game.Save();
            ArchiveManager.Instance!.Finish();
            Stage.Step(.1);
        }
        Assert.Equal(0, told);
        for (var i = 0; i < 200; i++)
        {
            Stage.Step(.1);
            ArchiveManager.Instance!.Finish();
        }
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_full_disk_is_told_once_a_save()
    {
        var told = 0;
        using var listening = Architecture.Current.RegisterEvent<IOEvents.DiskFull>(_ => told++);
        DiskUtility.SimulationAvailableSpace = 0;
        game.Save();
        // Leaves time for repeated attempts, which must not report the full disk again.
        for (var i = 0; i < 100; i++)
            Stage.Step(.1);
        ArchiveManager.Instance!.Finish();
        // This value is static, so it is set back before the assertion, which could throw and
        // leave the limit to later tests.
        DiskUtility.SimulationAvailableSpace = null;
        Assert.Equal(1, told);
    }

    [Fact]
    public void When_the_program_ends_on_a_nearly_full_disk_what_still_fits_is_written()
    {
        rooms.Save();
        DiskUtility.SimulationAvailableSpace = 1;
        game.Diamond.Value = 5;
        game.Save();
        // The files are read straight after this call, without Finish, so the handlers of the
        // event must write before they return.
        Architecture.Current.SendEvent<ApplicationQuitEvent>();
        DiskUtility.SimulationAvailableSpace = null;
        Assert.Equal("5 diamonds, Room2 False", Describe(folder["game/"]));
    }

    [Fact]
    public void Rooms_of_an_earlier_version_are_written_once()
    {
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        var before = ProgramAround.ResourceVersion;
        ProgramAround.ResourceVersion = static () => "a later one";
        // Forgets the save above. Only the first of the three reloads may find rooms of another
        // version and save them; the others must find them up to date.
        saves = 0;
        for (var visit = 0; visit < 3; visit++)
            rooms.ReLoad();
        ArchiveManager.Instance.Finish();
        ProgramAround.ResourceVersion = before;
        Assert.Equal(1, saves);
    }

    /// <summary>Makes a purchase while one of its files can't be written. Deleting the returned folder allows the game to write it.</summary>
    DirectoryInfo Refuse()
    {
        // Gives Describe two files with the old values to read; if one were missing, it would
        // throw.
        game.Save();
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        var obstacle = Directory.CreateDirectory(folder["game/Room2.dat.temp"]);
        Buy();
        ArchiveManager.Instance.Finish();
        Assert.Equal("0 diamonds, Room2 False", Describe(folder["game/"]));
        return obstacle;
    }

    void Buy()
    {
        // The scope lasts until the method returns, so it also covers UnlockRoom, which saves the
        // room without a separate call.
        using var saving = ArchiveManager.SaveAsOne();
        game.Diamond.Value = 5;
        game.Save();
        rooms.UnlockRoom("Room2");
    }

    /// <summary>
    /// Appends the file names directly, so the path must end with a separator, as it does in the
    /// folders that CutSaves passes.
    /// </summary>
    static string Describe(string saves)
    {
        var progress = File.ReadAllBytes(saves + "game.dat").DeserializeToGameModelBinaryObject();
        var room = File.ReadAllBytes(saves + "Room2.dat").DeserializeToDecorRoomBinaryObject();
        return $"{progress.Diamond} diamonds, Room2 {room.HasUnlock}";
    }

    [Fact]
    public void Only_rooms_of_the_player_that_have_changed_are_written()
    {
        var before = Written;
        // An empty Room3 made here isn't the model's own object, so SaveChanged must ignore it.
        // Room4 is the model's own and leads to one save, after which the last call has nothing to
        // do.
        rooms.Change(DecorModel.EmptyRoom("Room3"));
        rooms.SaveChanged();
        rooms.Change(rooms.GetRoomData("Room4"));
        rooms.SaveChanged();
        rooms.SaveChanged();
        ArchiveManager.Instance!.Finish();
        Assert.Equal(1, saves);
        Assert.Equal(["Room4.dat"], Written.Except(before));
    }
}
