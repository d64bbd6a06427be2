using Casolet.Core;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Casolet.Build;

/// <summary>A word by which a line may mean something of the content; * stands for what only the running game knows.</summary>
sealed record Named(string Text, string Place, bool IsNumber = false);

/// <summary>Reads C# files for the texts and numbers in them.</summary>
static class CodeNames
{
    public static IEnumerable<Named> Find(params string[] folders) =>
        folders.SelectMany(static folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)).Order(StringComparer.Ordinal)
            .AsParallel().AsOrdered().SelectMany(static file => Read(file, File.ReadAllText(file)));

    public static IEnumerable<Named> Read(string file, string code)
    {
        var tree = CSharpSyntaxTree.ParseText(code);
        return from node in tree.GetRoot().DescendantNodes()
               let text = TextOf(node)
               where text is { Length: > 0 }
               select new Named(text, $"{file}({tree.GetLineSpan(node.Span).StartLinePosition.Line + 1})",
                   node.IsKind(SyntaxKind.NumericLiteralExpression));
    }

    static string? TextOf(SyntaxNode node) => node switch
    {
        LiteralExpressionSyntax literal => literal.Token.Value switch
        {
            string text => text,
            int number => number.ToString(),
            _ => null,
        },
        InterpolatedStringExpressionSyntax text => string.Concat(text.Contents.Select(static part =>
            part is InterpolatedStringTextSyntax plain ? plain.TextToken.ValueText : "*")),
        // Sounds are called by the names of a list.
        EnumMemberDeclarationSyntax { Parent: EnumDeclarationSyntax { Identifier.ValueText: nameof(SoundName) } } member =>
            member.Identifier.ValueText,
        // Every page has its template.
        EnumMemberDeclarationSyntax
        {
            Parent: EnumDeclarationSyntax { Identifier.ValueText: nameof(PageNumber) },
            Identifier.ValueText: not nameof(PageNumber.None) and var page,
        } => $"Pages/{page}.page",
        _ => null,
    };
}
