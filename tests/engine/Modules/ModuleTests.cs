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
    public void Replacement_module_is_loaded_only_if_it_matches_its_identity_and_the_packaged_name()
    {
        var (packaged, replacement) = (SampleModule.Compile("Sample", "old"), SampleModule.Compile("Sample", "new"));
        var (oldIdentity, newIdentity) = (ModuleIdentity.Of(packaged), ModuleIdentity.Of(replacement));
        var changed = (byte[])replacement.Clone();
        changed[^100] ^= 1;
        Assert.Equal(GameModules.ModuleIdentityMismatchError, GameModules.LoadReplacement(changed, oldIdentity.ToBytes(), newIdentity.ToBytes()));
        Assert.Equal(GameModules.ModuleIdentityMismatchError, GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), "rubbish"u8.ToArray()));
        var other = SampleModule.Compile("Other", "new");
        Assert.Equal(GameModules.NameMismatchError, GameModules.LoadReplacement(other, oldIdentity.ToBytes(), ModuleIdentity.Of(other).ToBytes()));

        Assert.Equal(GameModules.Loaded, GameModules.LoadReplacement(replacement, oldIdentity.ToBytes(), newIdentity.ToBytes()));
        Assert.Equal("new", AppContext.GetData("Sample"));
        Assert.NotEqual("", GameModules.All[^1].Location);
    }

    [Fact]
    public void File_of_a_replacement_module_is_written_again_only_if_it_was_modified()
    {
        var code = SampleModule.Compile("Again", "new");
        var identity = ModuleIdentity.Of(code).ToBytes();
        Assert.Equal(GameModules.Loaded, GameModules.LoadReplacement(code, identity, identity));
        var path = GameModules.All[^1].Location;
        File.SetLastWriteTimeUtc(path, DateTime.UnixEpoch);
        Assert.Equal(GameModules.Loaded, GameModules.LoadReplacement(code, identity, identity));
        // On Windows, writing fails while another program is using the file.
        Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(path));
        File.WriteAllBytes(path, [.. code[..^1], 1]);
        Assert.Equal(GameModules.Loaded, GameModules.LoadReplacement(code, identity, identity));
        Assert.Equal(code, File.ReadAllBytes(path));
    }

    [Fact]
    public void Replacement_module_deletes_earlier_versions_of_itself_but_no_other_modules()
    {
        var places = Array.ConvertAll((string[])["Earlier/1", "Other/1"], name => Directory.CreateDirectory(Path.Combine(folder, "modules", name)));
        var code = SampleModule.Compile("Earlier", "new");
        var identity = ModuleIdentity.Of(code).ToBytes();
        Assert.Equal(GameModules.Loaded, GameModules.LoadReplacement(code, identity, identity));
        Assert.Equal([false, true], places.Select(static place => Directory.Exists(place.FullName)));
    }
}
