using Casolet.Config;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>The window with today's tasks, the player's progress, and a reward box for completing all of them.</summary>
public sealed class PopUpDailyTaskMainUIController : BasePopup
{
    const string Button = "SFX_Common_UI_Button";

    public Image? progressImage;
    public Text? progressText;
    public DynamicTextureHolder? rewardBox;
    public GiftBoxShake? giftBoxShake;
    public Text? downTimeText;
    public StageObject? itemsPos;
    public Blueprint? itemBlueprint;
    public StageObject? bubblePos;
    public Blueprint? bubbleBlueprint;

    /// <summary>The position that the tutorial highlights: the first row.</summary>
    public StageObject? guidePos;
    public Vector2 guideRectangleSize;
    public float checkGuideTime;

    readonly List<DailyTaskItemController> dailyTaskItemControllers = [];
    PopBubbleController? popBubbleController;

    static DailyTaskEndRewardBoxConfigTemplate? Box => DailyTaskEndRewardBoxConfigTemplateByte.Instance?.Lis("").FirstOrDefault();

    public override bool CanCloseByEscapeButton() => false;

    protected override void Enabled()
    {
        RefreshCountdown();
        this.SendCommand(new DailyTaskMainUiEnterCommand());
        this.RegisterEvent<SecondRefreshEvent>(_ => RefreshCountdown()).DisposeWhenDisabled(this);
        this.RegisterEvent<DailyAllTaskProgressRefresh>(_ => RefreshProgress()).DisposeWhenDisabled(this);
        this.RegisterEvent<DailyTaskMainUIClose>(_ => Close(CloseSound)).DisposeWhenDisabled(this);
        this.RegisterEvent<BoxAnimEvent>(_ => RefreshRewardBox()).DisposeWhenDisabled(this);
        this.RegisterEvent<DailyTaskRefreshMainUI>(_ => RefreshRows()).DisposeWhenDisabled(this);
        this.Report(new DailyTaskBvEvent(DailyTaskAction.OpenList, "", 1));
    }

    protected override void Disabled() => this.SendCommand(new DailyTaskMainUiEnterCommand());

    protected override void OnBeginShow()
    {
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.MainSceneClickDailyTask));
        RefreshRows();
        CheckGuide();
    }

    protected override void OnHideComplete()
    {
        base.OnHideComplete();
        this.SendEvent<MainSceneUnlockRoomCheckEvent>();
    }

    // If necessary, starts the tutorial that shows how to claim a reward.
    void CheckGuide()
    {
        var guides = this.GetSystem<GuideSystem>();
        if (!guides.IsGuideFinished(GuideType.DailyTaskIcon) || guides.IsGuideFinished(GuideType.DailyTaskGetReward)
                || this.SendQuery(new DailyTaskUIUseDataByIdQuery((int)TaskType.Tutorial)) is not { taskGetReward: false })
            return;
        coverMask?.SetActive(true);
        Object.DelayAction(checkGuideTime, () =>
        {
            coverMask?.SetActive(false);
            if (!this.SendCommand(new GuideStartCommand(GuideType.DailyTaskGetReward, 0)))
                return;
            this.SendCommand(new GuideUpdateMaskTargetCommand(
                GuideType.DailyTaskGetReward, MaskType.Rectangle, () => guidePos.Exists() ? guidePos.Position : null, 1));
            this.SendEvent(new RefreshRectangleSizeEvent(guideRectangleSize.X, guideRectangleSize.Y));
        });
    }

    void RefreshCountdown() => downTimeText?.Value = TimeUtil.ConvertSecondsToHMS(this.GetSystem<ScheduleSystem>().GetNextRefreshDaySeconds());

    void RefreshProgress()
    {
        var claimed = this.SendQuery(new DailyAllTaskProgress());
        progressText?.Value = $"{claimed}/{DailyTaskSystem.TasksPerDay}";
        progressImage?.FillAmount = (float)claimed / DailyTaskSystem.TasksPerDay;
    }

    // Also called at midnight, when new tasks are chosen.
    void RefreshRows()
    {
        foreach (var (i, task) in this.SendQuery(new DailyTaskUIUseDataQuery()).Index())
        {
            if (i == dailyTaskItemControllers.Count)
                dailyTaskItemControllers.Add(itemBlueprint!.Instantiate(itemsPos).Get<DailyTaskItemController>()!);
            dailyTaskItemControllers[i].SetUIData(task);
        }
        HideBubble();
        RefreshProgress();
        RefreshRewardBox();
    }

    void RefreshRewardBox()
    {
        var isReady = !this.SendQuery(new DailyTaskCheckNeedPopBubbleQuery());
        var isTaken = this.GetModel<DailyTaskModel>().GetFinalReward;
        if (rewardBox.Exists())
        {
            rewardBox.spriteName = isTaken ? "Icon_DailyTask_Bg004_01" : "Icon_DailyTask_Bg004";
            // Don't shrink an opened box when it is tapped, because the tap has no effect.
            rewardBox.Object.OnUpOnceClick((_, _) => OnBoxClick(), doScale: !isTaken, Button);
        }
        if (isReady && !isTaken)
            giftBoxShake?.PlayShakeAnimation();
        else
            giftBoxShake?.StopShakeAnimation();
    }

    void OnBoxClick()
    {
        if (popBubbleController.Exists())
        {
            HideBubble();
            return;
        }
        if (this.GetModel<DailyTaskModel>().GetFinalReward)
            return;
        if (!this.SendQuery(new DailyTaskCheckNeedPopBubbleQuery()))
        {
            this.SendCommand(new DailyTaskBoxRewardBtnCommand());
            return;
        }
        popBubbleController = bubbleBlueprint?.Instantiate(bubblePos).Get<PopBubbleController>();
        if (Box is { } box)
            popBubbleController?.Init(box.diamondCount, box.experienceCount);
    }

    void HideBubble()
    {
        if (popBubbleController.Exists())
            popBubbleController.Hide();
        popBubbleController = null;
    }
}
