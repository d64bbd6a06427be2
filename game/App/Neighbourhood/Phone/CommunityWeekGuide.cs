using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.App;

/// <summary>There is news on the phone.</summary>
public readonly record struct ShowCommunityWeekGuideEvent;

/// <summary>A bubble that floats towards what it speaks of. Its shape follows its words.</summary>
public sealed class CommunityWeekGuide : BaseStagehandBehaviourController
{
    public Text? text;

    /// <summary>For one line, and for more.</summary>
    public StageObject? guide1;
    public StageObject? guide2;
    public float floatWidth = 8;

    /// <summary>Seconds of one way.</summary>
    public float duration = .7f;

    protected override IEnumerator? Start()
    {
        var rest = Object.LocalPosition;
        Object.MoveLocallyTo(rest + new Vector3(floatWidth, 0, 0), duration).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
        text?.LaidOut += ChooseShape;
        return null;
    }

    protected override void Destroyed()
    {
        text?.LaidOut -= ChooseShape;
        Motions.KillOf(Object);
    }

    void ChooseShape(TextLayout layout)
    {
        var isLong = layout.LineCount > 1;
        guide1?.SetActive(!isLong);
        guide2?.SetActive(isLong);
    }
}
