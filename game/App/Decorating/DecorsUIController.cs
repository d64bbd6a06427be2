using Casolet.Community;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>
/// The buttons of the decorating page. Buttons must be in containers, not directly below this object: all its children are shown again after a
/// photo, which would reveal hidden buttons.
/// </summary>
public class DecorsUIController : CommonButtonAnimController
{
    const float GuideHandDelaySeconds = 10;
    const float GuideHandVisibleSeconds = 3;
    const int MinContestItems = 5;

    public StageObject? homeBtn;
    public DynamicTextureHolder? deleteAllItemBtn;
    public DynamicTextureHolder? undoBtn;
    public StageObject? photoBtn;
    /// <summary>Hand that points at the save button if a new player does nothing for a while.</summary>
    public StageObject? finger;
    /// <summary>Background of the contest's name.</summary>
    public Image? titleBg;
    public Text? titleText;
    public StageObject? saveBtn;
    public StageObject? pushBtn;
    public StageObject? joinBtn;
    public StageObject? joinGaryBtn;

    EnterSceneSource _enterSceneSource;
    float _positionY = 400;
    float _notClickTimer;
    float _showTimer = float.PositiveInfinity;
    bool _hasFishedGuidThree;
    bool _hasFishedGuidOne;
    bool mIsFinishDecorGuideOne = true;
    int _nowItemCount;

    /// <summary>Whether this is the developers' page for random rooms. Its buttons are always visible instead of sliding onto the screen.</summary>
    protected bool IsRandomUI { get; init; }

    protected bool CanUndo { get; private set; }

    DecorSystem Rooms => this.GetSystem<DecorSystem>();

    protected override void OnStart()
    {
        Rooms.NeedPopSureUI = false;
        _enterSceneSource = this.GetSystem<GameSystem>().EnterSceneSource;
        var guides = this.GetSystem<GuideSystem>();
        _hasFishedGuidThree = guides.IsGuideFinished(GuideType.CasoletGuideThree);
        _hasFishedGuidOne = mIsFinishDecorGuideOne = guides.IsGuideFinished(GuideType.CasoletGuideOne);
        // During the first tutorial, which only starts from the main page, the player leaves the page with the save button instead.
        homeBtn?.SetActive(mIsFinishDecorGuideOne || _enterSceneSource != EnterSceneSource.None);
        if (Engine.Pages.Find("CaptureBackGroundRect") is { } area)
            _positionY = area.LocalPosition.Y;
        ShowContestTitle();
        InitBtn();
        saveBtn?.OnUpOnceClick((_, _) => Save());
        homeBtn?.OnUpOnceClick((_, _) => GoHome());
        deleteAllItemBtn?.Object.OnUpOnceClick((_, _) => DeleteAll());
        undoBtn?.Object.OnUpOnceClick((_, _) => Undo());
        photoBtn?.OnUpOnceClick((_, _) => TakePhoto());
        this.SendCommand(new SendDecorsBvCommand(DecorAction.OpenPage));
        if (!IsRandomUI)
            MoveOffscreen();
        RegisterPopupEvents();
        RefreshFunctionBtn();
        RefreshButtonIcons();
    }

    protected override void Enabled()
    {
        this.RegisterEvent<BeginPhotoEvent>(_ => Object.SetChildrenActive(false)).DisposeWhenDisabled(this);
        this.RegisterEvent<EndPhotoEvent>(_ => Object.SetChildrenActive(true)).DisposeWhenDisabled(this);
        this.RegisterEvent<ItemChangeEvent>(_ => RefreshItemCount()).DisposeWhenDisabled(this);
        this.RegisterEvent<ItemUndoChangeEvent>(_ => RefreshUndoButton()).DisposeWhenDisabled(this);
        this.RegisterEvent<HasClickEvent>(_ => _notClickTimer = 0).DisposeWhenDisabled(this);
        this.RegisterEvent<GuideEndEvent>(e => _hasFishedGuidOne |= e.Type == GuideType.CasoletGuideOne).DisposeWhenDisabled(this);
        this.RegisterEvent<FinishLoadingEvent>(_ =>
        {
            if (!IsRandomUI)
                mShowPopupUIState.Value = UIState.MoveIn;
        }).DisposeWhenDisabled(this);
    }

