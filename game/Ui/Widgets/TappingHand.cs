namespace Casolet.Ui;

/// <summary>The tutorial's hand, which repeatedly taps the object that it points at.</summary>
public sealed class TappingHand : BaseStagehandBehaviourController
{
    /// <summary>How far the hand moves back before each tap, in canvas units.</summary>
    public float reach = 14;

    /// <summary>Duration of each movement, back or forth, in seconds.</summary>
    public float duration = .45f;

    protected override void Enabled()
    {
        Object.LocalPosition = Object.LocalPosition with { Y = 0 };
        Object.MoveLocalYTo(-reach, duration).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
    }

    protected override void Disabled() => Motions.KillAllOf(Object);
}
