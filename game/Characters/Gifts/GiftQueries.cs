using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Characters;

/// <summary>
/// Base class for queries that return possible gifts: items that the player doesn't own yet, in the order in which they are given.
/// </summary>
public abstract class GiftQuery : Query<List<GetItemData>>
{
    protected MainRunTimeModel PossibleGifts => this.GetModel<MainRunTimeModel>();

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

    /// <summary>Sorts gifts by their order in the tables. Gifts without an order come last, shuffled.</summary>
    protected static List<GetItemData> SortOrShuffle(IEnumerable<GetItemData> gifts)
    {
        var all = gifts.ToArray();
        Random.Shared.Shuffle(all);
        return [.. all.OrderBy(static gift => gift.Order)];
    }
}

/// <summary>Returns the items that the balloons on the main page can bring.</summary>
public sealed class MainAdGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortOrShuffle(GetLockedItems(PossibleGifts.MainAdGetHomeDecorItems));
}

/// <summary>Returns the items that the gift box on the main page can contain, sorted by their order in the tables.</summary>
public sealed class MainOnlineGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() =>
        [.. GetLockedItems(PossibleGifts.MainOnlineGetDressUpItems).Concat(GetLockedItems(PossibleGifts.MainOnlineGetHomeDecorItems)).OrderBy(static gift => gift.Order)];
}

/// <summary>Returns the furniture that the player can get by watching a video, in addition to the gift from the box on the main page.</summary>
public sealed class MainOnlineHomeDecorGetGetFreeItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortOrShuffle(GetLockedItems(PossibleGifts.MainOnlineGetHomeDecorGetFreeItems));
}

/// <summary>Returns the clothes that the player can get by watching a video, in addition to the gift from the box on the main page.</summary>
public sealed class MainOnlineDressUpGetGetFreeItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortOrShuffle(GetLockedItems(PossibleGifts.MainOnlineGetDressUpGetFreeItems));
}

/// <summary>Returns the items that visitors can give to the player, sorted by their order in the tables. Items without an order come first.</summary>
public sealed class MainRandomEventGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() =>
    [
        .. GetLockedItems(PossibleGifts.MainRandomEventGetHomeDecorItems.OrderBy(static row => row.RewardOrder))
            .Select(static gift => new GetItemData(gift.ItemKey, gift.AssetId, gift.BelongTab, gift.AssetType, 0, 0)),
    ];
}
