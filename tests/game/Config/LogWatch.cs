namespace Casolet.Game.Tests.Config;

/// <summary>Collects the messages that the current thread logs until this object is disposed.</summary>
sealed class LogWatch : IDisposable
{
    readonly int thread = Environment.CurrentManagedThreadId;

    public List<string> Lines { get; } = [];

    public LogWatch() => Log.Written += Add;

    public void Dispose() => Log.Written -= Add;

    void Add(LogLevel level, string text)
    {
        if (Environment.CurrentManagedThreadId == thread)
            Lines.Add(text);
    }
}
