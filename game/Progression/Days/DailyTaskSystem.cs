using Casolet.Config;
using Casolet.Platform.Time;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// Chooses the daily tasks, tracks their progress and grants the rewards. When all tasks are done, the player can open a reward box.
/// </summary>
public sealed class DailyTaskSystem : AbstractSystem
{
    /// <summary>Number of tasks per day, all of different types.</summary>
    public const int TasksPerDay = 5;

    const double DateCheckSeconds = 2;

    const int TutorialDifficulty = 4;

    int cheatLastTaskIndex;
    TimerTask? dateCheckTimer;

    DailyTaskModel Model => this.GetModel<DailyTaskModel>();

    Dictionary<int, DailyTaskDataBinaryObject> Tasks => Model.tasksData ??= [];

    /// <summary>How many times a task must be done, by task type and difficulty.</summary>
    public Dictionary<int, Dictionary<int, int>> tasksComponentTime { get; } = [];

    /// <summary>The experience that a task grants, by difficulty.</summary>
    public Dictionary<int, int> tasksExperience { get; } = [];

    /// <summary>Text keys of the tasks' names, by task type.</summary>
    public Dictionary<int, string> tasksLanguageKey { get; } = [];

    public int ClaimedCount => Tasks.Values.Count(static task => task.boolGetExperience);

    bool HasTasks => !string.IsNullOrEmpty(Model.lastDailyTaskTime);

    bool AreAllTasksClaimed => ClaimedCount == TasksPerDay;

    protected override void OnInit()
    {
        foreach (var row in DailyTaskConfigTemplateByte.Instance?.Lis("") ?? [])
        {
            tasksLanguageKey[row.taskIntId] = row.languageKey;
            if (row.difficulty.Length == row.doneTime.Length)
                tasksComponentTime[row.taskIntId] = row.difficulty.Zip(row.doneTime)
                    .ToDictionary(static pair => pair.First, static pair => pair.Second);
        }
        foreach (var row in DailyTaskRewardConfigTemplateByte.Instance?.Lis("") ?? [])
            tasksExperience[row.difficulty] = row.experience;
        this.RegisterEvent<RoomItemChangedEvent>(e =>
        {
            if (CountsAsDecorating(e))
                AddTaskTimes((int)TaskType.PutDecor);
        });
        CheckRefreshDailyTaskData();
        dateCheckTimer = Engine.Timer.Every(DateCheckSeconds, CheckRefreshDailyTaskData);
    }

    protected override void OnReset() => dateCheckTimer?.Cancel();

    /// <summary>Returns how many times the player must do a task to complete it, or 0 if the data tables don't contain the task.</summary>
    public int GetDoneTimes(int taskType, int difficulty) => tasksComponentTime.GetValueOrDefault(taskType)?.GetValueOrDefault(difficulty) ?? 0;

    public int GetExperienceCount(int difficulty) => tasksExperience.GetValueOrDefault(difficulty);

    public string RealTaskName(int taskId) =>
        tasksLanguageKey.TryGetValue(taskId, out var key) ? this.GetSystem<LocaleSystem>().GetLocaleContent(key) : "";

    public void AddTaskTimes(int taskType)
    {
        if (!HasTasks || !Tasks.TryGetValue(taskType, out var task) || task.boolGetExperience)
            return;
        var goal = GetDoneTimes(taskType, task.difficulty);
        if (task.CompletionTimes >= goal)
            return;
        task.CompletionTimes++;
        if (task.CompletionTimes == goal)
            Report(DailyTaskAction.CompleteTask, $"{taskType}", 1);
        Model.Save();
    }

    public void GetExperience(int taskId)
    {
        if (!HasTasks || !Tasks.TryGetValue(taskId, out var task) || task.boolGetExperience)
            return;
        if (task.CompletionTimes < GetDoneTimes(taskId, task.difficulty))
        {
            this.SendEvent(new GoToDailyTaskEvent((TaskType)taskId));
            Report(DailyTaskAction.GoToTask, $"{taskId}", 1);
            return;
        }
        var experience = GetExperienceCount(task.difficulty);
        using (ArchiveManager.BeginCombinedSave())
        {
            task.boolGetExperience = true;
            Model.Save();
            if (experience > 0)
                Give(taskId, experience);
        }
        Report(DailyTaskAction.ClaimReward, $"{taskId}", 1);
        ReportReceivedReward(RewardResourceType.UserData, experience, this.GetModel<GameModel>().Experience, RewardResourceSource.DailyTaskReward);
        this.SendEvent<RefreshTaskBtn>();
        this.SendEvent<DailyAllTaskProgressRefresh>();
        this.SendEvent<BoxAnimEvent>();
    }

