/*
 * Turns rows of configuration tables into dictionaries and sets, for lookup by the id of a tab,
 * garment or pet, or by a name such as that of a slot. A template table without an instance counts
 * as empty. Where TryAdd meets a repeated key, the first row wins, but ToDictionary throws.
 */
using Casolet.Config;

namespace Casolet.DressUp;

// Queries that read the configuration tables of clothes. DressUpCacheDataModel runs each of them once.

public sealed class DressUpMutualExclusionQuery : Query<Dictionary<int, List<int>>>
{
    /// <summary>
    /// ToList makes a new list, so changing a result leaves the table's row untouched.
    /// </summary>
    protected override Dictionary<int, List<int>> OnDo() =>
        (DressUpMutualExclusionTemplateByte.Instance?.Lis() ?? [])
            .ToDictionary(static row => row.id, static row => row.mutualExclusionInt.ToList());
}

public sealed class DressUpCanChangeColorTabTypeQuery : Query<HashSet<int>>
{
    protected override HashSet<int> OnDo() => [.. (DressUpCanChangeColorTabTemplateByte.Instance?.Lis() ?? []).Select(static row => row.id)];
}

public sealed class DressUpCanChangeColorAssetDicQuery : Query<Dictionary<int, DressColorChangeData>>
{
    protected override Dictionary<int, DressColorChangeData> OnDo()
    {
        var colors = new Dictionary<int, DressColorChangeData>();
        // Garments for which GetColors returns null don't match the pattern and get no entry. The
        // dyes are stored last first: [a, b, c] becomes [c, b, a].
        foreach (var row in DressAssetRows.All)
            if (DressAssetRows.GetColors(row) is var (drawn, dyes))
                colors.TryAdd(row.id, new(drawn, [.. Enumerable.Reverse(dyes)]));
        return colors;
    }
}

public sealed class DressUpDressTypeSlots : Query<Dictionary<int, List<string>>>
{
    protected override Dictionary<int, List<string>> OnDo()
    {
        var slots = new Dictionary<int, List<string>>();
        // A tab with sub-tabs gets no entry of its own; its sub-tabs are added below. If a sub-tab
        // repeats an id from this loop, the tab's slots stay.
        foreach (var tab in DressUpTabTemplateByte.Instance?.Lis() ?? [])
            if (tab.subTab.Length == 0)
                slots.TryAdd(tab.id, [.. tab.slot]);
        foreach (var tab in DressUpSubTabTemplateByte.Instance?.Lis() ?? [])
            slots.TryAdd(tab.id, [.. tab.slot]);
        return slots;
    }
}

/// <summary>Query for the image folder of each slot of a character's skeleton.</summary>
public sealed class DressUpSlotPathQuery : Query<Dictionary<string, string>>
{
    protected override Dictionary<string, string> OnDo()
    {
        var subTabs = new Dictionary<string, DressUpSubTabTemplate>();
        foreach (var row in DressUpSubTabTemplateByte.Instance?.Lis() ?? [])
            subTabs[row.key] = row;
        var folders = new Dictionary<string, string>();
        // Tabs with an empty pathKey must be skipped, because Folder reads the last character of
        // pathKey. If two tabs share a slot, the first decides its folder.
        foreach (var tab in DressUpTabTemplateByte.Instance?.Lis() ?? [])
            if (tab.pathKey.Length > 0)
                foreach (var slot in tab.subTab.Length == 0 ? tab.slot : tab.subTab.SelectMany(key => subTabs.GetValueOrDefault(key)?.slot ?? []))
                    folders.TryAdd(slot, Folder(tab.pathKey, slot));
        return folders;
    }

    /// <summary>
    /// For example, "hair" with slot "hair" gives "hair/", and "body\" with slot "arm" gives
    /// "body/arm/".
    /// </summary>
    internal static string Folder(string pathKey, string slot)
    {
        var folder = slot == pathKey ? pathKey : $"{pathKey}{(pathKey[^1] is '/' or '\\' ? "" : "/")}{slot}";
        return folder.Replace('\\', '/') + "/";
    }
}

public sealed class DressUpHairMaterialPathQuery : Query<Dictionary<string, string>>
{
    protected override Dictionary<string, string> OnDo() =>
        (HairMaterialPathConfigTemplateByte.Instance?.Lis() ?? []).ToDictionary(static row => row.key, static row => row.materialPath);
}

public sealed class DressUpColorValuesQuery : Query<Dictionary<int, float>>
{
    /// <summary>
    /// Garments with the value 0 are left out, so a missing id stands for 0.
    /// </summary>
    protected override Dictionary<int, float> OnDo() =>
        DressAssetRows.All.Where(static row => row.colorValue != 0).ToDictionary(static row => row.id, static row => row.colorValue);
}

public sealed class DressUpSlotAssetIdDicQuery : Query<Dictionary<int, HashSet<int>>>
{
    /// <summary>
    /// A tab without garments gets no key, so lookups must allow for a missing tab.
    /// </summary>
    protected override Dictionary<int, HashSet<int>> OnDo() =>
        DressAssetRows.All.GroupBy(DressAssetRows.GetTabId, static row => row.id).ToDictionary(static tab => tab.Key, static tab => tab.ToHashSet());
}

public sealed class PetBlueprintPathQuery : Query<Dictionary<int, string>>
{
    /// <summary>
    /// Without DistinctBy, a repeated pet id would make ToDictionary throw.
    /// </summary>
    protected override Dictionary<int, string> OnDo() =>
        (PetDataConfigTemplateByte.Instance?.Lis() ?? []).DistinctBy(static row => row.id)
            .ToDictionary(static row => row.id, static row => row.blueprintPath);
}
