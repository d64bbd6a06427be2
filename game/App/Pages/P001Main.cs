using Casolet.Characters;
using Casolet.Community;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>The main page: the player's home with all rooms, as they were last saved.</summary>
public sealed partial class P001Main : NeedListenerScene
{
    const float TipDelaySeconds = .45f, NextRoomDelaySeconds = 3, RatingDelaySeconds = 1;

    /// <summary>Number of visits to the main page until the game asks for a rating.</summary>
    const int HomeReturnsUntilRating = 7;

    /// <summary>Number of visits to the main page until the game opens the daily sign-in automatically.</summary>
    const int HomeReturnsUntilSignIn = 6;

    // The lawn stays at the same height on the screen, however far away the camera is.
    const float OneRoomCameraDistance = 1.1f, SeveralRoomsCameraDistance = 1.4f, CameraYPerDistance = 5.16f, LawnY = -5.9f;

    /// <summary>Camera positions from which newly unlocked rooms are shown, in the order of the rooms.</summary>
    public List<StageObject> mUpgradeRoomPosition = [];

    public HomeFamily family = null!;
    public HomeVisitors visitors = null!;
    public HomeSky sky = null!;

    bool mOnFinishedLoaded;
    bool isShowingUnlockedRoom;
    bool shouldAskForRating;

    List<string> NewlyUnlockedRooms => this.GetModel<GameModel>().WillShowUnlockRoomKey ?? [];

    public static readonly PageDescription Description = new(PageNumber.P001Main)
    {
        Interface = "UI/MainUI",
        MusicEvent = "BGM_P001Home",
        Tap = ItemTapAction.SwitchState,
        MovableItems = MovableItems.Characters,
        SavesRooms = true,
        HasStore = true,
        Capture = new(CameraCaptureSource.CasoletBackGround, "CaptureBackGroundRect", Screenshots.Home),
    };

    public override PageDescription Page => Description;

    protected override void Enabled()
    {
        base.Enabled();
        // When lost image files of the player's outfit have been recreated, upload them, so that other players see the outfit again.
        this.RegisterEvent<SkinRebakedEvent>(static e =>
        {
            if (e is { Character: NpcSaveType.PlayerHead, IsSaved: true })
                UploadMissingDataCommand.UploadOutfit();
        }).DisposeWhenDisabled(this);
    }

