using Casolet.Core;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Casolet.Build;

/// <summary>A string or number in the code that may refer to content. An asterisk stands for text that is only known at runtime.</summary>
sealed record CodeLiteral(string Text, string Place, bool IsNumber = false);

/// <summary>Finds all string and integer literals in C# files.</summary>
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
        // Each member of the enum SoundName needs a sound event with the same name.
        EnumMemberDeclarationSyntax { Parent: EnumDeclarationSyntax { Identifier.ValueText: nameof(SoundName) } } member =>
            member.Identifier.ValueText,
        // Each page in the enum PageNumber needs a .page file.
        EnumMemberDeclarationSyntax
        {
            Parent: EnumDeclarationSyntax { Identifier.ValueText: nameof(PageNumber) },
            Identifier.ValueText: not nameof(PageNumber.None) and var page,
        } => $"Pages/{page}.page",
        _ => null,
    };
}
