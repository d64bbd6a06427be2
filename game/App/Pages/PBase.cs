using System.Collections;
using System.Globalization;
using System.Numerics;
using Casolet.Assets;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.Light;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>The page has begun and may be used.</summary>
public readonly record struct LoadingSceneFinishedEvent;

/// <summary>All of the page is there. It stays covered for so many seconds.</summary>
public readonly record struct PageStandsEvent(float ShownIn);

public readonly record struct CoverMaskShowEvent;

public readonly record struct CoverMaskCloseEvent;

/// <summary>What all pages have in common: how they begin and end, their music, the cover, the network, the back key.</summary>
public abstract class PBase : BaseController
{
    const float FinishDelay = .5f;
    const float GameTimeStep = 5;

    /// <summary>What the page's interface is put below.</summary>
    public StageObject? gameUINode;
    public StageObject? popupUINode;
    public StageObject? gameViewNode;
    public Canvas? mReferenceCanvas;
    public Camera? mWorldCamera;
    public Camera? mUICamera;

    StageObject? mNotNetwork;
    StageObject? mCoverMask;
    float mGameTime;
    bool hasEntered;
    bool isAskingToQuit;

    /// <summary>What the page is, said in one place.</summary>
    public abstract PageDescription Page { get; }

    public PageNumber GetPageNumber() => Page.Number;

