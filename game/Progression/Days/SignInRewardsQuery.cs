using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>
/// Returns the sign-in rewards, sorted by day. Rewards that the player already owns come first. So even if an update of the game has changed the
/// order, the remaining days offer new rewards.
/// </summary>
public sealed class SignInRewardsQuery : Query<List<DressAssetsTemplate>>
{
    protected override List<DressAssetsTemplate> OnDo()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return [.. this.GetModel<MainRunTimeModel>().DailySignConfigs.OrderByDescending(gift => owned.IsUnlockedDressUp(gift.id))];
    }
}
