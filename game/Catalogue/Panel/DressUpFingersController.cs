using Casolet.DressUp;

namespace Casolet.Catalogue;

/// <summary>The tutorial's hand on the dress-up page. It points at a button or an item for a few seconds.</summary>
public sealed class DressUpFingersController : BaseStagehandBehaviourController
{
    public StageObject? skeletonAnimation;

    /// <summary>How long the tutorial's pointing hand is visible, in seconds.</summary>
    public int showDuration = 3;

    public GuideType guideType;

    /// <summary>Whether the tutorial ends automatically after <see cref="showDuration"/>.</summary>
    public bool autoFinishGuide = true;

    Routine? animationRoutine;

    /// <summary>Whether the tutorial's pointing hand is visible. Only one hand is shown at a time.</summary>
    public static bool CurrentHasFinger { get; private set; }

    /// <summary>Raised once, when the hand has disappeared.</summary>
    public event Action? animDone;

    /// <summary>Creates a hand that points at the target.</summary>
    /// <param name="template">Path of the hand's blueprint.</param>
    public static StageObject? CreateGuideHandAt(StageObject? target, string template)
    {
        var finger = ResourceUtil.InstantiateDump(template, target);
        finger?.LocalPosition = Vector3.Zero;
        return finger;
    }

    protected override void Created() => skeletonAnimation?.SetActive(false);

    protected override void Enabled()
    {
        if (skeletonAnimation != null)
            animationRoutine = Run(AnimationCycle(skeletonAnimation));
    }

    protected override void Disabled()
    {
        animationRoutine?.Stop();
        skeletonAnimation?.SetActive(false);
        End();
    }

    IEnumerator AnimationCycle(StageObject hand)
    {
        hand.SetActive(true);
        CurrentHasFinger = true;
        yield return Wait.Seconds(showDuration);
        hand.SetActive(false);
        CurrentHasFinger = false;
        if (autoFinishGuide)
            this.SendCommand(new GuideFinishedDressUpCommand(guideType));
        End();
    }

    void End()
    {
        CurrentHasFinger = false;
        var done = animDone;
        animDone = null;
        done?.Invoke();
    }
}
