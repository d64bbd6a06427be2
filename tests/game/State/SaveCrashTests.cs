/*
 * Checks that a save of several files stays consistent when it is cut off. One test copies the
 * player's folder after each file change, starts a manager on every copy and compares the
 * recovered files; the other runs the game in separate processes and kills them. Start sets static
 * state, so this process can serve only one player at a time.
 */
using System.Text;
using Casolet.Library.Tests;
using Casolet.State;

namespace Casolet.Game.Tests.State;

public sealed class SaveCrashTests : IDisposable
{
    static readonly string[] names = ["a", "b", "c"];

    readonly TestFolder folder = new();

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    [Fact]
    public void Save_interrupted_by_a_crash_leaves_all_old_or_all_new_files()
    {
        // Only a and b exist at first, so a recovery may end in "old old none". A mixture such as
        // "middle old none" would not be in the expected list.
        StartAndSave(folder["player"], "old", names[..2]);
        var found = new SortedSet<string>();
        // Interrupt two successive saves at each of their file changes, in all combinations.
        foreach (var first in StartSaveAndCrash(folder["player"], "middle"))
            foreach (var second in StartSaveAndCrash(first, "new"))
            {
                Start(second);
                var place = Path.Combine(second, "game");
                string[] paths = [.. names.Select(name => Path.Combine(place, name))];
                found.Add(string.Join(' ', paths.Select(static path => File.Exists(path) ? File.ReadAllText(path) : "none")));
                Assert.All(paths.Where(File.Exists), static path => Assert.True(SaveFileBackups.Fits(path, SaveFileBackups.GetChecksum(path))));
                Assert.Empty(Directory.GetFiles(place, "*.bak"));
                Assert.Empty(Directory.GetFiles(place, "saveArchive*"));
            }
        Assert.Equal(["middle middle middle", "new new new", "old old none"], found);

        List<string> StartSaveAndCrash(string player, string text) =>
            SimulatedCrashes.CopyAfterEachChange(player, folder["copies"], () => StartAndSave(player, text, names));
    }

    static ArchiveManager Start(string player)
    {
        // The path must be set first, so that the new manager looks into the folder of this
        // player.
        Application.PersistentDataPath = player;
        Architecture.Reset();
        return Architecture.Current.Register(new ArchiveManager());
    }

    static void StartAndSave(string player, string text, string[] names)
    {
        var saves = Start(player);
        saves.Save(null, [.. names.Select(name => (name, Encoding.UTF8.GetBytes(text)))], immediately: true);
        saves.Finish();
    }

    [Fact]
    public void Outfits_rewards_and_rooms_stay_consistent_if_the_game_is_killed_100_times() => Parallel.For(0, 10, player =>
    {
        var (place, saved) = (Directory.CreateDirectory(folder[$"{player}"]).FullName, 0);
        for (var life = 0; life < 10; life++)
        {
            // The random argument lies between 0 and 59. The last number told must exceed that of
            // the life before; a process that tells nothing counts as 0 and fails the test.
            var (told, fault, _) = CrashTestProcess.Run("live", place, saved, Random.Shared.Next(60));
            var last = int.Parse(told.Split('\n', StringSplitOptions.RemoveEmptyEntries).LastOrDefault("0"));
            Assert.True(last > saved, fault);
            saved = last;
        }
    });
}
