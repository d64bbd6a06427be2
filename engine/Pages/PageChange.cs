namespace Casolet.Engine;

/// <summary>The opening or closing of a page, which coroutines can wait for.</summary>
public sealed class PageChange : IWaitable
{
    public bool IsDone { get; private set; }

    /// <summary>Why the page couldn't be opened or closed; null if there was no error.</summary>
    public string? Error { get; private set; }

    internal void End(string? error)
    {
        Error = error;
        IsDone = true;
    }
}
