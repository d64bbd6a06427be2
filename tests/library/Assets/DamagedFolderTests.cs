/*
 * Installs an update into the player's folder, damages or blocks files there, and checks which
 * version the next launch ends up with. The version "old" is packaged with the program and "new"
 * comes from the server, so InstalledContentVersion shows whether the update survived. Constants,
 * AtomicFile and AddressableHelper hold static state that outlasts a launch, so the tests reset
 * RemoteDomains between launches and remove their hooks. Flip damages a file silently, and Block
 * makes it unreadable.
 */
using Casolet.Assets;
using Casolet.Engine.Tests.Modules;
using Casolet.Tests;

namespace Casolet.Library.Tests.Assets;

/// <summary>Tests that the game starts even if a file in the player's data folder is damaged or missing.</summary>
public sealed class DamagedFolderTests : IDisposable
{
    readonly SampleProgram program = new();

    public void Dispose() => program.Dispose();

    [Fact]
    public void Game_starts_with_any_damaged_or_missing_file_in_the_players_folder()
    {
        (string Where, Action<string> Wound)[] wounds =
        [
            .. Enumerable.Range(0, 12).Select(static i => ("groups.manifest", (Action<string>)(file => Flip(file, i / 12.0)))),
            ("groups.manifest", File.Delete),
            ("groups.manifest", static file => File.WriteAllText(file, "")),
            ("groups.manifest.sums", static file => Flip(file, .5)),
            ("groups.manifest.sums", File.Delete),
            ("modules.json", static file => File.WriteAllText(file, "{")),
            ("texts_assets_*", static file => Flip(file, .99)),
            ("texts_assets_*", File.Delete),
            ("texts_assets_*", static file => File.WriteAllText(file, "")),
            ("more_assets_*", static file => Flip(file, .3)),
        ];
        // The second bundle is the same size in both versions, and only the text tells them apart.
        new SampleContent("0001").WithText("old").WithSecondBundle(100).WriteToStreamingAssets(program.Folder);
        new SampleContent("0002").WithText("new").WithSecondBundle(100).PutOnServer(program.Server);
        foreach (var (where, wound) in wounds)
            foreach (var isOnline in (bool[])[true, false])
            {
                SampleProgram.UseServer(program.Address);
                // This launch is online and has to arrive at "new" again, so it also proves that
                // the damage of the previous round was repaired.
                Assert.Equal("new", program.Start().InstalledContentVersion);
                // GetFiles returns a finished array, so wounds can delete files during the loop. A
                // pattern with an asterisk may match the bundles of both versions, and then all of
                // them are damaged.
                foreach (var file in Directory.GetFiles(Constants.LocalFolderPath, where))
                    wound(file);
                Constants.RemoteDomains = null;
                SampleProgram.UseServer(isOnline ? program.Address : "http://127.0.0.1:1");
                var launch = program.Start();
                // Online, the update has to be there again. Offline, the packaged version is
                // accepted too, because a damaged file can't be downloaded again.
                Assert.True(launch.InstalledContentVersion == "new" || !isOnline && launch.InstalledContentVersion == "old",
                    $"{where}, {(isOnline ? "online" : "offline")}: {launch.Failure} {launch.InstalledContentVersion}");
            }
    }

    [Fact]
    public void Installed_update_starts_even_if_another_program_blocks_one_of_its_files_for_a_moment()
    {
        WithCode(new SampleContent("0002").WithText("new")).PutOnServer(program.Server);
        Assert.Equal("new", program.Start().InstalledContentVersion);
        Constants.RemoteDomains = null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        // The list of files is taken once, so files that the launches create aren't tried. The
        // path is part of both tuples only to name the file if the test fails.
        foreach (var path in Directory.GetFiles(Constants.LocalFolderPath))
            using (new BlockedFiles(path))
                Assert.Equal((path, "new"), (path, program.Start().InstalledContentVersion));
    }

    [Fact]
    public void First_launch_succeeds_even_if_another_program_blocks_an_installed_file_for_a_moment()
    {
        SampleProgram.UseServer("http://127.0.0.1:1");
        foreach (var folder in (string[])[Constants.ASSETBUNDLE_FOLDER_NAME, "dhedlls"])
            foreach (var path in Directory.GetFiles(Path.Combine(program.Folder, folder)))
                using (new BlockedFiles(path))
                {
                    // Each file gets a data folder of its own, so each start is a first launch
                    // that has to install the packaged files.
                    Application.PersistentDataPath = program.Player[Path.GetFileName(path)];
                    Assert.Equal((path, "old"), (path, program.Start().InstalledContentVersion));
                }
    }

