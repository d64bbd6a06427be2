using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Votes;

/// <summary>A reward box that the player can open after a certain number of votes.</summary>
public sealed class VoteAward : BaseStagehandBehaviourController
{
    const int Claiming = (int)GuideType.LikesVoteAward;

    public StageObject? awardIcon;
    public Text? voteNum;
    public StageObject? claimIcon;
    public StageObject? claimedIcon;
    public StageObject? guideFinger;

    VoteAwardData? _awardData;
    bool _needShowFiger, isOpening;

    VoteModel Model => this.GetModel<VoteModel>();

    bool CanClaim => _awardData is { } award && this.GetSystem<VoteSystem>().CanClaim(award);

    public VoteAwardData? GetAwardData() => _awardData;

    public void SetAwardData(VoteAwardData data)
    {
        _awardData = data;
        voteNum?.Value = $"{data.VoteCount}";
        claimIcon?.OnUpOnceClick((_, _) => Claim(), doScale: false);
        awardIcon?.OnUpOnceClick((_, _) => awardIcon.Get<SwingAnimation>()?.PlaySwingSequence(), doScale: false);
        guideFinger?.SetActive(false);
        Refresh(isClaimAllAward: false);
    }

    /// <param name="isClaimAllAward">Whether this is the last box and was just opened. It stays open until its content has been seen.</param>
    public void Refresh(bool isClaimAllAward)
    {
        if (_awardData is not { } award)
            return;
        var isReached = Model.GetVoteNum() >= award.VoteCount;
        claimIcon?.SetActive(!isClaimAllAward && CanClaim);
        claimedIcon?.SetActive(isClaimAllAward || Model.IsClaimVoteReward(award.AwardId));
        awardIcon?.SetActive(!isClaimAllAward && !isReached);
        if (_needShowFiger && !isClaimAllAward && CanClaim)
            SetGuideFingerActive(true);
    }

    /// <summary>If active, the tutorial's hand appears as soon as the player can open the gift box.</summary>
    public void SetGuideFingerActive(bool active)
    {
        _needShowFiger = active && !CanClaim;
        guideFinger?.SetActive(active && CanClaim);
        if (active && CanClaim)
            this.SendCommand(new SendGuideBVCommand(GuideAction.Start, GuideType.LikesVoteAward));
    }

    protected override void Start()
    {
        this.RegisterEvent<ShowVotePopupEvent>(_ => SetGuideFingerActive(false)).DisposeWith(this);
        this.RegisterEvent<VoteWeakGuideComplete>(e =>
        {
            if (e.GuideId == Claiming)
                SetGuideFingerActive(false);
        }).DisposeWith(this);
        this.RegisterEvent<ClaimVoteAwardEvent>(e =>
        {
            if (e.AwardId == _awardData?.AwardId)
                Refresh(e.IsClaimAllAward);
        }).DisposeWith(this);
        this.RegisterEvent<VoteEvent>(_ => Refresh(isClaimAllAward: false)).DisposeWith(this);
    }

    // If this view closes while a reward box opens, the back key would stay disabled.
    protected override void Destroyed()
    {
        if (isOpening)
            this.GetSystem<PopupSystem>().DisableBackKey = false;
    }

    void Claim()
    {
        var popups = this.GetSystem<PopupSystem>();
        popups.DisableBackKey = isOpening = true;
        claimIcon!.EventTriggerListenerEnable(false);
        claimIcon!.GetOrAdd<JellyButtonAnimation>().PlayJellyAnimation(() =>
        {
            claimIcon!.EventTriggerListenerEnable(true);
            popups.DisableBackKey = isOpening = false;
            if (CanClaim)
                Take(_awardData!);
        });
    }

    void Take(VoteAwardData award)
    {
        if (Model.GetWeakGuideId() < Claiming)
        {
            Model.SetWeakGuideComplete(Claiming);
            this.SendCommand(new SendGuideBVCommand(GuideAction.End, GuideType.LikesVoteAward));
        }
        var contests = this.GetSystem<VoteSystem>();
        contests.ClaimVoteAward(award);
        this.SendCommand(new VibrateCommand());
        SoundManager.ExecuteEvent("SFX_P006VoteLikes_Gift");
        this.Report(new CompetitionBvEvent(Behavior: ContestAction.ClaimVotingReward, EnterSource: contests.EnterSource, AwardId: award.AwardId));
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.VoteGetChestReward));
    }
}
