using System.Collections;
using System.Numerics;
using Casolet.Characters;
using Casolet.Community;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>The player's home: all rooms, as they were last saved.</summary>
public sealed partial class P001Main : NeedListenerScene
{
    const float TipDelay = .45f, NextRoomDelay = 3, RatingDelay = 1;

    /// <summary>Returns to this page from which on the player is asked for stars, once, and from which on the sign-in opens by itself.</summary>
    const int FirstRatingVisit = 7, FirstSignInVisit = 6;

    /// <summary>Return on which a hint floats beside the phone.</summary>
    const int PhoneVisit = 5;

    // What the first view shows of home, and how the camera rises with the distance: the visitors' lawn stays above the buttons.
    const float OneRoom = 1.1f, Several = 1.4f, RiseWithDistance = 5.16f, Lawn = -5.9f;

    /// <summary>Where the camera stands to show that a room has opened, the first room's first.</summary>
    public List<StageObject> mUpgradeRoomPosition = [];

    /// <summary>Who lives here, who comes by, and what the sky does.</summary>
    public HomeFamily family = null!;
    public HomeVisitors visitors = null!;
    public HomeSky sky = null!;

    bool mOnFinishedLoaded;
    bool isShowingRoom;
    bool asksForStars;

    List<string> OpenedRooms => this.GetModel<GameModel>().WillShowUnlockRoomKey ?? [];

    public static readonly PageDescription Description = new(PageNumber.P001Main)
    {
        Interface = "UI/MainUI",
        Tune = "BGM_P001Home",
        Tap = ThingTap.Switches,
        Movable = Movable.People,
        SavesRooms = true,
        HasStore = true,
    };

    public override PageDescription Page => Description;

    protected override void Enabled()
    {
        base.Enabled();
        // Friends have met the player in base clothes meanwhile.
        this.RegisterEvent<SkinMadeAnew>(static e =>
        {
            if (e is { Wearer: NpcSaveType.PlayerHead, IsKept: true })
                MoveToTownCommand.SendOutfit(showTips: false);
        }).EndWhenDisabled(this);
    }

