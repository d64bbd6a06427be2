using Casolet.Catalogue;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Store;

/// <summary>What is in a pack of furniture, with the price of each piece if it can be bought alone.</summary>
public sealed class PopUpDecorPackPreviewController : BasePopup
{
    // Both are hidden in the template.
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
        this.Report(new StyleStoreBvEvent(4, packId));
    }
}