    protected override void Enabled()
    {
        Stage.HoldsClosing = HoldsClosing;
        this.RegisterEvent<LoadingSceneFinishedEvent>(_ => OnFinishLoading()).EndWhenDisabled(this);
        this.RegisterEvent<EventSystemControlEvent>(static e => Pointer.IsOn = e.Enable).EndWhenDisabled(this);
        this.RegisterEvent<HomeBtnClickEvent>(_ => OnClickHomeBtnEvent()).EndWhenDisabled(this);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).EndWhenDisabled(this);
        this.RegisterEvent<CoverMaskShowEvent>(_ => ShowCover()).EndWhenDisabled(this);
        this.RegisterEvent<CoverMaskCloseEvent>(_ => CloseCover()).EndWhenDisabled(this);
        this.RegisterEvent<GuideStepUpdateEvent>(OnGuideStepUpdateEvent).EndWhenDisabled(this);
        this.RegisterEvent<GuideEndEvent>(OnGuideEndEvent).EndWhenDisabled(this);
        this.RegisterEvent<GuideClickEvent>(OnGuideClickEvent).EndWhenDisabled(this);
        this.RegisterEvent<ResumeSceneMusicEvent>(_ => PlayBackgroundMusic()).EndWhenDisabled(this);
        this.RegisterEvent<NothingIsSavedEvent>(_ => TellWhyNothingIsSaved()).EndWhenDisabled(this);
        this.RegisterEvent<IOEvents.DiskFull>(static _ => HotUpdateUtil.ShowHotUpdateError((int)EErrorCode.DiskFull, false, null))
            .EndWhenDisabled(this);
    }

    protected override void Disabled()
    {
        if (Stage.HoldsClosing == HoldsClosing)
            Stage.HoldsClosing = null;
    }

    protected override IEnumerator? Start()
    {
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        if (BeginsCovered)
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
        Pointer.IsOn = true;
        if (Page.Interface is { } template)
            ResourceUtil.InstantiateDump($"Blueprints/{template}.blueprint", gameUINode);
        yield return SuperStart();
        this.SendEvent(new PageStandsEvent(FinishDelay));
        yield return Wait.Seconds(FinishDelay);
        // Nobody is seen in what they don't wear.
        yield return Wait.Until(static () => LostSkins.AreMade);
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
        if (mGameTime < GameTimeStep)
            return;
        this.SendCommand(new GameTimeAddCommand(mGameTime));
        mGameTime = 0;
    }

    protected override void LateUpdate()
    {
        if ((Input.GetKeyDown(Key.Escape) || Input.GetKeyUp(Key.Menu))
            && !LoadingScene.IsLoading && !LoadingScene.IsInSight && !Overlay.IsCovering && !LetGo())
            this.SendCommand(new PopupBackKeyCommand());
    }

    /// <summary>The back key first lets go of what the player holds. True if there was something.</summary>
    protected virtual bool LetGo() => false;

    // Closing the window ends the page without destroying it.
    protected override void ApplicationQuit() => ReportLeaving();

    protected override void Destroyed()
    {
        if (!Stage.IsQuitting)
            ReportLeaving();
        this.SendCommand(new SceneUnLoadedCommand(GetPageNumber()));
        SuperDestroy();
    }

    void ReportLeaving()
    {
        var times = this.GetSystem<BvSystem>();
        times.EndMiniGame($"{GetPageNumber()}");
        // Who closes the window on the way has seen nothing of the page.
        if (!hasEntered)
            return;
        var seconds = times.GetPlayMiniGameTime($"{GetPageNumber()}");
        this.Report(new LeaveBvEvent { EnterPageNumber = GetPageNumber(), Time = seconds.ToString("0.00", CultureInfo.InvariantCulture) });
    }

    /// <summary>Whether the quilt lies over the page until it may be used.</summary>
    protected virtual bool BeginsCovered => true;

    /// <summary>The page's own start.</summary>
    protected virtual IEnumerator SuperStart()
    {
        this.GetSystem<DecorSystem>().ClearLastSceneData();
        yield break;
    }

    protected virtual void OnFinishLoading() { }

    /// <summary>The page's own end.</summary>
    protected virtual void SuperDestroy() => Motions.KillAll();

    protected virtual void OnRewardedVideoClose(string source, bool isFullyPlayed) { }

    /// <summary>The key of the question for whoever leaves now; null when nothing would be lost. Home button and window ask the same.</summary>
    protected virtual string? Unsaved => null;

    protected virtual void OnClickHomeBtnEvent() => this.LogInformation(nameof(OnClickHomeBtnEvent));

    protected virtual void OnGuideClickEvent(GuideClickEvent e) { }

    protected virtual void OnGuideEndEvent(GuideEndEvent e) { }

    protected virtual void OnGuideStepUpdateEvent(GuideStepUpdateEvent e) { }

    /// <summary>Lets a guide's light fall on something, and lie on it wherever that goes. Gone things can't be pointed at.</summary>
    /// <param name="target">On the interface, or in the world.</param>
    protected void PointAt(GuideType guide, StageObject? target, float size, MaskType hole = MaskType.Circle) => PointAt(guide, size, () =>
        !target.Exists() || !target.IsActiveInTree ? null : target.GetAbove<Canvas>() != null ? target.Position : OnInterface(target.Position), hole);

    protected void PointAt(GuideType guide, float size, Func<Vector3?> place, MaskType hole = MaskType.Circle) =>
        this.SendCommand(new GuideUpdateMaskTargetCommand(guide, hole, place, size));

    /// <summary>Where the interface lies over that place in the world.</summary>
    protected Vector3 OnInterface(Vector3 place) => Common.WorldToUIWorldPosition(place, mWorldCamera!, mUICamera!);

    protected virtual void PlayBackgroundMusic()
    {
        if (Page.Tune is { } tune)
            SoundManager.ExecuteEvent(tune);
    }

    // The question comes in the program's own box: nothing of the page lies over that, nor an advert.
    bool HoldsClosing()
    {
        if (isAskingToQuit)
            return true;
        if (!LoadingScene.IsLoading)
            this.GetSystem<PopupSystem>().Top?.Conclude();
        // On the way to another page all has been answered, but it may not have been written yet.
        if (LoadingScene.IsLoading || Unsaved is not { } question)
            return DressUpSkinSaveController.LeaveWhenSaved(Stage.Quit);
        isAskingToQuit = true;
        var texts = this.GetSystem<LocaleSystem>();
        VTNative.Instance.ShowMessageBoxYesNo(texts.GetLocaleContent("Common_Tips_Title"), texts.GetLocaleContent(question), 0, (_, answer) =>
        {
            isAskingToQuit = false;
            if (answer == VTNativeAction.ACTION_RESULT_YES && !DressUpSkinSaveController.LeaveWhenSaved(Stage.Quit))
                Stage.Quit();
        });
        return true;
    }

    void TellWhyNothingIsSaved()
    {
        // A full disk tells of itself.
        if (this.GetSystem<IOSystem>().IsDiskEnough())
            HotUpdateUtil.Show("Trouble_Folder", "Trouble_Confirm", null);
    }

    void Finish()
    {
        var run = this.GetSystem<GameSystem>();
        hasEntered = true;
        this.Report(new EnterBvEvent { EnterPageNumber = GetPageNumber(), ExitPageNumber = run.LastGameNumber });
        PlayBackgroundMusic();
        this.GetSystem<AdsSystem>().ShowBanner(AdsPosition.Top);
        this.SendEvent<LoadingSceneFinishedEvent>();
        LoadingScene.IsLoading = false;
        Object.DelayAction(FinishDelay, () =>
        {
            if (string.IsNullOrEmpty(run.CashTipStr))
                return;
            this.SendCommand(new CommonTipCommand(run.CashTipStr));
            run.CashTipStr = null;
        });
        // Without one of its own, the cover is that of whoever is in a hurry to leave.
        if (BeginsCovered)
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

    void ShowCover()
    {
        CloseCover();
        mCoverMask = Cover("Blueprints/Popup/CoverMask.blueprint");
    }

    void CloseCover()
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

/// <summary>Lies on the sheet that is shown without a network: the back key then does nothing.</summary>
public sealed class NotNetworkController : BaseStagehandBehaviourController
{
    protected override void Created() => this.GetSystem<PopupSystem>().IsNotNetWork = true;

    protected override void Destroyed() => this.GetSystem<PopupSystem>().IsNotNetWork = false;
}
