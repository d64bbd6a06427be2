namespace Casolet.Engine;

/// <summary>Is in one state at a time, of those that somebody has said what happens in.</summary>
public sealed class StateMachine<T> where T : struct
{
    readonly Dictionary<T, Action> states = [];
    bool isRunning;

    /// <summary>The default value before the start.</summary>
    public T Current { get; private set; }

    public void OnEnter(T state, Action action) => states[state] = action;

    /// <summary>Enters the state, whatever went before. One that nobody knows changes nothing.</summary>
    public void Start(T state)
    {
        if (states.TryGetValue(state, out var enter))
            Enter(state, enter);
    }

    /// <summary>Enters another state. Nothing changes before the start, or when it is the current one or nobody knows it.</summary>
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
