using Casolet.Config;

namespace Casolet.Progression;

/// <summary>
/// Query for the daily rewards, in the order of the days. Rewards that the player already has come first, so that the remaining days offer new ones.
/// </summary>
public sealed class SignInRewardsQuery : Query<List<DressAssetsTemplate>>
{
    protected override List<DressAssetsTemplate> OnDo()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return [.. this.GetModel<MainRunTimeModel>().DailySignConfigs.OrderByDescending(gift => owned.IsUnlockedDressUp(gift.id))];
    }
}
