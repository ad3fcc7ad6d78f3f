using System.Text;
using System.Text.RegularExpressions;
using Lua;
using Widgets;

namespace Workshop;

/// <summary>
/// Finds what a script would only show when it runs:
/// that it doesn't compile, names something that doesn't exist, or doesn't suit its layout.
/// </summary>
public sealed partial class ScriptCheck : IContentCheck
{
    private static readonly HashSet<string> _exports = [.. Script.LogicExport2Lua.Names];

    // Including the one that the build makes.
    private static readonly HashSet<string> _scripts =
        [.. Files.Select(static file => Path.GetFileNameWithoutExtension(file)), "enums"];

    private static IEnumerable<string> Files => Checkout.Files(TextFiles.Folder, "*.lua");

    public IEnumerable<string> Problems() => [.. Files.SelectMany(file => Problems(file, File.ReadAllText(Checkout.File(file))))];

    public static List<string> Problems(string file, string text)
    {
        var problems = new List<string>();
        try
        {
            using var state = new LuaState();
            state.Compile(Encoding.UTF8.GetBytes(text), "@" + file);
        }
        catch (LuaException failure)
        {
            problems.Add(failure.Message);
        }

        problems.AddRange(
            from fault in UnknownExports(text).Concat(UnknownScripts(text)).Concat(ScriptEnums.Faults(text))
                .Concat(ScriptCalls.Faults(text)).Concat(ScriptNumbers.Faults(text)).Concat(ScriptNames.Faults(text))
            orderby fault.Place
            select $"{file}:{text.AsSpan(0, fault.Place).Count('\n') + 1}: {fault.Fault}");
        return problems;
    }

    /// <summary>Every script that a layout names is there and uses what the layout hands it.</summary>
    public static IEnumerable<LayoutProblem> Check(LayoutNode root)
    {
        foreach (var node in root.All.Where(node => node["script"] is not null))
        {
            if (Files.FirstOrDefault(file => Path.GetFileNameWithoutExtension(file) == node["script"]) is not { } file)
            {
                yield return new LayoutProblem(node.Place, $"no script '{node["script"]}' in {TextFiles.Folder}");
                continue;
            }

            var text = File.ReadAllText(Checkout.File(file));
            foreach (var unused in node.Injected.Where(name => !Regex.IsMatch(text, $@"[.'""]{Regex.Escape(name)}\b")))
            {
                yield return new LayoutProblem(node.Place, $"{file} never uses the id '{unused}'");
            }
        }
    }

    private static IEnumerable<(int Place, string Fault)> UnknownExports(string text) =>
        from call in Export().Matches(text)
        where !_exports.Contains(call.Groups[1].Value)
        select (call.Index, $"there is no export {call.Value}");

    private static IEnumerable<(int Place, string Fault)> UnknownScripts(string text) =>
        from call in Requirement().Matches(text)
        where !_scripts.Contains(call.Groups[1].Value)
        select (call.Index, $"there is no script {call.Groups[1].Value}.lua");

    [GeneratedRegex(@"\brequire\s*\(?\s*['""]([^'""]+)['""]")]
    private static partial Regex Requirement();

    [GeneratedRegex(@"(?<![\w.])cs\.(\w+)")]
    private static partial Regex Export();
}
