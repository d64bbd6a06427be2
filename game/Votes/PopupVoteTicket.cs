using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Votes;

/// <summary>Popup where the player can watch a video to get a voting ticket.</summary>
public sealed class PopupVoteTicket : BasePopup
{
    public Text? cdTimeLabel;
    public StageObject? adButton;
    public CoinCollectAnimator? animator;
    public StageObject? ticketIcon;

    StageObject? _targetIcon;
    Text? _currencyText;
    Action? _endCallFun;
    ContestAction _bvEnterSource;
    int _contestId;

    VoteModel Model => this.GetModel<VoteModel>();

    int Now => (int)this.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds;

    /// <summary>Sets the icon to which a new ticket flies, and the text that counts the tickets.</summary>
    public void SetAniData(StageObject? targetIcon, Text? currencyText, Action endFunc) =>
        (_targetIcon, _currencyText, _endCallFun) = (targetIcon, currencyText, endFunc);

    public void SetBvEnterSource(ContestAction bvEnterSource, int contestId) => (_bvEnterSource, _contestId) = (bvEnterSource, contestId);

    protected override void Start()
    {
        adButton?.OnUpOnceClick((_, _) => this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.VoteTicket, "")));
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).DisposeWith(this);
        this.RegisterEvent<SecondRefreshEvent>(e => RefreshCountdown(e.SecondTime)).DisposeWith(this);
        RefreshCountdown(Now);
    }

    void RefreshCountdown(int now)
    {
        if (!cdTimeLabel.Exists())
            return;
        cdTimeLabel.Object.SetActive(!Model.IsTicketFull());
        var left = Math.Max(Model.GetIncreaseTicketCdTime(now), 0);
        cdTimeLabel.Value = string.Format(this.GetSystem<LocaleSystem>().GetLocaleContent("LikesVote_Tips013"), $"{left / 60:D2}:{left % 60:D2}");
    }

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        if (!e.IsFullyPlayed || !e.IsFor(RewardedVideoSource.VoteTicket))
            return;
        Model.OnAdAwardTicket(Now);
        PlayTicketAnimation();
        this.GetSystem<VoteSystem>().Tell(_bvEnterSource, _contestId);
        SoundManager.ExecuteEvent("SFX_P006VoteLikes_Bill");
    }

    void PlayTicketAnimation()
    {
        if (!animator.Exists())
            return;
        animator.Object.SetActive(true);
        var now = Model.GetTicketNum();
        animator.PlayAnimation(new()
        {
            ItemType = "Ticket",
            SourceIcon = ticketIcon,
            TargetIcon = _targetIcon,
            CurrencyText = _currencyText,
            FromNum = now - 1,
            ToNum = now,
            EndCallFun = () =>
            {
                _endCallFun?.Invoke();
                if (Model.IsTicketFull())
                    Close(CloseSound);
            },
        });
    }
}
