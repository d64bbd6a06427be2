using Casolet.Content.People;
using Casolet.Content.Things;
using Casolet.Tables;

namespace Casolet.Build;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Fills in the table columns for packs in the style store: sprite names, contents, and the prices of single items.</summary>
static class StorePackColumns
{
    const string DiamondPurchaseType = "8";
    const string Pets = "Pet";

    /// <summary>The prices of single items are rounded to multiples of this number of diamonds.</summary>
    const int PriceStep = 10;

    /// <summary>Furniture that covers at least this many floor cells has a higher price.</summary>
    const int MinCellsOfLargeItem = 600;

    /// <summary>The colors must be in the order of the sprites Img_Reward_Field1, Img_Reward_Field2, and so on.</summary>
    static readonly string[] colors = ["Coral", "Violet", "Mint", "Sky", "Butter", "Pink"];

    static readonly Dictionary<string, Model3D> things = Catalogue.Furniture.ToDictionary(static thing => $"{thing.Key}");

    /// <summary>Fills in the tables of furniture packs and outfit packs, and the prices of the items that they contain.</summary>
    public static void Complete(TableBuilder build)
    {
        var outfits = Wearables.Store.ToDictionary(static outfit => outfit.Outfit, static outfit => outfit.Pieces);
        var clothes = build.Rows("DressAssets").ToDictionary(static row => row.Key, static row => row["id"]);
        build.FillEmptyCells("DressUpStoreConfig", row => new Dictionary<string, string>(GetPictureNames(row))
        {
            ["packIconImageName"] = $"Pack_Outfit_{row.Key}",
            ["NpcImageName"] = $"Figure_{row.Key}",
            ["rewards"] = string.Join("; ", outfits.GetValueOrDefault(row.Key, []).Select(piece => clothes[piece])),
        });
        build.FillEmptyCells("DecorStoreConfig", GetPictureNames);
        SetPrices(build, "DecorStoreConfig", "PutItem", "useKey", static row => row["belongTab"] == Pets ? 5 : PriceWeightOf(things[row.Key]));
        SetPrices(build, "DressUpStoreConfig", "DressAssets", "id", static row => row.Key.StartsWith("Dress_", StringComparison.Ordinal) ? 2 : 1);
    }

    public static IEnumerable<string> FindFaults(TableBuilder build) =>
    [
        .. from table in new[] { "DecorStoreConfig", "DressUpStoreConfig" }
           from pack in build.Rows(table)
           where !colors.Contains(pack["packBgName"].Split('_')[^1])
           select TableChecks.Format(pack, table, $"packBgName must be one of Img_Pack_{string.Join(", Img_Pack_", colors)}"),
        .. from outfit in build.Rows("DressUpStoreConfig")
           where !Mannequins.All.Any(one => one.Outfit == outfit.Key)
           select TableChecks.Format(outfit, "DressUpStoreConfig",
               "the store needs a figure that wears this outfit: add it to content/people/Mannequins.cs"),
    ];

    /// <summary>Returns the names of the sprites that the store shows for a pack: its icon, and the backgrounds behind its items.</summary>
    static Dictionary<string, string> GetPictureNames(TableRow row)
    {
        var field = $"Img_Reward_Field{Array.IndexOf(colors, row["packBgName"].Split('_')[^1]) + 1}";
        return new()
        {
            ["packIconImageName"] = $"Pack_{row.Key}",
            ["assetGetIconBgName"] = field,
            ["diamondBugPreviewIconBgName"] = field,
            ["previewIconBgName"] = "Img_Reward_Paper",
        };
    }

    static void SetPrices(TableBuilder build, string packs, string pieces, string id, Func<TableRow, int> weigh)
    {
        var rows = build.Rows(pieces).GroupBy(row => row[id]).ToDictionary(static row => row.Key, static row => row.First());
        var sold = new Dictionary<string, Dictionary<string, string>>();
        foreach (var pack in build.Rows(packs))
        {
            var inside = pack.GetList("rewards").Where(rows.ContainsKey).Select(piece => (Id: piece, Weight: weigh(rows[piece]))).ToList();
            var rest = pack["getType"] == DiamondPurchaseType && int.TryParse(pack["price"], out var price) ? price : 0;
            var weight = inside.Sum(static piece => piece.Weight);
            // Prices are rounded, so the last item gets the rest of the pack's price.
            foreach (var piece in inside)
            {
                var share = piece.Weight == weight ? rest : (int)MathF.Round((float)rest * piece.Weight / weight / PriceStep) * PriceStep;
                sold[piece.Id] = new() { ["getType"] = pack["getType"], ["price"] = $"{share}" };
                (rest, weight) = (rest - share, weight - piece.Weight);
            }
        }
        build.FillEmptyCells(pieces, row => sold.GetValueOrDefault(row[id], []));
    }

    static int PriceWeightOf(Model3D thing) =>
        thing.Place != Place.Floor || thing.Small ? 2 : thing.Length * thing.Depth >= MinCellsOfLargeItem ? 4 : 3;
}
