namespace Casolet.Sound;

/// <summary>
/// Entry point for all sound. Callers execute sound events by name, and the sound project defines what each event does.
/// To stop a sound later, keep the result of the event that started it.
/// </summary>
public static class SoundManager
{
    static readonly Dictionary<string, SoundEvent> m_SoundEvenDic = [];

    public static bool IsBGMMute => PlaySystem.IsBGMMute;
    public static bool IsOtherMute => PlaySystem.IsOtherMute;
    public static bool IsSfxMute => PlaySystem.IsSfxMute;
    public static bool IsVoMute => PlaySystem.IsVoMute;

    static PlayContainerSystem PlaySystem => VTSoundArchitecture.Interface.GetSystem<PlayContainerSystem>();

    /// <param name="parent">Object at which positional sounds play. They stop when it is destroyed.</param>
    /// <param name="returnData">Result of an earlier event. Stop and pause actions then affect only the sounds that it started.</param>
    /// <returns>Null if the event doesn't exist or has no actions.</returns>
    public static ExecuteSoundEventReturnData? ExecuteEvent(string? eventName,
        StageObject? parent = null, ExecuteSoundEventReturnData? returnData = null)
    {
        if (string.IsNullOrEmpty(eventName))
        {
            SoundLog.LogError("注意! 传入了一个空的事件名称", LogTag.EventLog);
            return null;
        }
        SoundInit();
        if (Find(eventName) is { } soundEvent)
            return PlaySystem.ExecuteSoundEvent(soundEvent, returnData, parent);
        SoundLog.LogError($"不存在 {eventName} 这个事件,请检查是否写错了事件名", LogTag.SystemLog);
        return null;
    }

    /// <summary>Creates the object that updates the sound library, if it doesn't exist. Executing a sound event does this too.</summary>
    public static void SoundInit() => _ = VTSoundSystem.Instance.Behaviour;

    /// <summary>Discards the loaded sound project, because a game update may have replaced it. The new one is loaded on first use.</summary>
    public static void ResetVtSoundResources()
    {
        RunTimeReferenceContainerManager.Drop();
        VTSoundResources.Drop();
        GameSyncsAsset.Drop();
        m_SoundEvenDic.Clear();
    }

    public static void ModifyGameParameter(string name, float value, bool changeOriginValue = true)
    {
        if (GameSyncsAsset.Instance is { } asset)
            ModifyGameParameter(asset, name, value, changeOriginValue);
    }

    public static void ModifyGameParameter(GameSyncsAsset asset, string name, float value, bool changeOriginValue)
    {
        if (asset.gameParameterElements.Find(element => element.m_Name == name) is { } element)
            ModifyGameParameter(element, value, changeOriginValue);
        else
            SoundLog.LogError($"根据传过来的GameParameter Name:{name},找不到对应的GameParameterElement", LogTag.SystemLog);
    }

    public static void ModifyStateChange(string groupName, string stateName) =>
        VTSoundArchitecture.Interface.SendEvent(new ChangeGroupState(groupName, stateName));

    public static void ModifySwitchChange(string groupName, string switchName) =>
        VTSoundArchitecture.Interface.SendEvent(new ChangeGroupSwitch(groupName, switchName));

    internal static T? LoadAsset<T>(string path) where T : Asset => Engine.Assets.Load<T>(path);

    internal static SoundClip? LoadAudioClip(string path) => path.Length == 0 ? null : Engine.Assets.Load<SoundClip>(path);

    internal static T? GetAssetBundleSubAssetByPathAndName<T>(string path, string subAssetName) where T : Asset =>
        Engine.Assets.Load<T>($"{path}#{subAssetName}");

    internal static void ModifyGameParameter(GameParameterElement element, float value, bool changeOriginValue)
    {
        value = element.xAxis.Clamp(value);
        VTSoundArchitecture.Interface.SendEvent(new ChangeGameParameterValue(element, value, changeOriginValue));
        element.xAxis.ModifyCurValue(value);
    }

    static SoundEvent? Find(string name)
    {
        if (m_SoundEvenDic.TryGetValue(name, out var known) && known.Exists())
            return known;
        var found = VTSoundResources.instance?.GetSoundEventByName(name);
        if (found != null)
            m_SoundEvenDic[name] = found;
        else
            m_SoundEvenDic.Remove(name);
        return found;
    }
}
