using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Casolet.Generators.Kinds;

/// <summary>Suppresses the compiler's warnings that members with the attribute Wired are never assigned. Templates set them at runtime.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class WiredSuppressor : DiagnosticSuppressor
{
    static readonly string[] silenced = ["CS0649", "CS8618", "CS0169"];

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } =
        [.. silenced.Select(id => new SuppressionDescriptor("CAS" + id.Substring(2), id, "A template fills it."))];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (diagnostic.Location.SourceTree is not { } tree)
                continue;
            var node = tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan);
            var symbol = context.GetSemanticModel(tree).GetDeclaredSymbol(node, context.CancellationToken);
            if (symbol != null && symbol.GetAttributes().Any(given => given.AttributeClass?.Name == "WiredAttribute"))
                context.ReportSuppression(Suppression.Create(
                    SupportedSuppressions.First(one => one.SuppressedDiagnosticId == diagnostic.Id), diagnostic));
        }
    }
}
