using Casolet.Decor;
using Casolet.Progression;
using Casolet.State;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>A card in the list of contests, with the contest's topic, the remaining time, and buttons to vote and to take part.</summary>
public sealed class ContestItem : BaseStagehandBehaviourController
{
    const int Voting = (int)GuideType.LikesVoting;
    const double FadeTime = .3;

    public Image? contestImage;
    public Image? contestTitleBg;
    public Text? contestName;
    public Text? contestTime;
    public StageObject? voteBtn;
    public StageObject? joinBtn;

    /// <summary>Replaces <see cref="joinBtn"/> when the player takes part in the contest.</summary>
    public StageObject? joinedBtn;
    public StageObject? guideFinger;

    int _contestId;
    bool needShowFinger;
    bool isCountingDown = true;

    VoteModel Model => this.GetModel<VoteModel>();

    VoteSystem Contests => this.GetSystem<VoteSystem>();

    public void SetContestId(int id) => _contestId = id;

    /// <summary>Shows a hand that points at the vote button if the player has never voted.</summary>
    public void PointAtVoteButton()
    {
        if (Model.GetWeakGuideId() >= Voting)
            return;
        SetGuideFingerActive(true);
        this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.LikesVoting));
    }

    public void SetGuideFingerActive(bool active)
    {
        needShowFinger = active;
        guideFinger?.SetActive(active && this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.LikesVote));
    }

    public void InvokeSetGuideFingerActive() => SetGuideFingerActive(needShowFinger);

    /// <summary>Fades the contest out, updates it, and fades it in again.</summary>
    public void ShowChangeAni()
    {
        var look = Object.GetOrAdd<CanvasGroup>();
        new Sequence()
            .Append(look.FadeTo(0, FadeTime).With(Ease.InQuad))
            .AppendCallback(Show)
            .Append(look.FadeTo(1, FadeTime).With(Ease.InQuad))
            .Of(Object);
    }

    protected override void Created() => guideFinger?.SetActive(false);

    protected override void Start()
    {
        this.RegisterEvent<GuideEndEvent>(_ => Object.DelayAction(.1f, InvokeSetGuideFingerActive)).DisposeWith(this);
        this.RegisterEvent<VoteWeakGuideComplete>(e =>
        {
            if (e.GuideId == Voting)
                SetGuideFingerActive(false);
        }).DisposeWith(this);
        this.RegisterEvent<SecondRefreshEvent>(e => UpdateCountdown(e.SecondTime)).DisposeWith(this);
        voteBtn?.OnUpOnceClick((_, _) => Vote(), buttonSound: "");
        joinBtn?.OnUpOnceClick((_, _) => Join());
        Show();
    }

    void Show()
    {
        if (VoteSystem.GetConfig(_contestId) is not { } config)
            return;
        ContestRibbon.ShowImageAndGetName(contestImage, config.bg ?? "");
        ContestRibbon.Show(contestTitleBg, contestName, _contestId, "_1");
        if (Model.GetContest(_contestId) is { } contest)
        {
            joinBtn?.SetActive(!contest.IsJoin);
            joinedBtn?.SetActive(contest.IsJoin);
        }
        UpdateCountdown((int)this.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds);
    }

    void UpdateCountdown(int second)
    {
        if (!isCountingDown || Model.GetContest(_contestId) is not { } contest)
            return;
        var left = VoteSystem.GetRemainingSeconds(contest, second);
        if (left >= 1)
        {
            contestTime?.Value = TimeUtil.FormatHours(left);
            return;
        }
        var next = Contests.ChangeContest(_contestId);
        // If no other contest follows, keep showing the current one.
        isCountingDown = next != 0;
        if (next == 0)
            return;
        _contestId = next;
        ParticleUtil.PlayParticle("Particles/UI/Gfx_LikesVote_Retry.blueprint", Object, sortingLayerName: "GameUI", sortingOrder: 10);
        Show();
    }

    void Vote()
    {
        if (Model.GetWeakGuideId() < Voting)
        {
            Model.SetWeakGuideComplete(Voting);
            this.SendCommand(new SendGuideBVCommand(GuideAction.End, GuideType.LikesVoting));
        }
        if (Model.GetTicketNum() == 0)
        {
            this.SendEvent(new TicketNotEnoughEvent(_contestId));
            return;
        }
        Contests.Tell(ContestAction.StartVoting, _contestId);
        this.SendEvent(new ShowVotePopupEvent(_contestId));
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.ClickGoToVote));
    }

    void Join()
    {
        if (VoteSystem.GetConfig(_contestId) is not { } config)
            return;
        var page = config.type == 1 ? nameof(PageNumber.P003Casolet) : nameof(PageNumber.P002DressUp);
        if (!LoadingScene.GotoScene(page, enterSceneSource: EnterSceneSource.Vote))
            return;
        this.GetSystem<DecorSystem>().BvSource = 4;
        Contests.Tell(ContestAction.StartEntry, _contestId);
        Contests.JoinContestId = _contestId;
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.ClickGoToContest));
    }
}
