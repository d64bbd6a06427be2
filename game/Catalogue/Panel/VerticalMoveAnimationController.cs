using System.Collections;
using System.Numerics;
using Casolet.DressUp;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>Lets a panel dip, rise above its place and settle.</summary>
public sealed class VerticalMoveAnimationController : BaseStagehandBehaviourController
{
    public float distanceDown = 100;
    public float distanceUp = 50;
    public float timeDown = 1;
    public float timeUp = 1;
    public float timeReturn = .5f;
    public Ease easeType = Ease.OutBack;
    public StageObject? rectTransform;
    public bool needAutoPlayAnim;

    Vector3 originalPosition;
    Sequence? animationSequence;

    protected override void Created()
    {
        if (rectTransform != null)
            originalPosition = rectTransform.LocalPosition;
    }

    protected override IEnumerator? Start()
    {
        if (needAutoPlayAnim)
            StartAnimation();
        return null;
    }

    public void StartAnimation()
    {
        if (rectTransform == null)
            return;
        animationSequence?.Kill();
        rectTransform.LocalPosition = originalPosition;
        animationSequence = new Sequence()
            .Append(MoveTo(originalPosition.Y - distanceDown, timeDown))
            .Append(MoveTo(originalPosition.Y + distanceUp, timeUp))
            .Append(MoveTo(originalPosition.Y, timeReturn))
            .OnComplete(() => this.SendCommand(new DressUpTabAnimDoneCommand()));

        Motion MoveTo(float y, float time) => rectTransform.MoveLocalYTo(y, time).With(easeType);
    }

    protected override void Disabled()
    {
        if (animationSequence is not { IsDone: false })
            return;
        animationSequence.Kill();
        rectTransform!.LocalPosition = originalPosition;
    }
}
