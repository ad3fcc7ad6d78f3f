using System.Reflection;
using System.Runtime.CompilerServices;
using Client;
using Shared;
using Workshop;
using Xunit;

namespace Desktop.Tests;

/// <summary>
/// Finds the client's methods that nothing calls any more: no program, script or layout. Those that stay because others know
/// their names stand in src/Client/contract.txt.
/// </summary>
public class UncalledTests
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Assembly _client = typeof(Game).Assembly;

    // Texts and tables have words of all kinds.
    private static readonly string[] _callers = ["scripts", "layouts", "scenes"];

    private static readonly MethodInfo[] _methods =
    [
        .. from type in _client.GetTypes()
           where !type.IsInterface && !type.IsSubclassOf(typeof(Delegate)) && !IsMade(type)
           from method in type.GetMethods(Own)
           where !method.IsSpecialName && !IsMade(method)
           select method,
    ];

    private static readonly HashSet<string> _contract =
        [.. File.ReadLines(Path.Combine(PlayFolder.Checkout, "src", "Client", "contract.txt")).Where(static line => line[0] != '#')];

    [Fact]
    public void EveryMethodHasACallerOrStandsByContract() =>
        None("Nothing calls these. Remove them, unless others rely on them: then they belong in src/Client/contract.txt",
            Uncalled().Select(Name).Except(_contract));

    [Fact]
    public void WhatStandsByContractIsThere() =>
        None("Others rely on these, says src/Client/contract.txt, and they are gone", _contract.Except(_methods.Select(Name)));

    private static void None(string fault, IEnumerable<string> names) =>
        Assert.True(!names.Any(), $"{fault}:\n{string.Join('\n', names.Order(StringComparer.Ordinal))}");

    private static string Name(MethodInfo method) =>
        $"{method.DeclaringType!.FullName!.Split('.')[^1].Replace('+', '.')}.{method.Name}";

    private static IEnumerable<MethodInfo> Uncalled()
    {
        var called = new HashSet<(Module, int)>();
        var words = ContentWords();
        foreach (var method in CompiledCode.Methods())
        {
            foreach (object? named in Instructions.Of(method).Select(static step => step.Named))
            {
                if (named is MethodBase other && !(other.Module == method.Module && other.MetadataToken == method.MetadataToken))
                {
                    called.Add((other.Module, other.MetadataToken));
                }
                else if (named is string text)
                {
                    words.Add(text);
                }
            }
        }

        return _methods.Where(method =>
            !called.Contains((method.Module, method.MetadataToken)) && !words.Contains(method.Name)
            && method.GetBaseDefinition() == method && !ServesInterface(method));
    }

    /// <summary>The words of what names methods as they are spelled.</summary>
    private static HashSet<string> ContentWords() =>
    [
        .. from folder in _callers
           from file in Directory.EnumerateFiles(Path.Combine(PlayFolder.Checkout, "content", folder), "*", SearchOption.AllDirectories)
           from word in CompiledCode.Words(File.ReadAllText(file))
           select word,
    ];

    private static bool IsMade(MemberInfo member) =>
        member.Name.Contains('<', StringComparison.Ordinal) || member.IsDefined(typeof(CompilerGeneratedAttribute), false)
        || (member.DeclaringType is { } outer && IsMade(outer));

    private static bool ServesInterface(MethodInfo method) =>
        method.IsVirtual && method.DeclaringType!.GetInterfaces().Any(face =>
            method.DeclaringType.GetInterfaceMap(face).TargetMethods.Contains(method));
}
