using System.Collections;
using Casolet.Assets;
using Casolet.Base;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.Light;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.App;

/// <summary>The one way from page to page: it covers the old one, waits for whatever the new one needs, and opens that.</summary>
public sealed class LoadingScene : AbstractDataStagehandBehaviourController
{
    const int LogoInstead = -1;

    /// <summary>Seconds that the first change is taken to last; later ones are like the one before.</summary>
    const float FirstChange = 1;

    /// <summary>Seconds for which the page stays covered at most when all but its pictures is there.</summary>
    const float LastPictures = 1;

    /// <summary>What the new page's pictures may take of a frame, while the hoop and the bar go on.</summary>
    static readonly TimeSpan uploads = TimeSpan.FromMilliseconds(25);

    // Which loading picture comes next.
    static readonly int[] loadingIcons = [2, 1, LogoInstead, 3, 0, 5, 6];

    static string _sNextScene = "";
    static string sLastSceneKey = "";
    static int mLoadingIconIndex;
    static PageNumber mLastPageNumber = PageNumber.None;
    static float lastChange = FirstChange;

    // What covers show until the change of pages ends, if one comes.
    static int? picture;

    public Image? mLoadingProgressFillUI;
    public Text? mLoadingText;
    public StageObject? mProgressBg;
    public StageObject? mLoadingLogo;
    public StageObject? mLoadingIcon;
    public StageObject? mParticleContent;

    readonly LoadingBar bar = new(lastChange);
    double mLaunchStartTime;
    int step, shown;

    public static bool IsLoading { get => Progress.IsLoading; set => Progress.IsLoading = value; }

    /// <summary>It lies over the new page for a moment after that has begun.</summary>
    public static bool IsInSight => Engine.Pages.GetAll<LoadingScene>().Count > 0;

    /// <summary>1 goes on, 0 waits for whoever has set it, -1 goes back to the page that was left.</summary>
    public static int LoadingSceneWaitFlag { get => Progress.LoadingSceneWaitFlag; set => Progress.LoadingSceneWaitFlag = value; }

    /// <summary>The same, and notes who did it: a page that never comes waits for somebody.</summary>
    public static void SetWaitFlag(string who, int flag)
    {
        LoadingSceneWaitFlag = flag;
        Log.Information($"{who} change LoadingSceneWaitFlag value{flag}");
    }

    /// <summary>What the people wear must be saved on the way.</summary>
    public static bool needSaveOnChangeScene { get; set; }

    static GameSystem Progress => Architecture.Current.GetSystem<GameSystem>();

