using Casolet.Assets;
using Casolet.Base;
using Casolet.Characters;
using Casolet.Decor;
using Casolet.Launcher;
using Casolet.Light;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>The loading page, shown during each page change. Covers the old page, waits for work such as saving, and opens the new page.</summary>
public sealed class LoadingScene : AbstractDataStagehandBehaviourController
{
    /// <summary>Maximum time to wait for a new page's textures, in seconds.</summary>
    const float MaxTextureWaitSeconds = 1;

    /// <summary>Maximum time per frame for uploading textures to the GPU. A higher value would make the loading page stutter.</summary>
    internal static readonly TimeSpan MaxUploadTimePerFrame = TimeSpan.FromMilliseconds(50);

    static string _sNextScene = "";
    static string sLastSceneKey = "";
    static PageNumber mLastPageNumber = PageNumber.None;

    public Image? mLoadingProgressFillUI;
    public Text? mLoadingText;
    public StageObject? mProgressBg;
    public StageObject? mLoadingLogo;
    public StageObject? mLoadingIcon;
    public StageObject? mParticleContent;

    double mLaunchStartTime;

    public static bool IsLoading { get => Progress.IsLoading; set => Progress.IsLoading = value; }

    /// <summary>Whether the loading page is visible. It still covers a new page for a moment after the page has started.</summary>
    public static bool IsVisible => Engine.Pages.GetAll<LoadingScene>().Count > 0;

    public static PageChangeState LoadingSceneWaitFlag { get => Progress.LoadingSceneWaitFlag; set => Progress.LoadingSceneWaitFlag = value; }

    /// <summary>Whether the outfits from the dress-up page must be saved during the next page change.</summary>
    public static bool needSaveOnChangeScene { get; set; }

    static GameSystem Progress => Architecture.Current.GetSystem<GameSystem>();

    /// <summary>
    /// Sets <see cref="LoadingSceneWaitFlag"/> and logs the name of the caller. This helps to find out why a page change never ends.
    /// </summary>
    public static void SetPageChangeWaitFlag(string caller, PageChangeState flag)
    {
        LoadingSceneWaitFlag = flag;
        Log.Information($"{caller} change LoadingSceneWaitFlag value{(int)flag}");
    }

    /// <summary>Starts a change to another page. Returns false if another page change is already in progress.</summary>
    public static bool GotoScene(string toSceneKey, string loadingSceneName = "loading", float loadingWait = 1,
        EnterSceneSource enterSceneSource = EnterSceneSource.None)
    {
        if (IsLoading)
            return false;
        mLastPageNumber = Progress.CurRunGameNumber;
        Progress.UpdateLastPageNumber();
        (_sNextScene, sLastSceneKey) = (toSceneKey, $"{mLastPageNumber}");
        LoadingImage.ChooseByPages(mLastPageNumber, toSceneKey);
        Architecture.Current.SendEvent<CoverMaskShowEvent>();
        SoundManager.ExecuteEvent("SFX_Stop_All");
        Progress.EnterSceneSource = enterSceneSource;
        IsLoading = true;
        Motions.Kill("LightColorTransition");
        StepworkManager.Instance.DoAction(AddressableHelper.LoadSceneAsync("Loading", static code =>
        {
            if (code == EErrorCode.None)
                return;
            IsLoading = false;
            LoadingImage.Reset();
            Architecture.Current.SendEvent<CoverMaskCloseEvent>();
        }, alone: false));
        return true;
    }

    protected override void Created()
    {
        if (mLastPageNumber == PageNumber.P001Main)
            this.SendCommand(new MainSceneBackCountAddCommand());
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        if (mParticleContent.Exists())
            ParticleUtil.PlayParticle("Particles/UI/Gfx_Loading_Bg.blueprint", mParticleContent);
        LoadingImage.Show(mLoadingLogo, mLoadingIcon);
        RefreshLoadingProgressUI(0);
        this.SendCommand(new PopupStackClearCommand());
        // Upload the textures of the page as soon as all of them are known.
        this.RegisterEvent<PageBuiltEvent>(static _ => Uploads.MaxTimePerFrame = MaxUploadTimePerFrame).DisposeWith(this);
    }

    protected override void Start() => Run(ChangePage());

