using Casolet.Decor;
using Casolet.Progression;
using Casolet.State;
using Casolet.Store;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The buttons of the main page. They slide off the screen while a popup is open, or when the player hides them.</summary>
public sealed class MainUIController : AbstractDataStagehandBehaviourController
{
    const float SlideDistance = 400;

    /// <summary>Speed at which the column of buttons below the player's name folds up, in UI units per second.</summary>
    const float ButtonColumnFoldSpeed = 2000;

    public StageObject? SettingBtn;

    /// <summary>Button that hides all buttons.</summary>
    public StageObject? MoveOutBtn;

    /// <summary>Button that shows all buttons again. Only visible while they are hidden.</summary>
    public StageObject? MoveInBtn;
    public StageObject? SocialBtn;
    public StageObject? VotingBtn;
    public StageObject? DailyTaskBtn;

    /// <summary>Opens the diamond store.</summary>
    public StageObject? StoreBtn;

    /// <summary>Opens the store for packs of furniture and clothes.</summary>
    public StageObject? PackStoreBtn;
    public StageObject? DecorBtn;

    /// <summary>Opens the developer panel. Only visible if the panel is enabled in the settings file.</summary>
    public StageObject? ChestBtn;
    public StageObject? DressUpBtn;
    public StageObject? TownMapBtn;

    /// <summary>Hint next to the phone button, shown until the player opens the in-game phone.</summary>
    public StageObject? SocialBtnWeekGuide;
    public StageObject? SignBtn;
    public StageObject? mNameBg;
    public StageObject? mAvatarBg;

    /// <summary>Folds or unfolds the column of buttons below the player's name.</summary>
    public StageObject? mMoveInOutBtn;
    public StageObject? unfoldArrow;

    /// <summary>Position at which the tutorial highlights the decorating button.</summary>
    public StageObject? mDecorBtnGuidePos;

    /// <summary>Parent objects of the buttons that the player can fold up. Not the buttons themselves, because some must stay hidden.</summary>
    public List<StageObject> mLeftTopMoveButtons = [];

    // Parent objects of the buttons at each edge of the screen.
    public List<StageObject> mTopMoveObjects = [];
    public List<StageObject> mBottomMoveObjects = [];
    public List<StageObject> mLeftMoveObjects = [];
    public List<StageObject> mRightMoveObjects = [];

    /// <summary>Blocks all input while buttons are moving.</summary>
    public StageObject? coverMask;

    readonly BindableProperty<UIState> mShowPopupUIState = new();

    // While a tutorial hides buttons, their saved visibility must not be overwritten.
    bool hasGuideHiddenButtons;

    (List<StageObject> Group, Vector3 Way)[] Groups =>
    [
        (mTopMoveObjects, new(0, SlideDistance, 0)), (mBottomMoveObjects, new(0, -SlideDistance, 0)),
        (mLeftMoveObjects, new(-SlideDistance, 0, 0)), (mRightMoveObjects, new(SlideDistance, 0, 0)),
    ];

    (string Name, StageObject? Target)[] GuideTargets =>
    [
        ("DecorBtn", DecorBtn), ("DecorBtnGuidePos", mDecorBtnGuidePos), ("DressUpBtn", DressUpBtn),
        ("SocialBtn", SocialBtn), ("VotingBtn", VotingBtn), ("DailyTaskBtn", DailyTaskBtn),
    ];

    GameSystem State => this.GetSystem<GameSystem>();

