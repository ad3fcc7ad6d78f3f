using System.Globalization;
using System.Text.RegularExpressions;

namespace Workshop;

/// <summary>
/// Finds plain numbers where other scripts say a name: as the same argument of a method, or beside the same field.
/// 0 stays, which mostly stands for nothing.
/// </summary>
public static partial class ScriptNumbers
{
    private static readonly ILookup<string, string> _names = Checkout.Files(TextFiles.Folder, "*.lua")
        .SelectMany(static file => Values(File.ReadAllText(Checkout.File(file))))
        .Where(static value => ScriptEnums.IsName(value.Text)).ToLookup(static value => value.Where, static value => value.Text);

    public static IEnumerable<(int Place, string Fault)> Faults(string script) =>
        from value in Values(script)
        where int.TryParse(value.Text, CultureInfo.InvariantCulture, out var number) && number != 0
            && _names.Contains(value.Where)
        select (value.Place, $"{value.Text} needs a name such as {_names[value.Where].First()}");

    /// <summary>Each argument and each compared value, with what tells its meaning.</summary>
    private static IEnumerable<(string Where, int Place, string Text)> Values(string script)
    {
        var code = Silent().Replace(script, static text => new string(' ', text.Length));
        return Call().Matches(code).SelectMany(call => Arguments(code, call)).Concat(
            from compared in Comparison().Matches(code)
            select ($"{compared.Groups[1].Value} ==", compared.Groups[2].Index, compared.Groups[2].Value));
    }

    private static IEnumerable<(string Where, int Place, string Text)> Arguments(string code, Match call)
    {
        var (start, depth, count) = (call.Index + call.Length, 0, 0);
        for (var i = start; i < code.Length && depth >= 0; i++)
        {
            depth += code[i] is '(' or '[' or '{' ? 1 : code[i] is ')' or ']' or '}' ? -1 : 0;
            if (depth < 0 || (depth == 0 && code[i] == ','))
            {
                yield return ($"{call.Groups[1].Value} {count++}", start, code[start..i].Trim());
                start = i + 1;
            }
        }
    }

    [GeneratedRegex("--.*|'[^'\n]*'|\"[^\"\n]*\"")]
    private static partial Regex Silent();

    [GeneratedRegex(@"(?<!function [\w.:]*)\b(\w+)\(")]
    private static partial Regex Call();

    [GeneratedRegex(@"\b(\w+) *[=~]= *([\w.]+)")]
    private static partial Regex Comparison();
}
