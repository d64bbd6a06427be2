using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>What a daily task can ask for.</summary>
public enum TaskType
{
    LoginGame = 1, ClaimOnlineRewards, ResidentDialogue, PlayerChangeDressUp, PetChangeDressUp, PartnerChangeDressUp, PutDecor, Competition,
    Vote, CompleteOrder, LikePost, DressUpPost, DecorPos, PraiseHome, Picture,
}

/// <summary>Something was done that a daily task may ask for. No tasks are dealt yet, so nothing is counted.</summary>
public sealed class DailyTaskCommand(TaskType type) : Command
{
    protected override void OnExecute() => this.LogInformation($"{type}");
}
