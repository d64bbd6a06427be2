using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Votes;

/// <summary>A progress bar with the reward boxes that the player can open after certain numbers of votes.</summary>
public sealed class VoteAwardView : BaseStagehandBehaviourController
{
    const double FillSeconds = .3;

    public Image? voteProgress;
    public List<VoteAward> voteAwards = [];
    public bool isInPopup;

    public void InitAwardView()
    {
        var awards = this.GetSystem<VoteSystem>().GetVoteAwards();
        for (var i = 0; i < voteAwards.Count; i++)
        {
            voteAwards[i].Object.SetActive(i < awards.Count);
            if (i < awards.Count)
                voteAwards[i].SetAwardData(awards[i]);
        }
        if (voteAwards.Count > 0 && this.GetModel<VoteModel>().GetWeakGuideId() <= (int)GuideType.LikesVoting)
            voteAwards[0].SetGuideFingerActive(true);
    }

    public void RefreshProgress(bool showAni)
    {
        if (!voteProgress.Exists())
            return;
        var fill = Fill(this.GetModel<VoteModel>().GetVoteNum(), [.. voteAwards.Select(static box => box.GetAwardData()?.VoteCount)]);
        Motions.KillAllOf(voteProgress.Object);
        if (showAni)
            Tween.To(() => voteProgress.FillAmount, share => voteProgress.FillAmount = share, fill, FillSeconds)
                .With(Ease.OutQuad).Of(voteProgress.Object);
        else
            voteProgress.FillAmount = fill;
    }

    /// <summary>
    /// Returns how much of the progress bar the player's votes fill, from 0 to 1. The reward boxes are evenly spaced along the bar.
    /// </summary>
    /// <param name="boxes">Number of votes that the player needs to open each reward box. Null for a box without a reward.</param>
    internal static float Fill(int votes, IReadOnlyList<int?> boxes)
    {
        var (filled, before) = (0f, 0);
        foreach (var box in boxes)
        {
            if (votes < box)
                return (filled + (float)(votes - before) / (box.Value - before)) / boxes.Count;
            before = box ?? before;
            filled++;
        }
        return boxes.Count == 0 ? 0 : filled / boxes.Count;
    }

    /// <summary>Resets the progress bar and closes all reward boxes, with an effect. Called after the player has opened the last box.</summary>
    public void ShowChangeAni()
    {
        RefreshProgress(showAni: false);
        voteAwards.ForEach(static box => box.Refresh(isClaimAllAward: false));
        if (voteProgress.Exists() && (isInPopup || !this.GetSystem<PopupSystem>().HasPopup<PopupVote>()))
            ParticleUtil.PlayParticle("Particles/UI/Gfx_LikesVote_Bar.blueprint", voteProgress.Object, sortingLayerName: "PopupUI", sortingOrder: 1);
    }

    protected override void Start()
    {
        this.RegisterEvent<VoteEvent>(_ => RefreshProgress(showAni: true)).DisposeWith(this);
        this.RegisterEvent<ClaimAllAwardEvent>(_ => ShowChangeAni()).DisposeWith(this);
        InitAwardView();
        RefreshProgress(showAni: false);
    }
}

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
            this.SendCommand(new SendGuideBVCommand(0, GuideType.LikesVoteAward));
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
            this.SendCommand(new SendGuideBVCommand(1, GuideType.LikesVoteAward));
        }
        var contests = this.GetSystem<VoteSystem>();
        contests.ClaimVoteAward(award);
        this.SendCommand(new VibrateCommand());
        SoundManager.ExecuteEvent("SFX_P006VoteLikes_Gift");
        this.Report(new CompetitionBvEvent(Behavior: 11, EnterSource: contests.EnterSource, AwardId: award.AwardId));
        this.SendCommand(new InterstitialPlayCommand(InterstitialSource.VoteGetChestReward));
    }
}
