using Casolet.Engine;

namespace Casolet.Tabs;

/// <summary>Cache for the IDs of the catalogue's tabs, by key, and for the icons of the style store's items, by item ID. Never saved.</summary>
public sealed class TabCacheIngModel : AbstractModel
{
    public Dictionary<string, int> dressUpTabDataCache { get; private set; } = [];
    public Dictionary<string, int> decorTabDataCache { get; private set; } = [];
    public Dictionary<int, IconNameAndTabId> dressUpAssetIdTabTypeCache { get; private set; } = [];
    public Dictionary<int, IconNameAndTabId> decotAssetIdTabTypeCache { get; private set; } = [];

    protected override void OnInit()
    {
        dressUpTabDataCache = this.SendQuery(new DressUpTabDataCacheQuery());
        decorTabDataCache = this.SendQuery(new DecorTabDataCacheQuery());
        dressUpAssetIdTabTypeCache = this.SendQuery(new DressUpStyleStoreAssetIdAndTabIdQuery());
        decotAssetIdTabTypeCache = this.SendQuery(new DecorStyleStoreAssetIdAndTabIdQuery());
    }
}
