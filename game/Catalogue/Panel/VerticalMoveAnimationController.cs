using Casolet.DressUp;

namespace Casolet.Catalogue;

/// <summary>Slides the panel of a catalogue into place with a small bounce.</summary>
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

    // Relative to the anchors, so that it is still correct after the window was resized.
    Vector2? originalPosition;
    Sequence? animationSequence;

    protected override void Start()
    {
        originalPosition ??= rectTransform?.AnchoredPosition;
        if (needAutoPlayAnim)
            StartAnimation();
    }

    public void StartAnimation()
    {
        if (rectTransform == null)
            return;
        animationSequence?.Kill();
        var rest = originalPosition ??= rectTransform.AnchoredPosition;
        // The animation only starts in the next frame, so move the panel to its start position now.
        rectTransform.AnchoredPosition = timeDown > 0 ? rest : rest with { Y = rest.Y - distanceDown };
        animationSequence = new Sequence()
            .Append(MoveTo(rest.Y - distanceDown, timeDown))
            .Append(MoveTo(rest.Y + distanceUp, timeUp))
            .Append(MoveTo(rest.Y, timeReturn))
            .OnComplete(() => this.SendCommand(new DressUpTabAnimDoneCommand()));

        Motion MoveTo(float y, float time) => rectTransform.MoveAnchoredTo(rest with { Y = y }, time).With(easeType);
    }

    protected override void Disabled()
    {
        if (animationSequence is not { IsDone: false })
            return;
        animationSequence.Kill();
        rectTransform!.AnchoredPosition = originalPosition!.Value;
    }
}
