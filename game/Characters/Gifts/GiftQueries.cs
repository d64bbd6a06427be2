using Casolet.Config;
using Casolet.Progression;

namespace Casolet.Characters;

/// <summary>Base class for queries that return possible gifts: items that the player doesn't own yet, in the order in which they are given.</summary>
public abstract class GiftQuery : Query<List<GetItemData>>
{
    protected MainRunTimeModel Model => this.GetModel<MainRunTimeModel>();

    protected IEnumerable<GetItemData> GetLockedItems(IEnumerable<PutItemTemplate> rows)
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return from row in rows
               where !owned.IsUnlockedHomeDecor(row.useKey)
               select row.ToItem(row.RewardOrder);
    }

    protected IEnumerable<GetItemData> GetLockedItems(List<DressAssetsTemplate> rows)
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return from row in rows
               where !owned.IsUnlockedDressUp(row.id)
               select row.ToItem(row.RewardOrder);
    }

    /// <summary>Sorts gifts by their order in the game's data tables. Gifts without an order come last, shuffled.</summary>
    protected static List<GetItemData> SortByRewardOrder(IEnumerable<GetItemData> gifts)
    {
        var all = gifts.ToArray();
        Random.Shared.Shuffle(all);
        return [.. all.OrderBy(static gift => gift.Order)];
    }
}

/// <summary>Query for the gifts that the balloons on the main page can carry.</summary>
public sealed class MainAdGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortByRewardOrder(GetLockedItems(Model.MainAdGetHomeDecorItems));
}

/// <summary>Query for the gifts that the gift box on the main page can contain.</summary>
public sealed class MainOnlineGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() =>
        [.. GetLockedItems(Model.MainOnlineGetDressUpItems)
            .Concat(GetLockedItems(Model.MainOnlineGetHomeDecorItems)).OrderBy(static gift => gift.Order)];
}

/// <summary>Query for the furniture that the player can get as a second gift from the gift box, by watching a video.</summary>
public sealed class MainOnlineHomeDecorGetGetFreeItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortByRewardOrder(GetLockedItems(Model.MainOnlineGetHomeDecorGetFreeItems));
}

/// <summary>Query for the clothes that the player can get as a second gift from the gift box, by watching a video.</summary>
public sealed class MainOnlineDressUpGetGetFreeItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortByRewardOrder(GetLockedItems(Model.MainOnlineGetDressUpGetFreeItems));
}

/// <summary>Query for the gifts that the player can still get from visitors, in the order in which they are given.</summary>
public sealed class MainRandomEventGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() =>
    [
        .. GetLockedItems(Model.MainRandomEventGetHomeDecorItems.OrderBy(static row => row.RewardOrder))
            .Select(static gift => new GetItemData(gift.ItemKey, gift.AssetId, gift.BelongTab, gift.AssetType, 0, 0)),
    ];
}
