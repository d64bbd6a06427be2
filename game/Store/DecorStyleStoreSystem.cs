namespace Casolet.Store;

/// <summary>The store that sells packs of furniture. Some packs include pets.</summary>
public sealed class DecorStyleStoreSystem : StyleStoreSystem
{
    public override void CachingStoreData()
    {
        assetIdAndConst = this.SendQuery(new CachingDecorStoreAssetIdAndConstQuery());
        storeData = this.SendQuery(new CachingDecorStoreDataQuery());
        RefreshIconPathData();
    }

    public override string GetAssetType() => "Decor";

    public override void RefreshIconPathData() => pubIconPathData = this.SendQuery(new DecorStoreUnGetPackIconDataQuery());
}
