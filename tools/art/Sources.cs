using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Casolet.Art;

/// <summary>
/// The C# files by which something is made. What a scene or a coat looks like is decided by a program, so its pictures are
/// drawn anew when that changes: the files that are named here, and all whose types those name in turn. Where files lie, how
/// their lines break and what comments say makes no difference.
/// </summary>
public static partial class Sources
{
    /// <param name="Names">The types that it declares, and the methods that it adds to others.</param>
    /// <param name="Words">All that it mentions; "Lamps" and "Cottage.Lamps" alike.</param>
    internal sealed record Source(
        string Digest, string Namespace, IReadOnlyList<string> Names, IReadOnlySet<string> Words, IReadOnlySet<string> Usings);

    static readonly Lazy<Dictionary<string, Source>> all = new(static () => In("content", "tools/figures", "tools/solids", "tools/sounds")
        .AsParallel().ToDictionary(static file => file, static file => Read(File.ReadAllText(file))));

    public static IEnumerable<string> In(params string[] folders) =>
        folders.SelectMany(static folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(static file => file.Replace('\\', '/')).Where(static file => !file.Contains("/node_modules/")));

    /// <param name="files">These count in any case.</param>
    /// <param name="folders">Of what lies here only that which is named: by these files, or by others that are.</param>
    /// <param name="types">Named from the beginning.</param>
    public static string DigestOf(IEnumerable<string> files, string[] folders, params string[] types) => DigestOf(all.Value, files, folders, types);

    internal static string DigestOf(IReadOnlyDictionary<string, Source> all, IEnumerable<string> files, string[] folders, params string[] types)
    {
        // Motions turn what has been drawn; no picture shows them.
        bool IsDrawn(string file) => !Path.GetFileName(file).Contains("Motions", StringComparison.Ordinal)
            && folders.Any(folder => file.StartsWith(folder + "/", StringComparison.Ordinal));
        var others = all.Where(source => IsDrawn(source.Key))
            .SelectMany(static source => source.Value.Names.Select(name => (Name: name, source.Value)))
            .ToLookup(static source => source.Name, static source => source.Value);
        var found = files.Select(file => all[file]).Concat(types.SelectMany(type => others[type])).ToHashSet();
        var open = new Queue<Source>(found);
        while (open.TryDequeue(out var source))
            foreach (var word in source.Words)
                foreach (var other in others[word])
                    if (Sees(source, other, word) && found.Add(other))
                        open.Enqueue(other);
        return DigestOf(string.Concat(found.Select(static source => source.Digest).Order(StringComparer.Ordinal)));
    }

    public static string DigestOf(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];

    /// <summary>Several styles have their "Lamps".</summary>
    static bool Sees(Source source, Source other, string word) =>
        source.Namespace == other.Namespace
        || source.Namespace.StartsWith(other.Namespace + ".", StringComparison.Ordinal)
        || source.Usings.Contains(other.Namespace)
        || source.Usings.Contains($"{other.Namespace}.{word}")
        || source.Words.Contains($"{other.Namespace[(other.Namespace.LastIndexOf('.') + 1)..]}.{word}");

    internal static Source Read(string text)
    {
        var code = CodeOf(text);
        var qualified = QualifiedWord().Matches(code).Select(static word => word.Groups[1].Value);
        return new(DigestOf(code), Namespace().Match(code).Value,
            [.. Found(Declared()).Distinct()], Found(Word()).Concat(qualified).ToHashSet(), Found(Using()).ToHashSet());

        IEnumerable<string> Found(Regex names) => names.Matches(code).Select(static name => name.Value);
    }

    /// <summary>
    /// The same text for the same code: without comments and the comma that may end a list, and with white space only in quotes
    /// and between two words.
    /// </summary>
    public static string CodeOf(string text) =>
        QuoteOrGap().Replace(text, static found => found.Groups["quote"].Success ? found.Value : found.Groups["apart"].Success ? " " : "");

    public static string CodeOf(IEnumerable<string> files) =>
        string.Concat(files.Order(StringComparer.Ordinal).Select(static file => CodeOf(File.ReadAllText(file))));

    [GeneratedRegex("""(?<quote>"(\\.|[^"\\])*"|'\\?.')|(?<apart>(?<=\w)(?>(\s|//.*)+)(?=\w))|,(?=(?>(\s|//.*)*)[]}])|(\s|//.*)+""")]
    private static partial Regex QuoteOrGap();

    [GeneratedRegex(@"(?<=\bnamespace )[\w.]+")]
    private static partial Regex Namespace();

    [GeneratedRegex(@"(?<=\busing (static )?)[\w.]+(?=;)")]
    private static partial Regex Using();

    [GeneratedRegex(@"(?<=\b(class|record|record struct|struct|enum|interface) )[A-Z]\w*|\b[A-Z]\w*(?=(<\w+>)?\(this )")]
    private static partial Regex Declared();

    [GeneratedRegex(@"\b[A-Z]\w*")]
    private static partial Regex Word();

    // One may begin within another: "Things.Cottage.Lamps".
    [GeneratedRegex(@"(?=\b([A-Z]\w*\.[A-Z]\w*))")]
    private static partial Regex QualifiedWord();
}
