using Casolet.Core;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Casolet.Build;

/// <summary>A text or number in the code that may refer to content. An asterisk stands for a part that is only known at runtime.</summary>
sealed record CodeLiteral(string Text, string Place, bool IsNumber = false);

/// <summary>Finds all texts and numbers in C# files.</summary>
static class CodeLiterals
{
    public static IEnumerable<CodeLiteral> Find(params string[] folders) =>
        folders.SelectMany(static folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)).Order(StringComparer.Ordinal)
            .AsParallel().AsOrdered().SelectMany(static file => Read(file, File.ReadAllText(file)));

    public static IEnumerable<CodeLiteral> Read(string file, string code)
    {
        var tree = CSharpSyntaxTree.ParseText(code);
        return from node in tree.GetRoot().DescendantNodes()
               let text = TextOf(node)
               where text is { Length: > 0 }
               select new CodeLiteral(text, $"{file}({tree.GetLineSpan(node.Span).StartLinePosition.Line + 1})",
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
        // The names in this enum are names of sounds.
        EnumMemberDeclarationSyntax { Parent: EnumDeclarationSyntax { Identifier.ValueText: nameof(SoundName) } } member =>
            member.Identifier.ValueText,
        // Each page in this enum has a template.
        EnumMemberDeclarationSyntax
        {
            Parent: EnumDeclarationSyntax { Identifier.ValueText: nameof(PageNumber) },
            Identifier.ValueText: not nameof(PageNumber.None) and var page,
        } => $"Pages/{page}.page",
        _ => null,
    };
}
