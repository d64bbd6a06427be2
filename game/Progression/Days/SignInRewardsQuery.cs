using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>Returns the daily sign-in rewards. Those that the player already owns come first.</summary>
public sealed class SignInRewardsQuery : Query<List<DressAssetsTemplate>>
{
    protected override List<DressAssetsTemplate> OnDo()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return [.. this.GetModel<MainRunTimeModel>().DailySignConfigs.OrderByDescending(gift => owned.IsUnlockedDressUp(gift.id))];
    }
}