    /// <summary>Whether the change has begun; while another one runs, it hasn't.</summary>
    public static bool GotoScene(string toSceneKey, string loadingSceneName = "loading", float loadingWait = 1,
        EnterSceneSource enterSceneSource = EnterSceneSource.None)
    {
        if (IsLoading)
            return false;
        mLastPageNumber = Progress.CurRunGameNumber;
        Progress.UpdateLastPageNumber();
        (_sNextScene, sLastSceneKey) = (toSceneKey, $"{mLastPageNumber}");
        // Until then it depends on the way.
        if (!IsFinishedHomeDecorFirstGuide())
            picture = NextPicture();
        Architecture.Current.SendEvent<CoverMaskShowEvent>();
        SoundManager.ExecuteEvent("SFX_Stop_All");
        Progress.EnterSceneSource = enterSceneSource;
        IsLoading = true;
        Motions.Kill("LightColorTransition");
        StepworkManager.Instance.DoAction(AddressableHelper.LoadSceneAsync("Loading", static code =>
        {
            if (code == EErrorCode.None)
                return;
            (IsLoading, picture) = (false, null);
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
        ShowPicture(mLoadingLogo, mLoadingIcon);
        RefreshLoadingProgressUI(0);
        this.SendCommand(new PopupStackClearCommand());
        this.RegisterEvent<PageStandsEvent>(e => bar.EndIn(e.ShownIn)).EndWith(this);
    }

    protected override IEnumerator? Start()
    {
        mLaunchStartTime = DateTime.NowTotalSeconds;
        CalculateAdPlayTime.Instance?.ResetTime();
        Object.KeepAcrossPages();
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.EnterExitLoading));
        step = 20;
        if (needSaveOnChangeScene)
        {
            Log.Information($"needSaveOnChangeScene :{needSaveOnChangeScene}");
            this.SendEvent<NpcSaveDny>();
        }
        Log.Information($"LoadingSceneWaitFlag value[0]:{LoadingSceneWaitFlag}");
        needSaveOnChangeScene = false;
        yield return WaitForOthers();
        Uploads.MostInAFrame = uploads;

        this.GetSystem<ParticlePoolSystem>().Clear();
        if (sLastSceneKey.Length > 0)
            yield return Engine.Pages.Unload(sLastSceneKey);
        yield return Engine.Assets.ReleaseUnused();
        step = 98;
        if (!ScrollListItemPools.IsWarmUpCalled
            && ResourceUtil.LoadAsset<ScrollListItemPools>("Common/ScrollListItemPools.asset")?.WarmUp() is { } work)
            yield return Engine.Timer.RunInSlices(work, .05);
        if (mLastPageNumber == PageNumber.P002DressUp)
            Progress.IsFirstLaunchDressUp = false;
        yield return Open();
        step = 99;
        yield return Wait.Until(static () => !IsLoading);
        LoadingTime.Report(LoadingTime.PageChange, mLaunchStartTime);
        (lastChange, picture) = (bar.Waited, null);
        // Whoever has just come in may still lack their pictures.
        var began = Clock.RealTime;
        do
            yield return null;
        while (!Uploads.AreDone && Clock.RealTime - began < LastPictures);
        Object.DestroyNow();
    }

    protected override void Destroyed() => Uploads.MostInAFrame = TimeSpan.MaxValue;

    protected override void Update()
    {
        bar.Advance(Clock.Delta, step / 100f);
        if ((int)(bar.Share * 100) is var now && now > shown)
            RefreshLoadingProgressUI(shown = now);
    }

    public void RefreshLoadingProgressUI(int progress)
    {
        if (mLoadingProgressFillUI.Exists())
            mLoadingProgressFillUI.FillAmount = progress / 100f;
        if (!mLoadingText.Exists())
            return;
        mLoadingText.Object.SetActive(true);
        mLoadingText.Value = $"{this.GetSystem<LocaleSystem>().GetLocaleContent("Loading_Content")}({progress}%)";
    }

    // The bar creeps, so that nobody thinks that all stands still.
    IEnumerator WaitForOthers()
    {
        var progress = 20f;
        while (true)
        {
            progress += .1f;
            if (progress <= 98)
                step = (int)progress;
            if (LoadingSceneWaitFlag == -1)
            {
                (_sNextScene, LoadingSceneWaitFlag) = ($"{Progress.CurRunGameNumber}", 1);
                Progress.TurnBack();
            }
            // Said once, not in each frame.
            if (LoadingSceneWaitFlag == 1)
            {
                Log.Information("LoadingSceneWaitFlag value[1]:1");
                yield break;
            }
            yield return null;
        }
    }

    // A page that can't be opened leads back to the one that was left.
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

    static int NextPicture()
    {
        if (IsFinishedHomeDecorFirstGuide())
        {
            var next = loadingIcons[mLoadingIconIndex];
            mLoadingIconIndex = (mLoadingIconIndex + 1) % loadingIcons.Length;
            return next;
        }
        return mLastPageNumber == PageNumber.P001Main && _sNextScene == nameof(PageNumber.P003Casolet) ? 0 : LogoInstead;
    }

    /// <summary>The logo, or a picture in a hoop: the same for all that cover the way.</summary>
    internal static void ShowPicture(StageObject? logo, StageObject? icon)
    {
        var number = picture ??= NextPicture();
        logo?.SetActive(number == LogoInstead);
        icon?.SetActive(number != LogoInstead);
        if (number != LogoInstead)
            icon.LoadDynamicTexture($"Atlas/Loading/Img_Loading_00{number}.dyn", $"Img_Loading_00{number}");
    }
}

/// <summary>Covers a page that isn't ready yet, like the loading page that comes after it.</summary>
public sealed class PageQuilt : Component
{
    public StageObject? logo, icon;

    protected override void Created() => LoadingScene.ShowPicture(logo, icon);
}

/// <summary>A spark wherever the waiting player taps.</summary>
public sealed class LoadingCameraController : BaseStagehandBehaviourController
{
    public Camera? mUICamera;
    public StageObject? mParticlesParent;

    protected override void Update()
    {
        if (Input.WentDown && mUICamera.Exists())
            this.SendCommand(new ScreenClickParticlePlayCommand(mUICamera, mParticlesParent));
    }
}
