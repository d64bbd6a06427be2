namespace Casolet.Sound;

/// <summary>Executes sound events and their actions.</summary>
public sealed class PlayContainerSystem : AbstractSystem
{
    const int None = ExecuteSoundEventReturnData.None;

    PlayContainerCacheModel _cacheModel = null!;
    GameSaveCacheModel _gameSaveCacheModel = null!;
    AudioStateCacheModel _audioStateCacheModel = null!;
    PlayContainerPoolModel _poolModel = null!;
    GameSyncsRuntimeModel _gameSyncsRuntimeModel = null!;

    // The playback to stop before the new one starts, because a playback limit leaves no room for both.
    PlayContainerCacheData? _stopCacheData;

    public bool IsBGMMute => _gameSaveCacheModel.IsBGMMute;
    public bool IsSfxMute => _gameSaveCacheModel.IsSfxMute;
    public bool IsVoMute => _gameSaveCacheModel.IsVoMute;
    public bool IsOtherMute => _gameSaveCacheModel.IsOtherMute;

    /// <param name="targetId">Id for all sounds that this event starts. -1 to give each sound a new id.</param>
    /// <param name="chain">Identifies this execution of the event in log messages. Null to create a new one.</param>
    public ExecuteSoundEventReturnData? ExecuteSoundEvent(SoundEvent soundEvent, ExecuteSoundEventReturnData? data, StageObject? parent,
        int targetId = None, PropagationChainArg? chain = null)
    {
        if (soundEvent.elementList.Count == 0)
        {
            SoundLog.LogError($"事件 {soundEvent.Name} 没有设置子事件", LogTag.SystemLog);
            return null;
        }
        chain ??= new();
        CaptureLogUtility.SendEvent(chain, CaptureLogType.Event, CaptureDescription.EventTriggered, CaptureLogObjectType.Event, soundEvent.Name);
        var result = new ExecuteSoundEventReturnData();
        foreach (var action in soundEvent.elementList)
        {
            if (!action.enableSelf || action.executeSoundType == ExecuteSoundType.Play && !action.IsProbability())
                continue;
            action.InitTargetData();
            if (!action.TargetData.IsEffect)
                SoundLog.LogError($"{soundEvent.Name} 中的{action.executeSoundType}事件没有设置容器", LogTag.EventLog);
            // Skip the action if it affects none of the sounds in 'data'.
            else if (FindPlaybackId(action, result, data, targetId) is { } id)
                ExecuteSubSoundEvent(chain, action, id, parent, soundEvent.Name);
        }
        return result;
    }

    public void OnUpdate()
    {
        _cacheModel.OnUpdate();
        _audioStateCacheModel.OnUpdate();
    }

    public void StopAllSound()
    {
        _cacheModel.StopAll(SubEventDataArg.Immediate);
        _gameSaveCacheModel.ClearCache();
        ClearCache(default);
        this.SendEvent<ClearSubEventCache>();
    }

    /// <summary>Starts playing a child of a sound container. Returns null if a playback limit prevents it.</summary>
    public ContainerPlayerBase? PlayChildContainer(ContainerPlayerBase parentPlayer, ContainerTreeElement element)
    {
        if (HasLimit(parentPlayer.ChainArg, element))
            return null;
        StopPlaybackOverLimit();
        return CreateAndTriggerPlayer(
            parentPlayer.ChainArg, parentPlayer.mSubEventDataArg, parentPlayer.ContainerCacheID, parentPlayer.m_ParentTrans, element, parentPlayer);
    }

    public void OnPlayerOver(ContainerPlayerBase player)
    {
        _cacheModel.RemoveContainerById(player.ContainerName, player.ContainerCacheID);
        CaptureLogUtility.SendEvent(player.ChainArg, CaptureLogType.Notification, CaptureDescription.EndReached, player.mElement);
    }

    protected override void OnInit()
    {
        _cacheModel = this.GetModel<PlayContainerCacheModel>();
        _gameSaveCacheModel = this.GetModel<GameSaveCacheModel>();
        _audioStateCacheModel = this.GetModel<AudioStateCacheModel>();
        _poolModel = this.GetModel<PlayContainerPoolModel>();
        _gameSyncsRuntimeModel = this.GetModel<GameSyncsRuntimeModel>();
        this.RegisterEvent<RemovePlayerFromPool>(RemovePlayerFromPool);
        this.RegisterEvent<StopAllSoundEvent>(StopAllSound);
        this.RegisterEvent<ClearPlaySoundCache>(ClearCache);
        this.RegisterEvent<StateOrSwitchHasChange>(StateOrSwitchHasChange);
    }

