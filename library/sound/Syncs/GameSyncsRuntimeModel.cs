namespace Casolet.Sound;

/// <summary>Tracks which of several game states is active, which one was active before, and how far the transition has progressed.</summary>
public sealed class CurrentStateGroupData
{
    public string PreUid { get; set; } = "";

    /// <summary>Id of the current state. Empty for no state.</summary>
    public string CurrentUid { get; set; } = "";

    /// <summary>Progress of the transition, from 0 to 1.</summary>
    public float Percent { get; set; }

    public SoundTween Tween { get; } = new();
}

/// <summary>A number that controls sounds, such as the time of day. Sound events can change it and restore the value set by the game.</summary>
public sealed class GameParameterCacheData(float value)
{
    public float OriginalValue { get; set; } = value;
    public float CurValue { get; set; } = value;
    public float EventSetValue { get; set; } = value;
    public SoundTween Tween { get; } = new();
}

/// <summary>The current values by which the game controls its sounds: states, switches and parameters. They aren't saved.</summary>
public sealed class GameSyncsRuntimeModel : AbstractModel
{
    public const string NoStateName = "None";

    readonly Dictionary<string, CurrentStateGroupData> states = [];
    readonly Dictionary<string, string> switches = [];
    readonly Dictionary<string, GameParameterCacheData> parameters = [];
    readonly List<SoundTween> moving = [];
    readonly List<RTPCXAxis> gliding = [];

    public CurrentStateGroupData? GetGroupTargetState(string groupUid) => states.GetValueOrDefault(groupUid);

    public string? GetGroupTargetSwitch(string groupUid) => switches.GetValueOrDefault(groupUid);

    public void ChangeGroupState(StateElement group, string stateName, string stateUid)
    {
        var isKnown = states.TryGetValue(group._uniqueID, out var data);
        if (isKnown && data!.CurrentUid == stateUid)
        {
            SoundLog.LogWarning($"当前{group.m_Name} 的state已经是目标state了,不需要重复设置", LogTag.SystemLog);
            return;
        }
        data ??= states[group._uniqueID] = new();
        (data.PreUid, data.CurrentUid, data.Percent) = (data.CurrentUid, stateUid, 0);
        var time = group.stateGroupTransition.GetTargetTransitionData(GetStateName(data.PreUid), GetStateName(stateUid))?.time ?? 0;
        data.Tween.Name = group._uniqueID;
        Move(data.Tween, 0, time, time, _ => data.Percent = data.Tween.GetTweenPercent(), () => data.Percent = 1);
        if (isKnown || stateUid.Length > 0)
            NotifyChange(group, $" 更改当前的state为 {stateName}", CaptureLogType.StateChanged, stateName);
    }

    public void ChangeGroupSwitch(SwitchElement group, string switchUid)
    {
        if (switches.GetValueOrDefault(group._uniqueID) == switchUid)
            return;
        switches[group._uniqueID] = switchUid;
        NotifyChange(group, " 更改当前的switch", CaptureLogType.SwitchChanged,
            group.m_Children?.OfType<SwitchElement>().FirstOrDefault(choice => choice._uniqueID == switchUid)?.m_Name ?? "");
    }

    public void ChangeGameParameterValue(string uid, float value, bool changeOriginValue)
    {
        if (!parameters.TryGetValue(uid, out var data))
        {
            parameters[uid] = new(value);
            return;
        }
        data.CurValue = value;
        if (!changeOriginValue)
            return;
        data.OriginalValue = data.EventSetValue = value;
        data.Tween.OnComplete(kill: true);
    }

    /// <summary>Gradually changes a value that affects sounds, such as the time of day.</summary>
    public void TweenGameParameterValueChange(string name, SubEventDataArg arg)
    {
        if (FindParameter(name) is not { } element)
            return;
        var data = GetOrAddParameterData(element);
        var isAbsolute = arg.ValueType == SetValueType.Absolute;
        if (!isAbsolute)
            data.EventSetValue += arg.setData;
        MoveParameter(element, data, isAbsolute ? arg.setData : data.EventSetValue, arg, isAbsolute);
    }

