/*
 * Checks that progress spread over game.dat and the room files reaches the disk as a whole or not
 * at all, even if a save fails, waits or is cut off by a crash. Tests change the two models, call
 * Finish so that pending saves have run, and mostly judge by the files. Folders placed at the
 * paths of temporary, backup or success files make a save fail, because a file can't be written
 * where a folder stands.
 */
using Casolet.Base;
using Casolet.Core;
using Casolet.Library.Tests;
using Casolet.Platform;
using Casolet.State;

namespace Casolet.Game.Tests.State;

public sealed class CombinedSaveTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly GameModel game;
    readonly DecorModel rooms;
    int saves;

    public CombinedSaveTests()
    {
        var container = Architecture.Current;
        container.Register(new ArchiveManager());
        (game, rooms) = (container.Register(new GameModel()), container.Register(new DecorModel()));
        // Saves begun by the registration must end before the counter is attached, so that it
        // counts only what a test causes.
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
    public void Changes_within_a_combined_save_are_written_in_one_step()
    {
        using (ArchiveManager.BeginCombinedSave())
        {
            game.Diamond.Value = 5;
            game.Save();
            rooms.UnlockRoom("Room2");
            game.Diamond.Value = 7;
            // The end of the inner scope must not write yet: game.dat is still missing below. Only
            // the end of the outer scope releases the save, with 7 diamonds instead of 5.
            using (ArchiveManager.BeginCombinedSave())
                game.Save();
            Assert.DoesNotContain("game.dat", Written);
        }
        ArchiveManager.Instance!.Finish();
        Assert.Equal(1, saves);
        Assert.Contains("Room2.dat", Written);
        Assert.Equal(7, File.ReadAllBytes(folder["game/game.dat"]).DeserializeToGameModelBinaryObject().Diamond);
    }

    [Fact]
    public void Failed_save_is_repeated_in_one_step_with_the_next_save()
    {
        var obstacle = BuyWithFailingSave();
        // Files and models differ here: the disk holds 0 diamonds and a locked Room2, the models 5
        // and an unlocked one. Saving just the game must bring the room along, so a crash may
        // leave 0 and False or 7 and True, but not 7 and False.
        game.Diamond.Value = 7;
        obstacle.Delete();
        CrashSimulator.AssertAllOrNothingSaved(() => game.Save(), DescribeSavedProgress);
        Assert.Equal("7 diamonds, Room2 True", DescribeSavedProgress(folder["game/"]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Failed_save_is_repeated_soon_or_at_the_latest_when_the_game_ends(bool ends)
    {
        var obstacle = BuyWithFailingSave();
        // Reloading the rooms must not discard unsaved changes.
        rooms.ReLoad();
        Assert.True(rooms.GetRoomData("Room2").HasUnlock);
        obstacle.Delete();
        if (ends)
            Architecture.Current.SendEvent<ApplicationQuitEvent>();
        // Without the quit event the repeat depends on time: 30 steps of .1 add up to 3. With the
        // event the loop doesn't run, so the event alone must cause the repeat.
        for (var i = 0; i < 30 && !ends; i++)
            Stage.Step(.1);
        ArchiveManager.Instance!.Finish();
        Assert.Equal("5 diamonds, Room2 True", DescribeSavedProgress(folder["game/"]));
    }

    [Fact]
    public void Save_waits_while_another_program_locks_a_backup_and_then_completes()
    {
        game.Save();
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        // Imitates the remains of an earlier save: the success file lists Room3.dat, and the
        // folder at its backup path can't be deleted like a file. It is removed only inside the
        // action, so the crash copies cover the waiting as well as the completed save.
        File.WriteAllText(ArchiveManager.saveArchiveSucceedFilePath, "Room3.dat");
        var held = Directory.CreateDirectory(folder["game/Room3.dat.bak"]);
        CrashSimulator.AssertAllOrNothingSaved(() =>
        {
            Buy();
            ArchiveManager.Instance.Finish();
            held.Delete();
            game.Save();
        }, DescribeSavedProgress);
    }

    [Fact]
    public void Save_that_could_neither_be_completed_nor_undone_is_repeated_in_one_step()
    {
        game.Save();
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        // Folders with these names make the save fail halfway, and then prevent the old files from being restored.
        DirectoryInfo[] obstacles =
            [Directory.CreateDirectory(folder["game/Room2.dat.bak"]), Directory.CreateDirectory(ArchiveManager.saveArchiveSucceedFilePath)];
        CrashSimulator.AssertAllOrNothingSaved(() =>
        {
            Buy();
            ArchiveManager.Instance.Finish();
            // CrashSimulator copies files only, so a simulated restart doesn't meet these folders,
            // just the files of the half-finished save. Removing them here lets the second save
            // complete within the same observed action.
            Array.ForEach(obstacles, static obstacle => obstacle.Delete());
            game.Save();
        }, DescribeSavedProgress);
    }

    [Fact]
    public void Leftover_backup_of_an_earlier_save_does_not_undo_later_purchases()
    {
        game.Save();
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        // Keeps the room as it was before the purchase, under a name that Buy's own save doesn't
        // touch. Renamed to .bak later, it is older than Room2.dat, and restoring it would give 5
        // diamonds but Room2 False.
        File.Copy(folder["game/Room2.dat"], folder["game/Room2.dat.forgotten"]);
        Buy();
        ArchiveManager.Instance.Finish();
        File.Move(folder["game/Room2.dat.forgotten"], folder["game/Room2.dat.bak"]);
        // A folder with this name makes the next save fail halfway.
        Directory.CreateDirectory(folder["game/game.dat.bak"]);
        game.Save();
        ArchiveManager.Instance.Finish();
        Assert.Equal("5 diamonds, Room2 True", DescribeSavedProgress(folder["game/"]));
    }

    [Fact]
    public void Temporary_file_that_cannot_be_written_is_replaced()
    {
        // A link to a missing folder simulates a file that can't be written.
        File.CreateSymbolicLink(folder["game/game.dat.temp"], folder["none/none"]);
        game.Diamond.Value = 5;
        game.Save();
        ArchiveManager.Instance!.Finish();
        Assert.Equal(5, File.ReadAllBytes(folder["game/game.dat"]).DeserializeToGameModelBinaryObject().Diamond);
    }

    [Fact]
    public void Player_is_warned_once_if_saving_fails_for_a_long_time()
    {
        var told = 0;
        using var listening = Architecture.Current.RegisterEvent<SavingKeepsFailingEvent>(_ => told++);
        BuyWithFailingSave();
        // These 80 steps add up to 8, with a new save in each, and must stay silent. The 200 steps
        // after them add up to 20 without a new save and must bring one warning. The blocking
        // folder stays, so no save can succeed meanwhile.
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
    public void Full_disk_is_reported_once_per_save()
    {
        var told = 0;
        using var listening = Architecture.Current.RegisterEvent<IOEvents.DiskFull>(_ => told++);
        DiskUtility.SimulationAvailableSpace = 0;
        game.Save();
        for (var i = 0; i < 100; i++)
            Stage.Step(.1);
        ArchiveManager.Instance!.Finish();
        DiskUtility.SimulationAvailableSpace = null;
        Assert.Equal(1, told);
    }

    [Fact]
    public void Data_that_still_fits_on_a_nearly_full_disk_is_saved_when_the_game_ends()
    {
        rooms.Save();
        DiskUtility.SimulationAvailableSpace = 1;
        game.Diamond.Value = 5;
        game.Save();
        // No Finish follows, so the data must be on the disk by the time SendEvent returns.
        Architecture.Current.SendEvent<ApplicationQuitEvent>();
        DiskUtility.SimulationAvailableSpace = null;
        Assert.Equal("5 diamonds, Room2 False", DescribeSavedProgress(folder["game/"]));
    }

    [Fact]
    public void Rooms_of_an_earlier_version_are_saved_again_only_once()
    {
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        var before = AppEnvironment.ResourceVersion;
        AppEnvironment.ResourceVersion = static () => "a later one";
        saves = 0;
        for (var visit = 0; visit < 3; visit++)
            rooms.ReLoad();
        ArchiveManager.Instance.Finish();
        AppEnvironment.ResourceVersion = before;
        Assert.Equal(1, saves);
    }

    /// <summary>Makes a purchase, but blocks the save file with a folder. Returns that folder.</summary>
    DirectoryInfo BuyWithFailingSave()
    {
        game.Save();
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        var obstacle = Directory.CreateDirectory(folder["game/Room2.dat.temp"]);
        Buy();
        ArchiveManager.Instance.Finish();
        // Nothing blocks game.dat itself. Its 0 diamonds show that it was held back together with
        // the room.
        Assert.Equal("0 diamonds, Room2 False", DescribeSavedProgress(folder["game/"]));
        return obstacle;
    }

    void Buy()
    {
        using var saving = ArchiveManager.BeginCombinedSave();
        game.Diamond.Value = 5;
        game.Save();
        rooms.UnlockRoom("Room2");
    }

    /// <summary>
    /// The folder must end with a separator, because the file names are simply appended. Both files
    /// must exist, or reading them throws; that is why callers save the game and the rooms first.
    /// </summary>
    static string DescribeSavedProgress(string saveFolder)
    {
        var progress = File.ReadAllBytes(saveFolder + "game.dat").DeserializeToGameModelBinaryObject();
        var room = File.ReadAllBytes(saveFolder + "Room2.dat").DeserializeToDecorRoomBinaryObject();
        return $"{progress.Diamond} diamonds, Room2 {room.HasUnlock}";
    }

    [Fact]
    public void Only_changed_rooms_of_the_player_are_saved()
    {
        var before = Written;
        // This Room3 is a new object and not the one in the model, so its change must not count.
        // Room4 comes from the model and is written once; the third call finds nothing left to
        // save.
        rooms.Change(DecorModel.CreateEmptyRoom("Room3"));
        rooms.SaveChangedRooms();
        rooms.Change(rooms.GetRoomData("Room4"));
        rooms.SaveChangedRooms();
        rooms.SaveChangedRooms();
        ArchiveManager.Instance!.Finish();
        Assert.Equal(1, saves);
        Assert.Equal(["Room4.dat"], Written.Except(before));
    }
}
