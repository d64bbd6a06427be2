using Casolet.Assets;
using Casolet.Base;

namespace Casolet.Library.Tests.Assets;

/// <summary>Tests that the game can start again after a launch has failed.</summary>
public sealed class LaunchFailureTests : IDisposable
{
    readonly SampleProgram program = new();

    public void Dispose() => program.Dispose();

    [Fact]
    public void Launch_fails_while_the_disk_is_full_and_succeeds_afterwards()
    {
        DiskUtility.SimulationAvailableSpace = 299;
        var launch = program.Start();
        Assert.Equal((EErrorCode.DiskFull, null), (launch.Failure, launch.Retry));
        DiskUtility.SimulationAvailableSpace = null;
        Assert.Equal("old", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Launch_reports_a_full_disk_if_it_fills_up_while_bundles_are_copied()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "needs a device that is always full");
        var full = SimulateFullDisk(Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME), ".part");
        AddressableHelper.requireSpace = _ => new FileInfo(full).LinkTarget != null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal(EErrorCode.DiskFull, program.Start().Failure);
        AddressableHelper.requireSpace = null;
        Assert.Equal("old", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Download_that_filled_up_the_disk_can_be_continued_after_freeing_space()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "needs a device that is always full");
        Assert.Equal("old", program.Start().InstalledContentVersion);
        var full = SimulateFullDisk(new SampleContent("0002").WithText("new").PutOnServer(program.Server), ".vt");
        var launch = program.Start();
        Assert.Equal(EErrorCode.NetProblem, launch.Failure);
        File.Delete(full);
        launch.RetryLaunch();
        Assert.Equal("new", launch.InstalledContentVersion);
    }

    [Fact]
    public void Launch_reports_a_corrupt_file_if_the_packaged_manifest_is_truncated()
    {
        var list = Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME, Constants.MAIN_MANIFEST_NAME);
        File.WriteAllBytes(list, File.ReadAllBytes(list)[..^9]);
        Assert.Equal(EErrorCode.FileCorrupt, program.Start().Failure);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Launch_reports_a_corrupt_file_if_a_packaged_bundle_is_damaged_or_missing(bool isMissing)
    {
        var bundle = Directory.GetFiles(Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME), "texts_*").Single();
        File.Delete(bundle);
        if (!isMissing)
            File.WriteAllText(bundle, "damaged");
        Assert.Equal(EErrorCode.FileCorrupt, program.Start().Failure);
    }

    [Fact]
    public void Game_that_has_started_before_starts_even_if_the_packaged_manifest_is_damaged()
    {
        Assert.Equal("old", program.Start().InstalledContentVersion);
        File.WriteAllBytes(Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME, Constants.MAIN_MANIFEST_NAME), []);
        Assert.Equal("old", program.Start().InstalledContentVersion);
        // This update is incomplete.
        File.Delete(Directory.GetFiles(new SampleContent("0002").WithText("new").PutOnServer(program.Server), "texts_*").Single());
        Assert.Equal("old", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Content_of_an_earlier_installation_never_runs_with_the_code_of_a_damaged_new_one()
    {
        Assert.Equal("old", program.Start().InstalledContentVersion);
        Constants.Setting!.lastEditorBuildVersion = "0002";
        File.WriteAllBytes(Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME, Constants.MAIN_MANIFEST_NAME), []);
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.NotEqual(EErrorCode.None, program.Start().Failure);
    }

    [Fact]
    public void Update_that_was_installed_for_an_older_program_version_is_ignored()
    {
        var before = Application.Version;
        try
        {
            new SampleContent("0002").WithText("update for the old program").PutOnServer(program.Server);
            Assert.Equal("update for the old program", program.Start().InstalledContentVersion);
            Application.Version = "9.0.0";
            new SampleContent("0001").WithText("new program").WriteToStreamingAssets(program.Folder);
            Assert.Equal("new program", program.Start().InstalledContentVersion);
            SampleProgram.UseServer("http://127.0.0.1:1");
            Assert.Equal("new program", program.Start().InstalledContentVersion);
        }
        finally
        {
            Application.Version = before;
        }
    }

    [Theory]
    [InlineData(200, 1)]
    [InlineData(206, 2)]
    public void Interrupted_download_starts_over_if_the_server_does_not_support_ranges(int status, int downloads)
    {
        var text = string.Concat(Enumerable.Range(0, 20_000));
        new SampleContent("0002").WithText(text).PutOnServer(program.Server);
        using var cutting = new FaultyProxy(program.Address) { DisconnectAfterBytes = 50_000 };
        SampleProgram.UseServer(cutting.Address);
        var launch = program.Start();
        Assert.Equal(EErrorCode.NetProblem, launch.Failure);
        Assert.NotEmpty(Directory.GetFiles(Constants.LocalFolderPath, "texts_*.vt"));

        using var forgetful = new FaultyProxy(program.Address)
        {
            ResponseReplacement = ("texts_assets", file => downloads-- > 0 ? [file] : []),
            Status = status,
        };
        SampleProgram.UseServer(forgetful.Address);
        Assert.Equal(text, program.Start().InstalledContentVersion);
        Assert.Equal(0, downloads);
    }

    [Fact]
    public void Download_resumes_where_it_stopped_after_every_interruption()
    {
        const int cut = 1_025;
        var text = string.Concat(Enumerable.Range(0, 2_500));
        var bundles = new SampleContent("0002").WithText(text).PutOnServer(program.Server);
        // A power failure has damaged an earlier download.
        File.WriteAllBytes(GetLocalPath(bundles, ".vt"), new byte[new FileInfo(Directory.GetFiles(bundles, "texts_*").Single()).Length]);
        using var server = new FaultyProxy(program.Address) { DisconnectAfterBytes = cut };
        SampleProgram.UseServer(server.Address);
        var launch = program.Start();
        while (launch.Failure == EErrorCode.NetProblem && server.Files < 20)
            launch.RetryLaunch();
        Assert.Equal(text, launch.InstalledContentVersion);
        Assert.InRange(server.Files, text.Length / cut, text.Length / cut + 2);
    }

    [Fact]
    public void Game_starts_normally_after_the_previous_launch_was_killed_at_any_point()
    {
        // Start the game this many times, and kill it one disk operation later each time.
        const int most = 24;
        new SampleContent("0002").WithText("new").WithSecondBundle(1000).PutOnServer(program.Server);
        var ended = new bool[most];
        Parallel.For(0, most, new() { MaxDegreeOfParallelism = 6 }, i => ended[i] = program.StartAndKill(program.Player[$"{i}"], i + 1));
        Assert.InRange(Array.IndexOf(ended, true), 8, most - 1);
        for (var i = 0; i < most; i++)
        {
            Application.PersistentDataPath = program.Player[$"{i}"];
            var launch = program.Start();
            Assert.Equal((i, EErrorCode.None, "new"), (i, launch.Failure, launch.InstalledContentVersion));
        }
    }

    /// <summary>Makes writing to a file fail, as if the disk were full. Returns the file's path.</summary>
    static string SimulateFullDisk(string bundles, string ending)
    {
        var path = GetLocalPath(bundles, ending);
        File.CreateSymbolicLink(path, "/dev/full");
        return path;
    }

    static string GetLocalPath(string bundles, string ending) => Path.Combine(
        Directory.CreateDirectory(Constants.LocalFolderPath).FullName, Path.GetFileName(Directory.GetFiles(bundles, "texts_*").Single()) + ending);
}
