namespace Casolet.Ui;

/// <summary>Makes a gift box grow and shrink repeatedly.</summary>
public sealed class SimpleGiftBoxAnimation : BaseStagehandBehaviourController
{
    public Vector3 originalScale = Vector3.One;
    public float scaleSize = 1.2f;
    /// <summary>How many seconds the gift box takes to grow. Shrinking takes the same time.</summary>
    public float animDuration = .8f;
    public Ease easeType = Ease.InOutSine;

    string TweenId => $"{GetHashCode()}[SimpleGiftBoxAnimation]";

    public void PlayAnimation()
    {
        StopAnimation();
        // Don't scale z, because all objects are sorted again whenever it changes.
        new Sequence()
            .Append(Object.ScaleTo(originalScale * new Vector3(scaleSize, scaleSize, 1), animDuration).With(easeType))
            .Append(Object.ScaleTo(originalScale, animDuration).With(easeType))
            .Loops(Motion.Endless).Named(TweenId);
    }

    public void StopAnimation()
    {
        Motions.Kill(TweenId);
        Object.LocalScale = originalScale;
    }

    protected override void Destroyed() => Motions.Kill(TweenId);
}
