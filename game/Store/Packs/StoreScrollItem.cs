using Casolet.Engine;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>A pack in its list: its name on its color, and one of three ways to have it.</summary>
public abstract class StoreScrollItem : ScrollItemControllerBaseGeneric<StoreScrollItemDataInfo>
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
        // Letters have a rim of the card's color.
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

    /// <summary>A list that came in by and by may have left it on its way.</summary>
    public override void OnRecycled()
    {
        Motions.KillOf(Object);
        Get<CanvasGroup>()?.Alpha = 1;
    }

    /// <summary>Whether the question is to leave more room at its top.</summary>
    protected abstract bool MovesQuestion { get; }

    void Ask()
    {
        if (ScrollData is { } pack)
            PopupFactory.CreateAndPopup<PopUpDecorBuyPackPreviewController>().SetPopTypeAndPackId(pack.packId, pack.packName, MovesQuestion);
    }
}
