namespace Casolet.Catalogue;

/// <summary>One step of a bounce animation.</summary>
[DataInclude]
public sealed class QTanAnimData
{
    /// <summary>Scale at the end of this animation step. 1 is the normal size.</summary>
    public float scale;
    public float time;
}

/// <summary>Plays a bounce animation, by scaling the object in several steps.</summary>
public sealed class QTanAnim : BaseStagehandBehaviourController
{
    static readonly Vector3 _originalScale = Vector3.One;

    public List<QTanAnimData> qTanAnimDataList = [];
    public bool loop;

    Sequence? _animSequence;

    protected override void Destroyed() => StopAnim();

    public void PlayQTanAnim() => _animSequence = BuildAnimationSequence();

    public Sequence BuildAnimationSequence()
    {
        var bounce = new Sequence();
        foreach (var step in qTanAnimDataList)
            bounce.Append(Object.ScaleTo(_originalScale * step.scale, step.time).With(Ease.InOutQuad));
        return loop ? bounce.Loops(Motion.Endless) : bounce;
    }

    public void StopAnim() => _animSequence?.Kill();
}