    /// <summary>Opens the reward box if the player has collected the rewards of all daily tasks.</summary>
    public void CheckGetDiamondReward()
    {
        if (!HasTasks)
            return;
        if (Tasks.Count != TasksPerDay)
        {
            RandomDailyTask();
            return;
        }
        if (Model.GetFinalReward || !AreAllTasksClaimed || DailyTaskEndRewardBoxConfigTemplateByte.Instance?.Lis("") is not [var box, ..])
            return;
        using (ArchiveManager.BeginCombinedSave())
        {
            Model.GetFinalReward = true;
            Model.Save();
            this.SendCommand(new PopupShowGetItemListCommand(
                [GetItemData.Experience(box.experienceCount), GetItemData.Diamonds(box.diamondCount)]));
        }
        var progress = this.GetModel<GameModel>();
        ReportReceivedReward(RewardResourceType.Currency, box.diamondCount, progress.Diamond, RewardResourceSource.DailyTaskGiftReward);
        ReportReceivedReward(RewardResourceType.UserData, box.experienceCount, progress.Experience, RewardResourceSource.DailyTaskGiftReward);
        Report(DailyTaskAction.ClaimReward, "", 2);
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.AfterDailyTaskBigReward));
        this.SendEvent<BoxAnimEvent>();
        this.SendCommand(new VibrateCommand(3));
    }

    /// <summary>Whether there are new tasks that the player hasn't seen, or rewards to claim.</summary>
    public bool CheckShowRedPoint() => HasTasks && (Model.showRed || HasClaimableTask || AreAllTasksClaimed && !Model.GetFinalReward);

    public DailyTaskIconShowState GetDailyTaskIconShowState() =>
        !HasTasks ? DailyTaskIconShowState.None
        : HasClaimableTask ? DailyTaskIconShowState.Green
        : !AreAllTasksClaimed ? DailyTaskIconShowState.Red
        : Model.GetFinalReward ? DailyTaskIconShowState.None : DailyTaskIconShowState.Green;

    /// <summary>Whether the reward box for finishing all daily tasks is locked.</summary>
    public bool CheckDoneTimes() => !HasTasks || !AreAllTasksClaimed;

    public void EnterMainUI()
    {
        if (!Model.showRed)
            return;
        Model.showRed = false;
        Model.Save();
    }

    public TaskUIUseDataInfo? GetTaskRow(int taskId)
    {
        if (!Tasks.TryGetValue(taskId, out var task))
            return null;
        // Limit the progress to the goal, because an update of the game may have lowered the goal.
        var goal = GetDoneTimes(taskId, task.difficulty);
        return new(taskId, tasksLanguageKey.GetValueOrDefault(taskId, ""),
            Math.Min(task.CompletionTimes, goal), goal, task.boolGetExperience, GetExperienceCount(task.difficulty));
    }

    public List<TaskUIUseDataInfo> GetTaskRows() =>
        [.. Tasks.Keys.OrderByDescending(static id => id == (int)TaskType.Tutorial).Select(id => GetTaskRow(id)!.Value)];

    /// <summary>Replaces one of today's tasks with the tutorial's task, which is already done and only needs to be claimed.</summary>
    public void GuidChangeDailyTasKData()
    {
        const int tutorial = (int)TaskType.Tutorial;
        if (Tasks.ContainsKey(tutorial))
            return;
        var replaced = Tasks.ContainsKey((int)TaskType.PlayerChangeDressUp) ? (int)TaskType.PlayerChangeDressUp : Tasks.Keys.FirstOrDefault();
        Model.tasksData = Tasks.Select(task => task.Key == replaced ? new(tutorial, New(TutorialDifficulty, 1)) : task).ToDictionary();
        Model.Save();
        this.SendEvent<DailyTaskRefreshMainUI>();
    }

    /// <summary>For developers: completes all of today's tasks.</summary>
    public void AllTaskDone()
    {
        var hasChanged = false;
        foreach (var (type, task) in Tasks)
        {
            var goal = GetDoneTimes(type, task.difficulty);
            if (task.boolGetExperience || task.CompletionTimes >= goal)
                continue;
            task.CompletionTimes = goal;
            hasChanged = true;
            Report(DailyTaskAction.CompleteTask, $"{type}", 1);
        }
        if (hasChanged)
            Model.Save();
    }

    /// <summary>For developers: replaces today's tasks with the next task types. Repeated calls show all types, in the order of their ids.</summary>
    public void CheatSequentialDailyTask()
    {
        var pool = FindAvailableTypes().Order().ToList();
        if (pool.Count == 0)
            return;
        var start = (cheatLastTaskIndex + 1) % pool.Count;
        var count = Math.Min(TasksPerDay, pool.Count);
        cheatLastTaskIndex = (start + count - 1) % pool.Count;
        Deal(Enumerable.Range(start, count).Select(i => pool[i % pool.Count]));
    }

    // Chooses new tasks when a new day begins. Waits for the time server first, because the device's date may be wrong.
    void CheckRefreshDailyTaskData()
    {
        if (ServerTime.IsDateReady && Model.lastDailyTaskTime != TimeUtil.GetYearMonthDay())
            RandomDailyTask();
    }

    void RandomDailyTask()
    {
        var pool = FindAvailableTypes().ToList();
        if (pool.Count < TasksPerDay)
            return;
        Common.Shuffle(pool);
        Deal(pool.Take(TasksPerDay));
        this.SendEvent<DailyTaskRefreshIconRedGreenEvent>();
    }

    /// <summary>Returns the task types that the player can do at the moment.</summary>
    IEnumerable<int> FindAvailableTypes() => tasksComponentTime.Keys.Where(type => FindAvailableDifficulties(type).Count > 0);

    List<int> FindAvailableDifficulties(int type) =>
        [.. tasksComponentTime[type].Where(goal => CanBeDone((TaskType)type, goal.Value)).Select(static goal => goal.Key)];

    bool CanBeDone(TaskType type, int times) => type switch
    {
        TaskType.Tutorial => false,
        TaskType.PetChangeDressUp => this.GetSystem<UnlockedItemSystem>().IsUnlockedPet(),
        TaskType.ClaimOnlineRewards => this.GetSystem<UnlockedItemSystem>().CountRemainingGifts() >= times,
        _ => true,
    };

    void Deal(IEnumerable<int> types)
    {
        var tasks = new Dictionary<int, DailyTaskDataBinaryObject>();
        foreach (var type in types)
        {
            Report(DailyTaskAction.ReceiveTask, $"{type}", 1);
            var difficulties = FindAvailableDifficulties(type);
            tasks[type] = New(difficulties[Random.Shared.Next(difficulties.Count)], 0);
        }
        using (ArchiveManager.BeginCombinedSave())
        {
            (Model.lastDailyTaskTime, Model.tasksData, Model.GetFinalReward, Model.showRed) = (TimeUtil.GetYearMonthDay(), tasks, false, true);
            Model.Save();
            // The player is already in the game, so the task to log in is done.
            AddTaskTimes((int)TaskType.LoginGame);
        }
        this.SendEvent<DailyTaskRefreshMainUI>();
    }

    bool HasClaimableTask =>
        Tasks.Any(task => !task.Value.boolGetExperience && task.Value.CompletionTimes >= GetDoneTimes(task.Key, task.Value.difficulty));

    void Give(int taskId, int experience)
    {
        var isTutorial = taskId == (int)TaskType.Tutorial;
        this.SendCommand(new PopupShowGetItemListCommand([GetItemData.Experience(experience)],
            isTutorial ? () => this.SendCommand(new DailyTaskMainUiCloseCommand()) : null, "",
            isTutorial ? () => this.SendEvent<DailyTaskMainUIClose>() : null));
    }

    void Report(DailyTaskAction behavior, string taskId, int rewardType) => this.Report(new DailyTaskBvEvent(behavior, taskId, rewardType));

    void ReportReceivedReward(RewardResourceType type, int count, int now, RewardResourceSource source) =>
        this.Report(GetResourceBvEvent.Of(type, count, now, source));

    /// <summary>
    /// Whether the change counts as decorating. People never count. Pets count if the player moves them on the floor, but not if they are new.
    /// </summary>
    static bool CountsAsDecorating(RoomItemChangedEvent e) => e.IsFurnishing && e.ChangeType switch
    {
        ItemChangeType.Placed => e.Item.Type != PutItemType.Creature,
        ItemChangeType.Moved => e.Item is { Type: not PutItemType.Creature } or { IsPet: true, IsSeated: false },
        _ => false,
    };

    static DailyTaskDataBinaryObject New(int difficulty, int done) => new() { difficulty = difficulty, CompletionTimes = done };
}

/// <summary>Updates the main page, and starts the next tutorial if one is due.</summary>
public sealed class DailyTaskMainUiCloseCommand : Command
{
    const int Visit = 4;

    protected override void OnExecute()
    {
        if (this.GetModel<GameModel>().BackMainSceneCount != Visit)
            return;
        this.SendEvent<MainUiIconRefreshVisibleEvent>();
        this.SendEvent<CheckGuideEvent>();
    }
}
