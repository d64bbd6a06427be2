using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Characters;

/// <summary>Things that the player doesn't own yet. The next gift is the first; when all were given, there is none.</summary>
public abstract class GiftQuery : Query<List<GetItemData>>
{
    protected MainRunTimeModel Possible => this.GetModel<MainRunTimeModel>();

    protected IEnumerable<GetItemData> Locked(IEnumerable<PutItemTemplate> rows)
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return from row in rows
               where !owned.IsUnlockedHomeDecor(row.useKey)
               select row.ToItem(row.RewardOrder);
    }

    protected IEnumerable<GetItemData> Locked(List<DressAssetsTemplate> rows)
    {
        var owned = this.GetSystem<UnlockedItemSystem>();
        return from row in rows
               where !owned.IsUnlockedDressUp(row.id)
               select row.ToItem(row.RewardOrder);
    }

    /// <summary>In the order that the tables give; where they give none, chance decides.</summary>
    protected static List<GetItemData> SortOrShuffle(IEnumerable<GetItemData> gifts)
    {
        var all = gifts.ToArray();
        Random.Shared.Shuffle(all);
        return [.. all.OrderBy(static gift => gift.Order)];
    }
}

/// <summary>What the balloons bring.</summary>
public sealed class MainAdGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortOrShuffle(Locked(Possible.MainAdGetHomeDecorItems));
}

/// <summary>What lies in the box on the steps: clothes first, then furniture.</summary>
public sealed class MainOnlineGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() =>
        [.. Locked(Possible.MainOnlineGetDressUpItems).Concat(Locked(Possible.MainOnlineGetHomeDecorItems)).OrderBy(static gift => gift.Order)];
}

/// <summary>A second piece of furniture from the box, for a video.</summary>
public sealed class MainOnlineHomeDecorGetGetFreeItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortOrShuffle(Locked(Possible.MainOnlineGetHomeDecorGetFreeItems));
}

/// <summary>A second garment from the box, for a video.</summary>
public sealed class MainOnlineDressUpGetGetFreeItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() => SortOrShuffle(Locked(Possible.MainOnlineGetDressUpGetFreeItems));
}

/// <summary>What visitors bring, always in the order of the tables; there, what has no place in it comes first.</summary>
public sealed class MainRandomEventGetItemQuery : GiftQuery
{
    protected override List<GetItemData> OnDo() =>
    [
        .. Locked(Possible.MainRandomEventGetHomeDecorItems.OrderBy(static row => row.RewardOrder))
            .Select(static gift => new GetItemData(gift.ItemKey, gift.AssetId, gift.BelongTab, gift.AssetType, 0, 0)),
    ];
}
