using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Catalogue;

/// <summary>Lets something appear: it fades in and grows in steps.</summary>
public sealed class ItemShowAnimController : BaseStagehandBehaviourController
{
    public float startAlpha = .6f;
    public float afterQTanTargetAlpha = 1;
    public float beforeQTanTargetAlpha = 1;
    public float concurrentTargetAlpha = 1;
    /// <summary>Its size while it waits for its turn.</summary>
    public float baseScale;
    public List<QTanAnimData> scaleAnimSteps = [];
    public bool loop;
    public float fadeAfterQTanTime = 1;
    public float fadeBeforeQTanTime = 1;
    public float fadeConcurrentTime = 1;
    public List<Image> targetImages = [];
    public float _originalScale = 1;

    Sequence? _currentSequence;

    protected override void Disabled() => StopAllAnim();

    protected override void Destroyed() => StopAllAnim();

    public void PlayConcurrent(Action? action = null)
    {
        SetAlpha(startAlpha);
        BuildConcurrentSequence(action);
        PlaySequence();
    }

    public void PlayQTanThenFade()
    {
        SetAlpha(startAlpha);
        BuildQTanThenFadeSequence();
        PlaySequence();
    }

    public void PlayFadeThenQTan()
    {
        SetAlpha(startAlpha);
        BuildFadeThenQTanSequence();
        PlaySequence();
    }

    public void BuildConcurrentSequence(Action? action = null)
    {
        _currentSequence = new Sequence().Append(Grow(Ease.Linear));
        Fade(_currentSequence, 0, concurrentTargetAlpha, fadeConcurrentTime, Ease.Linear);
        if (action != null)
            _currentSequence.OnComplete(action);
    }

    public void BuildQTanThenFadeSequence()
    {
        var growing = Grow(Ease.OutSine);
        var lastStep = scaleAnimSteps.Count > 0 ? growing.Duration - scaleAnimSteps[^1].time : 0;
        _currentSequence = new Sequence().Append(growing);
        Fade(_currentSequence, lastStep, afterQTanTargetAlpha, fadeAfterQTanTime, Ease.OutSine);
    }

    public void BuildFadeThenQTanSequence()
    {
        _currentSequence = new Sequence();
        Fade(_currentSequence, 0, beforeQTanTargetAlpha, fadeBeforeQTanTime, Ease.InOutQuad);
        _currentSequence.Append(Grow(Ease.InOutQuad));
    }

    public void PlaySequence()
    {
        if (loop)
            _currentSequence?.Loops(Motion.Endless).Of(Object);
    }

    public void StopAllAnim() => _currentSequence?.Kill();

    public void SetAlpha(float alpha)
    {
        foreach (var image in targetImages)
            image.Color = image.Color.WithAlpha(alpha);
    }

    Sequence Grow(Ease ease)
    {
        var growing = new Sequence();
        foreach (var step in scaleAnimSteps)
            growing.Append(Object.ScaleTo(_originalScale * step.scale, step.time).With(ease));
        return growing;
    }

    void Fade(Sequence into, double at, float alpha, float time, Ease ease)
    {
        foreach (var image in targetImages)
            into.Insert(at, Tween.To(() => image.Color.A, value => image.Color = image.Color.WithAlpha(value), alpha, time).With(ease).Of(image));
    }
}
