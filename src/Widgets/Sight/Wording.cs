using System.Text.RegularExpressions;

namespace Widgets;

/// <summary>Finds texts that were put together badly: a number or word is missing, or punctuation is misplaced.</summary>
public static partial class Wording
{
    private static readonly (Regex Sign, string Fault)[] _faults =
    [
        (Hole(), "lacks a number"),
        (Glued(), "has no blank before a number"),
        (Loose(), "has a blank before a sign"),
        (Plural(), "says one and means several"),
        (Endless(), "has a long number without separators"),
        (Apart(), "has a blank before its percent sign"),
        (Latin(), "has a Latin sign among Chinese ones"),
    ];

    /// <param name="text">As it is read, without marks for colours.</param>
    public static IEnumerable<string> Faults(string text) =>
        _faults.Where(fault => fault.Sign.IsMatch(text)).Select(static fault => fault.Fault);

    [GeneratedRegex(@"\b(?:Recovers|Returns|Restores|Steals|Loses) of\b|\b(?:by|for|than|costs|takes) ?%|[+-] ?%|\(\s*\)"
        + "|(?:提升|提高|降低|减少|增加|持续|恢复|花费|消耗)(?:%|秒|点)[，。；]")]
    private static partial Regex Hole();

    [GeneratedRegex(@"[A-Za-z]{2}:\d")]
    private static partial Regex Glued();

    [GeneratedRegex(@"[A-Za-z)] [,;:!?](?:\s|$)|[A-Za-z\d)] \.(?!\.)")]
    private static partial Regex Loose();

    [GeneratedRegex(@"(?<![\d.,:/+-])\b1 (?!plus\b)[a-z]{2,}[a-rt-z]s\b(?! of)")]
    private static partial Regex Plural();

    // Short forms begin at 100,000 and have no separators below. A build is named by digests, "1-4d2a81f0(29991818)", and some
    // consist of digits.
    [GeneratedRegex(@"(?<![\w#.,:/-]|-\w+\()\d{6,}(?![\w:])")]
    private static partial Regex Endless();

    [GeneratedRegex(@"\d %(?= ?[a-z,;])")]
    private static partial Regex Apart();

    // One cry is written like that.
    [GeneratedRegex(@"[\u4e00-\u9fff](?<!^不要怂,就是干)(?: ?Lv\b|[,;!?](?= |$))")]
    private static partial Regex Latin();
}
