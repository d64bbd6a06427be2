namespace Casolet.Progression;

/// <summary>Shows the contents of the reward box before the player can open it.</summary>
public sealed class PopBubbleController : BaseStagehandBehaviourController
{
    const float Small = .5f;
    const double Time = .3;

    public Text? textDiamond;
    public Text? textExperience;

    public void Init(int diamondCount, int experienceCount)
    {
        if (textDiamond == null || textExperience == null)
            return;
        (textDiamond.Value, textExperience.Value) = ($"+{diamondCount}", $"{experienceCount}");
        var rest = Object.LocalScale;
        Object.LocalScale = rest * Small;
        Motions.KillAllOf(Object);
        Object.ScaleTo(rest, Time).With(AnimationCurveAsset.Load("Animations/Curves/StoreItemShowAni.asset"));
    }

    public void Hide()
    {
        Motions.KillAllOf(Object);
        Object.ScaleTo(new Vector3(Object.LocalScale.X * Small), Time).With(Ease.InBack).OnComplete(Object.Destroy);
    }

    protected override void Disabled() => Motions.KillAllOf(Object);
}