    [Fact, ExpectsLoggedError]
    public void Previous_version_starts_while_another_program_blocks_a_bundle_of_an_update()
    {
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        Assert.Equal("new", program.Start().InstalledContentVersion);
        Constants.RemoteDomains = null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        // A bundle of the old version may lie beside the new one, so the one written last is
        // taken.
        var bundle = Directory.GetFiles(Constants.LocalFolderPath, "texts_assets_*").MaxBy(File.GetLastWriteTimeUtc)!;
        // Block destroys the content, so it has to be read first.
        var bytes = File.ReadAllBytes(bundle);
        Block(bundle);
        Assert.Equal("old", program.Start().InstalledContentVersion);
        // The path is now a symbolic link. Deleting it removes only the link, whereas writing
        // without deleting would follow it to its target.
        File.Delete(bundle);
        File.WriteAllBytes(bundle, bytes);
        // The update is back without a server, so the launch with the old version didn't discard
        // it.
        Assert.Equal("new", program.Start().InstalledContentVersion);
    }

    [Fact, ExpectsLoggedError]
    public void Previous_version_starts_if_another_program_blocks_the_downloaded_code_of_an_update()
    {
        WithCode(new SampleContent("0002").WithText("new")).PutOnServer(program.Server);
        AtomicFile.BeforeAndAfterReplace = () =>
        {
            // Several threads download files at the same time. An unfinished download ends in ".vt".
            lock (program)
                foreach (var path in Directory.GetFiles(Constants.LocalFolderPath, "[dheassemblies]*"))
                    if (!Path.HasExtension(path))
                        Block(path);
        };
        var launch = program.Start();
        AtomicFile.BeforeAndAfterReplace = null;
        // Content and code have to fall back together: old content must not run with the
        // downloaded code, which would have set "replaced".
        Assert.Equal(("old", "packaged"), (launch.InstalledContentVersion, AppContext.GetData(program.Module)));
    }

    [Fact]
    public void Update_stays_installed_if_another_program_blocks_its_list_of_bundles_at_the_beginning_of_a_launch()
    {
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        Assert.Equal("new", program.Start().InstalledContentVersion);
        Constants.RemoteDomains = null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        var list = MainManifest.GetMainManifestSavePath();
        var bytes = File.ReadAllBytes(list);
        Block(list);
        // This is called after the list was read, and before the new one is saved.
        AddressableHelper.track = (_, _) =>
        {
            File.Delete(list);
            File.WriteAllBytes(list, bytes);
            // The hook removes itself, so it restores the list only once.
            AddressableHelper.track = null;
        };
        // The list can't be read in the first launch, which therefore uses the old version. The
        // second one shows that the list wasn't overwritten meanwhile.
        Assert.Equal("old", program.Start().InstalledContentVersion);
        Assert.Equal("new", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Damaged_bundle_is_not_preloaded()
    {
        new SampleContent("0001").WithText("old").WithSecondBundle(100).WriteToStreamingAssets(program.Folder);
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal("old", program.Start().InstalledContentVersion);
        // Bundles still in memory would be found without reading the files, and the damage would
        // go unnoticed.
        foreach (var name in SampleContent.Bundles)
            if (AssetBundleUtility.TryGetInfoByNameInMemory(name, out var kept))
                kept!.AssetBundle.Unload();
        Flip(Directory.GetFiles(Constants.LocalFolderPath, "texts_assets_*").Single(), .5);
        var opening = Coroutines.Run(AssetBundleUtility.PreloadAll(LaunchSystem.Instance!.curMainManifest!));
        while (!opening.IsDone)
            Stage.Step(0);
        // The results are in the order of SampleContent.Bundles: the damaged bundle is missing,
        // and the intact one is loaded in spite of it.
        Assert.Equal([false, true], Array.ConvertAll(SampleContent.Bundles, static name => AssetBundleUtility.TryGetInfoByNameInMemory(name, out _)));
    }

    SampleContent WithCode(SampleContent update) => update.WithGameDll(program.Module, SampleModule.Compile(program.Module, "replaced"));

    /// <summary>
    /// Needs a system with /proc, such as Linux. The link leads to the memory of this process,
    /// where nothing is mapped at address 0, so the file exists but a read from its beginning
    /// fails.
    /// </summary>
    static void Block(string path)
    {
        File.Delete(path);
        // Reading this file fails.
        File.CreateSymbolicLink(path, "/proc/self/mem");
    }

    /// <summary>
    /// Changes the lowest bit of one byte and keeps the length, so the size of the file doesn't
    /// give the damage away. In a file of 1000 bytes, .5 changes byte 500. The place must be below
    /// 1 and the file not empty, or the index is out of range.
    /// </summary>
    static void Flip(string file, double place)
    {
        var bytes = File.ReadAllBytes(file);
        bytes[(int)(bytes.Length * place)] ^= 1;
        File.WriteAllBytes(file, bytes);
    }
}
