using Casolet.Ui;

namespace Casolet.Store;

/// <summary>Popup that asks the player to confirm the purchase of furniture or an outfit.</summary>
public sealed class PopUpDecorBuyPackPreviewController : BasePopup
{
    public DecorPackPreviewScrollAdaptor? decorPackPreviewScrollAdaptor;
    public StageObject? decorPackPreviewRectTransform;
    public StageObject? buyBtn;
    public LocaleController? packName;
    public Text? diamondNeedCountText;

    /// <summary>Y position of the list of items if the player is buying an outfit.</summary>
    public float moveValue = -30;

    protected override void Enabled() => this.RegisterEvent<PackPreviewClose>(SelfClose).DisposeWhenDisabled(this);

    // Ignore taps on the buy button while the popup opens: they may be meant for another price in the store behind it.
    protected override void OnBeginShow() => buyBtn?.EventTriggerListenerEnable(false);

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        buyBtn?.EventTriggerListenerEnable(true);
    }

    public void SelfClose(PackPreviewClose bought) => Close(CloseSound);

    public void SetPopTypeAndPackId(int packId, string nameKey, bool move)
    {
        if (move && decorPackPreviewRectTransform.Exists())
            decorPackPreviewRectTransform.LocalPosition = decorPackPreviewRectTransform.LocalPosition with { Y = moveValue };
        packName?.LocaleKey = nameKey;
        decorPackPreviewScrollAdaptor?.SetPackId(packId, hidesOwned: false);
        diamondNeedCountText?.Value = string.Format(
            this.GetSystem<LocaleSystem>().GetLocaleContent("SuitStore_Text004"),
            this.SendQuery(new StyleStorePackGetDiamondAndDiscountQuery(packId)).currentDiamondText);
        buyBtn?.OnUpOnceExtensionClick((_, _) => this.SendCommand(new StoreBuyCommand(packId)), buttonSound: "");
    }
}
