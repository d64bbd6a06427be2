namespace Casolet.Engine;

/// <summary>A page that is being opened or closed.</summary>
public sealed class PageChange(string name) : IWaitable
{
    public string Name { get; } = name;

    public bool IsDone { get; private set; }

    /// <summary>Why it failed; null while all is well.</summary>
    public string? Error { get; private set; }

    internal void End(string? error)
    {
        Error = error;
        IsDone = true;
    }
}
