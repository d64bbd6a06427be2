using System.Globalization;
using Casolet.Assets;
using Casolet.Decor;
using Casolet.Launcher;
using Casolet.Light;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>Raised when a page is ready to be used.</summary>
public readonly record struct LoadingSceneFinishedEvent;

/// <summary>Raised when a page is complete, but still hidden by the loading screen.</summary>
public readonly record struct PageBuiltEvent;

public readonly record struct CoverMaskShowEvent;

public readonly record struct CoverMaskCloseEvent;

/// <summary>
/// Base class for all pages. Manages the start and the end of a page, its music, its loading screen, lost network connections and the back key.
/// </summary>
public abstract class PBase : BaseController
{
    const float PageShowDelaySeconds = .5f;

    /// <summary>Minimum number of frames until a page is shown, so that its layout and its first animations are complete.</summary>
    const int MinFramesUntilShown = 5;

    const float GameTimeSaveIntervalSeconds = 5;

    /// <summary>Parent of the page's UI.</summary>
    public StageObject? gameUINode;
    public StageObject? popupUINode;
    public StageObject? gameViewNode;
    public Canvas? mReferenceCanvas;
    public Camera? mWorldCamera;
    public Camera? mUICamera;

    StageObject? mNotNetwork;
    StageObject? mCoverMask;
    float mGameTime;
    bool hasPageBeenShown;
    bool isAskingToQuit;

    /// <summary>The properties of the page, such as its UI, its music and what a tap does.</summary>
    public abstract PageDescription Page { get; }

    public PageNumber GetPageNumber() => Page.Number;

