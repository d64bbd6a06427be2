namespace Casolet.Engine;

/// <summary>A value that notifies its listeners of changes. Setting an equal value doesn't notify them.</summary>
public sealed class BindableProperty<T>(T value = default!)
{
    Listener[] listeners = [];
    T value = value;

    public T Value
    {
        get => value;
        set
        {
            if (EqualityComparer<T>.Default.Equals(this.value, value))
                return;
            this.value = value;
            Notify();
        }
    }

    public void SetWithoutEvent(T newValue) => value = newValue;

    public IDisposable Register(Action<T> onChange)
    {
        var listener = new Listener(this, onChange);
        listeners = [.. listeners, listener];
        return listener;
    }

    /// <summary>Calls the listener immediately with the current value, and then on every change.</summary>
    public IDisposable RegisterAndCallNow(Action<T> onChange)
    {
        onChange(value);
        return Register(onChange);
    }

    public override string ToString() => value?.ToString() ?? "";

    public static implicit operator T(BindableProperty<T> property) => property.value;

    // If a listener changes the value again, the remaining listeners only receive the newest value.
    void Notify()
    {
        foreach (var listener in listeners)
            if (!listener.IsDisposed)
                ExceptionGuard.Call(listener.OnChange, value);
    }

    sealed class Listener(BindableProperty<T> property, Action<T> onChange) : IDisposable
    {
        public Action<T> OnChange { get; } = onChange;

        public bool IsDisposed { get; private set; }

        public void Dispose()
        {
            IsDisposed = true;
            property.listeners = Array.FindAll(property.listeners, other => other != this);
        }
    }
}
