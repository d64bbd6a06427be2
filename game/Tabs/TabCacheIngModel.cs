using Casolet.Engine;

namespace Casolet.Tabs;

/// <summary>
/// Cached IDs of the catalogues' tabs, by key, and cached icons of the items in the style store, by item ID. This model is never saved.
/// </summary>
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
