using Casolet.Engine;

namespace Casolet.Store;

/// <summary>Furniture, with the pets that come with some of it.</summary>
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
