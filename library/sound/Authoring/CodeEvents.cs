namespace Casolet.Sound;

/// <summary>Notifications for the authoring tools about selections and changes in the sound project.</summary>
public enum CodeEventType
{
    SelectAudioElement,
    MultipleSoundSelection,
    SelectEvent,
    SelectEventByID,
    OnDataChange_EventListAsset,
    OnDataChange_Container,
    OnDataChange_MixerListAsset,
    OnDataChange_Event,
    OnDataChange_SubEvent,
    CreateContainer,
    DeleteContainer,
    EventBindContainer,
    RenameContainer,
    RefreshAllContainerEventMap,
    DeleteEvent,
    RenameMixer,
    DeleteMixer,
    RefreshAllMixerContainerMap,
    UpdateToolBarWindow,
}

public sealed record CodeEventArg(object? data = null, bool isImport = false);

public delegate void CodeEventDelegate(CodeEventArg arg);

/// <summary>Notifies the authoring tools of changes in the sound project. The game itself registers no callbacks.</summary>
public sealed class CodeEventManager
{
    static CodeEventManager? mInstance;

    readonly Dictionary<CodeEventType, List<CodeEventDelegate>> mEventDic = [];

    public static CodeEventManager Instance => mInstance ??= new();

    public void RegisterEvent(CodeEventType type, CodeEventDelegate callback)
    {
        if (!mEventDic.TryGetValue(type, out var callbacks))
            mEventDic[type] = callbacks = [];
        if (callbacks.Contains(callback))
            SoundLog.LogWarning("该事件已经注册过了", LogTag.SystemLog);
        else
            callbacks.Add(callback);
    }

    public void UnRegisterEvent(CodeEventType type, CodeEventDelegate callback) => mEventDic.GetValueOrDefault(type)?.Remove(callback);

    /// <summary>Calls the registered callbacks, the most recent one first.</summary>
    public void ExecuteCodeEvent(CodeEventType type, CodeEventArg? arg = null)
    {
        foreach (var callback in mEventDic.GetValueOrDefault(type)?.ToArray().Reverse() ?? [])
            callback(arg ?? new());
    }

    public void Clear()
    {
        mEventDic.Clear();
        mInstance = null;
    }
}
