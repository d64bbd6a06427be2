namespace Casolet.App;

/// <summary>Raised to show the hint next to the phone button.</summary>
public readonly record struct ShowCommunityWeekGuideEvent;

/// <summary>A hint in a speech bubble that moves back and forth. Its shape depends on the number of text lines.</summary>
public sealed class CommunityWeekGuide : BaseStagehandBehaviourController
{
    public Text? text;

    /// <summary>Speech bubble for one line of text. <see cref="guide2"/> is the speech bubble for several lines.</summary>
    public StageObject? guide1;
    public StageObject? guide2;
    public float floatWidth = 8;

    /// <summary>The speech bubble floats to one side for this many seconds, and then back.</summary>
    public float duration = .7f;

    protected override void Start()
    {
        var rest = Object.LocalPosition;
        Object.MoveLocalTo(rest + new Vector3(floatWidth, 0, 0), duration).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
        text?.LaidOut += ChooseSpeechBubble;
    }

    protected override void Destroyed()
    {
        text?.LaidOut -= ChooseSpeechBubble;
        Motions.KillAllOf(Object);
    }

    void ChooseSpeechBubble(TextLayout layout)
    {
        var isLong = layout.LineCount > 1;
        guide1?.SetActive(!isLong);
        guide2?.SetActive(isLong);
    }
}