    /// <summary>Gradually returns a sound parameter, such as the strength of the wind, to its original value.</summary>
    public void TweenGameParameterValueReset(string name, SubEventDataArg arg)
    {
        if (FindParameter(name) is { } element)
            MoveParameter(element, GetOrAddParameterData(element), GetOrAddParameterData(element).OriginalValue, arg, followsSteps: true);
    }

    /// <param name="origin">True to ignore the changes that sound events have made to the value.</param>
    public float GetGameParameterValue(string uid, bool origin = false) =>
        GetParameterValue(GameSyncsAsset.Instance?.GetGameParameterElementByGuid(uid), origin);

    public float GetGameParameterValueByName(string name, bool origin = false) => GetParameterValue(FindParameter(name), origin);

    /// <summary>Returns the original and the current value of a sound parameter, or null if the name is unknown.</summary>
    public GameParameterCacheData? GetGameParameterCacheDataByName(string name) =>
        FindParameter(name) is { } element ? GetOrAddParameterData(element) : null;

    public string GetStateName(string? uid) =>
        string.IsNullOrEmpty(uid) ? NoStateName : GameSyncsAsset.Instance?.GetStateElementByGuid(uid)?.m_Name ?? "";

    public void OnUpdate()
    {
        for (var i = 0; i < moving.Count; i++)
            moving[i].OnUpdate();
        moving.RemoveAll(static tween => !tween.IsUpdate);
        gliding.RemoveAll(static axis => !axis.MoveParameterTowardsTarget());
    }

    /// <summary>Moves a game parameter gradually to its new value, one step per frame.</summary>
    public void StartParameterInterpolation(RTPCXAxis axis)
    {
        if (!gliding.Contains(axis))
            gliding.Add(axis);
    }

    public void Clear()
    {
        ResetState();
        ResetSwitch();
        ResetGameParameter();
        moving.Clear();
    }

    public void ResetState() => states.Clear();

    public void ResetSwitch() => switches.Clear();

    public void ResetGameParameter() => parameters.Clear();

    protected override void OnReset() => Clear();

    static GameParameterElement? FindParameter(string name) => GameSyncsAsset.Instance?.gameParameterElements.Find(element => element.m_Name == name);

    float GetParameterValue(GameParameterElement? element, bool origin)
    {
        if (element != null)
            return GetOrAddParameterData(element) is var data && origin ? data.OriginalValue : data.CurValue;
        SoundLog.LogWarning("传进来的uid无效,找不到对应的GameParameter,将返回0", LogTag.SystemLog);
        return 0;
    }

    GameParameterCacheData GetOrAddParameterData(GameParameterElement element)
    {
        if (!parameters.TryGetValue(element._uniqueID, out var data))
            parameters[element._uniqueID] = data = new(element.xAxis.defaultValue);
        return data;
    }

    void MoveParameter(GameParameterElement element, GameParameterCacheData data, float goal, SubEventDataArg arg, bool followsSteps)
    {
        data.Tween.Name = element.m_Name;
        Move(data.Tween, data.CurValue, goal, arg.timeLength, Set, () => Set(goal));

        void Set(float value)
        {
            if (followsSteps)
                data.EventSetValue = value;
            SoundManager.ModifyGameParameter(element, value, changeOriginValue: false);
        }
    }

    void Move(SoundTween tween, float from, float to, float seconds, Action<float> update, Action complete)
    {
        tween.SetData(from, to, seconds, CurveEase.Linear).Start(update, complete);
        if (tween.IsUpdate && !moving.Contains(tween))
            moving.Add(tween);
    }

    void NotifyChange(GameSyncsTreeElement group, string change, CaptureLogType kind, string value)
    {
        SoundLog.Log(group.m_Name + change, LogTag.SystemLog);
        CaptureLogUtility.SendEvent(null, kind, new(value), CaptureLogObjectType.None, group.m_Name);
        this.SendEvent(new StateOrSwitchHasChange(group._uniqueID));
    }
}
