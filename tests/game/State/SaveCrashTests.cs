using System.Collections.Concurrent;
using System.Diagnostics;
using Casolet.Engine;
using Casolet.Library.Tests;
using Casolet.State;
using Xunit;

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
    public void A_save_that_is_cut_short_anywhere_is_all_old_or_all_new()
    {
        var found = new ConcurrentDictionary<string, string>();
        // The second save meets what the first left behind; 17 changes make a whole one.
        var cuts = (from first in Enumerable.Range(1, 18) select (first, second: 0)).Concat(from first in new[] { 4, 6, 8, 12, 14, 15, 16 } from second in new[] { 2, 5, 7, 9, 13, 15, 17 } select (first, second));
        Parallel.ForEach(cuts, cut =>
        {
            var place = Directory.CreateDirectory(folder[$"{cut.first}-{cut.second}/game"]).FullName;
            File.WriteAllText(place + "/a", "old");
            File.WriteAllText(place + "/b", "old");
            Save(Path.GetDirectoryName(place)!, "middle", cut.first);
            if (cut.second > 0)
                Save(Path.GetDirectoryName(place)!, "new", cut.second);
            found[place] = "";
        });
        foreach (var place in found.Keys)
        {
            Application.PersistentDataPath = Path.GetDirectoryName(place)!;
            Architecture.Reset();
            Architecture.Current.Register(new ArchiveManager());
            found[place] = string.Join(' ', names.Select(name => File.Exists($"{place}/{name}") ? File.ReadAllText($"{place}/{name}") : "none"));
            Assert.Empty(Directory.GetFiles(place, "*.bak"));
            Assert.Empty(Directory.GetFiles(place, "saveArchive*"));
        }
        Assert.Equal(["middle middle middle", "new new new", "old old none"], found.Values.Distinct().Order());
    }

    static void Save(string place, string text, int steps)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Casolet.Crash.dll"), "save", place, text, $"{steps}"])
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        })!;
        process.StandardOutput.ReadToEnd();
        process.WaitForExit();
    }
}