    /// <summary>Returns the id of the playback that an action affects: -1 for all playbacks of its container, null for none.</summary>
    static int? FindPlaybackId(SubSoundEvent action, ExecuteSoundEventReturnData result, ExecuteSoundEventReturnData? before, int targetId)
    {
        // Other actions, such as SetVolume, change the container itself instead of single playbacks.
        var isForPlaybacks = action.executeSoundType is ExecuteSoundType.Play or ExecuteSoundType.Stop or ExecuteSoundType.Pause
            or ExecuteSoundType.Resume or ExecuteSoundType.Break;
        if (!isForPlaybacks || action.TargetData is not { Element.m_Name: { Length: > 0 } name })
            return None;
        if (action.executeSoundType != ExecuteSoundType.Play)
            return before == null ? None : before.GetID(name) is var known && known == None ? null : known;
        var id = targetId == None ? TempPlayContainerID.GetTempID() : targetId;
        result.AddItem(name, id);
        return id;
    }

    void ExecuteSubSoundEvent(PropagationChainArg chain, SubSoundEvent action, int id, StageObject? parent, string eventName)
    {
        var (arg, target) = (action.GetSubEventDataArg(), action.TargetData);
        if (target.IsNoEnterTreeEvent)
            ExecuteSoundByType(chain, arg, action, target, id, parent);
        else
            this.SendEvent(new AddSubEventUnit(Run, chain, id, eventName, action));

        void Run()
        {
            if (SoundLog.IsOn)
                SoundLog.Log($"{target.SoundType}({target.TargetName})子事件正式触发", LogTag.SubEventLog);
            ExecuteSoundByType(chain, arg, action, target, id, parent);
        }
    }

    void ExecuteSoundByType(PropagationChainArg chain, SubEventDataArg arg,
        SubSoundEvent action, SubEventTargetData target, int id, StageObject? parent)
    {
        // Null for actions without a sound container, such as StopAll. Their cases below don't use this variable.
        var element = target.Element!;
        CaptureLogUtility.LogTriggeredAction(chain, target, arg);
        switch (target.SoundType)
        {
            case ExecuteSoundType.Play:
                ExecutePlaySound(chain, arg, id, parent, action, element);
                break;
            case ExecuteSoundType.Stop:
                ForEachContainer(element, id, action, "停止", (name, play) => _cacheModel.Stop(name, arg, play, action));
                break;
            case ExecuteSoundType.StopAll:
                _cacheModel.StopAll(arg);
                break;
            case ExecuteSoundType.Pause:
                ForEachContainer(element, id, action, "暂停", (name, play) => _cacheModel.Pause(name, arg, play));
                break;
            case ExecuteSoundType.PauseAll:
                _cacheModel.PauseAll(arg);
                break;
            case ExecuteSoundType.Resume:
                _cacheModel.Resume(element.m_Name, arg, id);
                RuntimeUtils.GetAllChild(element, child => _cacheModel.Resume(child.m_Name, arg, None));
                break;
            case ExecuteSoundType.ResumeAll:
                _cacheModel.ResumeAll(arg);
                break;
            case ExecuteSoundType.Break:
                _cacheModel.Break(element.m_Name, id);
                RuntimeUtils.GetAllChild(element, child => _cacheModel.Break(child.m_Name, None));
                break;
            case ExecuteSoundType.SetVolume:
                _audioStateCacheModel.AddSetVolumeState(element, Absolute(arg, _gameSaveCacheModel.GetContainerVolume(element)));
                break;
            case ExecuteSoundType.ResetVolume:
                _audioStateCacheModel.AddResetVolumeState(element, arg);
                break;
            case ExecuteSoundType.ResetVolumeAll:
                _audioStateCacheModel.AddResetVolumeAllState(arg);
                break;
            case ExecuteSoundType.SetPitch:
                var pitch = Absolute(arg, _gameSaveCacheModel.GetContainerPitch(element));
                _audioStateCacheModel.AddSetPitchState(element, pitch with
                {
                    setData = RuntimeUtils.GetTheLimitValue(pitch.setData, SoundSourceConfig.MINPITCH, SoundSourceConfig.MAXPITCH),
                });
                break;
            case ExecuteSoundType.ResetPitch:
                _audioStateCacheModel.AddResetPitchState(element, arg);
                break;
            case ExecuteSoundType.ResetPitchAll:
                _audioStateCacheModel.AddResetPitchAllState(arg);
                break;
            case ExecuteSoundType.Mute:
                _audioStateCacheModel.AddMuteState(element, arg);
                break;
            case ExecuteSoundType.UnMute:
                _audioStateCacheModel.AddUnMuteState(element, arg);
                break;
            case ExecuteSoundType.UnMuteAll:
                _audioStateCacheModel.AddUnMuteAllState(arg);
                break;
            case ExecuteSoundType.SetLPF:
                _audioStateCacheModel.AddSetLpfState(element, Absolute(arg, _gameSaveCacheModel.GetElementLpf(element)));
                break;
            case ExecuteSoundType.ResetLPF:
                _audioStateCacheModel.AddResetLpfState(element, arg);
                break;
            case ExecuteSoundType.ResetLPFAll:
                _audioStateCacheModel.AddResetLpfAllState(arg);
                break;
            case ExecuteSoundType.SetHPF:
                _audioStateCacheModel.AddSetHpfState(element, Absolute(arg, _gameSaveCacheModel.GetElementHpf(element)));
                break;
            case ExecuteSoundType.ResetHPF:
                _audioStateCacheModel.AddResetHpfState(element, arg);
                break;
            case ExecuteSoundType.ResetHPFAll:
                _audioStateCacheModel.AddResetHpfAllState(arg);
                break;
            case ExecuteSoundType.MuteBGM:
                _gameSaveCacheModel.MuteBGM();
                break;
            case ExecuteSoundType.UnMuteBGM:
                _gameSaveCacheModel.UnMuteBGM();
                break;
            case ExecuteSoundType.MuteOther:
                _gameSaveCacheModel.MuteOther();
                break;
            case ExecuteSoundType.UnMuteOther:
                _gameSaveCacheModel.UnMuteOther();
                break;
            case ExecuteSoundType.MuteSFX:
                _gameSaveCacheModel.MuteSfx();
                break;
            case ExecuteSoundType.UnMuteSFX:
                _gameSaveCacheModel.UnMuteSfx();
                break;
            case ExecuteSoundType.MuteVO:
                _gameSaveCacheModel.MuteVo();
                break;
            case ExecuteSoundType.UnMuteVO:
                _gameSaveCacheModel.UnMuteVo();
                break;
            case ExecuteSoundType.SetGameParameter:
                _gameSyncsRuntimeModel.TweenGameParameterValueChange(target.TargetName, arg);
                break;
            case ExecuteSoundType.ResetGameParameter:
                _gameSyncsRuntimeModel.TweenGameParameterValueReset(target.TargetName, arg);
                break;
            case ExecuteSoundType.EnableState or ExecuteSoundType.DisableState:
                element.EnableState(target.SoundType == ExecuteSoundType.EnableState);
                break;
            case ExecuteSoundType.SetState:
                SoundManager.ModifyStateChange(target.Box.groupName, target.Box.minUnitName);
                break;
            case ExecuteSoundType.SetSwitch:
                SoundManager.ModifySwitchChange(target.Box.groupName, target.Box.minUnitName);
                break;
        }
    }

