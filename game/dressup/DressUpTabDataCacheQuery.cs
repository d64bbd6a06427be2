/*
 * Reads both tab tables into one lookup from key to number.
 */
using Casolet.Config;
using Casolet.Engine;

namespace Casolet.DressUp;

/// <summary>The numbers of the dress-up tabs and sub-tabs by their keys.</summary>
public sealed class DressUpTabDataCacheQuery : Query<Dictionary<string, int>>
{
    protected override Dictionary<string, int> OnDo()
    {
        // Tabs go in first and TryAdd keeps what is there: a sub-tab with a tab's key doesn't
        // replace its number. A table that isn't loaded adds nothing.
        var tabs = new Dictionary<string, int>();
        foreach (var row in DressUpTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        foreach (var row in DressUpSubTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        return tabs;
    }
}
