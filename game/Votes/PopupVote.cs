using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Votes;

/// <summary>Shows two entries of a contest. After a vote for one of them, the next two appear.</summary>
public sealed class PopupVote : BasePopup
{
    /// <summary>How long hearts fly over the popup after a vote, in seconds. Then the next two entries appear.</summary>
    const float HeartsSeconds = 1.5f;

    public Text? contestName;
    public Image? contestNameBg;
    public StageObject? playerVoteBtn1;
    public StageObject? playerVoteBtn2;

    /// <summary>Button to skip the two current entries without voting.</summary>
    public StageObject? changeBtn;
    public PlayerVoteController? player1;
    public PlayerVoteController? player2;

    /// <summary>
    /// Placeholders with the positions and sizes of the popup's images and buttons in contests for rooms. Not used in contests for outfits.
    /// </summary>
    public StageObject? roomLayout;

    int _contestId;

    EPostType Kind => VoteSystem.GetConfig(_contestId)?.type == 1 ? EPostType.DecorPost : EPostType.DressPost;

    /// <summary>Sets the contest. Call this in the frame in which the popup is created, before <see cref="Start"/> runs.</summary>
    public void SetContestId(int contestId) => this.GetSystem<VoteSystem>().VoteContestId = _contestId = contestId;

    public void VoteEnd()
    {
        if (VoteSystem.GetConfig(_contestId) == null)
            return;
        player1?.SetVotePlayerData(Kind, ShowButtonsIfLoaded);
        player2?.SetVotePlayerData(Kind, ShowButtonsIfLoaded);
        ShowButtonsIfLoaded();
    }

    /// <summary>Starts the tutorial for voting, unless the player has already finished it.</summary>
    public void CheckGuide()
    {
        if (!this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.LikesVote2))
            this.SendCommand(new GuideStartCommand(GuideType.LikesVote2, 0));
    }

    public override bool CanCloseByEscapeButton() => !this.GetSystem<GuideSystem>().IsInGuide && base.CanCloseByEscapeButton();

    protected override void Start()
    {
        ContestRibbon.Show(contestNameBg, contestName, _contestId, ContestRibbon.Banner);
        if (Kind == EPostType.DecorPost)
            ApplyRoomLayout();
        changeBtn?.OnUpOnceClick((_, _) =>
        {
            this.GetSystem<VoteSystem>().Tell(ContestAction.SkipPair, _contestId);
            VoteEnd();
        });
        playerVoteBtn1?.OnUpOnceClick((_, _) => Vote(1, player1));
        playerVoteBtn2?.OnUpOnceClick((_, _) => Vote(2, player2));
        this.RegisterEvent<VoteReqFailEvent>(_ =>
        {
            SetButtonsVisible(false);
            changeBtn?.SetActive(true);
        }).DisposeWith(this);
        VoteEnd();
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        CheckGuide();
    }

    void Vote(int number, PlayerVoteController? entry)
    {
        if (this.GetModel<VoteModel>().GetTicketNum() == 0)
        {
            this.SendEvent(new TicketNotEnoughEvent(_contestId));
            return;
        }
        SetButtonsVisible(false);
        SoundManager.ExecuteEvent("SFX_P006VoteLikes_Vote");
        if (entry.Exists())
            ParticleUtil.PlayParticle("Particles/UI/Gfx_LikesVote_Like.blueprint", entry.Object);
        this.GetSystem<VoteSystem>().VoteReq(_contestId, number);
        this.SendCommand(new VibrateCommand());
        Object.DelayAction(HeartsSeconds, VoteEnd);
    }

    void ShowButtonsIfLoaded() => SetButtonsVisible(player1?.HasImage == true && player2?.HasImage == true);

    void SetButtonsVisible(bool areShown)
    {
        foreach (var button in (StageObject?[])[changeBtn, playerVoteBtn1, playerVoteBtn2])
            button?.SetActive(areShown);
    }

    void ApplyRoomLayout()
    {
        foreach (var thing in (StageObject?[])[player1?.Object, player2?.Object, playerVoteBtn1, playerVoteBtn2, changeBtn])
            if (thing.Exists() && roomLayout?.FindDescendant(thing.Name) is { } place)
                (thing.Size, thing.LocalPosition) = (place.Size, place.LocalPosition);
    }
}