    static SubEventDataArg Absolute(SubEventDataArg arg, float now) =>
        arg.ValueType == SetValueType.Relative ? arg with { setData = arg.setData + now } : arg;

    // 'id' is the playback to change. None means all playbacks of this sound container and of those inside it.
    static void ForEachContainer(ContainerTreeElement element, int id, SubSoundEvent action, string verb, Action<string, int> apply)
    {
        if (action.TraverseAllElementCheckIsIgnore(element))
        {
            SoundLog.Log($"{element.m_Name} 被{verb}事件忽略", LogTag.EventLog);
            return;
        }
        apply(element.m_Name, id);
        if (id == None)
            foreach (var child in element.m_Children ?? [])
                ForEachContainer((ContainerTreeElement)child, id, action, verb, apply);
    }

    void ExecutePlaySound(PropagationChainArg chain, SubEventDataArg arg, int id,
        StageObject? parent, SubSoundEvent action, ContainerTreeElement element)
    {
        if (element.referenceContainer is not { } container)
            return;
        if (container is MixerContainer)
        {
            // Mixer containers only group other containers and can't be played.
            SoundLog.LogError($"{element.m_Name} 是混音容器,不能播放", LogTag.SoundLog);
            return;
        }
        if (container is VTSoundConfig and ICanGetClipInfo leaf
            && RuntimeUtils.IsNullOrEmpty(leaf.GetClipName())
            && !RuntimeUtils.HasEnglishVoice(element.m_Name, container))
        {
            SoundLog.LogError($"要播放的容器 {element.m_Name} 不存在音效资源", LogTag.SoundLog);
            return;
        }
        if (HasLimit(chain, element))
            return;
        if (FindContainerBlockingPlayback(action) is { } playing)
        {
            SoundLog.Log(container is RandomContainer ? $"随机容器中的子容器 {playing.m_Name} 被互斥掉了" : $"{element.m_Name} 被互斥掉了", LogTag.EventLog);
            return;
        }
        StopPlaybackOverLimit();
        CreateAndTriggerPlayer(chain, arg, id, parent, element, null);
    }

