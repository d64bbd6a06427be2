using Casolet.Tests;
using Xunit;

namespace Casolet.Engine.Tests.Files;

public sealed class KeyValueSettingsTests : IDisposable
{
    readonly string before = Application.PersistentDataPath;
    readonly string folder = Directory.CreateTempSubdirectory("casolet").FullName;

    public KeyValueSettingsTests()
    {
        KeyValueSettings.Save();
        Application.PersistentDataPath = folder;
        KeyValueSettings.Forget();
    }

    public void Dispose()
    {
        KeyValueSettings.Save();
        Application.PersistentDataPath = before;
        KeyValueSettings.Forget();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Values_survive_a_restart()
    {
        KeyValueSettings.Set("volume", 0.1f);
        KeyValueSettings.Set("whole", 2f);
        KeyValueSettings.Set("name", "Mina \"Mi\" 🏡");
        KeyValueSettings.Set("count", int.MinValue);
        KeyValueSettings.Set("gone", 1);
        KeyValueSettings.Delete("gone");
        Restart();
        Assert.Equal((0.1f, 2f), (KeyValueSettings.Get("volume", 1f), KeyValueSettings.Get("whole", 1f)));
        Assert.Equal("Mina \"Mi\" 🏡", KeyValueSettings.Get("name", ""));
        Assert.Equal(int.MinValue, KeyValueSettings.Get("count", 0));
        Assert.False(KeyValueSettings.Has("gone"));
    }

    [Theory, Faults]
    [InlineData("{ \"name\": ")]
    [InlineData("[1]")]
    [InlineData("{ \"name\": null }")]
    [InlineData("")]
    public void A_damaged_file_is_kept_aside(string damaged)
    {
        var file = Path.Combine(folder, "settings.json");
        File.WriteAllText(file, damaged);
        Assert.Equal("nobody", KeyValueSettings.Get("name", "nobody"));
        KeyValueSettings.Set("name", "Mina");
        Restart();
        Assert.Equal("Mina", KeyValueSettings.Get("name", "nobody"));
        Assert.Equal(damaged, File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void A_number_that_is_none_is_refused_and_the_others_are_still_saved()
    {
        KeyValueSettings.Set("level", 3);
        Assert.Throws<ArgumentException>(() => KeyValueSettings.Set("share", float.NaN));
        Restart();
        Assert.Equal(3, KeyValueSettings.Get("level", 0));
    }

    static void Restart()
    {
        KeyValueSettings.Save();
        KeyValueSettings.Forget();
    }
}
