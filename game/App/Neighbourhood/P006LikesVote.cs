using Casolet.Engine;
using Casolet.Progression;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>The contests, one below the other, under the awning of a fair.</summary>
public sealed class P006LikesVote : PBase
{
    /// <summary>The step of the guide that begins here; those before it are at home.</summary>
    const int FirstStepHere = 2;

    public static readonly PageDescription Description = new(PageNumber.P006LikesVote) { Interface = "Vote/VoteView", Tune = "BGM_P002Systems" };

    public override PageDescription Page => Description;

    protected override void OnFinishLoading()
    {
        base.OnFinishLoading();
        if (!this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.LikesVote))
            this.SendCommand(new GuideStartCommand(GuideType.LikesVote, FirstStepHere));
    }

    // Here somebody only says something.
    protected override void OnGuideStepUpdateEvent(GuideStepUpdateEvent e) => this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type));

    protected override void OnClickHomeBtnEvent()
    {
        this.GetSystem<VoteImageCash>().ClearTexture();
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
    }
}
