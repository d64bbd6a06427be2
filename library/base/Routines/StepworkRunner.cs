using System.Collections;

namespace Casolet.Base;

/// <summary>Runs one action per frame from each named queue. Only the queue "immediate" is emptied completely in every frame.</summary>
public sealed class StepworkRunner : UpdatableComponent
{
    public const string IMMEDIATE_TASK = "immediate";

    readonly System.Collections.Generic.OrderedDictionary<string, Queue<Action?>> mQueuedActions = [];

    public void AddActionToQueue(string taskName, Action? action)
    {
        if (!mQueuedActions.TryGetValue(taskName, out var queue))
            mQueuedActions.Add(taskName, queue = new Queue<Action?>());
        queue.Enqueue(action);
    }

    public void AddActionToImmediate(Action? action) => AddActionToQueue(IMMEDIATE_TASK, action);

    public void ClearQueue(string taskName)
    {
        if (!string.IsNullOrEmpty(taskName) && mQueuedActions.TryGetValue(taskName, out var queue))
            queue.Clear();
    }

    protected override void Update()
    {
        if (mQueuedActions.TryGetValue(IMMEDIATE_TASK, out var immediate))
            while (immediate.TryDequeue(out var action))
                action?.Invoke();
        for (var i = 0; i < mQueuedActions.Count; i++)
            if (mQueuedActions.GetAt(i).Value.TryDequeue(out var action))
                action?.Invoke();
    }

    public static IEnumerator ActionOneByOne(IReadOnlyList<Action> actions)
    {
        for (var i = 0; i < actions.Count; i++)
        {
            if (i > 0)
                yield return null;
            actions[i]();
        }
    }

    public static IEnumerator ActionOneByOneWithDelay(IReadOnlyList<Action> actions, float delayTime)
    {
        for (var i = 0; i < actions.Count; i++)
        {
            actions[i]();
            yield return Wait.Seconds(delayTime);
        }
    }

    public static IEnumerator ActionAfterDelay(Action action, float delayTime)
    {
        yield return Wait.Seconds(delayTime);
        action();
    }

    public static IEnumerator ActionAfterDelay<T>(Action<T> action, float delayTime, T para) => ActionAfterDelay(() => action(para), delayTime);

    public static IEnumerator DelayBetweenActions(Action a, float delayTime, Action b)
    {
        a();
        yield return Wait.Seconds(delayTime);
        b();
    }

    /// <summary>Repeats the action until it returns false. The interval is in seconds.</summary>
    public static IEnumerator InfiniteDoOneAction(Func<bool> action, float interval)
    {
        do
            yield return Wait.Seconds(interval);
        while (action());
    }

    public static IEnumerator EveryFrameDoOneAction(Func<bool> action)
    {
        do
            yield return null;
        while (action());
    }
}
