using Casolet.State;
using Casolet.Ui;

namespace Casolet.Votes;

/// <summary>Raised when the player wants to see the entries of a contest.</summary>
public readonly record struct ShowVotePopupEvent(int ContestId);

/// <summary>Raised when the player wants to vote but has no ticket.</summary>
public readonly record struct TicketNotEnoughEvent(int ContestId);

/// <summary>Raised when a developer replaces the open contests in the debug panel.</summary>
public readonly record struct ContestOverEvent;

/// <summary>Shows the number of vote tickets, and a button to get more.</summary>
public sealed class VoteTicketView : BaseStagehandBehaviourController
{
    public StageObject? ticketIcon;
    public Text? ticketNum;
    public StageObject? addBtn;

    public void RefreshTicket()
    {
        var tickets = this.GetModel<VoteModel>();
        addBtn?.SetActive(!tickets.IsTicketFull());
        ticketNum?.Value = $"{tickets.GetTicketNum()}";
    }

    protected override void Start()
    {
        this.RegisterEvent<ChangeTicketEvent>(_ => RefreshTicket()).DisposeWith(this);
        this.RegisterEvent<TicketNotEnoughEvent>(e => Open(ContestAction.EarnMissingTicket, e.ContestId)).DisposeWith(this);
        addBtn?.OnUpOnceClick((_, _) => Open(ContestAction.EarnExtraTicket, this.GetSystem<VoteSystem>().VoteContestId), buttonSound: "");
        RefreshTicket();
    }

    void Open(ContestAction action, int contestId)
    {
        if (this.GetSystem<PopupSystem>().HasPopup<PopupVoteTicket>())
            return;
        var popup = PopupFactory.CreateAndPopup<PopupVoteTicket>();
        popup.SetAniData(ticketIcon, ticketNum, RefreshTicket);
        popup.SetBvEnterSource(action, contestId);
    }
}
