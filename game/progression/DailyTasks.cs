using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Progression;

/// <summary>What a daily task can ask for.</summary>
public enum TaskType
{
    LoginGame = 1, ClaimOnlineRewards, ResidentDialogue, PlayerChangeDressUp, PetChangeDressUp, PartnerChangeDressUp, PutDecor, Competition,
    Vote, CompleteOrder, LikePost, DressUpPost, DecorPos, PraiseHome, Picture,
}

/// <summary>Hears of what daily tasks may ask for.</summary>
public sealed class DailyTaskWatch : AbstractSystem
{
    protected override void OnInit() => this.RegisterEvent<ItemFact>(fact =>
    {
        if (fact is { Cause: Cause.Furnishing, Deed: Deed.Placed or Deed.Moved })
            this.SendCommand(new DailyTaskCommand(TaskType.PutDecor));
    });
}

/// <summary>Something was done that a daily task may ask for. No tasks are dealt yet, so nothing is counted.</summary>
public sealed class DailyTaskCommand(TaskType type) : Command
{
    protected override void OnExecute() => this.LogInformation($"{type}");
}
