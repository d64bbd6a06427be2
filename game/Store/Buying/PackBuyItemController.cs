using Casolet.Engine;

namespace Casolet.Store;

/// <summary>A piece that can also be bought alone.</summary>
public sealed class PackBuyItemController : PackItemBaseController
{
    public SmallDiamondBuyController? price;

    public override StageObject RefreshUI(AssetDataInfo item, int pack)
    {
        price?.Show(item, pack);
        return base.RefreshUI(item, pack);
    }
}

/// <summary>A piece that comes with its pack, not alone.</summary>
public sealed class DressUpPackAdsItemController : PackItemBaseController;
