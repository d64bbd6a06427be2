namespace Casolet.Ui;

/// <summary>Makes an object float up and down.</summary>
public sealed class FloatWithTweenkitAnimation : BaseStagehandBehaviourController
{
    /// <summary>How far the object floats up and down, in world units.</summary>
    public float floatHeight = .15f;

    /// <summary>Duration of one movement up or down, in seconds.</summary>
    public float duration = .5f;

    float? originalHeight;
    Motion? floating;

    public void StartFloatAnimation()
    {
        floating?.Kill();
        var rest = originalHeight ??= Object.Position.Y;
        floating = Tween.To(() => rest, height => Object.Position = Object.Position with { Y = height }, rest + floatHeight, duration)
            .With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth).Of(Object);
    }

    protected override void Start() => StartFloatAnimation();

    protected override void Destroyed() => Motions.KillAllOf(Object);
}
