using Casolet.Config;
using Casolet.Tabs;

namespace Casolet.Progression;

/// <summary>Converts rows of the game's furniture and clothes tables to rewards.</summary>
static class RewardConversions
{
    public static GetItemData ToItem(this PutItemTemplate row, int order = 0) =>
        new(row.key, row.useKey, Architecture.Current.SendQuery(new DecorGetTabIntIdQuery(row.belongTab)), "Decor", 0, order);

    public static GetItemData ToItem(this DressAssetsTemplate row, int order = 0) =>
        new(row.key, row.id, Architecture.Current.SendQuery(new DressUpTabIntIdQuery(row.belongTab)), "Dress", 0, order);
}
