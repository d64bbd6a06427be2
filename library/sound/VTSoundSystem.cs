using Casolet.Assets;
using Casolet.Base;

namespace Casolet.Sound;

/// <summary>Updates the sound library once per frame and provides the audio objects that play sounds.</summary>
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

    /// <summary>Real time since the start of the game, in seconds. Only changes once per frame.</summary>
    public static double Now { get; private set; }

    public VTLanguage VoiceLanguage { get; set; }

    /// <summary>Component on the parent object of non-positional sounds. The object survives page changes and is recreated if destroyed.</summary>
    public VTSoundSystemScript Behaviour
    {
        get
        {
            if (!_vtSoundSystemScript.Exists())
                SetBehaviour(CreateBehaviour());
            return _vtSoundSystemScript!;
        }
    }

    /// <summary>Sets the component that updates all sounds every frame.</summary>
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

    /// <param name="isOtherParent">True to play the sound at the parent's position until the parent is destroyed. False for no position.</param>
    public AudioObject SpawnAudioObject(StageObject? parent, bool isOtherParent)
    {
        if (!parent.Exists())
            throw new NullReferenceException("Parent is null ");
        var voice = _objectPoolModel.Spawn();
        voice.SetParent(parent, isOtherParent);
        return voice;
    }

    public void UnSpawnAudioObject(AudioObject voice) => _objectPoolModel.UnSpawn(voice);

    /// <summary>Updates all sounds once per frame. Sounds that start in the same update begin on exactly the same audio sample.</summary>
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
        if (_vtSoundSystemScript.Exists())
            _vtSoundSystemScript.Object.Destroy();
        _instance = null;
    }

    // The pooled audio objects were destroyed together with their parent object, so empty the pool.
    void OnDestroy() => _objectPoolModel.Clear();

    static VTSoundSystemScript CreateBehaviour()
    {
        var owner = new StageObject("VT_Audio_2D");
        owner.KeepAcrossPages();
        return owner.Add<VTSoundSystemScript>();
    }

    static void OnLaunchSuccess(LaunchEvents.SucceedEvent e) => SoundManager.ResetVtSoundResources();

    // Loads sound effects in advance, one per frame, so that the game doesn't stutter when they start.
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

/// <summary>Component that updates the sound library once per frame.</summary>
public sealed class VTSoundSystemScript : UpdatableComponent
{
    public Action? OnUpdate { get; set; }
    public Action? SelfDestroy { get; set; }

    protected override void Update() => OnUpdate?.Invoke();

    protected override void Destroyed() => SelfDestroy?.Invoke();
}
