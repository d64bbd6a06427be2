using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>A hand that taps what it points at, again and again.</summary>
public sealed class TappingHand : BaseStagehandBehaviourController
{
    /// <summary>How far it draws back.</summary>
    public float reach = 14;

    /// <summary>Seconds of one way.</summary>
    public float duration = .45f;

    protected override void Enabled()
    {
        Object.LocalPosition = Object.LocalPosition with { Y = 0 };
        Object.MoveLocalYTo(-reach, duration).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
    }

    protected override void Disabled() => Motions.KillOf(Object);
}
