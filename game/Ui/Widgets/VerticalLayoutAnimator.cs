using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>Lifts its object once, as it appears.</summary>
public sealed class VerticalLayoutAnimator : BaseStagehandBehaviourController
{
    public float animationDuration = .5f;
    public float bounceIntensity = 30;

    // Layouts put it in its place in the first frame.
    protected override IEnumerator? Start()
    {
        yield return null;
        Object.MoveAnchoredTo(Object.AnchoredPosition + new Vector2(0, bounceIntensity), animationDuration).With(Ease.OutBack);
    }

    protected override void Destroyed() => Motions.KillOf(Object);
}
