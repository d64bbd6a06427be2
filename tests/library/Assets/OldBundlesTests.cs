using Casolet.Assets;
using Casolet.Base;

namespace Casolet.Library.Tests.Assets;

/// <summary>Tests that the game deletes old asset bundles when it doesn't need them anymore.</summary>
public sealed class OldBundlesTests : IDisposable
{
    const string UnreachableAddress = "http://127.0.0.1:1";

    readonly SampleProgram program = new();

    static string[] Files => [.. Directory.GetFiles(Constants.LocalFolderPath).Select(static path => Path.GetFileName(path)).Order()];

    public void Dispose() => program.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Bundles_of_old_versions_are_deleted_after_updates(bool areUpdates)
    {
        string[] others = ["Notes_2024", "groups_assets_7.png", "texts_assets"];
        Assert.Equal("old", program.Start().InstalledContentVersion);
        foreach (var name in others)
            File.WriteAllText($"{Constants.LocalFolderPath}/{name}", "");
        for (var version = 2; version < 8; version++)
        {
            var content = new SampleContent($"000{version}").WithText($"{version}");
            if (areUpdates)
                content.PutOnServer(program.Server);
            else
            {
                SampleProgram.UseServer(UnreachableAddress);
                Directory.Delete(Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME), recursive: true);
                content.WriteToStreamingAssets(program.Folder);
            }
            Assert.Equal($"{version}", program.Start().InstalledContentVersion);
            // The game may keep the current version, the previous one, and the one that it was installed with.
            Assert.InRange(Files.Count(static name => name.StartsWith("texts_assets_", StringComparison.Ordinal)), 1, 3);
        }
        Assert.Empty(others.Except(Files));
    }

    [Fact]
    public void Only_the_latest_of_several_rejected_updates_is_kept_on_the_disk()
    {
        for (var version = 2; version < 6; version++)
        {
            var folder = new SampleContent($"000{version}").WithText($"{version}").WithGameDll(program.Module, [1], [1]).PutOnServer(program.Server);
            File.WriteAllText(Path.Combine(folder, "modules.json"), "{}");
            Assert.Equal("old", program.Start().InstalledContentVersion);
            var texts = Files.Where(static name => name.StartsWith("texts_assets_", StringComparison.Ordinal)).ToArray();
            Assert.Equal(2, texts.Length);
            Assert.Contains(Path.GetFileName(Directory.GetFiles(folder, "texts_*").Single()), texts);
        }
    }

    [Fact]
    public void Partly_downloaded_update_is_kept_until_the_download_can_be_completed()
    {
        new SampleContent("0002").WithText("second").PutOnServer(program.Server);
        Assert.Equal("second", program.Start().InstalledContentVersion);
        new SampleContent("0003").WithSecondBundle(1000).WithText(new string('n', 100_000)).PutOnServer(program.Server);
        using (var cutting = new FaultyProxy(program.Address) { DisconnectAfterBytes = 60_000 })
        {
            SampleProgram.UseServer(cutting.Address);
            // Download the small bundle first. The error of the large one would otherwise cancel it, if the computer is busy.
            Constants.Setting!.maxExecutableRequestCount = 1;
            Assert.Equal(EErrorCode.NetProblem, program.Start().Failure);
        }
        var begun = Files;
        Assert.Contains(begun, static name => name.EndsWith(".vt", StringComparison.Ordinal));
        Constants.RemoteDomains = null;
        SampleProgram.UseServer(UnreachableAddress);
        Assert.Equal("second", program.Start().InstalledContentVersion);
        Assert.Equal(begun, Files);
        using var counting = new FaultyProxy(program.Address);
        SampleProgram.UseServer(counting.Address);
        Assert.Equal((100_000, 1), (program.Start().InstalledContentVersion?.Length, counting.Files));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_old_bundles_are_deleted_if_the_disk_is_full(bool isLocked)
    {
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        Assert.Equal("new", program.Start().InstalledContentVersion);
        var needed = Files;
        string[] old = ["furniture_assets_1", "furniture_assets_2.vt", "pages_scenes_3.part"];
        foreach (var name in old)
            File.WriteAllText($"{Constants.LocalFolderPath}/{name}", "");
        DiskUtility.SimulationAvailableSpace = 299;
        // The full disk must be reported even if a virus scanner locks a file.
        using (isLocked ? File.Open(MainManifest.GetMainManifestSavePath(), FileMode.Open, FileAccess.Read, FileShare.None) : null)
            Assert.Equal(EErrorCode.DiskFull, program.Start().Failure);
        Assert.Equal(isLocked ? needed.Concat(old).Order() : needed, Files);
        DiskUtility.SimulationAvailableSpace = null;
        Constants.RemoteDomains = null;
        SampleProgram.UseServer(UnreachableAddress);
        Assert.Equal("new", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Full_disk_is_reported_even_if_the_packaged_manifest_is_empty()
    {
        File.WriteAllBytes(Path.Combine(program.Folder, Constants.ASSETBUNDLE_FOLDER_NAME, Constants.MAIN_MANIFEST_NAME), []);
        DiskUtility.SimulationAvailableSpace = 299;
        Assert.Equal(EErrorCode.DiskFull, program.Start().Failure);
    }
}
