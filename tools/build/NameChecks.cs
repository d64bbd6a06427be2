using System.Text.RegularExpressions;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Checks that everything exists that the game's code refers to by name: files, sound events, sprites and table rows. The
/// format of a name shows which of these it is.
/// </summary>
sealed partial class NameChecks
{
    // Tables whose rows the code refers to by number, with the range of these numbers.
    static readonly (string Table, string Column, int First, int Last)[] numbers =
    [
        ("PutItemUpTab", "id", 10001, 10099), ("PutItemSubTab", "id", 20001, 20999), ("PutItem", "useKey", 100001, 104999),
        ("DressUpTab", "id", 111001, 111999), ("DressUpSubTab", "id", 112001, 112998),
    ];

    readonly HashSet<string> files, sounds, sprites, keys;
    readonly TableBuilder tables;

    public NameChecks(IReadOnlyList<Product> products, TableBuilder tables)
    {
        this.tables = tables;
        // The code also uses the paths of pictures and built-in resources without their extensions.
        files = [.. products.SelectMany(static product => new[] { product.Path, Path.ChangeExtension(product.Path, null) })];
        sounds = [.. products.Where(static product => product.Path.StartsWith(Sounds.Events, StringComparison.Ordinal))
            .Select(static product => Path.GetFileNameWithoutExtension(product.Path))];
        sprites = [.. products.Where(static product => product.Path.EndsWith(".dyn", StringComparison.Ordinal))
            .SelectMany(static product => SpriteNamePattern().Matches(System.Text.Encoding.UTF8.GetString(product.Bytes))
                .Select(static name => name.Groups[1].Value))];
        keys = [.. tables.Names.SelectMany(tables.Rows).Select(static row => row.Key)];
    }

    public IEnumerable<string> FindMissing(IEnumerable<CodeLiteral> names) =>
        from name in names
        let kind = KindOfMissing(name)
        where kind != null
        select $"{name.Place}: there is no {kind} {name.Text}";

    string? KindOfMissing(CodeLiteral name) => name.IsNumber ? KindOfMissingRow(name.Text) : KindOfMissing(name.Text);

    string? KindOfMissingRow(string text) =>
        int.TryParse(text, out var number)
        && Array.Find(numbers, range => number >= range.First && number <= range.Last) is { Table: { } table } && !HasRow(text)
            ? $"row of {table}"
            : null;

    string? KindOfMissing(string text) =>
        SoundPattern().IsMatch(text) ? Has(sounds, text) ? null : "sound"
        : SpritePattern().IsMatch(text) ? Has(sprites, text) ? null : "sprite"
        : KeyPattern().IsMatch(text) ? Has(keys, text) ? null : "text or row"
        // The code often omits the first folder in the paths of templates and sound assets.
        : PathPattern().IsMatch(text) ? Has(files, text) || Has(files, "Blueprints/" + text) || Has(files, "Audio/" + text) ? null : "file"
        : null;

    // Searches the tables of all ranges. This is safe, because the ranges don't overlap.
    bool HasRow(string number) => numbers.Any(range => tables.Rows(range.Table).Any(row => row[range.Column] == number));

    static bool Has(HashSet<string> all, string name)
    {
        if (all.Contains(name))
            return true;
        if (!name.Contains('*') && !name.EndsWith('/'))
            return false;
        var form = new Regex('^' + Regex.Escape(name).Replace("\\*", ".+") + (name.EndsWith('/') ? "" : "$"));
        return all.Any(form.IsMatch);
    }

    [GeneratedRegex(@"^(SFX|BGM|VO)_[\w*]+$")]
    private static partial Regex SoundPattern();

    [GeneratedRegex(@"^(Icon|Img|Btn|ProBar)_[\w*]+$")]
    private static partial Regex SpritePattern();

    // Matches the keys of texts and table rows, and the numbers of settings (10000 to 10029). The two excluded names aren't keys.
    [GeneratedRegex(@"^(?!Addressble_|Audio_Mixer$)([A-Z][a-z][A-Za-z]*_[\w*]+|100[0-2]\d)$")]
    private static partial Regex KeyPattern();

    // Matches the paths of files. Names that begin with "Assets/" are folders for updated code, and those with "VINTU/" are shaders.
    [GeneratedRegex(@"^(?!Assets/|VINTU/)[A-Z][\w]*/[\w/*. -]*$")]
    private static partial Regex PathPattern();

    [GeneratedRegex(@"\bname=(\S+)")]
    private static partial Regex SpriteNamePattern();
}
