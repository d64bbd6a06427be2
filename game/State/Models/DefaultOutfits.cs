using Casolet.Config;

namespace Casolet.State;

/// <summary>The default clothes. Characters wear them in a new game, and in every category in which the player hasn't chosen anything else.</summary>
static class DefaultOutfits
{
    public static IEnumerable<DressUpSystemInfo> Player() =>
        (DressUpBaseDressTemplateByte.Instance?.Lis() ?? []).Select(static row => Item(row.key, row.assetIntId));

    public static IEnumerable<DressUpSystemInfo> Partner() =>
        (DressUpPartnerBaseDressTemplateByte.Instance?.Lis() ?? []).Select(static row => Item(row.key, row.assetIntId));

    /// <summary>Returns the IDs of all pets in the game, including those that the player doesn't own.</summary>
    public static IEnumerable<int> Pets() =>
        DressAssetRows.All.Where(static row => DressAssetRows.GetTabId(row) == DressUpTabs.Pets).Select(static row => row.id).Distinct();

    static DressUpSystemInfo Item(string tabKey, int assetId)
    {
        var tab = DressAssetRows.TabId(tabKey);
        var canBeDyed = DressUpCanChangeColorTabTemplateByte.Instance?.Lis("").Exists(row => row.id == tab) == true;
        return new(tab, assetId,
            canBeDyed && DressAssetRows.All.Find(row => row.id == assetId) is { } piece ? DressAssetRows.GetColors(piece)?.Base ?? "" : "");
    }
}
