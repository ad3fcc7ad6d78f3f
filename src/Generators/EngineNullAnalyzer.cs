using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Generators;

/// <summary>
/// A destroyed engine object equals null, but only "==" and "!=" know it. So fields and properties that hold one must not be
/// tested with "is null", "?." or "??". Only the game's code is checked: the toolkit below keeps its references in order itself.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class EngineNullAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor _rule = new("ENG001", "Test of an engine object that misses destroyed ones",
        "\"{0}\" may be a destroyed object, which this test takes for a live one: use == null, != null or OrNull()", "Engine",
        DiagnosticSeverity.Warning, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [_rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.GetTypeByMetadataName("Engine.EngineObject") is { } engineObject
                && start.Compilation.AssemblyName == "Client")
            {
                start.RegisterOperationAction(c => Check(c, engineObject), OperationKind.IsPattern,
                    OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment);
            }
        });
    }

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        var tested = context.Operation switch
        {
            IIsPatternOperation test when IsNullTest(test.Pattern) => test.Value,
            IConditionalAccessOperation access => access.Operation,
            ICoalesceOperation either => either.Value,
            ICoalesceAssignmentOperation fill => fill.Target,
            _ => null,
        };
        while (tested is IConversionOperation conversion)
        {
            tested = conversion.Operand;
        }
        // What a method has just answered, and what a local holds, is alive; so are the parent and the owner of what lives.
        if (tested is IFieldReferenceOperation
            or IPropertyReferenceOperation { Property.ContainingType.Name: not ("Transform" or "SceneObject" or "Component") }
            && IsEngineObject(tested.Type, engineObject))
        {
            context.ReportDiagnostic(Diagnostic.Create(_rule, tested.Syntax.GetLocation(), tested.Syntax));
        }
    }

    private static bool IsNullTest(IPatternOperation pattern) => pattern switch
    {
        INegatedPatternOperation not => IsNullTest(not.Pattern),
        IConstantPatternOperation constant => constant.Value.ConstantValue is { HasValue: true, Value: null },
        IRecursivePatternOperation { DeconstructionSubpatterns.IsEmpty: true } => true,
        _ => false,
    };

    private static bool IsEngineObject(ITypeSymbol? type, INamedTypeSymbol engineObject)
    {
        for (; type is not null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, engineObject))
            {
                return true;
            }
        }
        return false;
    }
}
