using Casolet.Catalogue;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>Shows one item in the popup that lists the contents of a store pack.</summary>
public class DecorPackNoPreviewScrollItemController : ScrollItemControllerBaseGeneric<PreviewItemDataInfo>
{
    const int BackgroundsTabId = 111011;

    public DynamicTextureHolder? iconImage;
    public DynamicTextureHolder? bgImage;

    /// <summary>Label that is shown if the item is a background.</summary>
    public StageObject? text;

    /// <summary>Mark that is shown if the player owns the item.</summary>
    public StageObject? imageObj;

    /// <summary>Whether the icon gets the special background of items that cost diamonds.</summary>
    public bool isAllDiamondBuy;
    public DragScrollRect? dragScrollRect;

    public override void Refresh()
    {
        if (ScrollData is not { assetDataInfo: var piece } row)
            return;
        iconImage?.Object.LocalEuler = iconImage.Object.LocalEuler with { Y = row.needFlip ? -180 : 0 };
        piece.Show(iconImage, this.SendQuery(new StyleStoreGetIconPathQuery(row.packId)));
        bgImage?.spriteName = isAllDiamondBuy ? piece.diamondBuyIconGgName : piece.previewIconBgName;
        imageObj?.SetActive(piece.get);
        text?.SetActive(piece.belongTab == BackgroundsTabId);
    }

    public override void OnRecycled() => DressUpTabScrollerItemController.SetAssetNull(iconImage);

    public override void OnListDestroyed() => SetScrollRect(null);

    public virtual void SetScrollRect(ScrollView? list) => dragScrollRect?.SetScrollRect(list);
}

/// <summary>List cell of an item in a pack, with a button to buy only this item.</summary>
public sealed class DecorPackPreviewScrollItemController : DecorPackNoPreviewScrollItemController
{
    public SmallDiamondBuyController? price;

    public override void Refresh()
    {
        base.Refresh();
        if (ScrollData is { } row)
            price?.Show(row.assetDataInfo, row.packId);
    }

    public override void SetScrollRect(ScrollView? list)
    {
        base.SetScrollRect(list);
        price?.dragScrollRect?.SetScrollRect(list);
    }

    public int GetAssetId() => ScrollData?.assetDataInfo.assetId ?? 0;
}
