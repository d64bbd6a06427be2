using Casolet.Progression;

namespace Casolet.DressUp;

public readonly record struct DestroyDressUpFingers(GuideType guideType);

/// <summary>Ends a tutorial of the dress-up page: removes its pointing hand, and saves that the tutorial is finished.</summary>
public sealed class GuideFinishedDressUpCommand(GuideType guideType, bool isSendEvent = true) : Command
{
    protected override void OnExecute()
    {
        this.SendEvent(new DestroyDressUpFingers(guideType));
        if (this.GetSystem<GuideSystem>().IsGuideFinished(guideType))
            return;
        this.SendCommand(new GuideFinishedCommand(guideType));
        if (isSendEvent)
            this.Report(new NewGuideBvEvent(Behavior: GuideAction.End, GuideType: (int)guideType));
    }
}

/// <summary>
/// Ends the tutorial for choosing a character after the player has chosen one. Reports the end to analytics once, and only if the tutorial was
/// shown.
/// </summary>
public sealed class FinishCharacterTutorialCommand : Command
{
    const GuideType Guide = GuideType.DressUpChangePerson;

    protected override void OnExecute()
    {
        var guides = this.GetSystem<GuideSystem>();
        this.SendCommand(new GuideFinishedDressUpCommand(Guide, guides.IsGuideBvAppeared(Guide) && !guides.IsGuideBvFinished(Guide)));
        guides.AddGuideBvFinished(Guide);
    }
}
