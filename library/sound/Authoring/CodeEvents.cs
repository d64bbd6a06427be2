namespace Casolet.Sound;

/// <summary>What tools for authors want to hear of.</summary>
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

/// <summary>Tells those tools what has changed about the project. In the game nobody listens.</summary>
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

    /// <summary>The last to register hears it first.</summary>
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
