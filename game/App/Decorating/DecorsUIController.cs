using Casolet.Community;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>
/// The buttons of the decorating page. All direct children of this object must be containers of buttons, because they are hidden and shown as a
/// whole when the player takes a photo.
/// </summary>
public class DecorsUIController : CommonButtonAnimController
{
    const float IdleTime = 10;
    const float FingerTime = 3;
    const int LeastContestItems = 5;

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

    /// <summary>Whether this is the developers' page for random rooms. Its buttons don't slide.</summary>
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
        RefreshHomeBtn();
        if (Engine.Pages.Find("CaptureBackGroundRect") is { } area)
            _positionY = area.LocalPosition.Y;
        ShowContest();
        InitBtn();
        saveBtn?.OnUpOnceClick((_, _) => Save());
        homeBtn?.OnUpOnceClick((_, _) => GoHome());
        deleteAllItemBtn?.Object.OnUpOnceClick((_, _) => DeleteAll());
        undoBtn?.Object.OnUpOnceClick((_, _) => Undo());
        photoBtn?.OnUpOnceClick((_, _) => TakePhoto());
        this.SendCommand(new SendDecorsBvCommand(1));
        if (!IsRandomUI)
            WaitOutside();
        FollowPopups();
        RefreshFunctionBtn();
        RefreshLooks();
    }

    protected override void Enabled()
    {
        this.RegisterEvent<BeginPhotoEvent>(_ => ShowAll(false)).EndWhenDisabled(this);
        this.RegisterEvent<EndPhotoEvent>(_ => ShowAll(true)).EndWhenDisabled(this);
        this.RegisterEvent<ItemChangeEvent>(_ => CountItems()).EndWhenDisabled(this);
        this.RegisterEvent<ItemUndoChangeEvent>(_ => RefreshUndo()).EndWhenDisabled(this);
        this.RegisterEvent<HasClickEvent>(_ => _notClickTimer = 0).EndWhenDisabled(this);
        this.RegisterEvent<GuideEndEvent>(e => _hasFishedGuidOne |= e.Type == GuideType.CasoletGuideOne).EndWhenDisabled(this);
        this.RegisterEvent<GuideDropEvent>(_ => RefreshHomeBtn()).EndWhenDisabled(this);
        this.RegisterEvent<FinishLoadingEvent>(_ =>
        {
            RefreshHomeBtn();
            if (!IsRandomUI)
                mShowPopupUIState.Value = UIState.MoveIn;
        }).EndWhenDisabled(this);
    }

    protected override void Update()
    {
        if (_hasFishedGuidThree || !_hasFishedGuidOne || !finger.Exists())
            return;
        _notClickTimer += Clock.Delta;
        if (_notClickTimer >= IdleTime)
        {
            finger.SetActive(true);
            this.SendCommand(new SendGuideBVCommand(0, GuideType.CasoletGuideThree));
            (_notClickTimer, _showTimer) = (float.NegativeInfinity, FingerTime);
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
                TakeBackground();
        });
        joinBtn?.OnUpOnceClick((_, _) => TakeBackground());
        joinGaryBtn?.OnUpOnceClick((_, _) => this.SendCommand(new CommonTipCommand("LikesVote_Tips008")));
    }

    /// <summary>Shows the button that completes this visit: save, post, or join the contest.</summary>
    protected virtual void RefreshFunctionBtn()
    {
        var (isPost, isContest) = (_enterSceneSource == EnterSceneSource.Community, _enterSceneSource == EnterSceneSource.Vote);
        saveBtn?.SetActive(!isPost && !isContest);
        pushBtn?.SetActive(isPost);
        joinBtn?.SetActive(isContest && _nowItemCount >= LeastContestItems);
        joinGaryBtn?.SetActive(isContest && _nowItemCount < LeastContestItems);
    }

    void ShowAll(bool isShown)
    {
        foreach (var container in Object.Children.ToArray())
            container.SetActive(isShown);
    }

    // Hides the home button during the first tutorial, which ends with saving.
    void RefreshHomeBtn() => homeBtn?.SetActive(
        _enterSceneSource != EnterSceneSource.None || this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.CasoletGuideOne));

    void CountItems()
    {
        _nowItemCount = Rooms.GetSelectRoomAllItem().Count;
        RefreshLooks();
        RefreshFunctionBtn();
    }

    void RefreshUndo()
    {
        CanUndo = Rooms.HasDecorUndoData();
        RefreshLooks();
    }

    void RefreshLooks()
    {
        if (deleteAllItemBtn.Exists())
            deleteAllItemBtn.spriteName = _nowItemCount > 0 ? "Btn_Common_Delete" : "Btn_Common_Delete_s";
        if (undoBtn.Exists())
            undoBtn.spriteName = CanUndo ? "Btn_Common_Revo" : "Btn_Common_Revo_s";
    }

    void Save()
    {
        this.SendCommand(new ClearSelectItemCommand(true));
        this.SendCommand(new DecorsSaveClothDataCommand(mIsFinishDecorGuideOne));
    }

    void GoHome()
    {
        this.SendCommand(new SendDecorsBvCommand(3));
        this.SendEvent<HomeBtnClickEvent>();
    }

    void DeleteAll()
    {
        if (_nowItemCount == 0)
            return;
        this.SendCommand(new SendDecorsBvCommand(8));
        this.SendCommand(new DeleteAllPutItemCommon());
    }

    void Undo()
    {
        this.SendCommand(new SendDecorsBvCommand(7));
        if (CanUndo)
            this.SendCommand(new UndoDecorOpDataCommand());
    }

    void TakePhoto()
    {
        this.SendCommand(new CancelSelectItemCommand());
        this.SendCommand(new VibrateCommand());
        this.SendCommand(new SendDecorsBvCommand(5));
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.AfterClickTakePhotoPopup));
        OpenFrame(() =>
        {
            if (Engine.Pages.Find("CaptureRect") is { } area)
                this.SendCommand(new CameraCaptureCommand(CameraCaptureSource.Casolet, area, false));
            this.SendCommand(new DailyTaskCommand(TaskType.Picture));
        });
    }

    void TakeBackground()
    {
        this.SendCommand(new ClearSelectItemCommand(true));
        OpenFrame(() => this.SendCommand(new CameraBackgroundCaptureCommand(CameraCaptureSource.CasoletBackGround)));
    }

    void OpenFrame(Action shutter) => PopupFactory.CreateAndPopup<PopupTakePhoto>().SetCaptureData(shutter, true, _positionY);

    void ShowContest()
    {
        titleBg?.Object.SetActive(false);
        if (titleBg.Exists() && _enterSceneSource == EnterSceneSource.Vote)
            ContestPlate.Show(titleBg, titleText, this.GetSystem<VoteSystem>().JoinContestId);
    }
}
