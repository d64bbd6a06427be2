using System.Collections;
using System.Numerics;
using Casolet.DressUp;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>A hand that shows one of the first steps on the dress-up page, once.</summary>
public sealed class DressUpFingersController : BaseStagehandBehaviourController
{
    public StageObject? skeletonAnimation;

    /// <summary>Seconds.</summary>
    public int showDuration = 3;

    public GuideType guideType;

    /// <summary>Whoever has watched it to the end knows the step.</summary>
    public bool autoFinishGuide = true;

    Routine? animationRoutine;

    /// <summary>One hand at a time is enough.</summary>
    public static bool CurrentHasFinger { get; private set; }

    /// <summary>Called once, when the hand has gone.</summary>
    public event Action? animDone;

    /// <summary>A hand whose tip lies on this.</summary>
    public static StageObject? PointAt(StageObject? target, string template)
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
