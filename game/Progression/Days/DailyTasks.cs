namespace Casolet.Progression;

/// <summary>The types of daily tasks. The numbers are saved, so new types must be added at the end.</summary>
public enum TaskType
{
    LoginGame = 1, ClaimOnlineRewards, ResidentDialogue, PlayerChangeDressUp, PetChangeDressUp, PartnerChangeDressUp, PutDecor, Competition,
    Vote, CompleteOrder, LikePost, DressUpPost, DecorPos, PraiseHome, Picture,
    /// <summary>Never chosen at random. Only the tutorial adds this task.</summary>
    Tutorial,
}

/// <summary>Whether the daily tasks need the player's attention: red if there is something to do, green if there is a reward to claim.</summary>
public enum DailyTaskIconShowState { None, Red, Green }

/// <summary>One of today's tasks, as shown in a row of the window with the daily tasks.</summary>
public readonly record struct TaskUIUseDataInfo(
    int taskID, string taskNameKey, int taskCurrentTimes, int taskGoalsTimes, bool taskGetReward, int taskRewardCount);

/// <summary>Raised when today's tasks have changed, to update the window that lists them.</summary>
public readonly record struct DailyTaskRefreshMainUI;

/// <summary>Raised when the game has chosen the tasks for a new day, to update the red or green dot on the main page's button.</summary>
public readonly record struct DailyTaskRefreshIconRedGreenEvent;

/// <summary>Raised when the player has claimed the reward for a daily task, to update the rows of the task list.</summary>
public readonly record struct RefreshTaskBtn;

public readonly record struct DailyAllTaskProgressRefresh;

/// <summary>Raised to update the reward box in the window with the daily tasks.</summary>
public readonly record struct BoxAnimEvent;

/// <summary>Raised to close the window with the daily tasks.</summary>
public readonly record struct DailyTaskMainUIClose;

/// <summary>Raised when the player taps a task that isn't done yet. The game then opens the place where it can be done.</summary>
public readonly record struct GoToDailyTaskEvent(TaskType TaskType);

/// <summary>Counts an action of the player towards today's task of the given type, if there is one.</summary>
public sealed class DailyTaskCommand(TaskType taskType) : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().AddTaskTimes((int)taskType);
}

/// <summary>Claims the reward of a task. If the task isn't done yet, opens the place where it can be done.</summary>
public sealed class DailyTaskClickBtnCommand(int taskId) : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().GetExperience(taskId);
}

/// <summary>Opens the reward box for completing all of today's tasks.</summary>
public sealed class DailyTaskBoxRewardBtnCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().CheckGetDiamondReward();
}

/// <summary>Replaces one of today's tasks with the tutorial's task.</summary>
public sealed class DailyTaskGuidDataCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().GuidChangeDailyTasKData();
}

/// <summary>Saves that the player has seen today's tasks.</summary>
public sealed class DailyTaskMainUiEnterCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().EnterMainUI();
}

/// <summary>Query for the number of times that a task must be done, by task type and difficulty.</summary>
public sealed class DailyTaskDataQuery : Query<Dictionary<int, Dictionary<int, int>>>
{
    protected override Dictionary<int, Dictionary<int, int>> OnDo() => this.GetSystem<DailyTaskSystem>().tasksComponentTime;
}

/// <summary>Query for the experience that a task grants, by difficulty.</summary>
public sealed class DailyTaskExperienceQuery : Query<Dictionary<int, int>>
{
    protected override Dictionary<int, int> OnDo() => this.GetSystem<DailyTaskSystem>().tasksExperience;
}

/// <summary>Returns the localization key of each daily task's name, by task type.</summary>
public sealed class DailyTasLanguageKeyQuery : Query<Dictionary<int, string>>
{
    protected override Dictionary<int, string> OnDo() => this.GetSystem<DailyTaskSystem>().tasksLanguageKey;
}

/// <summary>Query for all of today's tasks. The tutorial's task comes first.</summary>
public sealed class DailyTaskUIUseDataQuery : Query<List<TaskUIUseDataInfo>>
{
    protected override List<TaskUIUseDataInfo> OnDo() => this.GetSystem<DailyTaskSystem>().GetTaskRows();
}

/// <summary>Query for one of today's tasks. Returns null if today has no such task.</summary>
/// <param name="taskId">A value of <see cref="TaskType"/>.</param>
public sealed class DailyTaskUIUseDataByIdQuery(int taskId) : Query<TaskUIUseDataInfo?>
{
    protected override TaskUIUseDataInfo? OnDo() => this.GetSystem<DailyTaskSystem>().GetTaskRow(taskId);
}

/// <summary>Returns the number of today's tasks whose reward the player has claimed.</summary>
public sealed class DailyAllTaskProgress : Query<int>
{
    protected override int OnDo() => this.GetSystem<DailyTaskSystem>().ClaimedCount;
}

/// <summary>Query that checks whether the reward box is still locked. A tap on a locked box only shows its contents in a bubble.</summary>
public sealed class DailyTaskCheckNeedPopBubbleQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DailyTaskSystem>().CheckDoneTimes();
}

public sealed class DailyTaskIconStateQuery : Query<DailyTaskIconShowState>
{
    protected override DailyTaskIconShowState OnDo() => this.GetSystem<DailyTaskSystem>().GetDailyTaskIconShowState();
}