    protected override IEnumerator SuperStart()
    {
        // Discard unsaved changes.
        this.GetModel<DecorModel>().ReLoad();
        Decor.RefreshNowPage();
        yield return base.SuperStart();
        LookAtHome();
        this.SendCommand(new CharacterUnlockedCommand(GameCharacterName.Follower));
        this.RegisterEvent<MainSceneUnlockRoomCheckEvent>(_ => CheckUnlockRoom()).DisposeWith(this);
        this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => CheckUnlockRoom()).DisposeWith(this);
        this.RegisterEvent<GoToDailyTaskEvent>(e => this.SendCommand(new DailyGoMoveCommand(e.TaskType))).DisposeWith(this);
        this.RegisterEvent<CameraMoveEndEvent>(OnCameraMoveEndEvent).DisposeWith(this);
        this.RegisterEvent<CheckGuideEvent>(_ => CheckGuide()).DisposeWith(this);
        this.RegisterEvent<GuideAbortEvent>(e => OnGuideAborted(e.Type)).DisposeWith(this);
        sky.Begin();
        visitors.Begin();
        mOnFinishedLoaded = true;
    }

    protected override void OnFinishLoading()
    {
        // New players haven't furnished their home yet.
        var isHomeFurnished = this.GetModel<GameModel>().BackMainSceneCount > HomeReturnsBeforeButtons;
        // Take the pictures before the characters appear, because they aren't dressed at first.
        this.SendCommand(new TakeMissingPicturesCommand(isHomeFurnished));
        family.Begin();
        this.SendEvent<MainUiIconRefreshVisibleEvent>();
        visitors.CreateVisitorsAndBalloon();
        this.SendCommand(new PreDownloadPostCommand());
        this.GetSystem<VoteSystem>().ReportInitialTickets();
        this.SendEvent<UpdateMeshVerticesEvent>();
        Run(Welcome());
        // Do this last, so that the page works even if the upload fails.
        this.SendCommand(new UploadMissingDataCommand());
    }

    IEnumerator Welcome()
    {
        // Wait until the buttons have registered themselves as targets for the tutorials.
        yield return null;
        yield return null;
        if (CheckGuide())
            yield break;
        this.GetSystem<WeatherSystem>().RandomWeather();
        var (run, visits) = (this.GetSystem<GameSystem>(), this.GetModel<GameModel>().BackMainSceneCount);
        var isShowing = CheckUnlockRoom();
        var isPhoneOpen = CommunityView.TryReopen();
        // If a new room is being shown, the player is asked for a rating afterwards.
        shouldAskForRating = visits == HomeReturnsUntilRating && run.HasShowFirstTimeRating && NetworkSettings.Instance.storeUrl.Length > 0;
        if (isShowing)
            yield break;
        if (shouldAskForRating)
            AskForRating();
        else if (!isPhoneOpen && visits >= HomeReturnsUntilSignIn && HasSignInReward(run))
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

    // Centers the view on the unlocked rooms. If there are several, the camera is farther away.
    void LookAtHome()
    {
        var open = mRoomPosition
            .Where((_, number) => this.GetModel<DecorModel>().GetRoomData(GameConst.DecorModelFileName[number]).HasUnlock)
            .Select(static room => room.LocalPosition.X).ToArray();
        if (open.Length == 0)
            return;
        var distance = open.Length == 1 ? OneRoomCameraDistance : SeveralRoomsCameraDistance;
        LookAt(new((open.Min() + open.Max()) / 2, LawnY + CameraYPerDistance * distance, 0), distance);
    }

    /// <summary>Moves the camera to the next room that can be unlocked, and unlocks it. Returns false if there is none or a popup is open.</summary>
    public bool CheckUnlockRoom()
    {
        if (!mOnFinishedLoaded || isShowingUnlockedRoom || this.GetSystem<PopupSystem>().HasPopup<BasePopup>())
            return false;
        foreach (var key in NewlyUnlockedRooms.ToArray())
        {
            if (FindRoomIndex(key) is { } number)
            {
                isShowingUnlockedRoom = true;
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
        if (NewlyUnlockedRooms.FirstOrDefault() is { } key && FindRoomIndex(key) is { } number)
            Open(key, mRoomPosition[number]);
        else
            EndShowingRoom();
    }

    void Open(string key, StageObject place)
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_NewRoom");
        ParticleUtil.PlayParticle("Particles/NonUI/Main/Gfx_Main_RoomUnlock.blueprint", place.Parent!, false, place.Position);
        using (ArchiveManager.BeginCombinedSave())
        {
            this.SendCommand(new WillShowUnlockRoomKeyRemoveCommand(key));
            this.SendCommand(new Decor.UnlockRoomCommand(key));
        }
        Object.DelayAction(TipDelaySeconds, () => this.SendCommand(new CommonTipCommand("Common_Tips004", duration: 1.1f,
            startPosition: Common.WorldToUIWorldPosition(place.Position, mWorldCamera!, mUICamera!))));
        Object.DelayAction(NextRoomDelaySeconds, EndShowingRoom);
    }

    void EndShowingRoom()
    {
        isShowingUnlockedRoom = false;
        this.SendCommand(new SetTriggerStateCommand(true));
        if (!CheckUnlockRoom() && shouldAskForRating)
            AskForRating();
    }

    void AskForRating()
    {
        shouldAskForRating = false;
        Object.DelayAction(RatingDelaySeconds, () =>
        {
            // Don't ask the player to rate the game while another page is loading.
            if (!LoadingScene.IsLoading)
                this.SendCommand(new FirstTimeRatingCommand());
        });
    }

    static bool HasSignInReward(GameSystem run) => !run.HasGetTodaySignReward && !run.HasGetAllSignReward && !run.HasShowSignReward;

    // Returns the index of a room that can be locked. Null if the room doesn't exist or is the first one, which is always open.
    int? FindRoomIndex(string roomKey) =>
        Array.IndexOf(GameConst.DecorModelFileName, roomKey) is var number && number > 0 && number < mRoomPosition.Count ? number : null;
}
