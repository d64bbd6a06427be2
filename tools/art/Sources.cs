using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Casolet.Art;

/// <summary>
/// The C# files by which something is made. What a scene or a coat looks like is decided by a program, so its pictures are
/// drawn anew when that changes: the files that are named here, and all whose types those name in turn. Where files lie, how
/// their lines end and what comments say makes no difference.
/// </summary>
public static partial class Sources
{
    /// <param name="Names">The types that it declares, and the methods that it adds to others.</param>
    /// <param name="Words">All that it mentions; "Lamps" and "Cottage.Lamps" alike.</param>
    sealed record Source(string Digest, string Namespace, IReadOnlyList<string> Names, IReadOnlySet<string> Words, IReadOnlySet<string> Usings);

    static readonly Lazy<Dictionary<string, Source>> all = new(static () =>
        In("content", "tools/figures", "tools/solids", "tools/sounds").AsParallel().ToDictionary(static file => file, Read));

    public static IEnumerable<string> In(params string[] folders) => folders.SelectMany(static folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
        .Select(static file => file.Replace('\\', '/')).Where(static file => !file.Contains("/node_modules/")));

    /// <param name="files">These count in any case.</param>
    /// <param name="folders">Of what lies here only that which is named: by these files, or by others that are.</param>
    /// <param name="types">Named from the beginning.</param>
    public static string DigestOf(IEnumerable<string> files, string[] folders, params string[] types)
    {
        // Motions turn what has been drawn; no picture shows them.
        var others = all.Value.Where(source => folders.Any(folder => source.Key.StartsWith(folder + "/", StringComparison.Ordinal)) && !Path.GetFileName(source.Key).Contains("Motions", StringComparison.Ordinal))
            .SelectMany(static source => source.Value.Names.Select(name => (Name: name, source.Value))).ToLookup(static source => source.Name, static source => source.Value);
        var found = files.Select(static file => all.Value[file]).Concat(types.SelectMany(type => others[type])).ToHashSet();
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
        source.Namespace == other.Namespace || source.Namespace.StartsWith(other.Namespace + ".", StringComparison.Ordinal) || source.Usings.Contains(other.Namespace)
        || source.Usings.Contains($"{other.Namespace}.{word}") || source.Words.Contains($"{other.Namespace[(other.Namespace.LastIndexOf('.') + 1)..]}.{word}");

    static Source Read(string file)
    {
        var text = string.Join('\n', File.ReadLines(file).Where(static line => !line.AsSpan().TrimStart().StartsWith("//")));
        var words = Word().Matches(text).Select(static word => word.Value).Concat(QualifiedWord().Matches(text).Select(static word => word.Groups[1].Value)).ToHashSet();
        return new(DigestOf(text), Namespace().Match(text).Value, [.. Declared().Matches(text).Select(static name => name.Value).Distinct()], words, Using().Matches(text).Select(static name => name.Value).ToHashSet());
    }

    [GeneratedRegex(@"(?<=^namespace )[\w.]+", RegexOptions.Multiline)]
    private static partial Regex Namespace();

    [GeneratedRegex(@"(?<=^using (static )?)[\w.]+(?=;)", RegexOptions.Multiline)]
    private static partial Regex Using();

    [GeneratedRegex(@"(?<=\b(class|record|record struct|struct|enum|interface) )[A-Z]\w*|\b[A-Z]\w*(?=(<\w+>)?\(this )")]
    private static partial Regex Declared();

    [GeneratedRegex(@"\b[A-Z]\w*")]
    private static partial Regex Word();

    // One may begin within another: "Things.Cottage.Lamps".
    [GeneratedRegex(@"(?=\b([A-Z]\w*\.[A-Z]\w*))")]
    private static partial Regex QualifiedWord();
}
