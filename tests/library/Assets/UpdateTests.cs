/*
 * Launches a sample program against a test server and checks which content version it ends up
 * with. A test publishes SampleContent through PutOnServer, may then spoil a file or place a
 * FaultyProxy in front of the server, calls program.Start and reads InstalledContentVersion from
 * the launch, where "old" is the result without any update. Starts within a test build on each
 * other, because an update saved by one start can be used by the next. The server address,
 * Constants.RemoteDomains and the loaded modules are static state, so the order of UseServer,
 * changes to files and Start decides what a test proves.
 */
using System.Reflection.PortableExecutable;
using System.Text;
using Casolet.Assets;
using Casolet.Engine.Tests.Modules;

namespace Casolet.Library.Tests.Assets;

/// <summary>Tests updates that the game downloads and installs when it starts.</summary>
public sealed class UpdateTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of this class for each test case, so no case works with the
    /// program of another.
    /// </summary>
    readonly SampleProgram program = new();
    /// <summary>
    /// WithNewGameDll compiles this DLL on first use and then reuses it, so that updates in one
    /// test carry the same bytes. A test that needs a different DLL must assign it before the first
    /// call.
    /// </summary>
    byte[]? code;

    public void Dispose() => program.Dispose();

    [Fact]
    public void Update_is_installed_at_launch_and_still_used_without_a_server()
    {
        Assert.Equal("old", program.Start().InstalledContentVersion);
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        Assert.Equal("new", program.Start().InstalledContentVersion);
        // No server is expected to answer here, so the version can only come from what the
        // previous start saved.
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal("new", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Content_for_another_engine_version_is_ignored_on_the_server_and_in_the_data_folder()
    {
        new SampleContent("0002") { EngineVersion = "0.9" }.WithText("other").PutOnServer(program.Server);
        Assert.Equal("old", program.Start().InstalledContentVersion);
        new SampleContent("0003").WithText("new").PutOnServer(program.Server);
        Assert.Equal("new", program.Start().InstalledContentVersion);
        // Simulates a new installation of the program: the data folder still contains an update of the previous one.
        var saved = MainManifest.LoadFromPersistentData()!;
        // The saved update now claims a different engine version. The server is out of reach in
        // the next start, so "old" shows that the saved copy was refused and not simply replaced
        // by a download.
        saved.kilnVersion = "0.9";
        saved.SaveToPersistentData();
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal("old", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Launch_progress_never_decreases_when_an_update_contains_code()
    {
        WithNewGameDll(new SampleContent("0002").WithText("new")).PutOnServer(program.Server);
        // The first start has to download the update, while the second finds it installed, so both
        // paths report their progress.
        for (var start = 0; start < 2; start++)
        {
            var progress = program.Start().Progress;
            // Sorting leaves the sequence unchanged only if no value is smaller than the one
            // before it. Repeated values are allowed.
            Assert.Equal(progress.Order(), progress);
        }
    }

    [Fact]
    public void Interrupted_download_fails_the_launch_and_can_be_retried()
    {
        new SampleContent("0002").WithText(new string('n', 100_000)).PutOnServer(program.Server);
        // The limit is below the 100,000 characters of the text, so the first attempt breaks off.
        // About 40,000 are then left, which is less than the limit, so a download that continues
        // where it stopped would fit into a second connection.
        using var cutting = new FaultyProxy(program.Address) { DisconnectAfterBytes = 60_000 };
        SampleProgram.UseServer(cutting.Address);
        var launch = program.Start();
        Assert.Equal((EErrorCode.NetProblem, true), (launch.Failure, launch.Retry != null));
        // The retry continues the same launch object, so the result is read from it without
        // another Start.
        launch.RetryLaunch();
        Assert.Equal(100_000, launch.InstalledContentVersion?.Length);
    }

    [Fact]
    public void Game_starts_without_the_update_if_the_download_retry_fails_too()
    {
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        // With a limit of 0 the retry has no more success than the first attempt. The launch must
        // then fall back to the version it already has instead of failing again.
        using var cutting = new FaultyProxy(program.Address) { DisconnectAfterBytes = 0 };
        SampleProgram.UseServer(cutting.Address);
        var launch = program.Start();
        Assert.Equal(EErrorCode.NetProblem, launch.Failure);
        launch.RetryLaunch();
        Assert.Equal("old", launch.InstalledContentVersion);
    }

    /// <summary>
    /// The value null deletes the bundle, and a number cuts it to that many bytes: 0 leaves an
    /// empty file and 5,000 a partial one.
    /// </summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData(0, false)]
    [InlineData(5_000, false)]
    public void Update_is_installed_only_when_all_its_files_are_complete_on_the_server(int? left, bool bringsCode)
    {
        var update = new SampleContent("0002").WithText(new string('n', 10_000));
        var folder = (bringsCode ? WithNewGameDll(update) : update).PutOnServer(program.Server);
        var bundle = Directory.GetFiles(folder, "texts_*").Single();
        var whole = File.ReadAllBytes(bundle);
        if (left is { } bytes)
            File.WriteAllBytes(bundle, whole[..bytes]);
        else
            File.Delete(bundle);
        // Repeated starts show that a failed attempt leaves nothing behind that a later start
        // would take for a complete update.
        for (var start = 0; start < 3; start++)
            Assert.Equal("old", program.Start().InstalledContentVersion);
        Assert.False(PatchwireHelper.HasLoadedUpdatedModules);
        File.WriteAllBytes(bundle, whole);
        // This process has already loaded the old code and can't replace it.
        if (!bringsCode)
            Assert.Equal(10_000, program.Start().InstalledContentVersion?.Length);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Game_starts_without_the_update_if_one_server_lacks_a_file_and_another_is_offline(bool answersFirst)
    {
        File.Delete(Directory.GetFiles(new SampleContent("0002").WithText("new").PutOnServer(program.Server), "texts_*").Single());
        // The first server answers but lacks the bundle, and nothing is expected to answer at the
        // second. Both orders are tested, because the launch must give up the update whichever
        // server it tries first.
        string[] servers = [$"{program.Address}/files/", "http://127.0.0.1:1/"];
        // Three dollar signs make three braces mark an inserted value, so the single and double
        // braces of the JSON stay literal.
        var reply = $$$"""{"data":{"resourcesVersion":"0002","serverUrl":"{{{string.Join(',', answersFirst ? servers : servers.Reverse())}}}"}}""";
        using var server = new FaultyProxy(program.Address) { ResponseReplacement = ("hot-update", _ => [Encoding.UTF8.GetBytes(reply)]) };
        SampleProgram.UseServer(server.Address);
        Assert.Equal("old", program.Start().InstalledContentVersion);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Previous_version_starts_with_its_own_code_while_the_next_update_is_incomplete(bool bringsCode)
    {
        WithNewGameDll(new SampleContent("0002").WithText("second")).PutOnServer(program.Server);
        // Installs the second version together with its code, which is the state that the
        // incomplete third version must not disturb.
        AssertSecond();
        var next = new SampleContent("0003").WithText(new string('n', 10_000));
        var folder = (bringsCode ? next.WithGameDll(program.Module, SampleModule.Compile(program.Module, "next")) : next).PutOnServer(program.Server);
        // The limit is below the 10,000 characters of the new text, so this start leaves a
        // download unfinished.
        using (var cutting = new FaultyProxy(program.Address) { DisconnectAfterBytes = 5_000 })
        {
            SampleProgram.UseServer(cutting.Address);
            Assert.Equal(EErrorCode.NetProblem, program.Start().Failure);
        }
        SampleProgram.UseServer(program.Address);
        // Without the bundle the third version can't be completed even over a working connection.
        File.Delete(Directory.GetFiles(folder, "texts_*").Single());
        AssertSecond();
        Constants.RemoteDomains = null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        AssertSecond();

        // Tuple elements are evaluated from left to right, so the flag is read after the start. It
        // is checked along with the text because the right text could also appear with the wrong
        // code.
        void AssertSecond() => Assert.Equal(("second", true), (program.Start().InstalledContentVersion, PatchwireHelper.HasLoadedUpdatedModules));
    }

    [Fact]
    public void Update_that_can_not_start_the_game_is_only_used_while_the_server_offers_it()
    {
        var folder = new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        for (var start = 0; start < 2; start++)
        {
            Assert.Equal("new", program.Start().InstalledContentVersion);
            // Discarding the version after each start makes the next one depend on the server:
            // "new" appears again while the folder exists, and "old" as soon as it is deleted.
            LaunchSystem.Instance!.DiscardVersion();
        }
        Directory.Delete(folder, recursive: true);
        Assert.Equal("old", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Previous_version_starts_if_the_program_ended_while_it_was_saving_an_update()
    {
        WithNewGameDll(new SampleContent("0002").WithText("second")).PutOnServer(program.Server);
        Assert.Equal("second", program.Start().InstalledContentVersion);
        var manifest = $"{Constants.LocalFolderPath}/{Constants.MAIN_MANIFEST_NAME}";
        // Keeps the manifest of the second version, taken before the third replaces it.
        var before = File.ReadAllBytes(manifest);
        // Both updates carry the same DLL, so the module that this process loaded for the second
        // version also fits the third.
        WithNewGameDll(new SampleContent("0003").WithText("third")).PutOnServer(program.Server);
        Assert.Equal("third", program.Start().InstalledContentVersion);
        // The game saves this file last, so the old file simulates an incomplete update.
        File.WriteAllBytes(manifest, before);
        Constants.RemoteDomains = null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal("second", program.Start().InstalledContentVersion);
    }

    [Theory]
    [InlineData(true, "replaced")]
    [InlineData(false, "packaged")]
    public void Updated_code_runs_only_if_its_announced_digest_matches(bool isAnnounced, string runs)
    {
        var folder = WithNewGameDll(new SampleContent("0002").WithText("new")).PutOnServer(program.Server);
        // Changing the digits in this file makes the announced digest differ from that of the DLL,
        // which itself stays intact.
        var digests = Path.Combine(folder, "modules.json");
        if (!isAnnounced)
            File.WriteAllText(digests, File.ReadAllText(digests).Replace("0", "1"));
        var hello = runs == "replaced" ? "new" : "old";
        // The module's entry in AppContext tells which build ran: "replaced" is the text that
        // WithNewGameDll passes to the compiler. It is read after Start, because the tuple is
        // evaluated from left to right.
        Assert.Equal((hello, runs), (program.Start().InstalledContentVersion, AppContext.GetData(program.Module)));
        // An installed update must start even if the server has deleted this file.
        File.Delete(digests);
        Assert.Equal(hello, program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Previous_version_starts_if_the_code_of_an_update_is_compiled_for_another_system()
    {
        // Without the flag "IL only", this is precompiled code for 64-bit Windows.
        code = SampleModule.Compile(program.Module, "replaced", Microsoft.CodeAnalysis.Platform.X64);
        // In the CLI header the flags follow 4 bytes of size, 2 + 2 of version and 8 of metadata
        // directory, thus at offset 16. Zeroing their lowest byte clears the flag "IL only", which
        // is its lowest bit.
        using (var module = new PEReader(new MemoryStream(code)))
            code[module.PEHeaders.CorHeaderStartOffset + 16] = 0;
        // The field is already set, so WithNewGameDll packs the altered DLL instead of compiling
        // one.
        WithNewGameDll(new SampleContent("0002").WithText("new")).PutOnServer(program.Server);
        Assert.Equal(("old", "packaged"), (program.Start().InstalledContentVersion, AppContext.GetData(program.Module)));
    }

    /// <summary>Adds a new version of the game's DLL to an update.</summary>
    SampleContent WithNewGameDll(SampleContent content) =>
        content.WithGameDll(program.Module, code ??= SampleModule.Compile(program.Module, "replaced"));
}
