using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Finds errors in the tables of the style store, for example an item that is in two packs, so that players would pay for it twice.
/// </summary>
static class StorePackChecks
{
    /// <summary>Ids up to this number are reserved for the game's video ads.</summary>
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

    // After a video, the game only knows this id, so it must not belong to anything else. Returns an error message, or null if the id is valid.
    static string? FindIdFault(string id, HashSet<string> things, Dictionary<string, string> packs) =>
        !int.TryParse(id, out var number) || number <= MaxVideoAdPlacementId ? $"the id {id} is reserved for a place with videos"
        : things.Contains(id) ? $"the id {id} is already used by an item"
        : packs.TryGetValue(id, out var other) ? $"the id {id} is already used by {other}"
        : null;
}
