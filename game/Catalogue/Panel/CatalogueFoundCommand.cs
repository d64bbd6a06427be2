using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Catalogue;

/// <summary>In a friend's room the player has scrolled the catalogue or taken a thing from it: its hand goes, another shows the next wish.</summary>
public sealed class CatalogueFoundCommand : Command
{
    protected override void OnExecute()
    {
        if (this.GetModel<FriendsCatalogueModel>().NewGuideStep != 1)
            return;
        this.SendEvent<StartMatchTaskGuideTwoStepEvent>();
        this.SendCommand(new GuideBvAppearedCommand(GuideType.MatchTaskNotEnforceGuideTwo));
    }
}
