namespace Casolet.Catalogue;

/// <summary>Animates the appearance of an object: fades it in and scales it in several steps.</summary>
public sealed class ItemShowAnimController : BaseStagehandBehaviourController
{
    public float startAlpha = .6f;
    public float concurrentTargetAlpha = 1;
    public float afterQTanTargetAlpha = 1;
    public float beforeQTanTargetAlpha = 1;
    public float fadeConcurrentTime = 1;
    public float fadeAfterQTanTime = 1;
    public float fadeBeforeQTanTime = 1;
    public bool loop;
    /// <summary>Scale of the object before the animation starts.</summary>
    public float baseScale;
    public List<QTanAnimData> scaleAnimSteps = [];
    public List<Image> targetImages = [];
    public float _originalScale = 1;

    Sequence? _currentSequence;

    protected override void Disabled() => StopAllAnim();

    protected override void Destroyed() => StopAllAnim();

    public void PlayConcurrent(Action action) =>
        Play(Ease.Linear, growsAt: 0, fadesAt: 0, concurrentTargetAlpha, fadeConcurrentTime).OnComplete(action);

    /// <summary>Scales the object, and fades it in during the last step.</summary>
    public void PlayQTanThenFade() =>
        Play(Ease.OutSine, growsAt: 0, fadesAt: scaleAnimSteps.SkipLast(1).Sum(static step => step.time), afterQTanTargetAlpha, fadeAfterQTanTime);

    /// <summary>Fades the object in, and then makes the object bounce.</summary>
    public void PlayFadeThenQTan() =>
        Play(Ease.InOutQuad, growsAt: targetImages.Count == 0 ? 0 : fadeBeforeQTanTime, fadesAt: 0, beforeQTanTargetAlpha, fadeBeforeQTanTime);

    public void StopAllAnim() => _currentSequence?.Kill();

    public void SetAlpha(float alpha)
    {
        foreach (var image in targetImages)
            image.Color = image.Color.WithAlpha(alpha);
    }

    Sequence Play(Ease ease, float growsAt, float fadesAt, float alpha, float fadeTime)
    {
        SetAlpha(startAlpha);
        _currentSequence = new Sequence();
        foreach (var step in scaleAnimSteps)
        {
            _currentSequence.Insert(growsAt, Object.ScaleTo(_originalScale * step.scale, step.time).With(ease));
            growsAt += step.time;
        }
        foreach (var image in targetImages)
            _currentSequence.Insert(fadesAt,
                Tween.To(() => image.Color.A, value => image.Color = image.Color.WithAlpha(value), alpha, fadeTime).With(ease).Of(image));
        return loop ? _currentSequence.Loops(Motion.Endless) : _currentSequence;
    }
}
