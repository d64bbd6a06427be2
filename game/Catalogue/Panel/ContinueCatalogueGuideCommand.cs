using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Catalogue;

/// <summary>
/// Continues the tutorial about furnishing a friend's room when the player has scrolled the catalogue or used an item. The tutorial's hand then
/// moves from the catalogue to the friend's next wish.
/// </summary>
public sealed class ContinueCatalogueGuideCommand : Command
{
    protected override void OnExecute()
    {
        if (this.GetModel<MatchTaskCatalogueModel>().NewGuideStep != 1)
            return;
        this.SendEvent<StartMatchTaskGuideTwoStepEvent>();
        this.SendCommand(new GuideBvAppearedCommand(GuideType.MatchTaskNotEnforceGuideTwo));
    }
}
