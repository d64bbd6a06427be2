using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>A row that shows one of today's tasks, its progress and its reward.</summary>
public sealed class DailyTaskItemController : BaseStagehandBehaviourController
{
    const float ClaimedScale = .8f;

    public Text? taskName;
    public StageObject? goToBtnText;
    public StageObject? getBtnText;
    public DynamicTextureHolder? getBtnImage;

    /// <summary>The check mark of a claimed task.</summary>
    public StageObject? hook;
    public DynamicTextureHolder? progressBarImage;
    public DynamicTextureHolder? progressBarBgImage;
    public Image? progressBar;
    public Text? progressText;
    public Text? experience;

    int taskID;

    public void SetUIData(TaskUIUseDataInfo task)
    {
        taskID = task.taskID;
        taskName?.Value = this.GetSystem<LocaleSystem>().GetLocaleContent(task.taskNameKey).Replace("%s", $"{task.taskGoalsTimes}");
        experience?.Value = $"{task.taskRewardCount}";
        ShowProgress(task);
    }

    protected override void Enabled()
    {
        this.RegisterEvent<RefreshTaskBtn>(_ =>
        {
            if (this.SendQuery(new DailyTaskUIUseDataByIdQuery(taskID)) is { } task)
                ShowProgress(task);
        }).DisposeWhenDisabled(this);
        this.RegisterEvent<GuideClickEvent>(e =>
        {
            if (e.Type == GuideType.DailyTaskGetReward && taskID == (int)TaskType.Tutorial)
                this.SendCommand(new DailyTaskClickBtnCommand(taskID));
        }).DisposeWhenDisabled(this);
    }

    void ShowProgress(TaskUIUseDataInfo task)
    {
        var (done, goal) = (task.taskCurrentTimes, task.taskGoalsTimes);
        var isComplete = done == goal;
        progressBarImage?.spriteName = isComplete ? "ProBar_DailyTask_Done" : "ProBar_DailyTask_Bg003_01";
        progressBarBgImage?.spriteName = "ProBar_DailyTask_Bg003";
        progressText?.Value = $"{done}/{goal}";
        progressBar?.FillAmount = goal == 0 ? 0 : (float)done / goal;
        RefreshGetBtn(isComplete, task.taskGetReward);
    }

    void RefreshGetBtn(bool isComplete, bool isClaimed)
    {
        getBtnImage?.spriteName = isClaimed ? "Btn_Common_Purchased001" : isComplete ? "Btn_DailyTask_Get" : "Btn_Common_Cancel001";
        hook?.SetActive(isClaimed);
        getBtnText?.SetActive(isComplete && !isClaimed);
        goToBtnText?.SetActive(!isComplete && !isClaimed);
        if (getBtnImage?.Object.Parent is not { } button)
            return;
        Motions.KillAllOf(button);
        // Reset the scale first, because OnUpOnceClick saves the current scale and restores it after each tap.
        button.LocalScale = Vector3.One;
        if (isClaimed)
        {
            button.OnUpOnceClick(static (_, _) => { }, doScale: false);
            button.LocalScale = new Vector3(ClaimedScale);
        }
        else
            button.OnUpOnceClick((_, _) => this.SendCommand(new DailyTaskClickBtnCommand(taskID)));
    }
}
