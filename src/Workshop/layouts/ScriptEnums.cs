using System.Globalization;
using System.Text.RegularExpressions;
using Client;
using Shared;

namespace Workshop;

/// <summary>
/// The script "enums", by which scripts say ERewardType.RT_Money as the code does:
/// the enumerations of both ends, as far as scripts use them.
/// </summary>
public static partial class ScriptEnums
{
    // A nested one only if no other has its name.
    private static readonly Dictionary<string, Type> _all = new[] { typeof(FULLSCREENUI), typeof(ProtocolType) }
        .SelectMany(static type => type.Assembly.GetExportedTypes()).Where(static type => type.IsEnum)
        .GroupBy(static type => type.Name).Where(static alike => alike.Count() == 1 || alike.Any(static type => !type.IsNested))
        .ToDictionary(static alike => alike.Key, static alike => alike.MinBy(static type => type.IsNested)!);

    private static readonly ILookup<string, string> _names = _all.Values
        .SelectMany(Enum.GetNames, static (type, member) => (type, member))
        .ToLookup(static pair => pair.member, static pair => $"{pair.type.Name}.{pair.member}");

    /// <summary>The script itself.</summary>
    public static string Text()
    {
        var used = Checkout.Files(TextFiles.Folder, "*.lua").SelectMany(file => Uses(File.ReadAllText(Checkout.File(file))))
            .Select(use => _all.GetValueOrDefault(use.Groups[1].Value)).OfType<Type>().Distinct()
            .OrderBy(type => type.Name, StringComparer.Ordinal);
        return string.Concat(used.Select(type => $"{type.Name} = {{ {Members(type)} }}\n"));
    }

    /// <summary>Whether there is an enumeration of this name.</summary>
    public static bool Has(string type) => _all.ContainsKey(type);

    /// <summary>Whether a value is written as a member of an enumeration.</summary>
    public static bool IsName(string value) => value.Split('.') is [var type, _] && Has(type);

    /// <summary>Members that an enumeration doesn't have, and numbers to which a script gives a name that one has.</summary>
    public static IEnumerable<(int Place, string Fault)> Faults(string script) =>
        (from use in Uses(script)
         where _all.TryGetValue(use.Groups[1].Value, out var known) && !Enum.IsDefined(known, use.Groups[2].Value)
         select (use.Index, $"there is no {use.Value}"))
        .Concat(
            from constants in Constants().Matches(script)
            from name in constants.Groups["name"].Captures
            where _names.Contains(name.Value)
            select (name.Index, $"{name.Value} is {_names[name.Value].First()}"));

    private static MatchCollection Uses(string script) =>
        Use().Matches(Comment().Replace(script, static comment => new string(' ', comment.Length)));

    private static string Members(Type type) => string.Join(", ", Enum.GetNames(type).Select(member => string.Create(
        CultureInfo.InvariantCulture, $"{member} = {Convert.ToInt64(Enum.Parse(type, member), CultureInfo.InvariantCulture)}")));

    [GeneratedRegex(@"(?<![\w.:'""])([A-Z]\w*)\.(\w+)")]
    private static partial Regex Use();

    [GeneratedRegex(@"--.*")]
    private static partial Regex Comment();

    [GeneratedRegex(@"^local (?<name>\w+)(?:, (?<name>\w+))* = -?\d", RegexOptions.Multiline)]
    private static partial Regex Constants();
}
