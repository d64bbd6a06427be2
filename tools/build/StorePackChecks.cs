using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Finds errors in the tables of the style store, for example an item that is in two packs, so that players would pay for it twice.
/// </summary>
static class StorePackChecks
{
    /// <summary>The highest id that is reserved for the places in the game that offer video ads. The ids of packs must be higher.</summary>
    const int MaxVideoAdPlacementId = 12;

    static readonly (string Packs, string Pieces, string Id)[] stores =
        [("DecorStoreConfig", "PutItem", "useKey"), ("DressUpStoreConfig", "DressAssets", "id")];

    public static IEnumerable<string> FindFaults(TableBuilder tables)
    {
        var things = stores.SelectMany(store => tables.Rows(store.Pieces).Select(row => row[store.Id])).ToHashSet();
        var numbers = new Dictionary<string, string>();
        foreach (var (packs, _, _) in stores)
        {
            var sellers = new Dictionary<string, string>();
            foreach (var pack in tables.Rows(packs))
            {
                if (FindIdFault(pack["id"], things, numbers) is { } fault)
                    yield return TableChecks.Format(pack, packs, fault);
                numbers.TryAdd(pack["id"], pack.Key);
                if (pack["getType"] is not ("7" or "8"))
                    yield return TableChecks.Format(pack, packs, "needs a getType: 7 for videos, 8 for diamonds");
                foreach (var column in new[] { "price", "discount" })
                {
                    _ = float.TryParse(pack[column], out var value);
                    if (value <= 0)
                        yield return TableChecks.Format(pack, packs, value < 0
                            ? $"has the {column} {pack[column]}: players would be paid for buying it"
                            : $"has no {column}: it would be free");
                }
                if (pack.GetList("rewards").Length == 0)
                    yield return TableChecks.Format(pack, packs, "contains no items");
                foreach (var piece in pack.GetList("rewards"))
                    if (!sellers.TryAdd(piece, pack.Key))
                        yield return TableChecks.Format(pack, packs,
                            $"contains {piece}, which is also in {sellers[piece]}: players would pay for it twice");
            }
        }
    }

    // After a video ad, the game finds the reward only by its id, so a pack must not have the same id as an item or another pack.
    static string? FindIdFault(string id, HashSet<string> things, Dictionary<string, string> packs) =>
        !int.TryParse(id, out var number) || number <= MaxVideoAdPlacementId ? $"the id {id} is reserved for a place with videos"
        : things.Contains(id) ? $"the id {id} is already used by an item"
        : packs.TryGetValue(id, out var other) ? $"the id {id} is already used by {other}"
        : null;
}
