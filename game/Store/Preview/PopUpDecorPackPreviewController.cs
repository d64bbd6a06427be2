using Casolet.Catalogue;
using Casolet.Ui;

namespace Casolet.Store;

/// <summary>Popup with the items of a furniture pack, and with their prices if they can be bought one by one.</summary>
public sealed class PopUpDecorPackPreviewController : BasePopup
{
    // Both lists show the furniture in the pack, but only the first one shows prices.
    public DecorPackPreviewScrollAdaptor? decorPackNeedPricePreviewScrollAdaptor;
    public DecorPackPreviewScrollAdaptor? decorPackUnNeedPricePreviewScrollAdaptor;
    public LocaleController? packName;
    public DragScrollRect? dragScrollRect;
    public ScrollView? scrollRect;
    public ScrollView? scrollRectHasPrice;

    public void SetPopTypeAndPackId(int packId, string nameKey, bool needPrice)
    {
        packName?.LocaleKey = nameKey;
        (needPrice ? decorPackNeedPricePreviewScrollAdaptor : decorPackUnNeedPricePreviewScrollAdaptor)?.SetPackId(packId, hidesOwned: false);
        dragScrollRect?.SetScrollRect(needPrice ? scrollRectHasPrice : scrollRect);
        this.Report(new StyleStoreBvEvent(StyleStoreAction.PreviewPack, packId));
    }
}
