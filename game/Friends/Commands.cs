using Casolet.Characters;
using Casolet.Community;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using DateTime = Casolet.Platform.Time.DateTime;

namespace Casolet.Friends;

public sealed class GetMatchTaskDataQuery : Query<RequireData?>
{
    protected override RequireData? OnDo() => this.GetSystem<MatchTaskSystem>().GetTaskData();
}

public sealed class MatchTaskProgressQuery : Query<ProgressDate>
{
    protected override ProgressDate OnDo() => this.GetSystem<MatchTaskSystem>().GetTaskProgress();
}

public sealed class MatchTaskResultDataQuery : Query<ResultData>
{
    protected override ResultData OnDo() => this.GetSystem<MatchTaskSystem>().GetResultData();
}

public abstract class BaseMatchTaskCommand : Command
{
    protected MatchTaskSystem MatchTaskSystem => this.GetSystem<MatchTaskSystem>();

    protected int SecondsSinceStart => (int)(DateTime.NowTotalSeconds - MatchTaskSystem.TaskStartTimestamp);
}

/// <summary>Starts a match task, in which the player furnishes a room for a friend.</summary>
/// <param name="isMainEnter">True if a visitor on the main page offered the task, false if the player found it on the town map.</param>
public sealed class SetMatchTaskDataCommand(bool isMainEnter, string taskKey) : BaseMatchTaskCommand
{
    protected override void OnExecute()
    {
        if (MatchTaskSystem.InitTask(taskKey, isMainEnter) && isMainEnter)
            this.Report(new MatchTaskStartBvEvent(Key: taskKey, Source: 2));
    }
}

/// <summary>Sets the friend for whom the player furnishes a room.</summary>
public sealed class MatchGameCharacterNameSetCommand(GameCharacterName characterName) : Command
{
    protected override void OnExecute() => this.GetSystem<GameSystem>().MatchGameCharacterName = characterName;
}

/// <summary>Opens a window in which a resident of the town map asks the player to furnish a room. It has a button to start.</summary>
public sealed class OpenNpcTaskCommand(int taskId, GameCharacterName characterName) : BaseMatchTaskCommand
{
    protected override void OnExecute()
    {
        this.SendCommand(new SetMatchTaskDataCommand(false, $"{taskId}"));
        this.SendCommand(new MatchGameCharacterNameSetCommand(characterName));
        if (MatchTaskSystem.GetTaskData() != null)
            PopupFactory.CreateAndPopup<MatchTaskTaskInfoController>().MapOpen(true);
    }
}

/// <summary>Reports to analytics that the player left a friend's room without finishing it.</summary>
public sealed class QuitMatchTaskCommand : BaseMatchTaskCommand
{
    protected override void OnExecute() => this.Report(new MatchTaskEndBvEvent(Key: MatchTaskSystem.GetTaskKey(), CostTime: SecondsSinceStart));
}

/// <summary>Asks whether to leave the friend's room, and leaves it if the player agrees.</summary>
public sealed class AskToLeaveFriendsRoomCommand : Command
{
    protected override void OnExecute()
    {
        PopupFactory.CreateAndPopup<PopupExitTask>().YesCallback = () =>
        {
            this.SendCommand(new QuitMatchTaskCommand());
            this.SendCommand(new SendMatchTaskBvCommand(MatchTaskAction.Leave));
            this.SendEvent<LeaveFriendsRoomEvent>();
        };
        this.SendCommand(new SendMatchTaskBvCommand(MatchTaskAction.AskToLeave));
    }
}

/// <summary>Reports to analytics what the player did in a friend's room.</summary>
public sealed class SendMatchTaskBvCommand(MatchTaskAction type) : BaseMatchTaskCommand
{
    protected override void OnExecute() =>
        this.Report(new MatchTaskBvEvent(Key: MatchTaskSystem.GetTaskKey(), Type: type, Stage: MatchTaskSystem.GetAllItem().Count));
}

/// <summary>Plays the closing scene in a friend's room, and then shows the player's rewards.</summary>
public sealed class ShowMatchTaskClosingCommand : BaseMatchTaskCommand
{
    static readonly string[] _successChatKey = ["Match_Task_End001", "Match_Task_End002", "Match_Task_End003", "Match_Task_End004"];
    static readonly string[] _failChatKey = ["Match_Task_EndNormal001", "Match_Task_EndNormal002", "Match_Task_EndNormal003"];

    // Camera size and position that show the whole room, with space below it for the window with the rewards.
    const float FinalCameraSize = 8.55f;
    static readonly Vector3 finalCameraPosition = new(-3, -2, 0);

