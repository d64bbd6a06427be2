using Casolet.Engine;

namespace Casolet.Game.Tests.Config;

/// <summary>Collects what is logged while it lives.</summary>
sealed class LogWatch : IDisposable
{
    public List<string> Lines { get; } = [];

    public LogWatch() => Log.Written += Add;

    public void Dispose() => Log.Written -= Add;

    void Add(LogLevel level, string text) => Lines.Add(text);
}
