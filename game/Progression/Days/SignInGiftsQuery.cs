using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>What each day of the sign-in brings. Gifts that the player has come first: whatever their order, all seven are had in the end.</summary>
public sealed class SignInGiftsQuery : Query<List<DressAssetsTemplate>>
{
    protected override List<DressAssetsTemplate> OnDo()
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return [.. this.GetModel<MainRunTimeModel>().DailySignConfigs.OrderByDescending(gift => owned.IsUnlockedDressUp(gift.id))];
    }
}
