using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>Query for the daily rewards. Rewards that the player already has come first.</summary>
public sealed class SignInRewardsQuery : Query<List<DressAssetsTemplate>>
{
    protected override List<DressAssetsTemplate> OnDo()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return [.. this.GetModel<MainRunTimeModel>().DailySignConfigs.OrderByDescending(gift => owned.IsUnlockedDressUp(gift.id))];
    }
}
