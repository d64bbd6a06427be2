/*
 * Lets a developer change the voting state by hand from a panel on the GmUI page.
 * CreateAndShowView creates the panel and stores the caller's callback, and Start then connects
 * the buttons. Votes, tickets and contests are changed directly in VoteModel, and events tell the
 * other views about new votes or contests. Apart from the two that adjust the number, each button
 * ends in Close, which runs the callback and destroys the panel.
 */
using Casolet.Config;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Votes;

/// <summary>Panel where developers can change votes, voting tickets and contests.</summary>
public sealed class VoteGM : BaseStagehandBehaviourController
{
    const int Step = 100, MaxVotes = 1000, AddedTickets = 5, ContestSeconds = 1800;

    public StageObject? showAllBtn;
    public StageObject? refreshBtn;
    public StageObject? addTicketBtn;
    public StageObject? addBtn;
    public StageObject? reduceBtn;
    public StageObject? sureBtn;
    public StageObject? mask;
    public InputField? inputField;

    Action? _closeCallFun;

    VoteModel Model => this.GetModel<VoteModel>();

    /// <summary>
    /// Empty, non-numeric or overflowing input counts as 0, because TryParse sets its result to 0
    /// when it fails.
    /// </summary>
    int Votes => int.TryParse(inputField?.Value, out var votes) ? votes : 0;

    /// <summary>Opens the panel for developers. Returns null if the current page can't show it.</summary>
    public static VoteGM? CreateAndShowView(Action? closeCallFun)
    {
        if (Engine.Pages.Find("GmUI") is not { } place)
            return null;
        var panel = ResourceUtil.InstantiateDump("Blueprints/Vote/VoteGM.blueprint", place)?.Get<VoteGM>();
        panel?._closeCallFun = closeCallFun;
        return panel;
    }

    public void Close()
    {
        _closeCallFun?.Invoke();
        Object.Destroy();
    }

    protected override void Start()
    {
        inputField?.Value = $"{Step}";
        // Only this button applies the upper limit: 950 becomes 1000, not 1050.
        addBtn?.OnUpOnceClick((_, _) => inputField?.Value = $"{Math.Min(Votes + Step, MaxVotes)}");
        reduceBtn?.OnUpOnceClick((_, _) => inputField?.Value = $"{Math.Max(Votes - Step, 0)}");
        Bind(sureBtn, () =>
        {
            // A typed minus sign parses, so -5 is raised to 0 here and no votes are taken away.
            Model.AddVoteNum(Math.Max(Votes, 0));
            this.SendEvent<VoteEvent>();
        });
        Bind(addTicketBtn, () =>
        {
            Model.AddTicketNum(AddedTickets);
            // Reported after the tickets are added, so that the reported balance includes them.
            this.Report(GetResourceBvEvent.Of(
                RewardResourceType.Currency, AddedTickets, Model.GetTicketNum(), RewardResourceSource.AdVotingTicket, VoteModel.Ticket));
        });
        Bind(showAllBtn, () => Open(
            from row in ContestConfigTemplateByte.Instance?.Lis("") ?? []
            select new ContestsSaveData
            {
                ContestsId = CommunitySettings.Parse(row.key),
                ContestsStartTime = (int)this.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds,
                ContestsOpenTime = ContestSeconds,
                ContestsType = row.type,
            }));
        // With the list empty, the next VoteSystem.GetOpenContestIds call picks new contests.
        Bind(refreshBtn, () => Open([]));
        mask?.OnUpOnceClick((_, _) => Close(), doScale: false);
    }

    void Bind(StageObject? button, Action action) => button?.OnUpOnceClick((_, _) =>
    {
        action();
        Close();
    });

    /// <summary>
    /// The query passed in runs only in AddRange, after the list has been cleared, so it must not
    /// read from the model's own contests.
    /// </summary>
    void Open(IEnumerable<ContestsSaveData> contests)
    {
        Model.GetContests().Clear();
        Model.GetContests().AddRange(contests);
        this.SendEvent<ContestOverEvent>();
    }
}
