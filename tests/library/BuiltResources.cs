namespace Casolet.Library.Tests;

/// <summary>Makes the game's built-in resources available until this object is disposed.</summary>
public sealed class BuiltResources : IDisposable
{
    readonly string before = Resources.Folder;

    public BuiltResources() => Resources.Folder = Path.Combine(AppContext.BaseDirectory, "../../../content/resources");

    public void Dispose() => Resources.Folder = before;
}