    protected override void OnExecute()
    {
        this.SendCommand(new SetTriggerStateCommand(false));
        var seconds = MatchTaskSystem.RoomRebuild();
        var isSuccess = MatchTaskSystem.GetHasCompleteSpecialRequire();
        var wishes = MatchTaskSystem.GetMatchBvItemData();
        wishes.Sort(static (a, b) => a.PosX.CompareTo(b.PosX));
        this.Report(new MatchTaskEndBvEvent(
            Key: MatchTaskSystem.GetTaskKey(),
            CostTime: SecondsSinceStart,
            EndType: isSuccess ? 1 : 2,
            SelectItem: string.Join(',', wishes.Select(static wish => wish.Key)),
            SelectBubbleCount: string.Join(',', wishes.Select(static wish => wish.ClickCount)),
            SelectItemCount: string.Join(',', wishes.Select(static wish => wish.SelectItemTimes))));
        this.SendEvent<CloseTabUIEvent>();
        var chats = isSuccess ? _successChatKey : _failChatKey;
        TweenkitUtil.DelayCall(seconds / 2, () =>
        {
            this.SendCommand(new SetCameraSizeInControllerCommand(FinalCameraSize));
            this.SendCommand(new CameraMoveCommand(finalCameraPosition, isImmediately: false));
            this.SendCommand(new MatchTaskDialogueShowCommand(chats[Random.Shared.Next(chats.Length)], ShowRewards));
        });
    }

    void ShowRewards()
    {
        PopupFactory.CreateAndPopup<MatchTaskGetAwardController>().OnCloseCallBack = () => this.SendEvent<LeaveFriendsRoomEvent>();
        this.SendCommand(new SetTriggerStateCommand(true));
    }
}

/// <summary>Shows a dialogue in a friend's room. The callback is called when it ends, or immediately if it has no text.</summary>
/// <param name="groupKey">Key of the dialogue in the table DialogueGroupsConfig.</param>
public sealed class MatchTaskDialogueShowCommand(string groupKey, Action? callBack) : Command
{
    protected override void OnExecute()
    {
        if (this.GetSystem<DialogueSystem>().Initialize(groupKey, isImmediatelyShow: false, currentIndex: 1))
            PopupFactory.CreateAndPopup<PopupTaskDialogue>().OnDialogueComplete = callBack;
        else
            callBack?.Invoke();
    }
}

/// <summary>
/// Grants the rewards for furnishing a friend's room, and marks the task as completed. Saves both in one step, so that a crash can't
/// separate them.
/// </summary>
/// <param name="isAdGet">True to grant only the diamonds again, because the player has watched a video.</param>
public sealed class GetMatchTaskAwardCommand(bool isAdGet) : BaseMatchTaskCommand
{
    const RewardResourceSource Source = RewardResourceSource.LevelRewards;

    protected override void OnExecute()
    {
        var (key, progress) = (MatchTaskSystem.GetTaskKey(), this.GetModel<GameModel>());
        using (ArchiveManager.BeginCombinedSave())
        {
            if (!isAdGet)
                Complete(key);
            foreach (var award in MatchTaskSystem.GetAward(isAdGet: false).Where(award => !isAdGet || award.GetItemType() == "Diamond"))
                switch (award.GetItemType())
                {
                    case "Experience":
                        Report(RewardResourceType.UserData, award.Count, progress.Experience);
                        this.SendCommand(new ExperienceAddCommand(award.Count));
                        Report(RewardResourceType.UserData, award.Count, progress.Experience);
                        break;
                    case "Diamond":
                        Report(RewardResourceType.Currency, award.Count, progress.Diamond);
                        this.SendCommand(new DiamondAddCommand(award.Count));
                        Report(RewardResourceType.Currency, award.Count, progress.Diamond);
                        break;
                    case "Decor" when MatchTaskSystem.CanGetFiveStarAward():
                        this.SendCommand(new UnlockDecorItemsCommand("Decor", award.BelongTab, award.AssetId, true));
                        this.Report(GetResourceBvEvent.Of(award.ToItem(), Source, sourceDetails: key));
                        break;
                }
        }

        void Report(RewardResourceType type, int count, int now) =>
            this.Report(GetResourceBvEvent.Of(type, count, now, Source, sourceDetails: key));
    }

    void Complete(string key)
    {
        if (MatchTaskSystem.GetIsMainEnter())
            this.SendCommand(new MainSceneMatchTaskRandomEventRemoveCommand(key));
        this.SendCommand(new CompletedNpcTaskCommand(int.TryParse(key, out var id) ? id : 0));
    }
}

/// <summary>Marks a friend's task as completed on the town map, and counts it towards the daily tasks.</summary>
public sealed class CompletedNpcTaskCommand(int taskId) : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new DailyTaskCommand(TaskType.CompleteOrder));
        this.GetModel<TownMapModel>().CompletedTask(taskId);
    }
}

public sealed class SetCameraSizeInControllerCommand(float size) : Command
{
    protected override void OnExecute() => this.SendEvent(new SetCameraSizeEvent(size));
}
