using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>Carries out the actions of events.</summary>
public sealed class PlayContainerSystem : AbstractSystem
{
    const int None = ExecuteSoundEventReturnData.None;

    PlayContainerCacheModel _cacheModel = null!;
    GameSaveCacheModel _gameSaveCacheModel = null!;
    AudioStateCacheModel _audioStateCacheModel = null!;
    PlayContainerPoolModel _poolModel = null!;
    GameSyncsRuntimeModel _gameSyncsRuntimeModel = null!;

    // The play that has to make room for the one being started.
    PlayContainerCacheData? _stopCacheData;

    public bool IsBGMMute => _gameSaveCacheModel.IsBGMMute;
    public bool IsSfxMute => _gameSaveCacheModel.IsSfxMute;
    public bool IsVoMute => _gameSaveCacheModel.IsVoMute;
    public bool IsOtherMute => _gameSaveCacheModel.IsOtherMute;

    public ExecuteSoundEventReturnData? ExecuteSoundEvent(SoundEvent soundEvent, ExecuteSoundEventReturnData? data, StageObject? parent)
    {
        if (soundEvent.elementList.Count == 0)
        {
            SoundLog.LogError($"事件 {soundEvent.Name} 没有设置子事件", LogTag.SystemLog);
            return null;
        }
        var chain = new PropagationChainArg();
        CaptureLogUtility.SendEvent(chain, CaptureLogType.Event, CaptureDescription.EventTriggered, CaptureLogObjectType.Event, soundEvent.Name);
        var result = new ExecuteSoundEventReturnData();
        foreach (var action in soundEvent.elementList)
        {
            if (!action.enableSelf || action.executeSoundType == ExecuteSoundType.Play && !action.IsProbability())
                continue;
            action.InitTargetData();
            if (!action.TargetData.IsEffect)
                SoundLog.LogError($"{soundEvent.Name} 中的{action.executeSoundType}事件没有设置容器", LogTag.EventLog);
            // An action that was given a record, but whose container never played in it, is aimed at nothing.
            else if (FindPlay(action, result, data) is { } id)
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
        _cacheModel.StopAll(SubEventDataArg.AtOnce);
        _gameSaveCacheModel.ClearCache();
        ClearCache(default);
        this.SendEvent<ClearSubEventCache>();
    }

    /// <summary>Starts the player of a container below another one; null when there is no room for it.</summary>
    public ContainerPlayerBase? PlayChildContainer(ContainerPlayerBase above, ContainerTreeElement element)
    {
        if (HasLimit(above.ChainArg, element))
            return null;
        MakeRoom();
        return CreateAndTriggerPlayer(above.ChainArg, above.mSubEventDataArg, above.ContainerCacheID, above.m_ParentTrans, element, above);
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

    protected override void OnReset()
    {
        this.UnRegisterEvent<RemovePlayerFromPool>(RemovePlayerFromPool);
        this.UnRegisterEvent<StopAllSoundEvent>(StopAllSound);
        this.UnRegisterEvent<ClearPlaySoundCache>(ClearCache);
        this.UnRegisterEvent<StateOrSwitchHasChange>(StateOrSwitchHasChange);
    }

    /// <summary>The play that an action is about, a new one or one from before; -1 for all of its container, null for none.</summary>
    static int? FindPlay(SubSoundEvent action, ExecuteSoundEventReturnData result, ExecuteSoundEventReturnData? before)
    {
        var name = action.TargetData.Element?.m_Name;
        if (string.IsNullOrEmpty(name) || action.executeSoundType != ExecuteSoundType.Play && before == null)
            return None;
        if (action.executeSoundType != ExecuteSoundType.Play)
            return before!.GetID(name) is var known && known == None ? null : known;
        var id = TempPlayContainerID.GetTempID();
        result.AddItem(name, id);
        return id;
    }

    void ExecuteSubSoundEvent(PropagationChainArg chain, SubSoundEvent action, int id, StageObject? parent, string eventName)
    {
        var (arg, target) = (action.GetSubEventDataArg(), action.TargetData);
        if (target.Type == SubEventTargetData.ExecuteType.NoEnterTreeEvent)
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
        var element = target.Element;
        CaptureLogUtility.SendAction(chain, target, arg);
        switch (target.SoundType)
        {
            case ExecuteSoundType.Play:
                ExecutePlaySound(chain, arg, id, parent, action, element!);
                break;
            case ExecuteSoundType.Stop:
                Reach(element!, id, action, "停止", (name, play) => _cacheModel.Stop(name, arg, play, action));
                break;
            case ExecuteSoundType.StopAll:
                _cacheModel.StopAll(arg);
                break;
            case ExecuteSoundType.Pause:
                Reach(element!, id, action, "暂停", (name, play) => _cacheModel.Pause(name, arg, play));
                break;
            case ExecuteSoundType.PauseAll:
                _cacheModel.PauseAll(arg);
                break;
            case ExecuteSoundType.Resume:
                _cacheModel.Resume(element!.m_Name, arg, id);
                RuntimeUtils.GetAllChild(element, child => _cacheModel.Resume(child.m_Name, arg, None));
                break;
            case ExecuteSoundType.ResumeAll:
                _cacheModel.ResumeAll(arg);
                break;
            case ExecuteSoundType.Break:
                _cacheModel.Break(element!.m_Name, id);
                RuntimeUtils.GetAllChild(element, child => _cacheModel.Break(child.m_Name, None));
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
                element!.EnableState(target.SoundType == ExecuteSoundType.EnableState);
                break;
            case ExecuteSoundType.SetState:
                SoundManager.ModifyStateChange(target.Box.groupName, target.Box.minUnitName);
                break;
            case ExecuteSoundType.SetSwitch:
                SoundManager.ModifySwitchChange(target.Box.groupName, target.Box.minUnitName);
                break;
            default:
                ChangeValues(arg, target.SoundType, element);
                break;
        }
    }

    void ChangeValues(SubEventDataArg arg, ExecuteSoundType action, ContainerTreeElement? element)
    {
        if (element != null && arg.ValueType == SetValueType.Relative)
            arg = arg with
            {
                setData = arg.setData + action switch
                {
                    ExecuteSoundType.SetVolume => _gameSaveCacheModel.GetContainerVolume(element),
                    ExecuteSoundType.SetPitch => _gameSaveCacheModel.GetContainerPitch(element),
                    ExecuteSoundType.SetLPF => _gameSaveCacheModel.GetPassFilter(element).LpfPercent,
                    ExecuteSoundType.SetHPF => _gameSaveCacheModel.GetPassFilter(element).HpfPercent,
                    _ => 0,
                },
            };
        if (action == ExecuteSoundType.SetPitch)
            arg = arg with { setData = Math.Clamp(arg.setData, SoundSourceConfig.MINPITCH, SoundSourceConfig.MAXPITCH) };
        _audioStateCacheModel.Change(action, element, arg);
    }

    // With all plays meant, those of the containers below are too, also where they were started by themselves.
    static void Reach(ContainerTreeElement element, int id, SubSoundEvent action, string verb, Action<string, int> reach)
    {
        if (action.TraverseAllElementCheckIsIgnore(element))
        {
            SoundLog.Log($"{element.m_Name} 被{verb}事件忽略", LogTag.EventLog);
            return;
        }
        reach(element.m_Name, id);
        if (id == None)
            foreach (var child in element.m_Children ?? [])
                Reach((ContainerTreeElement)child, id, action, verb, reach);
    }

    void ExecutePlaySound(PropagationChainArg chain, SubEventDataArg arg, int id,
        StageObject? parent, SubSoundEvent action, ContainerTreeElement element)
    {
        if (element.referenceContainer is not { } container)
            return;
        if (container is MixerContainer)
        {
            // It would play nothing, and never end.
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
        if (HasMutex(action))
        {
            SoundLog.Log($"{element.m_Name} 被互斥掉了", LogTag.EventLog);
            return;
        }
        MakeRoom();
        CreateAndTriggerPlayer(chain, arg, id, parent, element, null);
    }

    /// <summary>Whether there is no room for another play. Where an older one gives way, it is remembered until the new one starts.</summary>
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

    void MakeRoom()
    {
        if (_stopCacheData is not { } victim)
            return;
        _stopCacheData = null;
        victim.containerPlayerBase.StopByLimit = true;
        SoundLog.Log($"播放数量超过上限,将停止最早播放的容器{victim.containerPlayerBase.ContainerName}", LogTag.SoundLog);
        CaptureLogUtility.SendEvent(victim.containerPlayerBase.ChainArg, CaptureLogType.Notification,
            CaptureDescription.StoppedDueToPlaybackLimit, victim.containerPlayerBase.mElement);
        _cacheModel.Stop(victim);
    }

    bool HasMutex(SubSoundEvent action)
    {
        foreach (var entry in action.mMutexList)
            if (entry.containerTreeElement is { } element && HasMutex(element, entry.mutexLength))
                return true;
        return false;
    }

    bool HasMutex(ContainerTreeElement element, double length)
    {
        if (element.referenceContainer is ICanGetClipInfo)
            return RuntimeUtils.GetAudioClipItemInfo(element)?.GetAudioClipInfo() is { } clip
                && _cacheModel.HasMutex(element.m_Name, Math.Min(clip.ClipLength, length) + clip.endBlankLength);
        if (!element.hasChildren_MainTree)
            return _cacheModel.HasMutex(element.m_Name, length);
        foreach (var child in element.m_Children!)
            if (HasMutex((ContainerTreeElement)child, length))
                return true;
        return false;
    }

    ContainerPlayerBase? CreateAndTriggerPlayer(PropagationChainArg chain, SubEventDataArg arg, int id,
        StageObject? parent, ContainerTreeElement element, ContainerPlayerBase? above)
    {
        if (element.referenceContainer is not { } container || CreateContainerPlayer(element.containerType) is not { } player)
            return null;
        player.Initialize(this, chain, arg, element, parent, id, above);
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
        foreach (var player in _cacheModel.FindSwitches(e.GroupUid))
            player.ChangePlayChildContainer(changeState: true);
    }
}
