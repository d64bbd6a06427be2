using System.Text;
using Casolet.Base;
using Casolet.Platform;

namespace Casolet.Library.Tests.Platform;

public sealed class SafeFileTests : IDisposable
{
    // A write consists of 8 disk operations. After the fifth one, the new content survives a crash.
    const int StepsPerWrite = 8;
    const int CommitStepNumber = 5;

    readonly TestFolder folder = new();
    readonly IOSystem files = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Interrupted_write_leaves_either_the_complete_old_or_the_complete_new_file()
    {
        var kept = 0;
        Directory.CreateDirectory(folder["player"]);
        File.WriteAllText(folder["player/save"], "old");
        // Interrupt two successive writes at every step. The second write cleans up first, in up to 3 steps.
        var crashes = WriteAndCrash(folder["player"], "middle");
        Assert.Equal(StepsPerWrite, crashes.Count - 1);
        foreach (var (firstStep, crash) in crashes.Index())
            foreach (var (secondStep, player) in WriteAndCrash(crash, "new").Index())
            {
                var file = Path.Combine(player, "save");
                var before = firstStep < CommitStepNumber ? "old" : "middle";
                var read = Encoding.UTF8.GetString(files.SafeReadAllBytes(file, out var error) ?? []);
                Assert.True(error == null && (read == "new" || read == before), $"interrupted after steps {firstStep} and {secondStep}: \"{read}\" {error}");
                if (read == before)
                    kept++;
                Assert.Equal([file], Directory.GetFiles(player, "save*").Where(static path => !path.EndsWith(".temp")));
            }
        // The old file is kept if the second write is interrupted before its first step or in its first 4 to 7 steps.
        Assert.InRange(kept, crashes.Count * CommitStepNumber, crashes.Count * (CommitStepNumber + 3));

        List<string> WriteAndCrash(string player, string text) => SimulatedCrashes.CopyAfterEachChange(player, folder["copies"],
            () => Assert.True(files.SafeWriteAllBytes(Path.Combine(player, "save"), Encoding.UTF8.GetBytes(text), out _)));
    }

    [Fact]
    public void Full_disk_is_reported_once_per_frame_and_the_old_file_is_kept()
    {
        DiskUtility.SimulationAvailableSpace = 10;
        try
        {
            var told = 0;
            using var registration = Engine.Architecture.Current.RegisterEvent<IOEvents.DiskFull>(_ => told++);
            File.WriteAllText(folder["save"], "old");
            Assert.False(files.SafeWriteAllBytes(folder["save"], [1], out var error));
            Assert.Equal($"磁盘已满: {folder["save"]}", error!.Message);
            Assert.Throws<IOException>(() => files.WriteAllBytes(folder["save"], [1]));
            Assert.Equal("old", File.ReadAllText(folder["save"]));
            Assert.Equal(1, told);
            Engine.Stage.Step(0.02);
            Assert.False(files.IsDiskEnough());
            Assert.Equal(2, told);
        }
        finally
        {
            DiskUtility.SimulationAvailableSpace = null;
        }
    }

    [Fact]
    public void Old_file_is_kept_if_the_disk_fills_up_while_writing()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "needs a device that is always full");
        File.WriteAllText(folder["save"], "old");
        File.CreateSymbolicLink(folder["save.temp"], "/dev/full");
        Assert.False(files.SafeWriteAllBytes(folder["save"], new byte[100_000], out var error));
        Assert.IsAssignableFrom<IOException>(error);
        Assert.Equal("old", Encoding.UTF8.GetString(files.SafeReadAllBytes(folder["save"], out _)!));
    }

    [Fact]
    public void Failed_file_operations_return_an_error_and_leave_the_files_unchanged()
    {
        File.WriteAllText(folder["a"], "a");
        File.WriteAllText(folder["b"], "b");
        Directory.CreateDirectory(folder["unreadable"]);

        Assert.Null(files.SafeReadAllBytes(folder["none"], out var error));
        Assert.IsType<FileNotFoundException>(error);
        Assert.Null(files.SafeReadAllBytes(folder["unreadable"], out error));
        Assert.NotNull(error);
        Assert.False(files.IsFileAccessible(folder["none"]));
        Assert.False(files.IsFileAccessible(""));

        Assert.False(files.SafeMoveFile(folder["none"], folder["b"], out error, overwrite: true));
        Assert.Equal($"路径不存在：{folder["none"]}", error!.Message);
        Assert.False(files.SafeMoveFile(folder["a"], folder["b"], out error, overwrite: false));
        Assert.Equal($"文件已存在：{folder["b"]}", error!.Message);
        Assert.Equal("ab", File.ReadAllText(folder["a"]) + File.ReadAllText(folder["b"]));

        Assert.True(files.SafeDeleteFile(folder["no folder/none"], out error));
        Assert.Null(error);
    }
}
