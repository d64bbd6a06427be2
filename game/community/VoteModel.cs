using Casolet.State;

namespace Casolet.Community;

/// <summary>The player's part in the contests. None is held yet, so there are only tickets to keep.</summary>
public sealed class VoteModel : AdvanceManagedModel<VoteModelSaveData>
{
    public override string GetModelName() => "vote";

    public int GetTicketNum() => SerializerData.TicketNum;

    public void AddTicketNum(int ticketNum) => SerializerData.TicketNum += ticketNum;

    /// <summary>Time passes: the schedule tells its second.</summary>
    public void RefreshContests(int second) { }
}
