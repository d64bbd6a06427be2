using System.Collections.Concurrent;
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
        var found = new ConcurrentDictionary<string, string>();
        Architecture.Current.Register(new ArchiveManager()).Save(null, [("a", "old"u8.ToArray()), ("b", "old"u8.ToArray())], immediately: true);
        ArchiveManager.Instance!.Finish();
        // End the program after this many file changes in the first and in the second save. 0 means no second save.
        var cuts = (from first in Enumerable.Range(1, 19) select (first, second: 0))
            .Concat(from first in new[] { 4, 5, 7, 9, 13, 15, 17 } from second in new[] { 2, 4, 6, 8, 10, 14, 18 } select (first, second));
        Parallel.ForEach(cuts, cut =>
        {
            var place = Directory.CreateDirectory(folder[$"{cut.first}-{cut.second}/game"]).FullName;
            Directory.CreateDirectory(place + "/spare");
            foreach (var file in Directory.GetFiles(folder["game"], "*", SearchOption.AllDirectories))
                File.Copy(file, Path.Combine(place, Path.GetRelativePath(folder["game"], file)));
            CrashTestProcess.Run("save", Path.GetDirectoryName(place)!, "middle", cut.first);
            if (cut.second > 0)
                CrashTestProcess.Run("save", Path.GetDirectoryName(place)!, "new", cut.second);
            found[place] = "";
        });
        foreach (var place in found.Keys)
        {
            Application.PersistentDataPath = Path.GetDirectoryName(place)!;
            Architecture.Reset();
            Architecture.Current.Register(new ArchiveManager());
            found[place] = string.Join(' ', names.Select(name => File.Exists($"{place}/{name}") ? File.ReadAllText($"{place}/{name}") : "none"));
            Assert.All(names.Select(name => Path.Combine(place, name)).Where(File.Exists),
                static path => Assert.True(SaveFileBackups.Fits(path, SaveFileBackups.GetChecksum(path))));
            Assert.Empty(Directory.GetFiles(place, "*.bak"));
            Assert.Empty(Directory.GetFiles(place, "saveArchive*"));
        }
        Assert.Equal(["middle middle middle", "new new new", "old old none"], found.Values.Distinct().Order());
    }

    [Fact]
    public void Outfits_rewards_and_rooms_stay_consistent_if_the_game_is_killed_100_times() => Parallel.For(0, 10, player =>
    {
        var (place, saved) = (Directory.CreateDirectory(folder[$"{player}"]).FullName, 0);
        for (var life = 0; life < 10; life++)
        {
            var (told, fault, _) = CrashTestProcess.Run("live", place, saved, Random.Shared.Next(60));
            var last = int.Parse(told.Split('\n', StringSplitOptions.RemoveEmptyEntries).LastOrDefault("0"));
            Assert.True(last > saved, fault);
            saved = last;
        }
    });
}
