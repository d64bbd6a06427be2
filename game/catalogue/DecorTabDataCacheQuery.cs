using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>The numbers of the furniture tabs and sub-tabs by their keys.</summary>
public sealed class DecorTabDataCacheQuery : Query<Dictionary<string, int>>
{
    protected override Dictionary<string, int> OnDo()
    {
        var tabs = new Dictionary<string, int>();
        foreach (var row in PutItemUpTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        foreach (var row in PutItemSubTabTemplateByte.Instance?.Lis("") ?? [])
            tabs.TryAdd(row.key, row.id);
        return tabs;
    }
}
