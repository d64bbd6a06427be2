using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.Store;

/// <summary>Outfits. It also knows what both stores share: which list is open, and whether anybody has looked yet.</summary>
public sealed class DressUpStyleStoreSystem : StyleStoreSystem
{
    /// <summary>Every other pack is one of furniture.</summary>
    public List<int> dressUpPackId { get; private set; } = [];

    /// <summary>By pack.</summary>
    public Dictionary<int, NpcImageData> npcImagesData { get; private set; } = [];

    /// <summary>The open list: buttons in its cells let it scroll.</summary>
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
