using Casolet.Progression;

namespace Casolet.Catalogue;

/// <summary>
/// Ends the tutorial step in which a hand points at the catalogue in a friend's room. Sent when the player has scrolled the catalogue or placed an
/// item. In the next step, the hand points at a bubble in the room.
/// </summary>
public sealed class ContinueCatalogueGuideCommand : Command
{
    protected override void OnExecute()
    {
        if (this.GetModel<FriendRoomCatalogueModel>().NewGuideStep != 1)
            return;
        this.SendEvent<StartMatchTaskGuideTwoStepEvent>();
        this.SendCommand(new ReportGuideStartCommand(GuideType.MatchTaskNotEnforceGuideTwo));
    }
}
