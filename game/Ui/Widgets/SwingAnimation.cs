namespace Casolet.Ui;

/// <summary>Swings an object back and forth, once or repeatedly.</summary>
public sealed class SwingAnimation : BaseStagehandBehaviourController
{
    const float Pause = 1;

    public float _swingAngle = 15;
    public float _swingDuration = .2f;
    public Ease _easeType = Ease.InOutQuad;
    public bool autoPlay;
    public bool isLoops;

    Sequence? _swingSequence;

    public void PlaySwingSequence()
    {
        _swingSequence?.Kill();
        _swingSequence = new Sequence()
            .Append(Object.RotateTo(_swingAngle, _swingDuration / 2).With(_easeType))
            .Append(Object.RotateTo(-_swingAngle, _swingDuration).With(_easeType))
            .Append(Object.RotateTo(0, _swingDuration / 2).With(_easeType));
        if (isLoops)
            _swingSequence.AppendInterval(Pause).Loops(Motion.Endless);
    }

    protected override void Start()
    {
        if (autoPlay)
            PlaySwingSequence();
    }

    protected override void Disabled() => _swingSequence?.Kill();
}
