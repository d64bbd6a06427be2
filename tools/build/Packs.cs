using Casolet.Content.People;
using Casolet.Content.Things;
using Casolet.Tables;

namespace Casolet.Build;

// The game has a namespace of that name.
using Catalogue = Content.Things.Catalogue;

/// <summary>What the style store sells: prices for each piece, and the names of the pictures that show a pack.</summary>
static class Packs
{
    const string ForDiamonds = "8";
    const string Pets = "Pet";

    /// <summary>Prices of single pieces are multiples of this.</summary>
    const int Step = 10;

    /// <summary>From this many cells on a thing is a large one.</summary>
    const int Large = 600;

    /// <summary>The colors of packs, called like the rims of letters on them, in the order of the fields on which rewards lie.</summary>
    static readonly string[] colors = ["Coral", "Violet", "Mint", "Sky", "Butter", "Pink"];

    static readonly Dictionary<string, Thing> things = Catalogue.Things.ToDictionary(static thing => $"{thing.Key}");

    /// <summary>Completes both tables of packs and the rows of what is in them.</summary>
    public static void Complete(TableBuild build)
    {
        var outfits = Wearables.Store.ToDictionary(static outfit => outfit.Outfit, static outfit => outfit.Pieces);
        var clothes = build.Rows("DressAssets").ToDictionary(static row => row.Key, static row => row["id"]);
        build.Complete("DressUpStoreConfig", row => new Dictionary<string, string>(Pictures(row))
        {
            ["packIconImageName"] = $"Pack_Outfit_{row.Key}",
            ["NpcImageName"] = $"Figure_{row.Key}",
            ["rewards"] = string.Join("; ", outfits.GetValueOrDefault(row.Key, []).Select(piece => clothes[piece])),
        });
        build.Complete("DecorStoreConfig", Pictures);
        Sell(build, "DecorStoreConfig", "PutItem", "useKey", static row => row["belongTab"] == Pets ? 5 : SizeOf(things[row.Key]));
        Sell(build, "DressUpStoreConfig", "DressAssets", "id", static row => row.Key.StartsWith("Dress_", StringComparison.Ordinal) ? 2 : 1);
    }

    public static IEnumerable<string> FindFaults(TableBuild build) =>
    [
        .. from table in new[] { "DecorStoreConfig", "DressUpStoreConfig" }
           from pack in build.Rows(table)
           where !colors.Contains(pack["packBgName"].Split('_')[^1])
           select TableRules.Tell(pack, table, $"packBgName is one of Img_Pack_{string.Join(", Img_Pack_", colors)}"),
        .. from outfit in build.Rows("DressUpStoreConfig")
           where !Mannequins.All.Any(one => one.Outfit == outfit.Key)
           select TableRules.Tell(outfit, "DressUpStoreConfig",
               "the store shows an outfit on somebody who wears it, and content/people/Mannequins.cs has no line for this one"),
    ];

    /// <summary>Pieces lie on fields of their pack's color, but on white where the pack itself is behind them.</summary>
    static Dictionary<string, string> Pictures(TableRow row)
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

    static void Sell(TableBuild build, string packs, string pieces, string id, Func<TableRow, int> weigh)
    {
        var rows = build.Rows(pieces).GroupBy(row => row[id]).ToDictionary(static row => row.Key, static row => row.First());
        var sold = new Dictionary<string, Dictionary<string, string>>();
        foreach (var pack in build.Rows(packs))
        {
            var inside = pack.Names("rewards").Where(rows.ContainsKey).Select(piece => (Id: piece, Weight: weigh(rows[piece]))).ToList();
            var rest = pack["getType"] == ForDiamonds && int.TryParse(pack["price"], out var price) ? price : 0;
            var weight = inside.Sum(static piece => piece.Weight);
            // The last one takes what rounding has left.
            foreach (var piece in inside)
            {
                var share = piece.Weight == weight ? rest : (int)MathF.Round((float)rest * piece.Weight / weight / Step) * Step;
                sold[piece.Id] = new() { ["getType"] = pack["getType"], ["price"] = $"{share}" };
                (rest, weight) = (rest - share, weight - piece.Weight);
            }
        }
        build.Complete(pieces, row => sold.GetValueOrDefault(row[id], []));
    }

    static int SizeOf(Thing thing) => thing.Place != Place.Floor || thing.Small ? 2 : thing.Length * thing.Depth >= Large ? 4 : 3;
}