    protected override void Start()
    {
        foreach (var (name, target) in GuideTargets)
            if (target.Exists())
                this.GetSystem<GuideSystem>().RegisterGuideTarget(name, target);
        mLeftTopMoveButtons.ForEach(static place => place.SaveCurrentLocalPosition());
        SocialBtnWeekGuide?.SetActive(false);
        foreach (var (group, way) in Groups)
            foreach (var thing in group)
            {
                thing.SaveCurrentLocalPosition();
                thing.SaveCurrentLocalPositionExtension(thing.LocalPosition + way);
            }
        BindButtons();
        State.MainUIState.RegisterAndCallNow(state => Slide(state, showsExpandButton: true)).DisposeWith(this);
        mShowPopupUIState.Register(state => Slide(state, showsExpandButton: false)).DisposeWith(this);
        this.RegisterEvent<UIMoveOutPopupShowEvent>(_ => SlideForPopup(UIState.MoveOut)).DisposeWith(this);
        this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => SlideForPopup(UIState.MoveIn)).DisposeWith(this);
        this.RegisterEvent<MainUIVisibleEvent>(SetVisible).DisposeWith(this);
        this.RegisterEvent<MainUiIconRefreshVisibleEvent>(_ => RefreshIcons()).DisposeWith(this);
        this.RegisterEvent<ShowCommunityWeekGuideEvent>(_ => ShowHint()).DisposeWith(this);
        State.MainLeftTopUIState.RegisterAndCallNow(Fold).DisposeWith(this);
        RefreshIcons();
    }

    protected override void Destroyed()
    {
        foreach (var (name, _) in GuideTargets)
            this.GetSystem<GuideSystem>().UnRegisterGuideTarget(name);
    }

    void BindButtons()
    {
        Bind(SettingBtn, MainButton.Settings, static () => PopupFactory.CreateAndPopup<PopupSetting>(), "", vibrates: true);
        Bind(MoveOutBtn, MainButton.HideOrShowButtons, () => State.MainUIState.Value = UIState.MoveOut, vibrates: true);
        Bind(MoveInBtn, MainButton.HideOrShowButtons, () =>
        {
            MoveInBtn?.SetActive(false);
            State.MainUIState.Value = UIState.MoveIn;
        }, vibrates: true);
        Bind(StoreBtn, MainButton.DiamondStore, () =>
        {
            this.GetSystem<IapStoreSystem>().EnterSource = 4;
            PopupFactory.CreateAndPopup<PopupIapStore>();
        }, "");
        Bind(PackStoreBtn, MainButton.StyleStore, () => this.SendCommand(new ClickMainSceneIconCommand()), "");
        Bind(DressUpBtn, MainButton.DressUp, static () => LoadingScene.GotoScene(nameof(PageNumber.P002DressUp)));
        Bind(DecorBtn, MainButton.Decorate, () =>
        {
            LoadingScene.GotoScene(nameof(PageNumber.P003Casolet));
            this.GetSystem<DecorSystem>().BvSource = 1;
        });
        Bind(SocialBtn, MainButton.Phone, () =>
        {
            DismissHint();
            this.SendCommand(new InterstitialPlayCommand(InterstitialSource.MainSceneClickPhone));
            CommunityView.Open(source: 1);
        }, "SFX_Common_UI_PhoneOn");
        Bind(DailyTaskBtn, MainButton.DailyTasks, static () => PopupFactory.CreateAndPopup<PopUpDailyTaskMainUIController>(), "");
        Bind(TownMapBtn, MainButton.TownMap, () =>
        {
            this.Report(new TownMapBvEvent(Behavior: TownMapAction.Open, EnterSource: 1));
            this.SendCommand(new EnterTownMapCommand());
        });
        Bind(VotingBtn, MainButton.Contests, () => this.SendCommand(new GoToContestsCommand(enterSource: 1)));
        Bind(mNameBg, MainButton.PlayerName, static () => PopupFactory.CreateAndPopup<PopupModifyPlayerName>(), "", vibrates: true);
        Bind(mAvatarBg, MainButton.Avatar, static () =>
            LoadingScene.GotoScene(nameof(PageNumber.P002DressUp), enterSceneSource: EnterSceneSource.MainHead));
        Bind(mMoveInOutBtn, MainButton.HideOrShowTopLeft, () =>
            State.MainLeftTopUIState.Value = State.MainLeftTopUIState == UIState.MoveIn ? UIState.MoveOut : UIState.MoveIn);
        ChestBtn?.OnUpOnceClick(static (_, _) => PopupFactory.CreateAndPopup<CheatUIController>(), buttonSound: "");
        ChestBtn?.SetActive(DeveloperPanel.IsOn);
    }

    void ShowHint()
    {
        SocialBtnWeekGuide?.SetActive(true);
        this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.ClickCommunity));
    }

    // Removes the hint next to the phone button for good. Called when the player opens the in-game phone.
    void DismissHint()
    {
        if (SocialBtnWeekGuide is not { IsActive: true } hint)
            return;
        this.SendCommand(new GuideFinishedCommand(GuideType.ClickCommunity));
        hint.SetActive(false);
        this.SendCommand(new SendGuideBVCommand(GuideAction.End, GuideType.ClickCommunity));
    }

    void Bind(StageObject? button, MainButton id, Action action, string sound = "SFX_Common_UI_Button", bool vibrates = false) =>
        button?.OnUpOnceClick((_, _) =>
        {
            this.Report(new MainButtonBvEvent(ButtonId: id));
            if (vibrates)
                this.SendCommand(new VibrateCommand());
            action();
        }, buttonSound: sound);

    // Hides the main page's buttons while a popup is open.
    void SlideForPopup(UIState state)
    {
        if (State.MainUIState == UIState.MoveOut)
            MoveInBtn?.SetActive(state == UIState.MoveIn);
        else
            mShowPopupUIState.Value = state;
    }

    void Slide(UIState state, bool showsExpandButton)
    {
        var isOut = state == UIState.MoveOut;
        if (!isOut)
            MoveInBtn?.SetActive(false);
        foreach (var thing in Groups.SelectMany(static group => group.Group))
        {
            thing.SetActive(true);
            var to = isOut ? thing.GetSavedLocalPositionExtension() : thing.GetSavedLocalPosition();
            Move(thing, to, CommonButtonAnimController.SlideSeconds, isOut ? Ease.InBack : Ease.OutBack, () =>
            {
                if (isOut)
                    thing.SetActive(false);
                if (isOut && showsExpandButton)
                    MoveInBtn?.SetActive(true);
            });
        }
    }

    void Fold(UIState state)
    {
        if (!mMoveInOutBtn.Exists())
            return;
        var isOut = state == UIState.MoveOut;
        unfoldArrow?.SetActive(isOut);
        foreach (var place in mLeftTopMoveButtons)
        {
            var (toggle, rest) = (mMoveInOutBtn.LocalPosition, place.GetSavedLocalPosition());
            place.SetActive(true);
            var way = Vector3.Distance(toggle, isOut ? place.LocalPosition : rest);
            Move(place, isOut ? toggle : rest, way / ButtonColumnFoldSpeed, Ease.OutQuad, () => place.SetActive(!isOut));
        }
    }

    /// <summary>Moves an object. Blocks all input until the first of the moving objects has arrived.</summary>
    void Move(StageObject thing, Vector3 to, double seconds, Ease ease, Action arrived)
    {
        coverMask?.SetActive(true);
        CommonButtonAnimController.Slide(thing, to, seconds, ease).OnComplete(() =>
        {
            coverMask?.SetActive(false);
            arrived();
        });
    }

    void RefreshIcons()
    {
        var progress = this.GetModel<GameModel>();
        var visits = progress.BackMainSceneCount;
        var knowsAll = visits > 4 || this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.LikesVote);
        DailyTaskBtn?.SetActive(visits > 2);
        VotingBtn?.SetActive(visits > 3);
        foreach (var button in (StageObject?[])[SocialBtn, StoreBtn, PackStoreBtn, TownMapBtn])
            button?.SetActive(knowsAll);
        SignBtn?.SetActive(knowsAll && !State.HasGetAllSignReward);
    }

    /// <summary>Depending on the event, hides all buttons, shows only those that a tutorial needs, or restores their previous visibility.</summary>
    void SetVisible(MainUIVisibleEvent e)
    {
        var showsAll = e.Visible && e.StageObjects is not { Count: > 0 };
        foreach (var button in Groups.SelectMany(static group => group.Group).SelectMany(static group => group.Children))
        {
            if (showsAll)
            {
                button.SetActive(button.GetSavedVisibleExtension());
                continue;
            }
            if (!hasGuideHiddenButtons)
                button.SaveCurrentVisibleExtension();
            button.SetActive(e.Visible && e.StageObjects!.Contains(button));
        }
        hasGuideHiddenButtons = !showsAll;
    }
}
