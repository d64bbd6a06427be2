namespace Casolet.Library.Tests;

/// <summary>An empty folder that is the game's data folder while a test runs.</summary>
public sealed class TestFolder : IDisposable
{
    readonly string before = Application.PersistentDataPath;

    public TestFolder()
    {
        Path = Directory.CreateTempSubdirectory("casolet").FullName;
        Application.PersistentDataPath = Path;
        KeyValueSettings.Forget();
    }

    public string Path { get; }

    public string this[string name] => System.IO.Path.Combine(Path, name);

    public void Dispose()
    {
        KeyValueSettings.Save();
        Application.PersistentDataPath = before;
        KeyValueSettings.Forget();
        Directory.Delete(Path, recursive: true);
    }
}
