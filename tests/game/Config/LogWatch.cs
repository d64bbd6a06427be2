using Casolet.Engine;

namespace Casolet.Game.Tests.Config;

/// <summary>Collects what is logged while it lives.</summary>
sealed class LogWatch : IDisposable
{
    readonly int thread = Environment.CurrentManagedThreadId;

    public List<string> Lines { get; } = [];

    public LogWatch() => Log.Written += Add;

    public void Dispose() => Log.Written -= Add;

    // Saves that an earlier test began tell of their end from a thread of their own.
    void Add(LogLevel level, string text)
    {
        if (Environment.CurrentManagedThreadId == thread)
            Lines.Add(text);
    }
}
