namespace Casolet.Engine;

/// <summary>Sent once per frame, after all components have been updated.</summary>
public readonly record struct FrameEvent;

public readonly record struct ApplicationPauseEvent(bool Paused);

public readonly record struct ApplicationQuitEvent;

/// <summary>
/// The handlers of one event type, in the order of registration. They run on the thread that sends the event. Adding or removing a handler creates
/// a new array, so that events can be sent on any thread without a lock.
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

    public static void Unregister(Action<T> handler) => Array.Find(handlers, registration => registration.Handler == handler)?.Dispose();

    public static void Send(T message)
    {
        foreach (var registration in handlers)
            if (!registration.IsDisposed)
                ExceptionGuard.Call(registration.Handler, message);
    }

    sealed class Registration(Action<T> handler) : IDisposable
    {
        public Action<T> Handler { get; } = handler;

        public bool IsDisposed { get; private set; }

        public void Dispose()
        {
            if (IsDisposed)
                return;
            IsDisposed = true;
            lock (changing)
                handlers = Array.FindAll(handlers, other => other != this);
        }
    }
}
