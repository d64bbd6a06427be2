using Casolet.Engine;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>A piece as a row of its pack's list.</summary>
/// <param name="needFlip">Its picture is shown mirrored.</param>
public sealed class PreviewItemDataInfo(AssetDataInfo assetDataInfo, int packId, bool needFlip) : ScrollItemDataBase
{
    public readonly AssetDataInfo assetDataInfo = assetDataInfo;
    public readonly int packId = packId;
    public readonly bool needFlip = needFlip;
}

/// <summary>The pieces of a pack. It waits, hidden, until it is told which.</summary>
public sealed class DecorPackPreviewScrollAdaptor : ScrollAdaptorControllerBase
{
    const int Few = 4;

    /// <summary>At both sides when there are so few pieces that two stand in a row.</summary>
    public float pairsSpace;

    /// <summary>The window around the list. It is drawn for the largest packs, and closes up to what smaller ones fill.</summary>
    public StageObject? around;

    int packId;
    bool unNeedGetItem;

    /// <param name="hidesOwned">What the player has is left out.</param>
    public void SetPackId(int pack, bool hidesOwned)
    {
        (packId, unNeedGetItem) = (pack, hidesOwned);
        Object.SetActive(true);
    }

    protected override void InitAllListItem()
    {
        mDataArray.AddRange(this.SendQuery(new PreviewAssetsInfoQuery(packId, unNeedGetItem)));
        if (mDataArray.Count <= Few && pairsSpace > 0)
            (constraintCount, leftSpace, rightSpace) = (2, pairsSpace, pairsSpace);
    }

    protected override void OnRebuildContent()
    {
        var spare = Object.Size.Y - (mScrollView?.Content?.Size.Y ?? 0);
        if (around.Exists() && spare > 0)
            around.Size = around.Size with { Y = around.Size.Y - spare };
    }

    protected override void OnItemRender(ScrollListItem item, bool isRefresh)
    {
        base.OnItemRender(item, isRefresh);
        (item as DecorPackNoPreviewScrollItemController)?.SetScrollRect(mScrollView);
    }
}
