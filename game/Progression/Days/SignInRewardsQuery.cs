using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>
/// Query for the sign-in rewards, sorted by day. Rewards that the player already owns come first, so that the remaining days always offer new ones,
/// even if an update of the game has changed the order.
/// </summary>
public sealed class SignInRewardsQuery : Query<List<DressAssetsTemplate>>
{
    protected override List<DressAssetsTemplate> OnDo()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return [.. this.GetModel<MainRunTimeModel>().DailySignConfigs.OrderByDescending(gift => owned.IsUnlockedDressUp(gift.id))];
    }
}
