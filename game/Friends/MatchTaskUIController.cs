using Casolet.Catalogue;
using Casolet.Characters;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Friends;

/// <summary>The user interface for furnishing a friend's room: the request, the progress, and buttons to leave, reset and finish.</summary>
public sealed class MatchTaskUIController : AbstractDataStagehandBehaviourController
{
    const string ProgressMotionId = "TaskProgressDoFill", HandSequenceId = "fingerIdSequenceTwo", HandDelayMotionId = "MarchTaskUIGuideTwo";
    const GuideType CompletionGuideType = GuideType.MarchTaskUIGuideTwo;

    static readonly string[] _chatBubbleKey = ["Match_Task_Good001", "Match_Task_Good002", "Match_Task_Good003"];
    static readonly Vector3 shown = new(-3.01233f, .521257f, 0);

    public StageObject homeBtn = null!;
    public StageObject resetBtn = null!;
    public StageObject completeBtn = null!;
    public StageObject taskInfoBtn = null!;
    public StageObject progressGo = null!;
    public Image taskProgress = null!;
    public DynamicTextureHolder resetImage = null!;
    public StageObject rightImage = null!;
    public Text count = null!;
    public StageObject chatBubble = null!;
    public Text chatText = null!;
    public Text? wish;
    public Text? friendName;
    public DynamicTextureHolder headGo = null!;
    public StageObject headRoot = null!;
    public StageObject effectPos = null!;
    public StageObject effectPos2 = null!;
    public StageObject finger1 = null!;
    public StageObject finger2 = null!;

    ProgressDate _progressDate;
    bool _isOver;

    MatchTaskSystem Task => this.GetSystem<MatchTaskSystem>();

    GuideSystem Guides => this.GetSystem<GuideSystem>();

    protected override void Start()
    {
        Task.IsFirstEnter = !Guides.IsGuideFinished(GuideType.MatchTaskNotEnforceGuideOne);
        Task.IsCompletedTask = false;
        foreach (var later in (StageObject[])[finger1, finger2, rightImage, completeBtn])
            later.SetActive(false);
        homeBtn.OnUpOnceClick((_, _) => this.SendCommand(new AskToLeaveFriendsRoomCommand()));
        resetBtn.OnUpOnceClick((_, _) => AskToClearRoom());
        completeBtn.OnUpOnceClick((_, _) => Complete());
        taskInfoBtn.OnUpOnceClick((_, _) => ShowTaskInfo());
        wish?.Value = this.GetSystem<LocaleSystem>().GetLocaleContent(Task.GetTaskData()?.TaskDes ?? "");
        headGo.LoadDynamicTexture("Atlas/TownMap/UITexture/TownMapAtlas.dyn",
            this.SendQuery(new NpcHeadIconNameQuery((int)this.GetSystem<GameSystem>().MatchGameCharacterName)));
        friendName?.Value = this.GetSystem<LocaleSystem>().GetLocaleContent($"{this.GetSystem<GameSystem>().MatchGameCharacterName}");
        OnMarchTaskProgressChange();
    }

    protected override void Enabled()
    {
        this.RegisterEvent<MatchTaskProgressChangeEvent>(_ => OnMarchTaskProgressChange()).DisposeWhenDisabled(this);
        this.RegisterEvent<CreatMatchTaskSpecialUIEffectEvent>(OnCreatMarchTaskSpecialUIEffectEvent).DisposeWhenDisabled(this);
        this.RegisterEvent<DeleteSpecialFurnitureEvent>(_ => rightImage.SetActive(false)).DisposeWhenDisabled(this);
        this.RegisterEvent<CameraMoveEndEvent>(e => OnCameraMoveEnd(e.MoveType)).DisposeWhenDisabled(this);
        this.RegisterEvent<StartMatchTaskGuideTwoStepEvent>(_ => OnStartMatchTaskGuideTwoStep()).DisposeWhenDisabled(this);
        this.RegisterEvent<MatchTaskGuideOverEvent>(_ => OnMatchTaskOver()).DisposeWhenDisabled(this);
    }

    protected override void Destroyed()
    {
        Motions.Kill(HandSequenceId);
        Motions.Kill(HandDelayMotionId);
        Task.IsFirstEnter = false;
    }

    void OnMarchTaskProgressChange()
    {
        _progressDate = this.SendQuery(new MatchTaskProgressQuery());
        RefreshTaskProgress();
        RefreshBtnState();
    }

    void RefreshTaskProgress()
    {
        Motions.Kill(ProgressMotionId);
        Tween.To(() => taskProgress.FillAmount, value => taskProgress.FillAmount = value, _progressDate.Progress, 3)
            .Of(taskProgress.Object).Named(ProgressMotionId);
        count.Value = $"{_progressDate.AlreadyCreatCount}/{_progressDate.NeedCreatCount}";
    }

    void RefreshBtnState()
    {
        var isReady = _progressDate.NeedCreatCount > 0 && _progressDate.NeedCreatCount == _progressDate.AlreadyCreatCount && !_isOver;
        completeBtn.SetActive(isReady);
        Motions.Kill(HandDelayMotionId);
        if (isReady)
            TweenkitUtil.DelayCall(2, PointAtCompleteButton, HandDelayMotionId);
        else
            finger2.SetActive(false);
        resetImage.LoadDynamicTexture("Atlas/MatchTask/UIMarchTask.dyn",
            _progressDate.AlreadyCreatCount < 1 || _isOver ? "Btn_Common_Reset_s" : "Btn_Common_Reset");
    }

    void PointAtCompleteButton()
    {
        if (Guides.IsGuideFinished(CompletionGuideType) || finger2.IsActive)
            return;
        finger2.SetActive(true);
        this.SendCommand(new ReportGuideStartCommand(CompletionGuideType));
    }

