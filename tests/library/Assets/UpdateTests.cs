using System.Text;
using Casolet.Assets;
using Casolet.Engine;
using Casolet.Engine.Tests.Modules;
using Xunit;

namespace Casolet.Library.Tests.Assets;

/// <summary>Tests launches with updates from the real server.</summary>
public sealed class UpdateTests : IDisposable
{
    readonly SampleProgram program = new();
    byte[]? code;

    public void Dispose() => program.Dispose();

    [Fact]
    public void A_newer_version_arrives_by_itself_and_stays_without_a_server()
    {
        Assert.Equal("old", program.Start().Hello);
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        Assert.Equal("new", program.Start().Hello);
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal("new", program.Start().Hello);
    }

    [Fact]
    public void A_download_that_ends_too_early_can_be_tried_again_and_goes_on()
    {
        new SampleContent("0002").WithText(new string('n', 100_000)).PutOnServer(program.Server);
        using var cutting = new BadServer(program.Address) { CutAfter = 60_000 };
        SampleProgram.UseServer(cutting.Address);
        var launch = program.Start();
        Assert.Equal((EErrorCode.NetProblem, true), (launch.Failure, launch.Retry != null));
        launch.Again();
        Assert.Equal(100_000, launch.Hello?.Length);
    }

    [Fact]
    public void Whoever_tries_again_in_vain_plays_without_the_update()
    {
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        using var cutting = new BadServer(program.Address) { CutAfter = 0 };
        SampleProgram.UseServer(cutting.Address);
        var launch = program.Start();
        Assert.Equal(EErrorCode.NetProblem, launch.Failure);
        launch.Again();
        Assert.Equal("old", launch.Hello);
    }

    [Theory]
    [InlineData(null, false)]
    [InlineData(null, true)]
    [InlineData(0, false)]
    [InlineData(5_000, false)]
    public void An_update_of_which_a_file_isnt_whole_on_the_server_waits_until_it_is(int? left, bool bringsCode)
    {
        var update = new SampleContent("0002").WithText(new string('n', 10_000));
        var folder = (bringsCode ? WithCode(update) : update).PutOnServer(program.Server);
        var bundle = Directory.GetFiles(folder, "texts_*").Single();
        var whole = File.ReadAllBytes(bundle);
        if (left is { } bytes)
            File.WriteAllBytes(bundle, whole[..bytes]);
        else
            File.Delete(bundle);
        for (var start = 0; start < 3; start++)
            Assert.Equal("old", program.Start().Hello);
        Assert.False(PatchwireHelper.HasReplaced);
        File.WriteAllBytes(bundle, whole);
        // An update with code can't start in this process any more, because the packaged code is already loaded.
        if (!bringsCode)
            Assert.Equal(10_000, program.Start().Hello?.Length);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_server_without_the_file_is_enough_to_go_on_without_it(bool answersFirst)
    {
        File.Delete(Directory.GetFiles(new SampleContent("0002").WithText("new").PutOnServer(program.Server), "texts_*").Single());
        string[] servers = [$"{program.Address}/files/", "http://127.0.0.1:1/"];
        var reply = $$$"""{"data":{"resourcesVersion":"0002","serverUrl":"{{{string.Join(',', answersFirst ? servers : servers.Reverse())}}}"}}""";
        using var server = new BadServer(program.Address) { Lie = ("hot-update", _ => [Encoding.UTF8.GetBytes(reply)]) };
        SampleProgram.UseServer(server.Address);
        Assert.Equal("old", program.Start().Hello);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void While_the_next_version_isnt_whole_the_one_before_starts_with_its_own_code(bool bringsCode)
    {
        WithCode(new SampleContent("0002").WithText("second")).PutOnServer(program.Server);
        AssertSecond();
        var next = new SampleContent("0003").WithText(new string('n', 10_000));
        var folder = (bringsCode ? WithCode(next, "2.0") : next).PutOnServer(program.Server);
        using (var cutting = new BadServer(program.Address) { CutAfter = 5_000 })
        {
            SampleProgram.UseServer(cutting.Address);
            Assert.Equal(EErrorCode.NetProblem, program.Start().Failure);
        }
        SampleProgram.UseServer(program.Address);
        File.Delete(Directory.GetFiles(folder, "texts_*").Single());
        AssertSecond();
        Constants.RemoteDomains = null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        AssertSecond();

        void AssertSecond() => Assert.Equal(("second", true), (program.Start().Hello, PatchwireHelper.HasReplaced));
    }

    [Fact]
    public void A_program_that_ends_while_it_keeps_a_version_starts_with_the_one_before()
    {
        WithCode(new SampleContent("0002").WithText("second")).PutOnServer(program.Server);
        Assert.Equal("second", program.Start().Hello);
        var manifest = $"{Constants.LocalFolderPath}/{Constants.MAIN_MANIFEST_NAME}";
        var before = File.ReadAllBytes(manifest);
        WithCode(new SampleContent("0003").WithText("third")).PutOnServer(program.Server);
        Assert.Equal("third", program.Start().Hello);
        // The manifest is written last. Restoring the old one simulates a program that ended before.
        File.WriteAllBytes(manifest, before);
        Constants.RemoteDomains = null;
        SampleProgram.UseServer("http://127.0.0.1:1");
        Assert.Equal("second", program.Start().Hello);
    }

    [Theory]
    [InlineData("1.0", true, "replaced")]
    [InlineData("1.0", false, "packaged")]
    [InlineData("0.9", true, "packaged")]
    public void Other_code_runs_only_if_it_fits_and_is_what_the_server_has_announced(string engine, bool isAnnounced, string runs)
    {
        var folder = WithCode(new SampleContent("0002").WithText("new"), engine).PutOnServer(program.Server);
        var digests = Path.Combine(folder, "modules.json");
        if (!isAnnounced)
            File.WriteAllText(digests, File.ReadAllText(digests).Replace("0", "1"));
        var hello = runs == "replaced" ? "new" : "old";
        Assert.Equal((hello, runs), (program.Start().Hello, AppContext.GetData(program.Module)));
        // A version that has started once must start again, even if the server no longer announces its digests.
        File.Delete(digests);
        Assert.Equal(hello, program.Start().Hello);
    }

    /// <summary>Adds new code for the program's module, and lets the server announce it.</summary>
    SampleContent WithCode(SampleContent content, string? engine = null)
    {
        code ??= SampleModule.Compile(program.Module, "replaced");
        return content.WithCode(program.Module, code, ModuleIdentity.Of(code, engine ?? Application.EngineVersion).ToBytes());
    }
}
