namespace Casolet.Store;

/// <summary>Icon of an item that can also be bought without its pack.</summary>
public sealed class PackBuyItemController : PackItemBaseController
{
    public SmallDiamondBuyController? price;

    public override StageObject RefreshUI(AssetDataInfo item, int pack)
    {
        price?.Show(item, pack);
        return base.RefreshUI(item, pack);
    }
}

/// <summary>Icon of an item that is only available with its pack.</summary>
public sealed class DressUpPackAdsItemController : PackItemBaseController;
