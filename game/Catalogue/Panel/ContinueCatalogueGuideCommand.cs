using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Catalogue;

/// <summary>
/// Continues the match-task tutorial when the player has scrolled the catalogue or used an item: the hand moves from the catalogue to the next wish.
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
