namespace Casolet.Config;

/// <summary>Combines the configuration tables that describe clothes.</summary>
static class DressAssetRows
{
    public static List<DressAssetsTemplate> All => DressAssetsTemplateByte.Instance?.Lis() ?? [];

    /// <summary>Returns the id of a tab or sub-tab; 0 if the key doesn't exist.</summary>
    public static int TabId(string key) => DressUpTabTemplateByte.Instance?.Tem(key)?.id ?? DressUpSubTabTemplateByte.Instance?.Tem(key)?.id ?? 0;

    public static int GetTabId(DressAssetsTemplate row) => TabId(row.belongTab);

    /// <summary>Returns the original color and the selectable colors, or null if the garment can't be recolored.</summary>
    public static (string Base, string[] Dyes)? GetColors(DressAssetsTemplate row) =>
        !GameConst.hairTabNames.Contains(row.belongTab) ? row.canChangeColor ? (row.baseColor, row.colors) : null
        : HairColorConfigTemplateByte.Instance?.Tem(row.key) is { } hair ? (hair.baseColor, hair.colors)
        : null;
}
