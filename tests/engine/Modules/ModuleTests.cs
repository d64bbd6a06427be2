using Xunit;

namespace Casolet.Engine.Tests.Modules;

public sealed class ModuleTests : IDisposable
{
    readonly string before = Application.CachePath;
    readonly string folder = Directory.CreateTempSubdirectory("modules").FullName;

    public ModuleTests() => Application.CachePath = folder;

    public void Dispose()
    {
        Application.CachePath = before;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Other_code_takes_a_modules_place_only_when_it_is_what_it_says()
    {
        var (packaged, replacement) = (SampleModule.Compile("Sample", "old"), SampleModule.Compile("Sample", "new"));
        var (oldIdentity, newIdentity) = (ModuleIdentity.Of(packaged, "1.0"), ModuleIdentity.Of(replacement, "1.0"));
        var changed = (byte[])replacement.Clone();
        changed[^100] ^= 1;
        Assert.Equal(GameModules.NotAsTold, GameModules.LoadReplacement(changed, oldIdentity.ToBytes(), newIdentity.ToBytes()));
        Assert.Equal(GameModules.NotAsTold, GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), "rubbish"u8.ToArray()));
        Assert.Equal(GameModules.OtherEngine,
            GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), (newIdentity with { EngineVersion = "2.0" }).ToBytes()));
        var other = SampleModule.Compile("Other", "new");
        Assert.Equal(GameModules.OtherModule, GameModules.LoadReplacement(other, oldIdentity.ToBytes(), ModuleIdentity.Of(other, "1.0").ToBytes()));

        Assert.Equal(GameModules.Loaded, GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), newIdentity.ToBytes()));
        Assert.Equal("new", AppContext.GetData("Sample"));
        Assert.NotEqual("", GameModules.All[^1].Location);
    }
}
