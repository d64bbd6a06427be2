using System.Security.Cryptography;
using System.Text.Json;
using Casolet.Assets;
using Casolet.Engine;
using Casolet.Engine.Tests.Modules;
using Xunit;

namespace Casolet.Library.Tests.Assets;

/// <summary>Launches with updates from the real server.</summary>
public sealed class UpdateTests : IDisposable
{
    readonly SampleProgram program = new();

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
        var folder = new SampleContent("0002").WithText(new string('n', 100_000)).PutOnServer(program.Server);
        var bundle = Directory.GetFiles(folder, "texts_*").Single();
        var whole = File.ReadAllBytes(bundle);
        File.WriteAllBytes(bundle, whole[..60_000]);
        var launch = program.Start();
        Assert.Equal((EErrorCode.NetProblem, true), (launch.Failure, launch.Retry != null));
        File.WriteAllBytes(bundle, whole);
        launch.Again();
        Assert.Equal(100_000, launch.Hello?.Length);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_update_that_lacks_a_file_on_the_server_waits_until_it_is_whole(bool bringsCode)
    {
        Assert.Equal("old", program.Start().Hello);
        var update = new SampleContent("0002").WithText("new");
        var code = SampleModule.Compile(program.Module, "replaced");
        var identity = ModuleIdentity.Of(code, Application.EngineVersion).ToBytes();
        if (bringsCode)
            update.With("[dheassemblies]_assets", ($"Assets/Game/DHAOs/{program.Module}.dll.bytes", code), ($"Assets/Game/DHAOs/{program.Module}.mv.bytes", identity));
        var folder = update.PutOnServer(program.Server);
        var bundle = Directory.GetFiles(folder, "texts_*").Single();
        File.Move(bundle, bundle + ".late");
        Assert.Equal("old", program.Start().Hello);
        Assert.False(PatchwireHelper.HasReplaced);
        Assert.Equal("old", program.Start().Hello);
        File.Move(bundle + ".late", bundle);
        // This program runs the packaged code by now, and no other.
        if (!bringsCode)
            Assert.Equal("new", program.Start().Hello);
    }

    [Fact]
    public void Other_code_runs_only_if_it_is_what_the_server_has_announced()
    {
        var code = SampleModule.Compile(program.Module, "replaced");
        var identity = ModuleIdentity.Of(code, Application.EngineVersion).ToBytes();
        var (codeFile, identityFile) = ($"{program.Module}.dll.bytes", $"{program.Module}.mv.bytes");
        var folder = new SampleContent("0002").WithText("new")
            .With("[dheassemblies]_assets", ($"Assets/Game/DHAOs/{codeFile}", code), ($"Assets/Game/DHAOs/{identityFile}", identity)).PutOnServer(program.Server);
        Announce(code[..^1]);
        Assert.Equal(EErrorCode.DHEUpdateDataLoadFailed, program.Start().Failure);
        Assert.Null(AppContext.GetData(program.Module));
        Announce(code);
        Assert.Equal("new", program.Start().Hello);
        Assert.Equal("replaced", AppContext.GetData(program.Module));

        void Announce(byte[] told) => File.WriteAllText(Path.Combine(folder, "modules.json"), JsonSerializer.Serialize(new Dictionary<string, string>
        {
            [codeFile] = Convert.ToHexString(SHA256.HashData(told)),
            [identityFile] = Convert.ToHexString(SHA256.HashData(identity)),
        }));
    }
}