    /// <summary>Whether a playback limit prevents a new playback. If an older one must stop instead, stores it in _stopCacheData.</summary>
    bool HasLimit(PropagationChainArg chain, ContainerTreeElement element)
    {
        _stopCacheData = null;
        if (!_cacheModel.HasAudioPlay || SoundGlobalSetting.Instance is { audioLog: true } && element.hasChildren_MainTree)
            return false;
        if (RuntimeUtils.GetNodeCacheData(_cacheModel, RuntimeUtils.GetLimitNodes(element)) is not var (plays, limit))
            return false;
        if (limit.discardType == DiscardType.DiscardNewest)
        {
            SoundLog.Log($"播放数量超过上限,将停止最新播放的容器{element.m_Name}", LogTag.SoundLog);
            CaptureLogUtility.SendEvent(chain, CaptureLogType.Notification, CaptureDescription.PlayFailedDueToPlaybackLimit, element);
            return true;
        }
        _stopCacheData = plays[0];
        return false;
    }

    void StopPlaybackOverLimit()
    {
        if (_stopCacheData is not { } victim)
            return;
        _stopCacheData = null;
        SoundLog.Log($"播放数量超过上限,将停止最早播放的容器{victim.containerPlayerBase.ContainerName}", LogTag.SoundLog);
        CaptureLogUtility.SendEvent(victim.containerPlayerBase.ChainArg, CaptureLogType.Notification,
            CaptureDescription.StoppedDueToPlaybackLimit, victim.containerPlayerBase.mElement);
        _cacheModel.Stop(victim);
    }

    /// <summary>Returns the sound container that currently blocks a play action, or null if none does.</summary>
    ContainerTreeElement? FindContainerBlockingPlayback(SubSoundEvent action)
    {
        foreach (var entry in action.mMutexList)
            if (entry.containerTreeElement is { } element && FindContainerBlockingPlayback(element, entry.mutexLength) is { } playing)
                return playing;
        return null;
    }

    ContainerTreeElement? FindContainerBlockingPlayback(ContainerTreeElement element, double length)
    {
        if (element.referenceContainer is ICanGetClipInfo)
            return RuntimeUtils.GetAudioClipItemInfo(element)?.GetAudioClipInfo() is { } clip
                && _cacheModel.HasMutex(element.m_Name, Math.Min(clip.ClipLength, length) + clip.endBlankLength) ? element : null;
        if (!element.hasChildren_MainTree)
            return _cacheModel.HasMutex(element.m_Name, length) ? element : null;
        for (var i = element.m_Children!.Count - 1; i >= 0; i--)
            if (FindContainerBlockingPlayback((ContainerTreeElement)element.m_Children[i], length) is { } playing)
                return playing;
        return null;
    }

    ContainerPlayerBase? CreateAndTriggerPlayer(PropagationChainArg chain, SubEventDataArg arg, int id,
        StageObject? parent, ContainerTreeElement element, ContainerPlayerBase? parentPlayer)
    {
        if (element.referenceContainer is not { } container || CreateContainerPlayer(element.containerType) is not { } player)
            return null;
        player.Initialize(this, chain, arg, element, parent, id, parentPlayer);
        _cacheModel.AddContainerCache(container, parent, id, player);
        CaptureLogUtility.SendEvent(chain, CaptureLogType.Notification, CaptureDescription.Playing, element);
        if (_poolModel.NeedPutInPool && !element.hasChildren_MainTree)
            _poolModel.AddPlayerInPool(player);
        else
            player.PlayContainer();
        return player;
    }

    static ContainerPlayerBase? CreateContainerPlayer(ContainerType type) => type switch
    {
        ContainerType.SwitchContainer => new SwitchContainerPlayer(),
        ContainerType.RandomContainer => new RandomContainerPlayer(),
        ContainerType.SequenceContainer => new SequenceContainerPlayer(),
        ContainerType.BlendContainer => new BlendContainerPlayer(),
        ContainerType.SoundSFX or ContainerType.SoundVoice or ContainerType.SoundEmpty => new SoundContainerPlayer(),
        ContainerType.BGM => new BGMPlayer(),
        _ => null,
    };

    void RemovePlayerFromPool(RemovePlayerFromPool e) => _poolModel.RemovePlayerFromPool(e.Player);

    void StopAllSound(StopAllSoundEvent e) => StopAllSound();

    void ClearCache(ClearPlaySoundCache e)
    {
        _audioStateCacheModel.Clear();
        _cacheModel.Clear();
    }

    void StateOrSwitchHasChange(StateOrSwitchHasChange e)
    {
        // Iterate over a copy, because the loop can end and start playbacks, including those of other switch containers.
        foreach (var play in _cacheModel.SwitchContainerList.Values.SelectMany(static plays => plays).ToArray())
            if (play.containerBase is SwitchContainer container && container.selectGroupGuid == e.GroupUid)
                (play.containerPlayerBase as SwitchContainerPlayer)?.ChangePlayChildContainer(changeState: true);
    }
}
