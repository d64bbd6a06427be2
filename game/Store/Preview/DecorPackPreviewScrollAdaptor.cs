using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>An item in the preview of a pack, which is a set of items for sale.</summary>
/// <param name="needFlip">Whether the icon is mirrored horizontally.</param>
public sealed class PreviewItemDataInfo(AssetDataInfo assetDataInfo, int packId, bool needFlip) : ScrollItemDataBase
{
    public readonly AssetDataInfo assetDataInfo = assetDataInfo;
    public readonly int packId = packId;
    public readonly bool needFlip = needFlip;
}

/// <summary>A list of the items of a pack. It stays inactive until <see cref="SetPackId"/> is called.</summary>
public sealed class DecorPackPreviewScrollAdaptor : ScrollAdaptorControllerBase
{
    const int MaxItemsInTwoColumns = 4;

    /// <summary>Lists with up to four items have only two columns, with this margin on the left and right. 0 turns this off.</summary>
    public float twoColumnMargin;

    /// <summary>The window around the list. It shrinks if the list has only a few items.</summary>
    public StageObject? around;

    int packId;
    bool unNeedGetItem;

    /// <param name="hidesOwned">Whether to leave out the items that the player owns.</param>
    public void SetPackId(int pack, bool hidesOwned)
    {
        (packId, unNeedGetItem) = (pack, hidesOwned);
        Object.SetActive(true);
    }

    protected override void InitAllListItem()
    {
        mDataArray.AddRange(this.SendQuery(new PreviewAssetsInfoQuery(packId, unNeedGetItem)));
        if (mDataArray.Count <= MaxItemsInTwoColumns && twoColumnMargin > 0)
            (constraintCount, leftSpace, rightSpace) = (2, twoColumnMargin, twoColumnMargin);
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
