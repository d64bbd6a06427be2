using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>List cell of an outfit, with a character that wears it and a row of its items.</summary>
public sealed class DressUpStyleStoreScrollItem : StoreScrollItem
{
    public DynamicTextureHolder? npcDressObj;
    public AssetShowController? assetShowController;

    Routine? icons;

    protected override bool ShouldMoveConfirmationListDown => true;

    public override void Refresh()
    {
        base.Refresh();
        if (ScrollData is not DressUpStoreScrollItemDataInfo pack)
            return;
        npcDressObj?.spriteName = pack.npcName;
        if (pack.buyState == (int)BuyState.Get)
            Object.MoveToFront();
        icons?.Stop();
        if (assetShowController.Exists())
            icons = Run(assetShowController.RefreshUI(pack.packId));
    }

    public override void OnRecycled()
    {
        base.OnRecycled();
        icons?.Stop();
        assetShowController?.RecycleObj();
    }

    protected override void Disabled() => icons?.Stop();
}
