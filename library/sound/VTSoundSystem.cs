using Casolet.Assets;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>Runs the sound library once a frame, and hands out its voices.</summary>
public sealed class VTSoundSystem : AbstractSystem
{
    static VTSoundSystem? _instance;

    readonly Action update;
    AudioObjectPoolModel _objectPoolModel = null!;
    SubEventSystem _subEventSystem = null!;
    PlayContainerSystem _playContainerSystem = null!;
    GameSyncsSystem _gameSyncsSystem = null!;
    VTSoundSystemScript? _vtSoundSystemScript;
    TreeAsset? warming;
    int warmed;

    public VTSoundSystem() => update = UpdateAll;

    public static VTSoundSystem Instance => _instance ?? VTSoundArchitecture.Interface.GetSystem<VTSoundSystem>();

    /// <summary>Seconds by the clock on the wall. It stands still during an update, so that what belongs together stays together.</summary>
    public static double Now { get; private set; }

    public VTLanguage VoiceLanguage { get; set; }

    /// <summary>The object below which all sounds without a place hang. It outlives pages, and is made again when it is gone.</summary>
    public VTSoundSystemScript Behaviour
    {
        get
        {
            if (!_vtSoundSystemScript.Exists())
                SetBehaviour(CreateBehaviour());
            return _vtSoundSystemScript!;
        }
    }

    /// <summary>From now on this one gives the library its part of every frame, in place of the last.</summary>
    public void SetBehaviour(VTSoundSystemScript? script)
    {
        if (script == null)
            return;
        if (_vtSoundSystemScript != null)
            (_vtSoundSystemScript.OnUpdate, _vtSoundSystemScript.SelfDestroy) = (null, null);
        _vtSoundSystemScript = script;
        script.OnUpdate = OnUpdate;
        script.SelfDestroy = OnDestroy;
    }

    /// <param name="isOtherParent">The voice ends with that object.</param>
    public AudioObject SpawnAudioObject(StageObject? parent, bool isOtherParent)
    {
        if (!parent.Exists())
            throw new NullReferenceException("Parent is null ");
        var voice = _objectPoolModel.Spawn();
        voice.SetParent(parent, isOtherParent);
        return voice;
    }

    public void UnSpawnAudioObject(AudioObject voice) => _objectPoolModel.UnSpawn(voice);

    /// <summary>All that begins in here begins with the same sample.</summary>
    public void OnUpdate()
    {
        Now += Clock.RealDelta;
        Mixer.Together(update);
    }

    protected override void OnInit()
    {
        _instance = this;
        VoiceLanguage = RuntimeUtils.GetNowLanguage();
        _objectPoolModel = this.GetModel<AudioObjectPoolModel>();
        _subEventSystem = this.GetSystem<SubEventSystem>();
        _playContainerSystem = this.GetSystem<PlayContainerSystem>();
        _gameSyncsSystem = this.GetSystem<GameSyncsSystem>();
        SetBehaviour(CreateBehaviour());
        this.RegisterEvent<LaunchEvents.SucceedEvent>(OnLaunchSuccess);
    }

    protected override void OnReset()
    {
        this.UnRegisterEvent<LaunchEvents.SucceedEvent>(OnLaunchSuccess);
        if (_vtSoundSystemScript.Exists())
            _vtSoundSystemScript.Object.Destroy();
        _instance = null;
    }

    // The voices below it are gone as well.
    void OnDestroy() => _objectPoolModel.Clear();

    static VTSoundSystemScript CreateBehaviour()
    {
        var owner = new StageObject("VT_Audio_2D");
        owner.KeepAcrossPages();
        return owner.Add<VTSoundSystemScript>();
    }

    static void OnLaunchSuccess(LaunchEvents.SucceedEvent e) => SoundManager.ResetVtSoundResources();

    // One container a frame, with its recording if it is short: so the first press stops nothing.
    void WarmUp()
    {
        if (VTSoundResources.Known is not { mTreeAsset: { } tree })
            return;
        if (tree != warming)
            (warming, warmed) = (tree, 0);
        if (warmed < tree.treeElements.Count && tree.treeElements[warmed++].referenceContainer
            is SoundSfxContainer { mContainerType: ContainerType.SoundSFX, mLoopModeBox.mIsLoop: false } leaf)
            leaf.GetClip();
    }

    void UpdateAll()
    {
        WarmUp();
        _subEventSystem.OnUpdate();
        _playContainerSystem.OnUpdate();
        _gameSyncsSystem.OnUpdate();
    }
}

/// <summary>Gives the sound library its part of every frame.</summary>
public sealed class VTSoundSystemScript : Stagehand
{
    public Action? OnUpdate { get; set; }
    public Action? SelfDestroy { get; set; }

    protected override void Update() => OnUpdate?.Invoke();

    protected override void Destroyed() => SelfDestroy?.Invoke();
}
