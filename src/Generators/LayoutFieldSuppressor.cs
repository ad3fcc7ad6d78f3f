using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Generators;

/// <summary>
/// A [Layout] field that isn't optional is filled before its component wakes, and the content build fails where a layout leaves
/// one out. So it is declared as not null, and the compiler needn't ask for a value.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LayoutFieldSuppressor : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor _unset = new("ENG002", "CS8618", "The layout fills this field.");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => [_unset];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (var warning in context.ReportedDiagnostics)
        {
            // Where the class has a constructor the warning stands there, and names the field as a further place.
            var place = warning.AdditionalLocations.Count > 0 ? warning.AdditionalLocations[0] : warning.Location;
            if (place.SourceTree is { } tree
                && context.GetSemanticModel(tree).GetDeclaredSymbol(tree.GetRoot().FindNode(place.SourceSpan)) is { } member
                && LayoutMember.Of(member, false) is { IsOptional: false, Symbol: var type } && IsBound(type))
            {
                context.ReportSuppression(Suppression.Create(_unset, warning));
            }
        }
    }

    /// <summary>Texts and assets may be left out of a layout; objects and components may not.</summary>
    private static bool IsBound(ITypeSymbol? type) => type switch
    {
        null => false,
        IArrayTypeSymbol array => IsBound(array.ElementType),
        INamedTypeSymbol { Name: "List", TypeArguments.Length: 1 } list => IsBound(list.TypeArguments[0]),
        _ => type.Name is "Component" or "SceneObject" || IsBound(type.BaseType),
    };
}
