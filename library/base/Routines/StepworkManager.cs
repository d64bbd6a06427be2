using System.Collections;

namespace Casolet.Base;

/// <summary>Runs routines and queued actions for code that isn't in a component. They keep running when the page changes.</summary>
public sealed class StepworkManager : Singleton<StepworkManager>, IDisposable
{
    readonly StepworkRunner m_Hoster;

    public StepworkManager()
    {
        var thing = new StageObject(nameof(StepworkRunner));
        thing.KeepAcrossPages();
        m_Hoster = thing.Add<StepworkRunner>();
    }

    public Routine DoAction(IEnumerator routine) => m_Hoster.Run(routine);

    /// <summary>Runs one action per frame.</summary>
    public Routine DoAction(IReadOnlyList<Action> actions) => DoAction(StepworkRunner.ActionOneByOne(actions));

    public Routine DoActionWithDelay(IReadOnlyList<Action> actions, float delay) => DoAction(StepworkRunner.ActionOneByOneWithDelay(actions, delay));

    public void QueueAction(string taskName, Action? action) => m_Hoster.AddActionToQueue(taskName, action);

    public void ImmediateAction(Action? action) => m_Hoster.AddActionToImmediate(action);

    public void ClearQueue(string taskName) => m_Hoster.ClearQueue(taskName);

    public void Dispose() => m_Hoster.Destroy();
}
