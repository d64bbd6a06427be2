using Casolet.Engine;

namespace Casolet.Library.Tests;

/// <summary>The program's own built-in resources, for as long as a test needs them: others have resources of their own.</summary>
public sealed class BuiltResources : IDisposable
{
    readonly string before = Resources.Folder;

    public BuiltResources() => Resources.Folder = Path.Combine(AppContext.BaseDirectory, "../../../content/resources");

    public void Dispose() => Resources.Folder = before;
}
