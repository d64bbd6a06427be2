/*
 * Runs four table queries on initialization and keeps the results, so that ID lookups read a
 * dictionary instead of scanning the tables.
 */
namespace Casolet.Tabs;

/// <summary>Caches the IDs of the catalogue's tabs, and the icons of the items that the store sells.</summary>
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
        // The two icon queries read the ID maps above back from this model, so they must run last.
        // With empty maps, every icon would get tab ID 0.
        dressUpAssetIdTabTypeCache = this.SendQuery(new DressUpStyleStoreAssetIdAndTabIdQuery());
        decotAssetIdTabTypeCache = this.SendQuery(new DecorStyleStoreAssetIdAndTabIdQuery());
    }
}
