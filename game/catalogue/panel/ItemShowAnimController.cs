/*
 * Plays an entrance in which scale steps follow one another while the images fade, and keeps the
 * sequence so that disabling or destroying the object can kill it.
 */
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>Lets something appear: it fades in and grows in steps.</summary>
public sealed class ItemShowAnimController : BaseStagehandBehaviourController
{
    public float startAlpha = .6f;
    public float concurrentTargetAlpha = 1;
    public float fadeConcurrentTime = 1;
    /// <summary>Its size while it waits for its turn.</summary>
    public float baseScale;
    public List<QTanAnimData> scaleAnimSteps = [];
    public List<Image> targetImages = [];
    public float _originalScale = 1;

    Sequence? _currentSequence;

    protected override void Disabled() => StopAllAnim();

    protected override void Destroyed() => StopAllAnim();

    public void PlayConcurrent(Action action)
    {
        // The fades begin at the alpha the images have, so it is set first.
        SetAlpha(startAlpha);
        _currentSequence = new Sequence();
        // Steps of .2 and .1 seconds end at .3; each scale is a multiple of _originalScale.
        foreach (var step in scaleAnimSteps)
            _currentSequence.Append(Object.ScaleTo(_originalScale * step.scale, step.time).With(Ease.Linear));
        // Inserted at 0, the fades run beside the steps instead of after them.
        foreach (var image in targetImages)
            _currentSequence.Insert(0, Tween.To(() => image.Color.A, value => image.Color = image.Color.WithAlpha(value), concurrentTargetAlpha, fadeConcurrentTime).With(Ease.Linear).Of(image));
        _currentSequence.OnComplete(action);
    }

    /// <summary>
    /// Puts neither alpha nor scale back; the caller does that.
    /// </summary>
    public void StopAllAnim() => _currentSequence?.Kill();

    public void SetAlpha(float alpha)
    {
        foreach (var image in targetImages)
            image.Color = image.Color.WithAlpha(alpha);
    }
}
