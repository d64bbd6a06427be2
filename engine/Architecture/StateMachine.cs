namespace Casolet.Engine;

/// <summary>A state machine. It can only enter states for which <see cref="OnEnter"/> has set an action.</summary>
public sealed class StateMachine<T> where T : struct
{
    readonly Dictionary<T, Action> states = [];
    bool isRunning;

    /// <summary>The current state, or the default value before <see cref="Start"/> is called.</summary>
    public T Current { get; private set; }

    public void OnEnter(T state, Action action) => states[state] = action;

    /// <summary>Enters a state, even if it is already the current one. Does nothing if the state has no action.</summary>
    public void Start(T state)
    {
        if (states.TryGetValue(state, out var enter))
            Enter(state, enter);
    }

    /// <summary>
    /// Switches to a state and calls its <see cref="OnEnter"/> action. States without such an action are ignored.
    /// Does nothing if the state is already current, or before <see cref="Start"/> is called.
    /// </summary>
    public void Change(T state)
    {
        if (isRunning && !EqualityComparer<T>.Default.Equals(state, Current) && states.TryGetValue(state, out var enter))
            Enter(state, enter);
    }

    public void Clear()
    {
        states.Clear();
        (Current, isRunning) = (default, false);
    }

    void Enter(T state, Action enter)
    {
        (Current, isRunning) = (state, true);
        enter();
    }
}