    IEnumerator ChangePage()
    {
        mLaunchStartTime = Clock.RealTime;
        CalculateAdPlayTime.Instance?.ResetTime();
        SoundManager.ExecuteEvent("BGM_P001Home");
        Object.KeepAcrossPages();
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.EnterExitLoading));
        RefreshLoadingProgressUI(20);
        if (needSaveOnChangeScene)
        {
            Log.Information($"needSaveOnChangeScene :{needSaveOnChangeScene}");
            this.SendEvent<NpcSaveDny>();
        }
        Log.Information($"LoadingSceneWaitFlag value[0]:{(int)LoadingSceneWaitFlag}");
        needSaveOnChangeScene = false;
        yield return WaitUntilPageCanChange();

        this.GetSystem<ParticlePoolSystem>().Clear();
        if (Progress.Page.SavesRooms)
            yield return this.GetSystem<RoomPreloadSystem>().KeepHome();
        if (sLastSceneKey.Length > 0)
            yield return Engine.Pages.Unload(sLastSceneKey);
        // Remove the last references to the closed page. Otherwise, its objects and images would stay in memory until the next page change.
        this.GetSystem<DecorSystem>().ClearLastSceneData();
        this.GetSystem<MainRandomEventSystem>().ResetData();
        yield return Engine.Assets.ReleaseUnused();
        RefreshLoadingProgressUI(98);
        if (!ScrollListItemPools.IsWarmUpCalled
            && ResourceUtil.LoadAsset<ScrollListItemPools>("Common/ScrollListItemPools.asset")?.WarmUp() is { } work)
            yield return Engine.Timer.RunInSlices(work, .05);
        if (mLastPageNumber == PageNumber.P002DressUp)
            Progress.IsFirstLaunchDressUp = false;
        yield return Open();
        RefreshLoadingProgressUI(99);
        yield return Wait.Until(static () => !IsLoading);
        LoadingTime.Report(LoadingTime.PageChangeLoadingType, mLaunchStartTime);
        LoadingImage.Reset();
        // Keep covering the new page until all its textures are uploaded, or until the time limit is reached.
        var began = Clock.RealTime;
        do
            yield return null;
        while (!Uploads.AreDone && Clock.RealTime - began < MaxTextureWaitSeconds);
        Pointer.IgnoreUntilNextFrame();
        // Stay until the end of this frame, so that the new page ignores an Escape key that was pressed in it.
        Object.Destroy();
    }

    protected override void Destroyed() => Uploads.MaxTimePerFrame = TimeSpan.MaxValue;

    public void RefreshLoadingProgressUI(int progress)
    {
        mLoadingProgressFillUI?.FillAmount = progress / 100f;
        if (!mLoadingText.Exists())
            return;
        mLoadingText.Object.SetActive(true);
        mLoadingText.Value = $"{this.GetSystem<LocaleSystem>().GetLocaleContent("Loading_Content")}({progress}%)";
    }

    // Waits until LoadingSceneWaitFlag allows the page change to continue. The progress bar keeps moving slowly during the wait.
    IEnumerator WaitUntilPageCanChange()
    {
        var progress = 20f;
        while (true)
        {
            progress = Math.Min(progress + .1f, 98);
            RefreshLoadingProgressUI((int)progress);
            if (LoadingSceneWaitFlag == PageChangeState.Failed)
            {
                (_sNextScene, LoadingSceneWaitFlag) = ($"{Progress.CurRunGameNumber}", PageChangeState.Ready);
                Progress.RestoreEnterSceneSource();
            }
            if (LoadingSceneWaitFlag == PageChangeState.Ready)
            {
                Log.Information("LoadingSceneWaitFlag value[1]:1");
                yield break;
            }
            yield return null;
        }
    }

    // Opens the new page. If that fails, reopens the previous one.
    static IEnumerator Open()
    {
        var code = EErrorCode.None;
        yield return AddressableHelper.LoadSceneAsync(_sNextScene, ended => code = ended);
        if (code != EErrorCode.None && _sNextScene != sLastSceneKey)
            yield return AddressableHelper.LoadSceneAsync(sLastSceneKey, ended => code = ended);
        if (code != EErrorCode.None)
            HotUpdateUtil.ShowHotUpdateError((int)code, false, null);
    }

    public static bool IsFinishedHomeDecorFirstGuide() => Architecture.Current.GetSystem<GuideSystem>().IsGuideFinished(GuideType.CasoletGuideOne);
}

/// <summary>Plays a particle effect where the player taps the loading page.</summary>
public sealed class LoadingCameraController : BaseStagehandBehaviourController
{
    public Camera? mUICamera;
    public StageObject? mParticlesParent;

    protected override void Update()
    {
        if (Input.WasPressedThisFrame && mUICamera.Exists())
            this.SendCommand(new ScreenClickParticlePlayCommand(mUICamera, mParticlesParent));
    }
}
