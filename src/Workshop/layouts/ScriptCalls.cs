using System.Text.RegularExpressions;
using Client;

namespace Workshop;

/// <summary>
/// Finds calls of methods that don't exist. Where a script says of which class an object is, the class must have the method;
/// elsewhere any class or script may.
/// </summary>
public static partial class ScriptCalls
{
    private static readonly HashSet<string> _methods =
    [
        .. ScriptObjects.Classes.SelectMany(static type => type.GetMethods()).Select(static method => method.Name),
        .. Checkout.Files(TextFiles.Folder, "*.lua")
            .SelectMany(static file => OwnMethod().Matches(File.ReadAllText(Checkout.File(file))))
            .Select(static method => method.Groups[1].Value),
        "byte", "find", "format", "gmatch", "gsub", "len", "lower", "match", "rep", "reverse", "sub", "upper",
    ];

    public static IEnumerable<(int Place, string Fault)> Faults(string script)
    {
        var classes = Holder().Matches(script)
            .SelectMany(static found => found.Groups["name"].Captures.Zip(found.Groups["class"].Captures))
            .ToLookup(static pair => pair.First.Value, static pair => pair.Second.Value);
        foreach (Match call in Call().Matches(script))
        {
            var method = call.Groups["method"];
            var named = call.Groups["class"] is { Success: true } literal ? literal.Value
                : classes[call.Groups["holder"].Value].FirstOrDefault();
            if (named is not null && MotorTools.GetType(named) is { } type)
            {
                if (!ScriptObjects.HasMethod(type, method.Value))
                {
                    yield return (method.Index, $"{type.Name} has no method {method.Value}");
                }
            }
            else if (!_methods.Contains(method.Value))
            {
                yield return (method.Index, $"nothing has a method {method.Value}");
            }
        }
    }

    /// <summary>cs.CreateInstance('SYSBuzhen'):SendLeaveTeam(), army:GetTroopData(plan), arena():RequestStatues()</summary>
    [GeneratedRegex(@"(?:'(?<class>[A-Z]\w+)'\)|\b(?<holder>\w+)(?:\(\))?|[\])}'""]):(?<method>\w+)\s*[({'""]")]
    private static partial Regex Call();

    /// <summary>local arena, army = cs.CreateInstance('SYSSingleArenaSystem'), ... or a function that returns one.</summary>
    [GeneratedRegex(@"^local (?<name>\w+)(?:, (?<name>\w+))* = (?:cs\.CreateInstance\('(?<class>\w+)'\)(?:, |$))+"
        + @"|function (?<name>\w+)\(\)\s+return cs\.CreateInstance\('(?<class>\w+)'\)\s+end", RegexOptions.Multiline)]
    private static partial Regex Holder();

    [GeneratedRegex(@"function \w+[.:](\w+)")]
    private static partial Regex OwnMethod();
}
