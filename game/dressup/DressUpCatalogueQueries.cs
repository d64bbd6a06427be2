using Casolet.Catalogue;
using Casolet.Engine;

namespace Casolet.DressUp;

// There are no clothes yet, so there is nothing to list.

/// <summary>The catalogue of clothes as the player may see it.</summary>
/// <param name="needAllUnLock">Gives the player everything.</param>
public sealed class DressUpTabSystemCachePlayerTabDataQuery(bool needAllUnLock) : Query<BaseTabSystemItemInfo>
{
    protected override BaseTabSystemItemInfo OnDo()
    {
        if (needAllUnLock)
            this.LogInformation("no clothes to unlock");
        return new() { assetId = "Root", subtabs = [] };
    }
}

/// <summary>All clothes there are, by sub-tab and number.</summary>
public sealed class DressUpAssetsCacheQuery : Query<Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>>>
{
    protected override Dictionary<int, Dictionary<int, BaseTabSystemItemInfo>> OnDo() => [];
}

/// <summary>The tab of each sub-tab.</summary>
public sealed class DressUpSubTabBelongDicQuery : Query<Dictionary<int, int>>
{
    protected override Dictionary<int, int> OnDo() => [];
}

/// <summary>Whether those clothes can have another colour.</summary>
public sealed class DressUpShowItemIconColorQuery(int tabId, int assetId) : Query<bool>
{
    protected override bool OnDo()
    {
        this.LogInformation($"{tabId}, {assetId}: no colours");
        return false;
    }
}
