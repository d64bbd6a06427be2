namespace Casolet.Store;

/// <summary>Button that shows the price of a single item and buys it. A tick replaces it when the player owns the item.</summary>
public sealed class SmallDiamondBuyController : StoreCellWidget
{
    public Text? diamondText;
    public StageObject? diamondBuyBtnObj;
    public StageObject? hasBuyObj;

    AssetDataInfo? assetDataInfo;
    int packId;
    bool addClick;

    protected override void Enabled() => this.RegisterEvent<AssetIdStateChange>(e =>
    {
        if (e.assetId == assetDataInfo?.assetId)
            RefreshBuyButton();
    }).DisposeWhenDisabled(this);

    public void Show(AssetDataInfo item, int pack)
    {
        (assetDataInfo, packId) = (item, pack);
        diamondText?.Value = $"{item.diamondCost}";
        RefreshBuyButton();
        if (!addClick)
            diamondBuyBtnObj?.OnUpOnceExtensionClick((_, _) => Buy());
        addClick = true;
        ForwardDragsToList();
    }

    void RefreshBuyButton()
    {
        diamondBuyBtnObj?.SetActive(assetDataInfo?.get == false);
        hasBuyObj?.SetActive(assetDataInfo?.get == true);
    }

    void Buy() => this.SendQuery(new PackIsDressUpStylePackQuery(packId)).BuyPackageItemRefreshStoreData(packId, assetDataInfo!.assetId);
}
