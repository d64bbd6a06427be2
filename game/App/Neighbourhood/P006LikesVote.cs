using Casolet.Progression;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>The contest page, with a list of all open contests.</summary>
public sealed class P006LikesVote : PBase
{
    /// <summary>Index of the tutorial's first step on this page. The steps before it are shown on the main page.</summary>
    const int FirstGuideStep = 2;

    public static readonly PageDescription Description = new(PageNumber.P006LikesVote)
    {
        Interface = "Vote/VoteView",
        MusicEvent = "BGM_P002Systems",
    };

    public override PageDescription Page => Description;

    protected override void OnFinishLoading()
    {
        if (!this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.LikesVote))
            this.SendCommand(new GuideStartCommand(GuideType.LikesVote, FirstGuideStep));
    }

    // The tutorial's steps on this page only show a text, so the command gets no object to highlight.
    protected override void OnGuideStepUpdateEvent(GuideStepUpdateEvent e) => this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type));

    protected override void OnClickHomeBtnEvent()
    {
        this.GetSystem<VoteImageCash>().ClearTexture();
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
    }
}
