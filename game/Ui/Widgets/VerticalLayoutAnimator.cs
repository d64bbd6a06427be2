namespace Casolet.Ui;

/// <summary>Moves its object up a little when it first appears.</summary>
public sealed class VerticalLayoutAnimator : BaseStagehandBehaviourController
{
    public float animationDuration = .5f;
    public float bounceIntensity = 30;

    protected override void Start() => Run(Bounce());

    IEnumerator Bounce()
    {
        // Wait one frame, so that the layout has set the object's position.
        yield return null;
        Object.MoveAnchoredTo(Object.AnchoredPosition + new Vector2(0, bounceIntensity), animationDuration).With(Ease.OutBack);
    }

    protected override void Destroyed() => Motions.KillAllOf(Object);
}