    void AskToClearRoom()
    {
        if (_progressDate.AlreadyCreatCount > 0)
            PopupCommonSure.Ask("Match_Cleanup_Tips", Empty);
    }

    // Removes all items that the player has placed, beginning with items on top of others.
    void Empty()
    {
        this.SendCommand(new SendMatchTaskBvCommand(MatchTaskAction.ClearRoom));
        this.SendCommand(new ClearSelectItemCommand(playQ: false));
        foreach (var item in Task.GetAllItem().Reverse().OrderBy(static item => item.Parent == null).ToArray())
            this.SendCommand(new DeletePutItemCommand(item));
    }

    void ShowTaskInfo()
    {
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.DressUpTaskClickTips));
        this.SendCommand(new SendMatchTaskBvCommand(MatchTaskAction.ShowDescription));
        PopupFactory.CreateAndPopup<MatchTaskTaskInfoController>().MapOpen(false);
    }

    void Complete()
    {
        if (Task.IsCompletedTask)
            return;
        Task.IsCompletedTask = true;
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.DressUpTaskClickConfirm));
        this.SendCommand(new SendMatchTaskBvCommand(MatchTaskAction.Finish));
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
        this.SendCommand(new GetMatchTaskAwardCommand(isAdGet: false));
        this.SendCommand(new SetTriggerStateCommand(false));
        this.SendCommand(new SetCameraSizeInControllerCommand(10));
        this.SendCommand(new CameraMoveCommand(shown, isImmediately: false, CameraMoveType.CompleteMarchTask));
    }

    void OnCameraMoveEnd(CameraMoveType moveType)
    {
        if (moveType != CameraMoveType.CompleteMarchTask)
            return;
        ParticleUtil.PlayParticle("Particles/UI/Match/Gfx_Match_Show.blueprint", effectPos2, sortingLayerName: "GameUI");
        SoundManager.ExecuteEvent("SFX_P007MatchTasks_Ribbon");
        _isOver = true;
        foreach (var part in (StageObject[])[resetBtn, completeBtn, progressGo, homeBtn, headRoot, finger2])
            part.SetActive(false);
        this.SendCommand(new ShowMatchTaskClosingCommand());
        if (Guides.IsGuideFinished(CompletionGuideType))
            return;
        this.SendCommand(new GuideFinishedCommand(CompletionGuideType));
        this.SendCommand(new ReportGuideEndCommand(CompletionGuideType));
    }

    // Makes a star fly from the placed furniture to the friend's portrait.
    void OnCreatMarchTaskSpecialUIEffectEvent(CreatMatchTaskSpecialUIEffectEvent e)
    {
        this.SendCommand(new VibrateCommand());
        SoundManager.ExecuteEvent("SFX_P007MatchTasks_Over");
        if (ParticleUtil.PlayParticle(
            "Particles/UI/Match/Gfx_Match_TaskYes_Fly.blueprint", effectPos, sortingLayerName: "GameUI", autoDestroy: false) is not { } star)
            return;
        star.Position = Common.WorldToUIWorldPosition(new(e.StartPos, 0), Camera.Main!, Pages.Find("UICamera")!.Get<Camera>()!);
        star.MoveLocalTo(Vector3.Zero, 1).With(Ease.InOutCubic).OnComplete(() =>
        {
            star.Destroy();
            if (Task.GetHasCompleteSpecialRequire())
                Praise();
        });
    }

    void Praise()
    {
        rightImage.SetActive(true);
        TweenkitUtil.PlayQ(rightImage);
        chatText.Value = this.GetSystem<LocaleSystem>().GetLocaleContent(_chatBubbleKey[Random.Shared.Next(_chatBubbleKey.Length)]);
        chatBubble.ScaleXTo(1.4f, .2);
        Object.DelayAction(1, () => chatBubble.LocalScale = chatBubble.LocalScale with { X = 0 });
        this.SendCommand(new CreatEffectCommand(effectPos, "Particles/UI/Match/Gfx_Match_TaskYes_Head.blueprint"));
    }

    // Makes the tutorial's hand point at a speech bubble twice.
    void OnStartMatchTaskGuideTwoStep()
    {
        var sequence = new Sequence();
        foreach (var from in (double[])[2, 6])
            sequence.InsertCallback(from, PointAtBubble).InsertCallback(from + 2, HideGuideHand);
        sequence.Named(HandSequenceId);
    }

    void PointAtBubble()
    {
        if (Task.GetSecondBubbleGo()?.Get<BubbleBtn>()?.guidePos is not { } target)
            return;
        this.SendCommand(new SetCameraStateCommand(false));
        this.GetModel<FriendRoomCatalogueModel>().NewGuideStep = 2;
        finger1.Position = Common.WorldToUIWorldPosition(target.Position, Camera.Main!, Pages.Find("UICamera")!.Get<Camera>()!);
        finger1.SetActive(true);
    }

    void HideGuideHand()
    {
        finger1.SetActive(false);
        this.SendCommand(new SetCameraStateCommand(true));
    }

    /// <summary>Shows the chairs in the catalogue, and selects the chair that the tutorial points at.</summary>
    public void MatchGuideThree()
    {
        this.SendCommand(new TabUIChangeCommand(DecorTabs.Chairs));
        // Wait until the list of chairs is filled.
        Object.DelayAction(.1f, () => this.SendEvent(new SetTabActivityItemPos(103573)));
    }

    void OnMatchTaskOver()
    {
        Motions.Kill(HandSequenceId);
        HideGuideHand();
        this.GetModel<FriendRoomCatalogueModel>().NewGuideStep = -1;
    }
}
