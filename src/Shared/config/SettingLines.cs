/*
 * Walks the file line by line while the caller enumerates, trying Head before Setting, and hands
 * out each pair with the section last seen. A head that does not match leaves the previous section
 * in force.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Shared;

/// <summary>Reads the operators' settings: "key=value" without blanks below "[section]". All other lines are skipped.</summary>
public static partial class SettingLines
{
    public static IEnumerable<(string Section, string Key, string Value)> Read(byte[] file)
    {
        var section = "";
        using StreamReader reader = new(new MemoryStream(file), Encoding.ASCII, true);
        while (reader.ReadLine() is { } line)
        {
            if (Head().Match(line) is { Success: true } head)
            {
                section = head.Value;
            }
            else if (Setting().Match(line) is { Success: true } setting)
            {
                yield return (section, setting.Groups["Key"].Value, setting.Groups["Value"].Value);
            }
        }
    }

    /// <summary>
    /// The lookarounds keep the brackets out of the match, so "[net]" gives "net"; a blank after
    /// the bracket makes it fail.
    /// </summary>
    [GeneratedRegex(@"(?<=^\[)\w+(?=\]$)", RegexOptions.ExplicitCapture)]
    private static partial Regex Head();

    /// <summary>
    /// The value runs to the first blank and may hold further equals signs: "a=b=c d" gives "a" and
    /// "b=c", while "a=" gives nothing.
    /// </summary>
    [GeneratedRegex(@"(?<Key>^\w+)=(?<Value>\S+)", RegexOptions.ExplicitCapture)]
    private static partial Regex Setting();
}