    protected override void Enabled()
    {
        Stage.ShouldDelayClosing = ShouldDelayClosing;
        this.RegisterEvent<LoadingSceneFinishedEvent>(_ => OnFinishLoading()).DisposeWhenDisabled(this);
        this.RegisterEvent<EventSystemControlEvent>(static e => Pointer.IsOn = e.Enable).DisposeWhenDisabled(this);
        this.RegisterEvent<HomeBtnClickEvent>(_ => OnClickHomeBtnEvent()).DisposeWhenDisabled(this);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).DisposeWhenDisabled(this);
        this.RegisterEvent<CoverMaskShowEvent>(_ => ShowLoadingScreen()).DisposeWhenDisabled(this);
        this.RegisterEvent<CoverMaskCloseEvent>(_ => HideLoadingScreen()).DisposeWhenDisabled(this);
        this.RegisterEvent<GuideStepUpdateEvent>(OnGuideStepUpdateEvent).DisposeWhenDisabled(this);
        this.RegisterEvent<GuideEndEvent>(OnGuideEndEvent).DisposeWhenDisabled(this);
        this.RegisterEvent<GuideClickEvent>(OnGuideClickEvent).DisposeWhenDisabled(this);
        this.RegisterEvent<ResumeSceneMusicEvent>(_ => PlayBackgroundMusic()).DisposeWhenDisabled(this);
        this.RegisterEvent<SavingKeepsFailingEvent>(_ => ShowSaveError()).DisposeWhenDisabled(this);
        this.RegisterEvent<IOEvents.DiskFull>(static _ => HotUpdateUtil.ShowHotUpdateError((int)EErrorCode.DiskFull, false, null))
            .DisposeWhenDisabled(this);
    }

    protected override void Disabled()
    {
        if (Stage.ShouldDelayClosing == ShouldDelayClosing)
            Stage.ShouldDelayClosing = null;
    }

    protected override void Start() => Run(BuildPage());

    IEnumerator BuildPage()
    {
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        if (HasLoadingScreen)
            this.SendEvent<CoverMaskShowEvent>();
        yield return Wait.Until(static () => Casolet.isReady);
        if (!HybridLauncherController.IsLaunchBV)
        {
            HybridLauncherController.IsLaunchBV = true;
            this.GetSystem<BrimvaleSystem>().Run();
            this.SendCommand(new CheckMainlandIP4GooglePlayCommand(false));
        }
        this.GetSystem<BvSystem>().ClearMiniGameTime();
        this.GetSystem<BvSystem>().StartMiniGame($"{GetPageNumber()}");
        this.GetSystem<AdsSystem>().SetAsFamilyProject();
        this.SendCommand(new SceneLoadedCommand(Page));
        // The player may have left the last page while input was disabled, for example during a photo.
        Pointer.IsOn = Collider2dClickTrigger.mCollider2dEnable = true;
        if (Page.Interface is { } template)
            ResourceUtil.InstantiateDump($"Blueprints/{template}.blueprint", gameUINode);
        yield return SuperStart();
        this.SendEvent<PageBuiltEvent>();
        // Measure real time. The first frames are slow, because they upload large textures, and Wait.Seconds counts at most .1 seconds per frame.
        var seconds = 0f;
        for (var frame = 0; seconds < PageShowDelaySeconds || frame < MinFramesUntilShown; frame++)
        {
            yield return null;
            seconds += Clock.RealDelta;
        }
        // Wait until missing skins are generated, so that no character appears in the wrong outfit.
        yield return Wait.Until(static () => MissingSkinRestorer.IsFinished);
        Finish();
    }

    protected override void OnUpdate()
    {
        this.GetSystem<InputMultiTouchSystem>().Update();
        if (GetPageNumber() != PageNumber.P000Welcome)
            this.GetSystem<WeatherSystem>().UpdateWeatherTime();
        if (!VTNative.Instance.IsNetworkAvailable())
        {
            if (mNotNetwork.Exists() || !mNetworkUI.Exists())
                return;
            mNotNetwork = Cover("Blueprints/Common/NotNetwork.blueprint");
        }
        else if (mNotNetwork.Exists())
        {
            mNotNetwork.Destroy();
            mNotNetwork = null;
        }
        if (Window.IsMinimised)
            return;
        mGameTime += Clock.Delta;
        if (mGameTime < GameTimeSaveIntervalSeconds)
            return;
        this.SendCommand(new GameTimeAddCommand(mGameTime));
        mGameTime = 0;
    }

    protected override void LateUpdate()
    {
        if ((Input.WasKeyPressed(Key.Escape) || Input.WasKeyReleased(Key.Menu))
            && !LoadingScene.IsLoading && !LoadingScene.IsVisible && !Overlay.IsVisible)
            this.SendCommand(new PopupBackKeyCommand());
    }

    // Closing the window doesn't destroy the page, so report here that the player leaves it.
    protected override void OnApplicationQuit() => ReportPageExitAnalytics();

    protected override void Destroyed()
    {
        if (!Stage.IsQuitting)
            ReportPageExitAnalytics();
        this.SendCommand(new SceneUnLoadedCommand(GetPageNumber()));
        SuperDestroy();
    }

    void ReportPageExitAnalytics()
    {
        var times = this.GetSystem<BvSystem>();
        times.EndMiniGame($"{GetPageNumber()}");
        // If the window was closed while the page was loading, the player has never seen the page. Don't report it.
        if (!hasPageBeenShown)
            return;
        var seconds = times.GetPlayMiniGameTime($"{GetPageNumber()}");
        this.Report(new LeaveBvEvent(EnterPageNumber: GetPageNumber(), Time: seconds.ToString("0.00", CultureInfo.InvariantCulture)));
    }

    /// <summary>Whether a loading screen hides the page until it is ready.</summary>
    protected virtual bool HasLoadingScreen => true;

    /// <summary>Builds the page while the loading screen still hides it. Derived classes add their own initialization.</summary>
    protected virtual IEnumerator SuperStart()
    {
        this.GetSystem<DecorSystem>().ClearLastSceneData();
        yield break;
    }

    protected virtual void OnFinishLoading() { }

    protected virtual void SuperDestroy() => Motions.KillAll();

    protected virtual void OnRewardedVideoClose(string source, bool isFullyPlayed) { }

    /// <summary>Text key of the question to ask before the player leaves the page or closes the window. Null if nothing would be lost.</summary>
    protected virtual string? Unsaved => null;

    /// <summary>Saves unsaved changes when the system ends the game, because the player can't answer a question then.</summary>
    protected virtual void SaveBeforeShutdown() { }

    protected virtual void OnClickHomeBtnEvent() => this.LogInformation(nameof(OnClickHomeBtnEvent));

    protected virtual void OnGuideClickEvent(GuideClickEvent e) { }

    protected virtual void OnGuideEndEvent(GuideEndEvent e) { }

    protected virtual void OnGuideStepUpdateEvent(GuideStepUpdateEvent e) { }

    /// <summary>Highlights an object in a tutorial and follows it when it moves. The tutorial is aborted if the object is missing.</summary>
    /// <param name="target">An object in the UI or in a room.</param>
    protected void PointAt(GuideType guide, StageObject? target, float size) => PointAt(guide, size, () =>
        !target.Exists() || !target.IsActiveInTree ? null
        : target.GetInParents<Canvas>() != null ? target.Position
        : WorldToUIPosition(target.Position));

    protected void PointAt(GuideType guide, float size, Func<Vector3?> place) =>
        this.SendCommand(new GuideUpdateMaskTargetCommand(guide, MaskType.Circle, place, size));

    /// <summary>Converts a position in a room to the position in the UI that is at the same place on the screen.</summary>
    protected Vector3 WorldToUIPosition(Vector3 worldPosition) => Common.WorldToUIWorldPosition(worldPosition, mWorldCamera!, mUICamera!);

    protected virtual void PlayBackgroundMusic()
    {
        if (Page.MusicEvent is { } tune)
            SoundManager.ExecuteEvent(tune);
    }

    // Called when the player closes the window, or the system ends the game. Returns true to keep the window open.
    bool ShouldDelayClosing()
    {
        if (isAskingToQuit && !Stage.IsShuttingDown)
            return true;
        // During a page change, the player has already answered the question about unsaved changes.
        if (!LoadingScene.IsLoading)
        {
            this.GetSystem<PopupSystem>().Top?.FinishBeforeQuit();
            if (Unsaved is { } question)
            {
                if (!Stage.IsShuttingDown)
                {
                    AskToQuit(question);
                    return true;
                }
                SaveBeforeShutdown();
            }
        }
        return DressUpSkinSaveController.DelayLeavingIfSaving(Stage.Quit);
    }

    // The question appears in a message box of the launcher, because popups and ads can't cover it.
    void AskToQuit(string question)
    {
        isAskingToQuit = true;
        var texts = this.GetSystem<LocaleSystem>();
        VTNative.Instance.ShowMessageBoxYesNo(texts.GetLocaleContent("Common_Tips_Title"), texts.GetLocaleContent(question), 0, (_, answer) =>
        {
            isAskingToQuit = false;
            if (answer == VTNativeAction.ACTION_RESULT_YES && !DressUpSkinSaveController.DelayLeavingIfSaving(Stage.Quit))
                Stage.Quit();
        });
    }

    void ShowSaveError()
    {
        // If the disk is full, IOEvents.DiskFull already notifies the player.
        if (this.GetSystem<IOSystem>().IsDiskEnough())
            HotUpdateUtil.Show(FatalErrorMessages.Folder, null);
    }

    void Finish()
    {
        var run = this.GetSystem<GameSystem>();
        hasPageBeenShown = true;
        this.Report(new EnterBvEvent(EnterPageNumber: GetPageNumber(), ExitPageNumber: run.LastGameNumber));
        PlayBackgroundMusic();
        this.GetSystem<AdsSystem>().ShowBanner(AdsPosition.Top);
        this.SendEvent<LoadingSceneFinishedEvent>();
        LoadingScene.IsLoading = false;
        Object.DelayAction(PageShowDelaySeconds, () =>
        {
            if (string.IsNullOrEmpty(run.CashTipStr))
                return;
            this.SendCommand(new CommonTipCommand(run.CashTipStr));
            run.CashTipStr = null;
        });
        // Remove the loading screen only if this page has shown it.
        if (HasLoadingScreen)
            this.SendEvent<CoverMaskCloseEvent>();
    }

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        this.LogInformation($"[OnRewardedVideoCloseEvent]{e.Source},{e.IsFullyPlayed}");
        if (e.FailReason == AdsFailReason.NotReady)
            this.SendCommand(new RewardedVideoNotReadyCommand());
        if (!e.IsFullyPlayed)
            return;
        this.GetSystem<AdsSystem>().ResetInterstitialCooldown();
        this.SendCommand(new RewardAdCountTodayAddCommand(e.Source));
        OnRewardedVideoClose(e.Source, true);
    }

    void ShowLoadingScreen()
    {
        HideLoadingScreen();
        mCoverMask = Cover("Blueprints/Popup/CoverMask.blueprint");
    }

    void HideLoadingScreen()
    {
        if (mCoverMask.Exists())
            mCoverMask.Destroy();
        mCoverMask = null;
    }

    StageObject? Cover(string template)
    {
        var cover = ResourceUtil.InstantiateDump(template, mNetworkUI);
        if (cover == null)
            return null;
        cover.LocalPosition = Vector3.Zero;
        cover.SizeDelta = Vector2.Zero;
        return cover;
    }
}

/// <summary>Disables the back key while the "no network" message is shown.</summary>
public sealed class NotNetworkController : BaseStagehandBehaviourController
{
    protected override void Created() => this.GetSystem<PopupSystem>().IsNotNetWork = true;

    protected override void Destroyed() => this.GetSystem<PopupSystem>().IsNotNetWork = false;
}
