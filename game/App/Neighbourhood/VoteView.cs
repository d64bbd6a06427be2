using Casolet.Ui;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>The list of open contests.</summary>
public sealed class VoteView : BaseStagehandBehaviourController
{
    const double ScrollSeconds = .5;

    /// <summary>How much lower the list begins on screens that may have a notch for the camera, in canvas units.</summary>
    const float NotchHeight = 150;

    /// <summary>Height of the awning down to the gaps between its flaps, in canvas units.</summary>
    const float AwningHeight = 196;

    public StageObject? backBtn;
    public ScrollView? contestScroll;

    /// <summary>Covers the upper edge of the list.</summary>
    public StageObject? awning;

    public Blueprint? contestItemBlueprint;
    public ScrollContentAnimator? animator;

    /// <summary>Arrow that is shown while there are more contests below.</summary>
    public StageObject? scrollArrow;

    /// <summary>Only visible if the developer panel is enabled in the settings file.</summary>
    public StageObject? developersBtn;

    StageObject? _joinContestItem;

    StageObject Content => contestScroll!.Content!;

    public void Refresh()
    {
        Content.DestroyAllChildrenRecursive();
        CreateContestCards();
    }

    protected override void Start()
    {
        this.RegisterEvent<ShowVotePopupEvent>(static e => PopupFactory.CreateAndPopup<PopupVote>().SetContestId(e.ContestId)).DisposeWith(this);
        this.RegisterEvent<ContestOverEvent>(_ => Refresh()).DisposeWith(this);
        this.RegisterEvent<LoadingSceneFinishedEvent>(_ => ShowCards()).DisposeWith(this);
        backBtn?.OnUpOnceClick((_, _) => this.SendEvent<HomeBtnClickEvent>());
        developersBtn?.OnUpOnceClick(static (_, _) => VoteGM.CreateAndShowView(null));
        developersBtn?.SetActive(DeveloperPanel.IsOn);
        scrollArrow?.SetActive(false);
        if (MoveTopUIWhenShowBannerController.IsNotchScreen)
            MakeSpaceForNotch();
        CreateContestCards();
    }

    // Moves the upper edge of the list down, and makes the awning longer, so that it still covers this edge.
    void MakeSpaceForNotch()
    {
        contestScroll!.Object.OffsetMax -= new Vector2(0, NotchHeight);
        awning!.LocalScale = new Vector3(1, 1 + NotchHeight / AwningHeight, 1);
    }

    void CreateContestCards()
    {
        var contests = this.GetSystem<VoteSystem>();
        foreach (var contest in contests.GetOpenContestIds())
        {
            var card = contestItemBlueprint!.Instantiate(Content);
            card.Get<ContestItem>()!.SetContestId(contest.ContestsId);
            if (contest.ContestsId == contests.JoinContestId)
                _joinContestItem = card;
        }
        Content.Children.FirstOrDefault()?.Get<ContestItem>()?.PointAtVoteButton();
    }

    void ShowCards()
    {
        if (_joinContestItem.Exists())
            Run(ScrollTo(_joinContestItem));
        else
            animator?.PlayAnimation(BindScrollArrow);
        _joinContestItem = null;
    }

    // Scrolls to a contest. Waits for the next frame, when the layout of the list is complete.
    IEnumerator ScrollTo(StageObject card)
    {
        yield return null;
        var (seen, height) = (contestScroll!.Object.Size.Y, card.Size.Y);
        var below = -card.LocalPosition.Y - (seen - height / 2);
        if (below <= 0)
        {
            animator?.PlayAnimationImmediately(BindScrollArrow);
            yield break;
        }
        var way = Math.Min(height + below, Content.Size.Y - seen);
        yield return Content.MoveLocalTo(Content.LocalPosition + new Vector3(0, way, 0), ScrollSeconds).With(Ease.InOutSine);
        BindScrollArrow();
    }

    void BindScrollArrow()
    {
        contestScroll!.Scrolled += _ => UpdateArrowVisibility();
        UpdateArrowVisibility();
    }

    void UpdateArrowVisibility() => scrollArrow?.SetActive(contestScroll!.NormalizedPosition.Y > .01f);
}
