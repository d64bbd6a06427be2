namespace Casolet.Store;

/// <summary>A row of icons that shows which clothes belong to an outfit in the store.</summary>
public sealed class AssetShowController : BaseStagehandBehaviourController
{
    public const string VideoIconPoolKey = "AsdPackIcon";
    public const string DiamondIconPoolKey = "diamondIcon";

    public StageObject? adsAssetPos;
    public StageObject? diamondAssetPos;
    public Blueprint? adsIcon;
    public Blueprint? diamondIcon;

    readonly List<DressUpPackAdsItemController> adsControllers = [];
    readonly List<PackBuyItemController> diamondControllers = [];

    public IEnumerator RefreshUI(int packId)
    {
        RecycleObj();
        if (adsIcon == null || diamondIcon == null)
            return Array.Empty<object>().GetEnumerator();
        var pack = this.SendQuery(new StoreGetAssetQuery(packId));
        return pack.buyType == WayToObtain.VideoPack
            ? Show(VideoIconPoolKey, adsIcon, adsAssetPos, adsControllers, pack.assetDataInfos, packId)
            : Show(DiamondIconPoolKey, diamondIcon, diamondAssetPos, diamondControllers, pack.assetDataInfos, packId);
    }

    public void RecycleObj()
    {
        var pools = this.GetSystem<ObjectPoolSystem>();
        pools.PoolRecycle(VideoIconPoolKey, adsControllers);
        pools.PoolRecycle(DiamondIconPoolKey, diamondControllers);
    }

    IEnumerator Show<T>(
        string poolKey, Blueprint template, StageObject? strip, List<T> shown, List<AssetDataInfo> pieces, int packId)
        where T : PackItemBaseController
    {
        if (strip == null || this.GetSystem<ObjectPoolSystem>().GetOrCreatePool<T>(poolKey, template, strip) is not { } pool)
            yield break;
        foreach (var piece in pieces)
        {
            if (pool.Get(strip) is not { } icon)
                yield break;
            icon.RefreshUI(piece, packId);
            shown.Add(icon);
            yield return null;
        }
    }
}
