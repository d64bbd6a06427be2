using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Casolet.Art;

/// <summary>
/// Computes digests of the C# files that determine how a picture looks. If their code changes, the picture is drawn again. A digest includes the
/// given files and all files with types that these use, directly or indirectly. Comments, line breaks and the locations of files don't matter.
/// </summary>
public static partial class Sources
{
    /// <param name="Names">The types and extension methods that the file declares.</param>
    /// <param name="Words">All capitalized words in the file. "Cottage.Lamps" counts as "Cottage", "Lamps" and "Cottage.Lamps".</param>
    internal sealed record Source(
        string Digest, string Namespace, IReadOnlyList<string> Names, IReadOnlySet<string> Words, IReadOnlySet<string> Usings);

    static readonly Lazy<Dictionary<string, Source>> all = new(static () => FilesIn("content", "tools/figures", "tools/solids", "tools/sounds")
        .AsParallel().ToDictionary(static file => file, static file => Read(File.ReadAllText(file))));

    public static IEnumerable<string> FilesIn(params string[] folders) =>
        folders.SelectMany(static folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(static file => file.Replace('\\', '/')).Where(static file => !file.Contains("/node_modules/")));

    /// <summary>Returns a digest of source files, and of the files that they use.</summary>
    /// <param name="folders">Used files in other folders don't affect the digest.</param>
    /// <param name="types">The names of further types whose source files are included.</param>
    public static string DigestOf(IEnumerable<string> files, string[] folders, params string[] types) => DigestOf(all.Value, files, folders, types);

    internal static string DigestOf(IReadOnlyDictionary<string, Source> all, IEnumerable<string> files, string[] folders, params string[] types)
    {
        // Ignore files with animations, because these only move the parts that other files draw.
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
                    if (RefersToTypeIn(source, other, word) && found.Add(other))
                        open.Enqueue(other);
        return DigestOf(string.Concat(found.Select(static source => source.Digest).Order(StringComparer.Ordinal)));
    }

    public static string DigestOf(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];

    /// <summary>
    /// Whether a word in one file refers to a type in another. Types in different namespaces can have the same name, such as "Lamps".
    /// </summary>
    static bool RefersToTypeIn(Source source, Source other, string typeName) =>
        source.Namespace == other.Namespace
        || source.Namespace.StartsWith(other.Namespace + ".", StringComparison.Ordinal)
        || source.Usings.Contains(other.Namespace)
        || source.Usings.Contains($"{other.Namespace}.{typeName}")
        || source.Words.Contains($"{other.Namespace[(other.Namespace.LastIndexOf('.') + 1)..]}.{typeName}");

    internal static Source Read(string text)
    {
        var code = GetNormalizedCode(text);
        var qualified = QualifiedNamePattern().Matches(code).Select(static word => word.Groups[1].Value);
        return new(DigestOf(code), NamespacePattern().Match(code).Value,
            [.. Found(DeclarationPattern()).Distinct()], Found(WordPattern()).Concat(qualified).ToHashSet(), Found(UsingPattern()).ToHashSet());

        IEnumerable<string> Found(Regex names) => names.Matches(code).Select(static name => name.Value);
    }

    /// <summary>
    /// Returns the code without comments, trailing commas and unnecessary white space, so that formatting doesn't change the digest.
    /// </summary>
    public static string GetNormalizedCode(string text) =>
        StringOrWhitespacePattern().Replace(text, static found =>
            found.Groups["quote"].Success ? found.Value : found.Groups["apart"].Success ? " " : "");

    public static string GetNormalizedCode(IEnumerable<string> files) =>
        string.Concat(files.Order(StringComparer.Ordinal).Select(static file => GetNormalizedCode(File.ReadAllText(file))));

    [GeneratedRegex("""(?<quote>"(\\.|[^"\\])*"|'\\?.')|(?<apart>(?<=\w)(?>(\s|//.*)+)(?=\w))|,(?=(?>(\s|//.*)*)[]}])|(\s|//.*)+""")]
    private static partial Regex StringOrWhitespacePattern();

    [GeneratedRegex(@"(?<=\bnamespace )[\w.]+")]
    private static partial Regex NamespacePattern();

    [GeneratedRegex(@"(?<=\busing (static )?)[\w.]+(?=;)")]
    private static partial Regex UsingPattern();

    [GeneratedRegex(@"(?<=\b(class|record|record struct|struct|enum|interface) )[A-Z]\w*|\b[A-Z]\w*(?=(<\w+>)?\(this )")]
    private static partial Regex DeclarationPattern();

    [GeneratedRegex(@"\b[A-Z]\w*")]
    private static partial Regex WordPattern();

    // The lookahead also finds overlapping names: "Things.Cottage" and "Cottage.Lamps" in "Things.Cottage.Lamps".
    [GeneratedRegex(@"(?=\b([A-Z]\w*\.[A-Z]\w*))")]
    private static partial Regex QualifiedNamePattern();
}
