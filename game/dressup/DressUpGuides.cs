/*
 * Takes a dress-up guide's finger away and, unless the guide already counts as finished, records
 * it as finished and tells analytics.
 */
using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.DressUp;

public readonly record struct DestroyDressUpFingers(GuideType guideType);

/// <summary>Ends a guide that only points with a finger.</summary>
public sealed class GuideFinishedDressUpCommand(GuideType guideType, bool isSendEvent = true) : Command
{
    protected override void OnExecute()
    {
        // Comes before the check, so listeners also hear it for a guide that is finished already.
        this.SendEvent(new DestroyDressUpFingers(guideType));
        if (this.GetSystem<GuideSystem>().IsGuideFinished(guideType))
            return;
        this.SendCommand(new GuideFinishedCommand(guideType));
        if (isSendEvent)
            this.SendEvent<IClBvEvent>(new NewGuideBvEvent { Behavior = 1, GuideType = (int)guideType });
    }
}
