namespace Casolet.Sound;

/// <summary>Executes the delayed actions of sound events, such as a sound that starts after two seconds.</summary>
public sealed class SubEventSystem : AbstractSystem
{
    SubEventCacheModel _subEventCacheModel = null!;
    SubEventStateModel _subEventStateModel = null!;

    public void OnUpdate() => _subEventCacheModel.OnUpdate(_subEventStateModel);

    protected override void OnInit()
    {
        _subEventCacheModel = this.GetModel<SubEventCacheModel>();
        _subEventStateModel = this.GetModel<SubEventStateModel>();
        this.RegisterEvent<AddSubEventUnit>(_subEventCacheModel.AddSubEventUnit);
        this.RegisterEvent<ClearSubEventCache>(Clear);
    }

    void Clear(ClearSubEventCache e)
    {
        _subEventCacheModel.RemoveAllSubEventUnit();
        _subEventStateModel.ClearSpecialState();
    }
}

/// <summary>The actions of sound events that wait for their delay, in the order in which they were added.</summary>
public sealed class SubEventCacheModel : AbstractModel
{
    readonly List<SubEventUnit> _orderSubEventUnits = [];

    public IReadOnlyList<SubEventUnit> Waiting => _orderSubEventUnits;

    public void AddSubEventUnit(AddSubEventUnit e) => _orderSubEventUnits.Add(new(e));

    /// <summary>Updates the waiting actions and executes those whose delay is over. Skips actions that are added during this call.</summary>
    public void OnUpdate(SubEventStateModel states)
    {
        var count = _orderSubEventUnits.Count;
        if (count == 0)
            return;
        for (var i = 0; i < count && i < _orderSubEventUnits.Count; i++)
            _orderSubEventUnits[i].OnUpdate(states);
        _orderSubEventUnits.RemoveAll(static unit => unit.State == SubEventState.End);
    }

    public void RemoveAllSubEventUnit() => _orderSubEventUnits.Clear();

    protected override void OnReset() => RemoveAllSubEventUnit();
}

public enum SubEventState { Default, Start, Pause, End }

public enum EventSpecialState { Normal, Pause, Stop }

/// <summary>Stores whether a delayed action of a sound event was stopped or paused before it started.</summary>
/// <param name="element">Sound container that the action affects; null for all.</param>
public sealed class SpecialStateCache(ContainerTreeElement? element)
{
    public ContainerTreeElement? Element { get; } = element;

    public EventSpecialState State { get; set; }
}

/// <summary>Stops, pauses and resumes the delayed actions of sound events.</summary>
public sealed class SubEventStateModel : AbstractModel
{
    readonly List<SpecialStateCache> _specialStates = [];

    public void AddSpecialState(SpecialStateCache mark) => _specialStates.Add(mark);

    public void RemoveSpecialState(SpecialStateCache mark) => _specialStates.Remove(mark);

    /// <summary>Resumes all waiting actions of sound events. Afterwards, these actions can't be stopped or paused any more.</summary>
    public void ClearSpecialState()
    {
        ChangeAllCacheToTargetState(EventSpecialState.Normal);
        _specialStates.Clear();
    }

    /// <summary>Stops or pauses delayed actions that haven't started yet, if they affect this sound container or one below it.</summary>
    public void StopOrPauseTargetCache(ContainerTreeElement element, EventSpecialState state)
    {
        foreach (var mark in _specialStates)
            if (CheckInALine(element, mark.Element))
                mark.State = state;
    }

    public void ChangeAllCacheToTargetState(EventSpecialState state)
    {
        foreach (var mark in _specialStates)
            mark.State = state;
    }

    public void RemovePauseState(ContainerTreeElement element)
    {
        foreach (var mark in _specialStates)
            if (mark.State == EventSpecialState.Pause && CheckInALine(element, mark.Element))
                mark.State = EventSpecialState.Normal;
    }

    public void RemoveAllPauseState()
    {
        foreach (var mark in _specialStates)
            if (mark.State == EventSpecialState.Pause)
                mark.State = EventSpecialState.Normal;
    }

    protected override void OnReset() => ClearSpecialState();

    static bool CheckInALine(ContainerTreeElement target, ContainerTreeElement? child)
    {
        for (; child != null && child.m_Depth >= target.m_Depth; child = child.ParentContainer)
        {
            if (child.m_Name == target.m_Name)
                return true;
            if (child.ParentContainer is { containerType: ContainerType.Root or ContainerType.VirtualFolder })
                return false;
        }
        return false;
    }
}

/// <summary>An action of a sound event that starts after a delay.</summary>
public sealed class SubEventUnit(AddSubEventUnit added)
{
    readonly SubSoundEvent action = added.SubSoundEvent;
    readonly SubEventTargetData _targetData = added.SubSoundEvent.TargetData;
    double _remainDelayTime = added.SubSoundEvent.DelayTime;
    double _startTime;

    // Stores whether another action has stopped or paused this one. Null for actions that can't be stopped or paused.
    SpecialStateCache? mark;

    public SubEventState State { get; private set; }

    public ExecuteSoundType Action => action.executeSoundType;

    public SubEventTargetData Target => _targetData;

    public void OnUpdate(SubEventStateModel states)
    {
        if (State == SubEventState.End)
            return;
        var now = VTSoundSystem.Now;
        if (State == SubEventState.Default)
        {
            (State, _startTime) = (SubEventState.Start, now);
            if (!_targetData.IsGameSyncs)
                states.AddSpecialState(mark = new(_targetData.Element));
        }
        if (mark?.State == EventSpecialState.Stop)
        {
            End(states);
            Tell("子事件已被Stop子事件终止");
            return;
        }
        if (State == SubEventState.Pause)
        {
            if (mark!.State == EventSpecialState.Pause)
                return;
            Tell("子事件已被恢复");
            (State, _startTime) = (SubEventState.Start, now);
        }
        var elapsed = now - _startTime;
        if (mark?.State == EventSpecialState.Pause)
        {
            (State, _remainDelayTime) = (SubEventState.Pause, _remainDelayTime - elapsed);
            Tell("子事件已被暂停");
        }
        else if (elapsed >= _remainDelayTime)
            Execute(states);
    }

    void Execute(SubEventStateModel states)
    {
        // Mark the action as ended first, so that it isn't executed again if it throws an exception.
        End(states);
        added.FinishCall();
        var element = _targetData.Element;
        switch (action.executeSoundType)
        {
            case ExecuteSoundType.Stop or ExecuteSoundType.Pause when element != null:
                states.StopOrPauseTargetCache(element,
                    action.executeSoundType == ExecuteSoundType.Stop ? EventSpecialState.Stop : EventSpecialState.Pause);
                break;
            case ExecuteSoundType.StopAll:
                states.ChangeAllCacheToTargetState(EventSpecialState.Stop);
                break;
            case ExecuteSoundType.PauseAll:
                states.ChangeAllCacheToTargetState(EventSpecialState.Pause);
                break;
            case ExecuteSoundType.Resume when element != null:
                states.RemovePauseState(element);
                break;
            case ExecuteSoundType.ResumeAll:
                states.RemoveAllPauseState();
                break;
        }
    }

    void End(SubEventStateModel states)
    {
        State = SubEventState.End;
        if (mark != null)
            states.RemoveSpecialState(mark);
    }

    void Tell(string what)
    {
        if (SoundLog.IsOn)
            SoundLog.Log($"{action.executeSoundType}({_targetData.TargetName}){what}", LogTag.SubEventLog);
    }
}
