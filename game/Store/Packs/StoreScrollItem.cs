using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>List cell of a pack. Shows a price button, a video button, or that the player owns the pack.</summary>
public abstract class StoreScrollItem : ScrollItemControllerBaseGeneric<StorePackCellData>
{
    public LocaleController? packName;
    public DynamicTextureHolder? bgObj;
    public DiamondBuyController? diamondBuyController;
    public AdBuyController? adBuyController;
    public PurchasedController? purchasedController;

    public override void Refresh()
    {
        if (ScrollData is not { } pack)
            return;
        packName?.LocaleKey = pack.packName;
        // The name of the background ends with its color. The outline of the text has the same color.
        packName?.ReloadMaterialResource(this.GetModel<SettingModel>().Language.Value ?? "", pack.bgName[(pack.bgName.LastIndexOf('_') + 1)..]);
        bgObj?.spriteName = pack.bgName;
        var state = (BuyState)pack.buyState;
        if (state == BuyState.None)
            return;
        diamondBuyController?.Object.SetActive(state == BuyState.Buy);
        adBuyController?.Object.SetActive(state == BuyState.Ads);
        purchasedController?.Object.SetActive(state == BuyState.Get);
        if (state == BuyState.Buy)
            diamondBuyController?.RefreshUI(pack.packId, Ask);
        else if (state == BuyState.Ads)
            adBuyController?.RefreshUI(pack.packId);
    }

    /// <summary>Makes the cell fully visible again, as it may be recycled while it fades in.</summary>
    public override void OnRecycled()
    {
        Motions.KillAllOf(Object);
        Get<CanvasGroup>()?.Alpha = 1;
    }

    protected abstract bool ShouldMoveConfirmationListDown { get; }

    void Ask()
    {
        if (ScrollData is { } pack)
            PopupFactory.CreateAndPopup<PopUpDecorBuyPackPreviewController>()
                .SetPopTypeAndPackId(pack.packId, pack.packName, ShouldMoveConfirmationListDown);
    }
}
