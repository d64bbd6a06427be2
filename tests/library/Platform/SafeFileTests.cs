using System.Diagnostics;
using System.Text;
using Casolet.Base;
using Casolet.Platform;
using Xunit;

namespace Casolet.Library.Tests.Platform;

public sealed class SafeFileTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_write_that_is_cut_short_anywhere_leaves_all_of_the_old_or_all_of_the_new()
    {
        var seen = new System.Collections.Concurrent.ConcurrentDictionary<string, bool>();
        // The second write meets what the first left behind.
        var cuts = from first in Enumerable.Range(1, 8) from second in Enumerable.Range(1, 11) select (first, second);
        Parallel.ForEach(cuts, cut =>
        {
            var file = Path.Combine(Directory.CreateDirectory(folder[$"{cut.first}-{cut.second}"]).FullName, "save");
            File.WriteAllText(file, "old");
            Write(file, "middle", cut.first);
            Write(file, "new", cut.second);
            var read = new IOSystem().SafeReadAllBytes(file, out var error);
            Assert.Null(error);
            var text = Encoding.UTF8.GetString(read!);
            Assert.Contains(text, (string[])["old", "middle", "new"]);
            seen[text] = true;
            Assert.Equal([file], Directory.GetFiles(Path.GetDirectoryName(file)!, "save*").Where(static path => !path.EndsWith(".temp")));
        });
        Assert.Equal(3, seen.Count);
    }

    [Fact]
    public void A_full_disk_is_told_once_a_frame_and_keeps_the_old_file()
    {
        DiskUtility.SimulationAvailableSpace = 10;
        try
        {
            var told = 0;
            using var registration = Engine.Architecture.Current.RegisterEvent<IOEvents.DiskFull>(_ => told++);
            File.WriteAllText(folder["save"], "old");
            var files = new IOSystem();
            Assert.False(files.SafeWriteAllBytes(folder["save"], [1], out var error));
            Assert.Equal($"磁盘已满: {folder["save"]}", error!.Message);
            Assert.Throws<IOException>(() => files.WriteAllBytes(folder["save"], [1]));
            Assert.Equal("old", File.ReadAllText(folder["save"]));
            Assert.Equal(1, told);
        }
        finally
        {
            DiskUtility.SimulationAvailableSpace = null;
        }
    }

    static void Write(string file, string text, int steps)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!.Contains("dotnet") ? Environment.ProcessPath : "dotnet")
        {
            ArgumentList = { Path.Combine(AppContext.BaseDirectory, "Casolet.Crash.dll"), file, text, steps.ToString() },
            RedirectStandardError = true,
        })!;
        process.WaitForExit();
    }
}
