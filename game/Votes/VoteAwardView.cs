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
