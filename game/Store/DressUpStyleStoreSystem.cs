using Casolet.Progression;

namespace Casolet.Store;

/// <summary>The store that sells packs of clothes, for diamonds or for watching videos.</summary>
public sealed class DressUpStyleStoreSystem : StyleStoreSystem
{
    /// <summary>IDs of the packs that contain outfits. All other packs contain furniture.</summary>
    public List<int> dressUpPackId { get; private set; } = [];

    /// <summary>For each pack ID, the image of a character who wears the clothes of the pack.</summary>
    public Dictionary<int, NpcImageData> npcImagesData { get; private set; } = [];

    /// <summary>The list that is currently open. Drags that start on a button in one of its cells scroll this list.</summary>
    public ScrollView? scrollRect { get; set; }

    protected override void OnInit()
    {
        base.OnInit();
        this.GetSystem<NormalRedDotSystem>().Check(ENormalRedDotType.StyleStore, _ => ShowStyleStoreRed());
    }

    public override void CachingStoreData()
    {
        assetIdAndConst = this.SendQuery(new CachingDressUpStoreAssetIdAndConstQuery());
        storeData = this.SendQuery(new CachingDressUpStoreDataQuery());
        CachingPackId();
    }

    public void CachingPackId()
    {
        dressUpPackId = this.SendQuery(new DressUpStorePacksIdQuery());
        npcImagesData = this.SendQuery(new DressUpStoreNpcImageCachingDataQuery());
        RefreshIconPathData();
    }

    public override string GetAssetType() => "Dress";

    public override void RefreshIconPathData() => pubIconPathData = this.SendQuery(new DressUpStoreUnGetPackIconDataQuery());
}