    protected override IEnumerator SuperStart()
    {
        // What was changed and not saved is forgotten here.
        this.GetModel<DecorModel>().ReLoad();
        Decor.RefreshNowPage();
        yield return base.SuperStart();
        LookAtHome(LookAt);
        this.SendCommand(new CharacterUnlockedCommand(GameCharacterName.Follower));
        this.RegisterEvent<MainSceneUnlockRoomCheckEvent>(_ => CheckUnlockRoom()).EndWith(this);
        this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => CheckUnlockRoom()).EndWith(this);
        this.RegisterEvent<DailyTaskGoEvent>(e => this.SendCommand(new DailyGoMoveCommand(e.TaskType))).EndWith(this);
        this.RegisterEvent<CameraMoveEndEvent>(OnCameraMoveEndEvent).EndWith(this);
        this.RegisterEvent<CheckGuideEvent>(_ => CheckGuide()).EndWith(this);
        this.RegisterEvent<GuideDropEvent>(e => OnGuideDropped(e.Type)).EndWith(this);
        sky.Begin();
        visitors.Begin();
        mOnFinishedLoaded = true;
    }

    protected override void OnFinishLoading()
    {
        base.OnFinishLoading();
        family.Begin();
        this.SendEvent<MainUiIconRefreshVisibleEvent>();
        visitors.Come();
        this.SendCommand(new PreDownloadPostCommand());
        this.GetSystem<VoteSystem>().TellOfFirstTickets();
        this.SendEvent<UpdateMeshVerticesEvent>();
        Run(Welcome());
        // Last: whatever of the player can't be sent, home is there.
        this.SendCommand(new MoveToTownCommand());
    }

    IEnumerator Welcome()
    {
        // What guides point at makes itself known when it begins.
        yield return null;
        yield return null;
        if (CheckGuide())
            yield break;
        this.GetSystem<WeatherSystem>().RandomWeather();
        var (run, visits) = (this.GetSystem<GameSystem>(), this.GetModel<GameModel>().BackMainSceneCount);
        if (visits == PhoneVisit && !this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.ClickCommunity))
            this.SendEvent<ShowCommunityWeekGuideEvent>();
        var isShowing = CheckUnlockRoom();
        if (CommunityView.OpenAgain())
            yield break;
        // Rooms that have opened are shown first.
        asksForStars = visits >= FirstRatingVisit && run.HasShowFirstTimeRating && NetworkSettings.Instance.storeUrl.Length > 0;
        if (isShowing)
            yield break;
        if (asksForStars)
            AskForStars();
        else if (visits >= FirstSignInVisit && HasSignIn(run))
        {
            run.HasShowSignReward = true;
            PopupFactory.CreateAndPopup<PopupDailySignRewardController>();
        }
    }

    protected override void OnUpdate()
    {
        if (!mOnFinishedLoaded)
            return;
        base.OnUpdate();
        this.GetSystem<CharacterFsmSystem>().Update();
        visitors.OnUpdate();
    }

    // The middle of the house in the middle, two rooms side by side in full.
    void LookAtHome(Action<Vector3, float> look)
    {
        var open = mRoomPosition
            .Where((_, number) => this.GetModel<DecorModel>().GetRoomData(GameConst.DecorModelFileName[number]).HasUnlock)
            .Select(static room => room.LocalPosition.X).ToArray();
        if (open.Length == 0)
            return;
        var distance = open.Length == 1 ? OneRoom : Several;
        look(new((open.Min() + open.Max()) / 2, Lawn + RiseWithDistance * distance, 0), distance);
    }

    /// <summary>Shows the room that has opened first, if any has: the camera goes there, then it comes to life. Open windows come first.</summary>
    public bool CheckUnlockRoom()
    {
        if (!mOnFinishedLoaded || isShowingRoom || this.GetSystem<PopupSystem>().HasPopup<BasePopup>())
            return false;
        foreach (var key in OpenedRooms.ToArray())
        {
            if (PositionOf(key) is { } number)
            {
                isShowingRoom = true;
                this.SendCommand(new SetTriggerStateCommand(false));
                this.SendCommand(new CameraMoveCommand(mUpgradeRoomPosition[number].Position, isImmediately: false, CameraMoveType.UnlockRoomGuide));
                return true;
            }
            this.SendCommand(new WillShowUnlockRoomKeyRemoveCommand(key));
        }
        return false;
    }

    protected override void OnClickHomeBtnEvent()
    {
        base.OnClickHomeBtnEvent();
        VTNative.Instance.CallAction_Void(VTNativeAction.ACTION_VOID_CONFIRM_QUIT);
    }

    void OnCameraMoveEndEvent(CameraMoveEndEvent e)
    {
        if (e.MoveType != CameraMoveType.UnlockRoomGuide)
            return;
        if (OpenedRooms.FirstOrDefault() is { } key && PositionOf(key) is { } number)
            Open(key, mRoomPosition[number]);
        else
            EndShowing();
    }

    void Open(string key, StageObject place)
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_NewRoom");
        ParticleUtil.PlayParticle("Particles/NonUI/Main/Gfx_Main_RoomUnlock.blueprint", place.Parent!, false, place.Position);
        using (ArchiveManager.SaveAsOne())
        {
            this.SendCommand(new WillShowUnlockRoomKeyRemoveCommand(key));
            this.SendCommand(new Decor.UnlockRoomCommand(key));
        }
        Object.DelayAction(TipDelay, () => this.SendCommand(new CommonTipCommand("Common_Tips004", duration: 1.1f,
            startPosition: Common.WorldToUIWorldPosition(place.Position, mWorldCamera!, mUICamera!))));
        Object.DelayAction(NextRoomDelay, EndShowing);
    }

    void EndShowing()
    {
        isShowingRoom = false;
        this.SendCommand(new SetTriggerStateCommand(true));
        if (CheckUnlockRoom())
            return;
        LookAtHome(GlideTo);
        if (asksForStars)
            AskForStars();
    }

    void AskForStars()
    {
        asksForStars = false;
        Object.DelayAction(RatingDelay, () =>
        {
            // Whoever is on the way to another page is asked when they come back.
            if (!LoadingScene.IsLoading)
                this.SendCommand(new FirstTimeRatingCommand());
        });
    }

    bool HasSignIn(GameSystem run) => !run.HasGetTodaySignReward && !run.HasGetAllSignReward && !run.HasShowSignReward
        && this.GetModel<MainRunTimeModel>().DailySignConfigs.Count >= GameSystem.SignInDays;

    // The first room is open from the start.
    int? PositionOf(string roomKey) =>
        Array.IndexOf(GameConst.DecorModelFileName, roomKey) is var number && number > 0 && number < mRoomPosition.Count ? number : null;
}
