using Casolet.Assets;
using Casolet.Base;
using Casolet.Engine;
using Xunit;

namespace Casolet.Library.Tests.Assets;

/// <summary>Tests launches with a full disk, damaged files or a lost connection. The next start must always work.</summary>
public sealed class TroubledLaunchTests : IDisposable
{
    readonly SampleProgram program = new();

    public void Dispose() => program.Dispose();

    [Fact]
    public void A_full_disk_ends_the_launch_until_there_is_room_again()
    {
        DiskUtility.SimulationAvailableSpace = 299;
        var launch = program.Start();
        Assert.Equal((EErrorCode.DiskFull, null), (launch.Failure, launch.Retry));
        DiskUtility.SimulationAvailableSpace = null;
        Assert.Equal("old", program.Start().Hello);
    }

    [Fact]
    public void A_disk_that_fills_up_while_bundles_are_copied_is_told_as_that()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "needs a device that is always full");
        var full = FullDiskFor(Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME), ".part");
        AddressableHelper.requireSpace = _ => new FileInfo(full).LinkTarget != null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal(EErrorCode.DiskFull, program.Start().Failure);
        AddressableHelper.requireSpace = null;
        Assert.Equal("old", program.Start().Hello);
    }

    [Fact]
    public void A_disk_that_fills_up_during_a_download_can_be_cleared_and_the_download_goes_on()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "needs a device that is always full");
        Assert.Equal("old", program.Start().Hello);
        var full = FullDiskFor(new SampleContent("0002").WithText("new").PutOnServer(program.Server), ".vt");
        var launch = program.Start();
        Assert.Equal(EErrorCode.NetProblem, launch.Failure);
        File.Delete(full);
        launch.Again();
        Assert.Equal("new", launch.Hello);
    }

    [Fact]
    public void A_cut_list_of_bundles_is_told_as_damage()
    {
        var list = Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME, Constants.MAIN_MANIFEST_NAME);
        File.WriteAllBytes(list, File.ReadAllBytes(list)[..^9]);
        Assert.Equal(EErrorCode.FileCorrupt, program.Start().Failure);
    }

    [Fact]
    public void What_was_saved_for_another_version_of_the_program_is_left_alone()
    {
        var before = Application.Version;
        try
        {
            new SampleContent("0002").WithText("update for the old program").PutOnServer(program.Server);
            Assert.Equal("update for the old program", program.Start().Hello);
            Application.Version = "9.0.0";
            new SampleContent("0001").WithText("new program").PutIntoProgram(program.Folder);
            Assert.Equal("new program", program.Start().Hello);
            SampleProgram.UseServer("http://127.0.0.1:1");
            Assert.Equal("new program", program.Start().Hello);
        }
        finally
        {
            Application.Version = before;
        }
    }

    [Fact]
    public void A_server_that_ignores_ranges_sends_the_file_anew_and_it_is_whole()
    {
        var text = string.Concat(Enumerable.Range(0, 20_000));
        new SampleContent("0002").WithText(text).PutOnServer(program.Server);
        using var cutting = new BadServer(program.Address) { CutAfter = 50_000 };
        SampleProgram.UseServer(cutting.Address);
        var launch = program.Start();
        Assert.Equal(EErrorCode.NetProblem, launch.Failure);
        Assert.NotEmpty(Directory.GetFiles(Constants.LocalFolderPath, "texts_*.vt"));

        using var forgetful = new BadServer(program.Address) { IgnoresRanges = true };
        SampleProgram.UseServer(forgetful.Address);
        Assert.Equal(text, program.Start().Hello);
        Assert.Equal(1, forgetful.Files);
    }

    [Fact]
    public void A_download_that_is_cut_again_and_again_goes_on_where_it_stopped()
    {
        const int cut = 1_025;
        var text = string.Concat(Enumerable.Range(0, 2_500));
        new SampleContent("0002").WithText(text).PutOnServer(program.Server);
        using var server = new BadServer(program.Address) { CutAfter = cut };
        SampleProgram.UseServer(server.Address);
        var launch = program.Start();
        while (launch.Failure == EErrorCode.NetProblem && server.Files < 20)
            launch.Again();
        Assert.Equal(text, launch.Hello);
        Assert.InRange(server.Files, text.Length / cut, text.Length / cut + 2);
    }

    [Fact]
    public void A_start_that_is_killed_anywhere_leaves_a_whole_next_one()
    {
        // More changes on the disk than a complete launch makes when it copies the packaged content and installs an update.
        const int most = 24;
        new SampleContent("0002").WithText("new").WithMore(1000).PutOnServer(program.Server);
        var ended = new bool[most];
        Parallel.For(0, most, new() { MaxDegreeOfParallelism = 6 }, i => ended[i] = program.StartAndKill(program.Player[$"{i}"], i + 1));
        Assert.InRange(Array.IndexOf(ended, true), 8, most - 1);
        for (var i = 0; i < most; i++)
        {
            Application.PersistentDataPath = program.Player[$"{i}"];
            var launch = program.Start();
            Assert.Equal((i, EErrorCode.None, "new"), (i, launch.Failure, launch.Hello));
        }
    }

    /// <summary>Simulates a full disk for the bundle with the sample text. Deleting the returned file frees the disk.</summary>
    static string FullDiskFor(string bundles, string ending)
    {
        var bundle = Path.GetFileName(Directory.GetFiles(bundles, "texts_*").Single());
        var path = Path.Combine(Directory.CreateDirectory(Constants.LocalFolderPath).FullName, bundle + ending);
        File.CreateSymbolicLink(path, "/dev/full");
        return path;
    }
}
