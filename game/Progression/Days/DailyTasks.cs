using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>What a daily task can ask for. The numbers are saved: new ones come last.</summary>
public enum TaskType
{
    LoginGame = 1, ClaimOnlineRewards, ResidentDialogue, PlayerChangeDressUp, PetChangeDressUp, PartnerChangeDressUp, PutDecor, Competition,
    Vote, CompleteOrder, LikePost, DressUpPost, DecorPos, PraiseHome, Picture,
    /// <summary>Never dealt: the tutorial puts it in.</summary>
    Tutorial,
}

/// <summary>What the button of the daily tasks says: something is to do, or to take.</summary>
public enum DailyTaskIconShowState { None, Red, Green }

/// <summary>One of today's tasks as its row shows it.</summary>
public readonly record struct TaskUIUseDataInfo(
    int taskID, string taskNameKey, int taskCurrentTimes, int taskGoalsTimes, bool taskGetReward, int taskRewardCount);

/// <summary>Other tasks, or another state of them, are to be shown.</summary>
public readonly record struct DailyTaskRefreshMainUI;

/// <summary>New tasks have been dealt.</summary>
public readonly record struct DailyTaskRefreshIconRedGreenEvent;

/// <summary>A task was claimed: its row looks again.</summary>
public readonly record struct RefreshTaskBtn;

public readonly record struct DailyAllTaskProgressRefresh;

/// <summary>The box may have become ready, or empty.</summary>
public readonly record struct BoxAnimEvent;

/// <summary>The window of the tasks must close.</summary>
public readonly record struct DailyTaskMainUIClose;

/// <summary>The player wants to go where a task is done.</summary>
public readonly record struct DailyTaskGoEvent(TaskType TaskType);

/// <summary>Something was done that a daily task may ask for.</summary>
public sealed class DailyTaskCommand(TaskType taskType) : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().AddTaskTimes((int)taskType);
}

/// <summary>Takes a task's reward, or leads to where it is done.</summary>
public sealed class DailyTaskClickBtnCommand(int taskId) : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().GetExperience(taskId);
}

/// <summary>Opens the box after the last task.</summary>
public sealed class DailyTaskBoxRewardBtnCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().CheckGetDiamondReward();
}

/// <summary>Puts the tutorial's task among those of the day.</summary>
public sealed class DailyTaskGuidDataCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().GuidChangeDailyTasKData();
}

/// <summary>The player has seen today's tasks.</summary>
public sealed class DailyTaskMainUiEnterCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DailyTaskSystem>().EnterMainUI();
}

/// <summary>Completions that each kind of task needs, by difficulty.</summary>
public sealed class DailyTaskDataQuery : Query<Dictionary<int, Dictionary<int, int>>>
{
    protected override Dictionary<int, Dictionary<int, int>> OnDo() => this.GetSystem<DailyTaskSystem>().tasksComponentTime;
}

/// <summary>The experience that a task brings, by difficulty.</summary>
public sealed class DailyTaskExperienceQuery : Query<Dictionary<int, int>>
{
    protected override Dictionary<int, int> OnDo() => this.GetSystem<DailyTaskSystem>().tasksExperience;
}

/// <summary>The key of each kind's name.</summary>
public sealed class DailyTasLanguageKeyQuery : Query<Dictionary<int, string>>
{
    protected override Dictionary<int, string> OnDo() => this.GetSystem<DailyTaskSystem>().tasksLanguageKey;
}

/// <summary>All of today's tasks, the tutorial's first.</summary>
public sealed class DailyTaskUIUseDataQuery : Query<List<TaskUIUseDataInfo>>
{
    protected override List<TaskUIUseDataInfo> OnDo() => this.GetSystem<DailyTaskSystem>().GetRows();
}

/// <summary>None if that task isn't one of today's.</summary>
public sealed class DailyTaskUIUseDataByIdQuery(int taskId) : Query<TaskUIUseDataInfo?>
{
    protected override TaskUIUseDataInfo? OnDo() => this.GetSystem<DailyTaskSystem>().GetRow(taskId);
}

/// <summary>How many of today's tasks have been claimed.</summary>
public sealed class DailyAllTaskProgress : Query<int>
{
    protected override int OnDo() => this.GetSystem<DailyTaskSystem>().ClaimedCount;
}

/// <summary>Whether the box can't be opened yet: then it shows what is inside.</summary>
public sealed class DailyTaskCheckNeedPopBubbleQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DailyTaskSystem>().CheckDoneTimes();
}

public sealed class DailyTaskIconStateQuery : Query<DailyTaskIconShowState>
{
    protected override DailyTaskIconShowState OnDo() => this.GetSystem<DailyTaskSystem>().GetDailyTaskIconShowState();
}
