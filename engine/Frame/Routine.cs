using System.Collections;

namespace Casolet.Engine;

/// <summary>A coroutine: an iterator method that runs over several frames.</summary>
public sealed class Routine : IWaitable
{
    readonly Stack<IEnumerator> steps = new();
    readonly string name;
    Wait? wait;
    IWaitable? awaited;
    double begun;
    bool isStepping;
    bool isStopped;
    List<Routine>? waitingRoutines;

    internal Routine(IEnumerator first, Component? owner)
    {
        steps.Push(first);
        Owner = owner;
        name = first.GetType().Name;
    }

    public bool IsDone { get; private set; }

    internal Component? Owner { get; }

    internal int LastStepFrame { get; private set; } = -1;

    /// <summary>Stops the coroutine and runs its <c>finally</c> blocks.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        isStopped = true;
        if (!isStepping)
            End();
    }

    internal void Step()
    {
        if (IsDone || isStepping || !CanContinue())
            return;
        LastStepFrame = Clock.Frame;
        wait = null;
        awaited = null;
        isStepping = true;
        while (Advance())
        {
        }
        isStepping = false;
        if (isStopped || steps.Count == 0)
            End();
    }

    bool CanContinue()
    {
        try
        {
            return awaited?.IsDone ?? wait?.IsOver(begun) ?? true;
        }
        catch (Exception problem)
        {
            // If the condition throws, the coroutine continues, because it would otherwise wait forever.
            Log.UnexpectedError($"{Describe()}, while waiting", problem);
            return true;
        }
    }

    // Runs the coroutine until it next yields. Returns whether it can continue in the same frame.
    bool Advance()
    {
        if (isStopped || !steps.TryPeek(out var current))
            return false;
        bool goesOn;
        try
        {
            goesOn = current.MoveNext();
        }
        catch (Exception problem)
        {
            Log.UnexpectedError(Describe(), problem);
            goesOn = false;
        }
        if (!goesOn)
        {
            steps.Pop();
            Dispose(current);
            return steps.Count > 0;
        }
        switch (current.Current)
        {
            case IEnumerator nested:
                steps.Push(nested);
                return true;
            case Wait next:
                wait = next;
                begun = next.Begin();
                return false;
            case Routine { IsDone: false } other:
                awaited = other;
                (other.waitingRoutines ??= []).Add(this);
                return false;
            case IWaitable { IsDone: true }:
                return true;
            case IWaitable waitable:
                awaited = waitable;
                return false;
            default:
                return false;
        }
    }

    void End()
    {
        IsDone = true;
        while (steps.TryPop(out var current))
            Dispose(current);
        Coroutines.Ended(this);
        if (waitingRoutines != null)
            foreach (var follower in waitingRoutines)
                follower.Step();
    }

    void Dispose(IEnumerator ended)
    {
        try
        {
            (ended as IDisposable)?.Dispose();
        }
        catch (Exception problem)
        {
            Log.UnexpectedError($"{Describe()}, while ending", problem);
        }
    }

    string Describe() => Owner == null ? $"Routine {name}" : ExceptionGuard.Describe(Owner, name);
}
