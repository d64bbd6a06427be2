using Casolet.State;

namespace Casolet.Progression;

public sealed class DiamondAddCommand(int count) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        progress.Diamond.Value += count;
        progress.Save();
    }
}

/// <summary>Takes diamonds from the player. If the player has too few, takes all of them.</summary>
public sealed class DiamondSubCommand(int count) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        progress.Diamond.Value = Math.Max(progress.Diamond - count, 0);
        progress.Save();
    }
}

/// <summary>Adds experience to the player. If it is enough for a new level, the player reaches the level and receives its rewards.</summary>
public sealed class ExperienceAddCommand(int experience) : Command
{
    protected override void OnExecute()
    {
        if (experience < 1)
        {
            this.LogInformation("ExperienceAddCommand experience is less than 0");
            return;
        }
        var progress = this.GetModel<GameModel>();
        if (this.GetSystem<UpgradeSystem>().IsMaxLevel())
        {
            this.LogInformation($"ExperienceAddCommand is max level：{experience}");
            if (progress.Experience >= experience)
                return;
        }
        progress.Experience.Value += experience;
        progress.Save();
    }
}

public sealed class TicketAddCommand(int count) : Command
{
    protected override void OnExecute()
    {
        var votes = this.GetModel<VoteModel>();
        votes.AddTicketNum(count);
        votes.Save();
    }
}
