namespace Casolet.Engine;

/// <summary>A value that tells its listeners of every real change.</summary>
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

    /// <summary>Changes the value and tells nobody.</summary>
    public void SetWithoutEvent(T newValue) => value = newValue;

    public IDisposable Register(Action<T> onChange)
    {
        var listener = new Listener(this, onChange);
        listeners = [.. listeners, listener];
        return listener;
    }

    /// <summary>Calls the listener now, and then on every change.</summary>
    public IDisposable RegisterWithInitValue(Action<T> onChange)
    {
        onChange(value);
        return Register(onChange);
    }

    public void UnRegister(Action<T> onChange) => Array.Find(listeners, listener => listener.OnChange == onChange)?.Dispose();

    public override string ToString() => value?.ToString() ?? "";

    public static implicit operator T(BindableProperty<T> property) => property.value;

    // A listener may set the value again: those after it then see the newest one.
    void Notify()
    {
        foreach (var listener in listeners)
        {
            if (listener.IsOver)
                continue;
            try
            {
                listener.OnChange(value);
            }
            catch (Exception problem)
            {
                Log.Fault($"{listener.OnChange.Method.DeclaringType?.Name}.{listener.OnChange.Method.Name}, hearing a change", problem);
            }
        }
    }

    sealed class Listener(BindableProperty<T> property, Action<T> onChange) : IDisposable
    {
        public Action<T> OnChange { get; } = onChange;

        public bool IsOver { get; private set; }

        public void Dispose()
        {
            IsOver = true;
            property.listeners = Array.FindAll(property.listeners, other => other != this);
        }
    }
}
