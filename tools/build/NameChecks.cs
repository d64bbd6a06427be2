using System.Text.RegularExpressions;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>Finds names in the game's code that refer to a missing file, sound, sprite or table row.</summary>
sealed partial class NameChecks
{
    // The tables whose rows the game's code refers to by number. Each table has its own range of numbers.
    static readonly (string Table, string Column, int First, int Last)[] numbers =
    [
        ("PutItemUpTab", "id", 10001, 10099), ("PutItemSubTab", "id", 20001, 20999), ("PutItem", "useKey", 100001, 104999),
        ("DressUpTab", "id", 111001, 111999), ("DressUpSubTab", "id", 112001, 112998),
    ];

    readonly HashSet<string> files, sounds, sprites, keys;
    readonly TableBuilder tables;

    public NameChecks(IReadOnlyList<BuiltFile> products, TableBuilder tables)
    {
        this.tables = tables;
        // The game's code omits the extensions of some paths, so include each path with and without its extension.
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
        let kind = DescribeMissingName(name)
        where kind != null
        select $"{name.Place}: there is no {kind} {name.Text}";

    string? DescribeMissingName(CodeLiteral name) => name.IsNumber ? DescribeMissingRow(name.Text) : DescribeMissingName(name.Text);

    string? DescribeMissingRow(string text) =>
        int.TryParse(text, out var number)
        && Array.Find(numbers, range => number >= range.First && number <= range.Last) is { Table: { } table } && !HasRow(text)
            ? $"row of {table}"
            : null;

    string? DescribeMissingName(string text) =>
        SoundNamePattern().IsMatch(text) ? HasMatch(sounds, text) ? null : "sound"
        : SpritePattern().IsMatch(text) ? HasMatch(sprites, text) ? null : "sprite"
        : KeyPattern().IsMatch(text) ? HasMatch(keys, text) ? null : "text or row"
        // The game's code can omit the first folder in the paths of templates (Blueprints) and sound assets (Audio).
        : PathPattern().IsMatch(text)
            ? HasMatch(files, text) || HasMatch(files, "Blueprints/" + text) || HasMatch(files, "Audio/" + text) ? null : "file"
        : null;

    bool HasRow(string number) => numbers.Any(range => tables.Rows(range.Table).Any(row => row[range.Column] == number));

    static bool HasMatch(HashSet<string> all, string pattern)
    {
        if (all.Contains(pattern))
            return true;
        if (!pattern.Contains('*') && !pattern.EndsWith('/'))
            return false;
        var form = new Regex('^' + Regex.Escape(pattern).Replace("\\*", ".+") + (pattern.EndsWith('/') ? "" : "$"));
        return all.Any(form.IsMatch);
    }

    [GeneratedRegex(@"^(SFX|BGM|VO)_[\w*]+$")]
    private static partial Regex SoundNamePattern();

    [GeneratedRegex(@"^(Icon|Img|Btn|ProBar)_[\w*]+$")]
    private static partial Regex SpritePattern();

    // Matches the keys of texts and table rows, except for two names that only look like keys.
    [GeneratedRegex(@"^(?!Addressble_|Audio_Mixer$)([A-Z][a-z][A-Za-z]*_[\w*]+|100[0-2]\d)$")]
    private static partial Regex KeyPattern();

    // Matches the paths of content files, which never begin with "Assets/" or "VINTU/".
    [GeneratedRegex(@"^(?!Assets/|VINTU/)[A-Z][\w]*/[\w/*. -]*$")]
    private static partial Regex PathPattern();

    [GeneratedRegex(@"\bname=(\S+)")]
    private static partial Regex SpriteNamePattern();
}
