namespace Casolet.Ui;

/// <summary>Makes an object pop up, and optionally pulsate afterwards.</summary>
public sealed class ElasticScaleAnimation : BaseStagehandBehaviourController
{
    const int MaxDelayTenthsOfSecond = 5;

    public float _duration = .6f;
    public Ease _easeType = Ease.OutBack;
    public float _elasticPower = 2.5f;

    /// <summary>How much the object grows while it pulsates, as a fraction of its size.</summary>
    public float _breathIntensity = .1f;

    /// <summary>Duration of one pulse (growing and shrinking), in seconds.</summary>
    public float _breathDuration = 2;
    public Ease _breatEaseType = Ease.InOutSine;
    public bool autoPlay;

    Vector3 _targetScale = Vector3.One;
    Sequence? _breathSequence;

    /// <summary>Starts the animation after a random delay of up to 0.5 seconds, so that several objects don't move in sync.</summary>
    public void PlayElasticScale(bool showBreath, Action? callFunc, bool needResetScale) =>
        Play(showBreath, Random.Shared.Next(MaxDelayTenthsOfSecond + 1) * .1f, callFunc, needResetScale);

    public void PlayElasticScale(bool showBreath, float dealTime, Action? callFunc) => Play(showBreath, dealTime, callFunc, needResetScale: true);

    public void CreateBreathSequence() => _breathSequence ??= new Sequence()
        .Append(Object.ScaleTo(_targetScale * (1 + _breathIntensity), _breathDuration / 2).With(_breatEaseType))
        .Append(Object.ScaleTo(_targetScale, _breathDuration / 2).With(_breatEaseType))
        .Loops(Motion.Endless);

    public void CancelBreathSequence()
    {
        _breathSequence?.Kill();
        _breathSequence = null;
    }

    protected override void Start()
    {
        if (autoPlay)
            PlayElasticScale(true, null, true);
    }

    protected override void Destroyed()
    {
        Motions.KillAllOf(Object);
        CancelBreathSequence();
    }

    void Play(bool showBreath, float delay, Action? callFunc, bool needResetScale)
    {
        _targetScale = Object.LocalScale;
        if (needResetScale)
            Object.LocalScale = Vector3.Zero;
        Object.ScaleTo(_targetScale, _duration).With(_easeType, _elasticPower).After(delay).OnComplete(() =>
        {
            if (showBreath)
                CreateBreathSequence();
            callFunc?.Invoke();
        });
    }
}
