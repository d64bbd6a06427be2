/*
 * Compares the names in the tables with the list of files that the build produced, without looking
 * at the disk. FindMissing indexes these files by path and decodes the .dyn atlases as text, then
 * checks data files, contest pictures, sprites and sounds in turn. For a missing sprite,
 * ListSimilar searches the same atlas text for names that may have been meant. The list must be
 * complete, because whatever isn't in it is reported as missing.
 */
using System.Text.RegularExpressions;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>Checks that the sprites, sounds and data files that the tables refer to exist.</summary>
static class TableReferenceChecks
{
    /// <summary>
    /// The slashes in these paths matter: FindMissing uses them to tell a path from the name of a
    /// column.
    /// </summary>
    const string House = "Atlas/Casolet/UI/House_Common_UI.dyn", DressUp = "Atlas/DressUp/Texture/DressUp_Common.dyn";

    // Atlas is the path of the sprites' atlas, or the name of the column that contains this path.
    static readonly (string Table, string Sprite, string Atlas)[] sprites =
    [
        ("PutItem", "imageName", "imagePath"), ("PutItem", "bgImageName", "bgImagePath"),
        ("PutItemUpTab", "ImageName", House), ("PutItemUpTab", "selectImageName", House),
        ("PutItemUpTab", "bgImageName", DressUp), ("PutItemUpTab", "selectBgImageName", DressUp),
        ("PutItemSubTab", "ImageName", House), ("PutItemSubTab", "selectImageName", House),
        ("DressAssets", "imageName", "imagePath"), ("DressAssets", "bgImageName", "bgImagePath"),
        ("DressUpTab", "ImageName", DressUp), ("DressUpTab", "selectImageName", DressUp),
        ("DressUpTab", "bgImageName", DressUp), ("DressUpTab", "selectBgImageName", DressUp),
        ("DressUpSubTab", "ImageName", DressUp), ("DressUpSubTab", "selectImageName", DressUp),
        ("DecorStoreConfig", "packBgName", "Atlas/SuitStore/SuitStore_UI.dyn"),
        ("DecorStoreConfig", "packIconImageName", "Atlas/SuitStore/Icons.dyn"),
        ("DecorStoreConfig", "packIconImageName", "Atlas/SuitStore/Rooms.dyn"),
        ("DecorStoreConfig", "assetGetIconBgName", "Atlas/SuitStore/SuitStore_Bg.dyn"),
        ("DressUpStoreConfig", "packBgName", "Atlas/SuitStore/SuitStore_UI.dyn"),
        ("DressUpStoreConfig", "packIconImageName", "Atlas/SuitStore/Icons.dyn"),
        ("DressUpStoreConfig", "NpcImageName", "Atlas/SuitStore/Figures.dyn"),
        ("DressUpStoreConfig", "assetGetIconBgName", "Atlas/SuitStore/SuitStore_Bg.dyn"),
    ];

    // Pets have this value in the column "type" of the table PutItem.
    const string Creature = "6";

    static readonly (string Table, string Path)[] files = [("PutItem", "dataAssetPath"), ("MatchTask", "savePath")];

    static readonly string[] sounds = ["creatSoundName", "SoundEvent"];

    /// <summary>Returns the part of an error message that lists the sprites with a similar name.</summary>
    static string ListSimilar(string? atlas, string sprite)
    {
        // Keeps everything up to the last underscore: "Icon_Bed_2" becomes "Icon_Bed_". Without an
        // underscore, LastIndexOf returns -1 and the family is empty.
        var family = sprite[..(sprite.LastIndexOf('_') + 1)];
        // An empty family is excluded because every name starts with it, so the message would list
        // the whole atlas. A missing atlas arrives as null and gives no names.
        var names = Regex.Matches(atlas ?? "", @"name=(\w+) ").Select(static name => name.Groups[1].Value)
            .Where(name => family != "" && name.StartsWith(family, StringComparison.Ordinal)).ToList();
        return names.Count > 0 ? $"; similar names: {string.Join(", ", names)}" : "";
    }

    /// <summary>
    /// Runs lazily: nothing is checked until the caller enumerates the result.
    /// </summary>
    public static IEnumerable<string> FindMissing(TableBuilder tables, IReadOnlyList<BuiltFile> products)
    {
        // Ignores case, unlike the lookup of atlases below, where the path must match exactly.
        var made = products.Select(static product => product.Path).ToHashSet(StringComparer.OrdinalIgnoreCase);
        // ToDictionary throws if two products have the same .dyn path.
        var named = products.Where(static product => product.Path.EndsWith(".dyn", StringComparison.Ordinal))
            .ToDictionary(static product => product.Path, static product => System.Text.Encoding.UTF8.GetString(product.Bytes));
        // Empty cells are skipped. For a pet, "Cat" stands for IsoAssets/Cat.asset; other values
        // are paths already, which may lack the ending .dyn.
        foreach (var (table, column) in files)
            foreach (var row in tables.Rows(table))
                if (row[column] is { Length: > 0 } name && (row["type"] == Creature ? $"IsoAssets/{name}.asset" : name) is var path
                    && !made.Contains(path) && !made.Contains(path + ".dyn"))
                    yield return $"{row.Place}: {table} {row.Key}, {column}: there is no {path}";
        // Each contest needs three pictures: for the bg "Beach", these are Beach.dyn, Beach_1.dyn
        // and Beach_2.dyn.
        foreach (var row in tables.Rows("ContestConfig"))
            foreach (var picture in new[] { "", "_1", "_2" }.Select(part => $"Atlas/Vote/ContestTexture/{row["bg"]}{part}.dyn"))
                if (!made.Contains(picture))
                    yield return $"{row.Place}: ContestConfig {row.Key}, bg: there is no {picture}";
        // A column can be listed with two atlases, such as packIconImageName of DecorStoreConfig;
        // its sprite must then be in both.
        foreach (var (table, column, atlas) in sprites)
            foreach (var row in tables.Rows(table))
            {
                var path = atlas.Contains('/') ? atlas : row[atlas];
                // In this column, the path is relative to the folder of the clothes' textures;
                // bgImagePath of the same table is used as it is.
                if (table == "DressAssets" && atlas == "imagePath")
                    path = "Atlas/DressUp/Texture/" + path;
                // The space after the name prevents a partial match: without it, Icon_1 would be
                // found in Icon_10. If the atlas itself is missing, sprites is null and
                // ListSimilar adds nothing.
                if (!named.TryGetValue(path, out var sprites) || !sprites.Contains($"name={row[column]} ", StringComparison.Ordinal))
                    yield return $"{row.Place}: {table} {row.Key}, {column}: {path} has no sprite {row[column]}{ListSimilar(sprites, row[column])}";
            }
        // Looks for both sound columns in all tables, so a new table is covered without being
        // listed here.
        foreach (var table in tables.Names)
            foreach (var row in tables.Rows(table))
                foreach (var column in sounds)
                    if (row[column] is { Length: > 0 } sound && !made.Contains($"{Sounds.Events}{sound}.asset"))
                        yield return $"{row.Place}: {table} {row.Key}, {column}: there is no sound {sound}";
    }
}
