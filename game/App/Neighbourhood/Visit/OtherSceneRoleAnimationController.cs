using Casolet.Config;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Raised when the player likes the visited home.</summary>
public readonly record struct OtherHomeLikedEvent;

/// <summary>A character in a visited home. It plays random animations, and greets the player when tapped.</summary>
public sealed class OtherSceneRoleAnimationController : BaseStagehandBehaviourController
{
    const float BubbleGrowSeconds = .2f, BubbleVisibleSeconds = 2;

    public SkeletonRenderer? skeletonAnimation;
    public string idleAnimation = "";
    public string welcomeAnimation = "";
    public List<string> animationList = [];

    /// <summary>Speech bubble for the greeting. Null if the character doesn't greet.</summary>
    public StageObject? dialogueObj;
    public Text? dialogueText;

    /// <summary>The object that reacts to taps on the character.</summary>
    public StageObject? roleCollider;

    Routine? acting;
    string? language;
    RandomCommentConfigTemplate? lastComment;
    bool isTalking;

    protected override void Start()
    {
        dialogueObj?.SetActive(false);
        Act("");
        this.RegisterEvent<OtherHomeLikedEvent>(_ => Greet()).DisposeWith(this);
        this.RegisterEvent<Collider2dClickEvent>(e =>
        {
            if (e.stageObject == roleCollider)
                Greet();
        }).DisposeWith(this);
    }

    /// <summary>Alternates between the idle animation and a random other animation.</summary>
    void Act(string before) =>
        Play(before.Length == 0 || before == idleAnimation ? animationList[Random.Shared.Next(animationList.Count)] : idleAnimation);

    void Play(string animation)
    {
        if (skeletonAnimation?.Skeleton is not { } skeleton || skeleton.Data.FindAnimation(animation) == null)
            return;
        acting?.Stop();
        skeleton.Animations.Play(animation, loops: false);
        acting = Run(PlayNextAfterDelay(animation, skeleton.GetAnimationDuration(animation)));
    }

    IEnumerator PlayNextAfterDelay(string animation, float seconds)
    {
        yield return Wait.Seconds(seconds);
        Act(animation);
    }

    void Greet()
    {
        if (!dialogueObj.Exists())
            return;
        Play(welcomeAnimation);
        if (!isTalking)
            ShowRandomComment();
    }

    void ShowRandomComment()
    {
        var all = RandomCommentConfigTemplateByte.Instance?.Lis("") ?? [];
        if (all.Count == 0 || !dialogueObj.Exists() || !dialogueText.Exists())
            return;
        // Choose a comment in the character's language, but not the previous comment.
        var choice = language == null ? all : all.FindAll(row => row.Language == language && row != lastComment);
        lastComment = choice.Count == 0 ? all[0] : choice[Random.Shared.Next(choice.Count)];
        language = lastComment.Language;
        dialogueText.Get<LocaleController>()?.ReloadFontResource(language, force: true);
        dialogueText.Value = lastComment.name ?? "";
        isTalking = true;
        dialogueObj.SetActive(true);
        dialogueObj.LocalScale = Vector3.Zero;
        new Sequence()
            .Append(dialogueObj.ScaleTo(1, BubbleGrowSeconds).With(Ease.OutBack))
            .AppendInterval(BubbleVisibleSeconds)
            .Append(dialogueObj.ScaleTo(Vector3.Zero, BubbleGrowSeconds).With(Ease.InBack))
            .OnComplete(() =>
            {
                dialogueObj.SetActive(false);
                isTalking = false;
            });
    }
}
