using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>
/// Returns the sign-in rewards, sorted by day. Rewards that the player already owns come first. So if an update changes the order of the
/// rewards, the remaining days still offer new ones.
/// </summary>
public sealed class SignInRewardsQuery : Query<List<DressAssetsTemplate>>
{
    protected override List<DressAssetsTemplate> OnDo()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return [.. this.GetModel<MainRunTimeModel>().DailySignConfigs.OrderByDescending(gift => owned.IsUnlockedDressUp(gift.id))];
    }
}
