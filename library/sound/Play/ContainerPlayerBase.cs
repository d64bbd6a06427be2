namespace Casolet.Sound;

/// <summary>Plays a sound, or a group of sounds, once. Stopping a group also stops its sounds.</summary>
public abstract class ContainerPlayerBase
{
    protected bool mIsStop;

    public string ContainerName => mElement.m_Name;

    /// <summary>Id of this playback. All sounds that are played as part of it have the same id.</summary>
    public int ContainerCacheID { get; private set; }

    public ContainerTreeElement mElement { get; private set; } = null!;

    public ContainerPlayerBase RootPlayer { get; private set; } = null!;

    public ContainerPlayerBase? Parent { get; private set; }

    public PropagationChainArg ChainArg { get; private set; } = null!;

    public SubEventDataArg mSubEventDataArg { get; private set; }

    /// <summary>Object for which the sound event was executed. Positional sounds play at this object.</summary>
    public StageObject? m_ParentTrans { get; private set; }

    public bool IsPause { get; private set; }

    /// <summary>Whether the playback has been stopped. Its sound may still be fading out.</summary>
    public bool IsBeingStopped { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>Whether the audio clip was played to its end.</summary>
    public bool FinishSound { get; protected set; }

    /// <summary>How long the sound has been playing, in seconds. 0 for groups of sounds.</summary>
    public virtual double ContainerPlayerTimeLength => 0;

    protected PlayContainerSystem System { get; private set; } = null!;

    protected PlayContainerCacheModel CacheModel { get; private set; } = null!;

    protected virtual IEnumerable<ContainerPlayerBase> Children => [];

    public virtual void Initialize(PlayContainerSystem system, PropagationChainArg chain, SubEventDataArg arg,
        ContainerTreeElement element, StageObject? parent, int id, ContainerPlayerBase? parentPlayer)
    {
        (System, ChainArg, mSubEventDataArg, mElement, m_ParentTrans, ContainerCacheID) = (system, chain, arg, element, parent, id);
        (Parent, RootPlayer) = (parentPlayer, parentPlayer?.RootPlayer ?? this);
        CacheModel = VTSoundArchitecture.Interface.GetModel<PlayContainerCacheModel>();
    }

    public abstract void PlayContainer();

    /// <param name="id">If -1, the current sounds of a group continue, but no new ones start.</param>
    public virtual void StopContainer(SubEventDataArg arg, int id, SubSoundEvent? subSoundEvent) => mIsStop = IsBeingStopped = true;

    /// <summary>Lets the current sounds play to their end and starts no new ones.</summary>
    public virtual void StopContainerLoop()
    {
        mIsStop = true;
        foreach (var child in Children)
            child.StopContainerLoop();
    }

    public virtual void PauseContainer(SubEventDataArg arg, int id)
    {
        IsPause = true;
        foreach (var child in Children)
            child.PauseContainer(arg, id);
    }

    public virtual void ResumeContainer(SubEventDataArg arg, int id)
    {
        IsPause = false;
        foreach (var child in Children)
            child.ResumeContainer(arg, id);
    }

    public virtual void OnUpdate() { }

    public void CurPlayOver()
    {
        if (IsOver)
            return;
        IsOver = true;
        System.OnPlayerOver(this);
        Parent?.OnChildrenPlayerOverCallBack(this);
    }

    protected virtual void OnChildrenPlayerOverCallBack(ContainerPlayerBase child) { }
}

/// <summary>Plays an audio clip or a silence.</summary>
public class SoundContainerPlayer : ContainerPlayerBase
{
    AudioObject? mAudioObject;

    public override double ContainerPlayerTimeLength => mAudioObject?.GetAudioPlayLengthRemain() ?? 0;

    public AudioObject? GetAudioObject() => mAudioObject;

    public override void PlayContainer()
    {
        if (mIsStop)
        {
            CurPlayOver();
            return;
        }
        if (mElement.referenceContainer is not VTSoundConfig container)
        {
            SoundLog.LogError("播放的Element为null", LogTag.SystemLog);
            CurPlayOver();
            return;
        }
        if (container is ICanGetClipInfo clip && RuntimeUtils.IsNullOrEmpty(clip.GetClipName()) && !CanPlayWithoutClip(container))
        {
            SoundLog.LogError($"要播放的容器 {ContainerName} 不存在音效资源", LogTag.SoundLog);
            CurPlayOver();
            return;
        }
        var place = GetEmitter(container);
        var sounds = VTSoundSystem.Instance;
        mAudioObject = sounds.SpawnAudioObject(place ?? sounds.Behaviour.Object, isOtherParent: place != null);
        mAudioObject.SetAudioObjectInfo(ChainArg, mElement, container, OnAudioPlayOver);
        mAudioObject.Play(mSubEventDataArg);
    }

    public override void StopContainer(SubEventDataArg arg, int id, SubSoundEvent? subSoundEvent)
    {
        base.StopContainer(arg, id, subSoundEvent);
        mAudioObject?.FadeStop(arg);
    }

    public override void StopContainerLoop()
    {
        base.StopContainerLoop();
        mAudioObject?.BreakLoop();
    }

    public override void PauseContainer(SubEventDataArg arg, int id)
    {
        base.PauseContainer(arg, id);
        mAudioObject?.Pause(arg, ContainerName, id);
    }

    public override void ResumeContainer(SubEventDataArg arg, int id)
    {
        base.ResumeContainer(arg, id);
        mAudioObject?.Resume(arg, ContainerName, id);
    }

    public override void OnUpdate() => mAudioObject?.OnUpdate();

    protected virtual bool CanPlayWithoutClip(VTSoundConfig container) => RuntimeUtils.HasEnglishVoice(ContainerName, container);

    protected virtual StageObject? GetEmitter(VTSoundConfig container) => container.IsSound3D && m_ParentTrans.Exists() ? m_ParentTrans : null;

    void OnAudioPlayOver(bool isFinished, bool isDestroyed)
    {
        mAudioObject = null;
        FinishSound = isFinished;
        CurPlayOver();
        // If the object at which the sound played was destroyed, stop the whole playback.
        if (isDestroyed && !RootPlayer.IsOver)
            RootPlayer.StopContainer(SubEventDataArg.Immediate, RootPlayer.ContainerCacheID, null);
    }
}

/// <summary>Plays background music, which is never positional.</summary>
public sealed class BGMPlayer : SoundContainerPlayer
{
    protected override bool CanPlayWithoutClip(VTSoundConfig container) => false;

    protected override StageObject? GetEmitter(VTSoundConfig container) => null;
}
