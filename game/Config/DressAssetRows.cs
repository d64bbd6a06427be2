namespace Casolet.Config;

/// <summary>What several tables say together about a piece of clothing.</summary>
static class DressAssetRows
{
    public static List<DressAssetsTemplate> All => DressAssetsTemplateByte.Instance?.Lis() ?? [];

    /// <summary>The number of a tab or sub-tab; 0 if there is none of that key.</summary>
    public static int TabId(string key) => DressUpTabTemplateByte.Instance?.Tem(key)?.id ?? DressUpSubTabTemplateByte.Instance?.Tem(key)?.id ?? 0;

    public static int TabOf(DressAssetsTemplate row) => TabId(row.belongTab);

    /// <summary>The color in which it is drawn, and its dyes; null if it has none. Whole hairdos have theirs in a table of their own.</summary>
    public static (string Base, string[] Dyes)? ColorsOf(DressAssetsTemplate row) =>
        !GameConst.hairTabNames.Contains(row.belongTab) ? row.canChangeColor ? (row.baseColor, row.colors) : null
        : HairColorConfigTemplateByte.Instance?.Tem(row.key) is { } hair ? (hair.baseColor, hair.colors)
        : null;
}
