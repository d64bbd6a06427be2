using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Casolet.Generators.Kinds;

/// <summary>Suppresses the compiler's warnings that members with [DataInclude] are never assigned. Templates set them at runtime.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class UnassignedMemberSuppressor : DiagnosticSuppressor
{
    static readonly string[] suppressedIds = ["CS0649", "CS8618", "CS0169"];

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } =
        [.. suppressedIds.Select(id => new SuppressionDescriptor("CAS" + id.Substring(2), id, "A template fills it."))];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (diagnostic.Location.SourceTree is not { } tree)
                continue;
            var node = tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan);
            var symbol = context.GetSemanticModel(tree).GetDeclaredSymbol(node, context.CancellationToken);
            if (symbol != null && symbol.GetAttributes().Any(given => given.AttributeClass?.Name == "DataIncludeAttribute"))
                context.ReportSuppression(Suppression.Create(
                    SupportedSuppressions.First(one => one.SuppressedDiagnosticId == diagnostic.Id), diagnostic));
        }
    }
}
