namespace Casolet.Engine;

/// <summary>The container's per-frame event, sent after all updates.</summary>
public readonly record struct FrameEvent;

public readonly record struct ApplicationPauseEvent(bool Paused);

public readonly record struct ApplicationQuitEvent;

/// <summary>
/// The handlers of one type of event, in the order in which they registered. Every change replaces the array, so that
/// sending allocates nothing and may happen on any thread; the handlers run on the sender's.
/// </summary>
static class Events<T>
{
    static readonly Lock changing = new();
    static Registration[] handlers = [];

    static Events() => Architecture.Resetting += static () => handlers = [];

    public static IDisposable Register(Action<T> handler)
    {
        var registration = new Registration(handler);
        lock (changing)
            handlers = [.. handlers, registration];
        return registration;
    }

    public static void Unregister(Action<T> handler)
    {
        foreach (var registration in handlers)
            if (registration.Handler == handler)
            {
                registration.Dispose();
                return;
            }
    }

    public static void Send(T message)
    {
        foreach (var registration in handlers)
        {
            if (registration.IsOver)
                continue;
            try
            {
                registration.Handler(message);
            }
            catch (Exception problem)
            {
                var method = registration.Handler.Method;
                Log.Fault($"{method.DeclaringType?.Name}.{method.Name}, handling {typeof(T).Name}", problem);
            }
        }
    }

    sealed class Registration(Action<T> handler) : IDisposable
    {
        public Action<T> Handler { get; } = handler;

        public bool IsOver { get; private set; }

        public void Dispose()
        {
            if (IsOver)
                return;
            IsOver = true;
            lock (changing)
                handlers = Array.FindAll(handlers, other => other != this);
        }
    }
}
