using Casolet.Assets;
using Casolet.Base;
using Casolet.Platform;
using Casolet.Sound;

namespace Casolet.Launcher;

/// <summary>Controls the launch of the program: shows the progress, and starts the game when everything is loaded.</summary>
public sealed class HybridLauncherController : UpdatableComponent, IModelAndSystemUser
{
    const string ApplicationBlueprintPath = "Blueprints/_VTLibraryKiln_";
    const int UserTypeNativeActionCode = 231;

    public StageObject? mLaunchBlueprintParent;

    LaunchBlueprintController? mLaunchBlueprintController;
    LaunchSystem mLaunchSystem = null!;

    /// <summary>Value of <see cref="Clock.RealTime"/> when the launch began.</summary>
    public static double LaunchStartTime { get; private set; }

    /// <summary>Whether analytics has been started.</summary>
    public static bool IsLaunchBV { get; set; }

    public static string UserType { get; private set; } = "";

    /// <summary>An error message. If set, the program only shows this message instead of starting the game.</summary>
    public static string? FatalError { get; set; }

    protected override void Created()
    {
        Log.IsOn = false;
        CalculateAdPlayTime.Instance?.SubscribeAllNativeEvent();
        if (Pages.GetAll<VTApplicationBase>().Count == 0)
            Resources.Load<Blueprint>(ApplicationBlueprintPath)?.Instantiate();
        mLaunchSystem = CasoletAOT.Interface.GetSystem<LaunchSystem>();
        this.RegisterEvent<LaunchEvents.ProgressEvent>(OnProgress).DisposeWith(this);
        this.RegisterEvent<LaunchEvents.FailedEvent>(OnFailed).DisposeWith(this);
        this.RegisterEvent<LaunchEvents.SucceedEvent>(OnLaunchStepSucceeded).DisposeWith(this);
        AddressableHelper.requireSpace = static bytes => DiskUtility.IsDiskEnough(bytes);
    }

    protected override void Start()
    {
        if (FatalError != null)
        {
            ShowLaunchScreen();
            HotUpdateUtil.Show(FatalError, Stage.Quit);
            return;
        }
        IsLaunchBV = true;
        UserType = VTNative.Instance.CallAction_Retstr(UserTypeNativeActionCode);
        var analytics = this.GetSystem<BrimvaleSystem>();
        analytics.Run();
        this.SendCommand(new CheckMainlandIP4GooglePlayCommand(false));
        CalculateAdPlayTime.Instance?.ResetTime();
        LaunchStartTime = Clock.RealTime;
        AddressableHelper.track = (action, parameters) => analytics.Track(new LaunchClBrimvaleEvent(action, parameters));
        mLaunchSystem.Launch(hotUpdate: true, autoStart: true, forceUpdateCheck: false);
    }

    void OnProgress(LaunchEvents.ProgressEvent e)
    {
        if (e.step == LaunchEvents.Step.Start && mLaunchBlueprintController.Exists())
            mLaunchBlueprintController.ProgressTo(e.progress);
    }

    void OnFailed(LaunchEvents.FailedEvent e)
    {
        if (!mLaunchBlueprintController.Exists())
            ShowLaunchScreen();
        HotUpdateUtil.ShowHotUpdateError((int)e.errorCode, e.retryable, e.retryAction);
    }

    void OnLaunchStepSucceeded(LaunchEvents.SucceedEvent e)
    {
        if (e.step == LaunchEvents.Step.Awake)
        {
            ShowLaunchScreen();
            if (KeyValueSettings.WasFileDamaged)
                VTNative.Instance.ShowMessageBox(FatalErrorMessages.Title, FatalErrorMessages.Settings);
        }
        else if (e.step == LaunchEvents.Step.Start)
            StartGame();
    }

    // Creates the launch screen. Its lower part stays hidden until the texts are loaded.
    void ShowLaunchScreen()
    {
        mLaunchSystem.UsePackagedManifest();
        if (LaunchResourceUtil.LoadAsset<FontChain>(TextFont.GetFontPathByLanguage("")) is { } font)
            FontChain.Default = font;
        mLaunchBlueprintController = LaunchResourceUtil.InstantiateDump("AOT/LaunchBlueprint.blueprint", mLaunchBlueprintParent)
            ?.Get<LaunchBlueprintController>();
        SoundManager.ResetVtSoundResources();
        this.GetSystem<LaunchLocaleSystem>().LoadLocaleConfig();
        mLaunchBlueprintController?.mLoadingBottom?.SetActive(true);
    }

    static void StartGame()
    {
        if (AddressableHelper.LoadAssetAtPath<Blueprint>("Launch/GameLauncher.blueprint") is { } game)
            game.Instantiate();
        else
            HotUpdateUtil.ShowHotUpdateError((int)EErrorCode.FileLost, false, null);
    }
}