    protected override void Update()
    {
        if (_hasFishedGuidThree || !_hasFishedGuidOne || !finger.Exists())
            return;
        _notClickTimer += Clock.Delta;
        if (_notClickTimer >= GuideHandDelaySeconds)
        {
            finger.SetActive(true);
            this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.CasoletGuideThree));
            (_notClickTimer, _showTimer) = (float.NegativeInfinity, GuideHandVisibleSeconds);
        }
        _showTimer -= Clock.Delta;
        if (_showTimer > 0)
            return;
        finger.SetActive(false);
        (_notClickTimer, _showTimer) = (0, float.PositiveInfinity);
    }

    protected virtual void InitBtn()
    {
        pushBtn?.OnUpOnceClick((_, _) =>
        {
            if (this.GetModel<CommunityModel>().IsPostFull)
                this.SendCommand(new CommonTipCommand("Common_Tips003"));
            else
                CaptureBackground();
        });
        joinBtn?.OnUpOnceClick((_, _) => CaptureBackground());
        joinGaryBtn?.OnUpOnceClick((_, _) => this.SendCommand(new CommonTipCommand("LikesVote_Tips008")));
    }

    /// <summary>Shows the button that finishes decorating: save, post, or join the contest.</summary>
    protected virtual void RefreshFunctionBtn()
    {
        var (isPost, isContest) = (_enterSceneSource == EnterSceneSource.Community, _enterSceneSource == EnterSceneSource.Vote);
        saveBtn?.SetActive(!isPost && !isContest);
        pushBtn?.SetActive(isPost);
        joinBtn?.SetActive(isContest && _nowItemCount >= MinContestItems);
        joinGaryBtn?.SetActive(isContest && _nowItemCount < MinContestItems);
    }

    void RefreshItemCount()
    {
        _nowItemCount = Rooms.GetSelectRoomAllItem().Count;
        RefreshButtonIcons();
        RefreshFunctionBtn();
    }

    void RefreshUndoButton()
    {
        CanUndo = Rooms.HasDecorUndoData();
        RefreshButtonIcons();
    }

    void RefreshButtonIcons()
    {
        deleteAllItemBtn?.spriteName = _nowItemCount > 0 ? "Btn_Common_Delete" : "Btn_Common_Delete_s";
        undoBtn?.spriteName = CanUndo ? "Btn_Common_Revo" : "Btn_Common_Revo_s";
    }

    void Save()
    {
        this.SendCommand(new ClearSelectItemCommand(true));
        this.SendCommand(new DecorsSaveClothDataCommand(mIsFinishDecorGuideOne));
    }

    void GoHome()
    {
        this.SendCommand(new SendDecorsBvCommand(DecorAction.PressHomeButton));
        this.SendEvent<HomeBtnClickEvent>();
    }

    void DeleteAll()
    {
        if (_nowItemCount == 0)
            return;
        this.SendCommand(new SendDecorsBvCommand(DecorAction.DeleteAll));
        this.SendCommand(new DeleteAllPutItemCommon());
    }

    void Undo()
    {
        this.SendCommand(new SendDecorsBvCommand(DecorAction.Undo));
        if (CanUndo)
            this.SendCommand(new UndoDecorOpDataCommand());
    }

    void TakePhoto()
    {
        this.SendCommand(new CancelSelectItemCommand());
        this.SendCommand(new VibrateCommand());
        this.SendCommand(new SendDecorsBvCommand(DecorAction.TakePhoto));
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.AfterClickTakePhotoPopup));
        OpenPhotoPopup(() =>
        {
            if (Engine.Pages.Find("CaptureRect") is { } area)
                this.SendCommand(new CameraCaptureCommand(CameraCaptureSource.Casolet, area, false));
            this.SendCommand(new DailyTaskCommand(TaskType.Picture));
        });
    }

    void CaptureBackground()
    {
        this.SendCommand(new ClearSelectItemCommand(true));
        OpenPhotoPopup(() => this.SendCommand(new CameraBackgroundCaptureCommand(CameraCaptureSource.CasoletBackGround)));
    }

    void OpenPhotoPopup(Action shutter) => PopupFactory.CreateAndPopup<PopupTakePhoto>().SetCaptureData(shutter, true, _positionY);

    void ShowContestTitle()
    {
        titleBg?.Object.SetActive(false);
        if (titleBg.Exists() && _enterSceneSource == EnterSceneSource.Vote)
            ContestRibbon.Show(titleBg, titleText, this.GetSystem<VoteSystem>().JoinContestId);
    }
}
