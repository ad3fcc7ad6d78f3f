namespace Widgets;

/// <summary>Where a line may end: at blanks, and between characters of the scripts that write without them.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！ー々ゝゞぁぃぅぇぉっゃゅょァィゥェォッャュョ’”）〕］｝〉》」』】…‥,.!?:;)]}%ๆฯะาำๅ";
    private const string NeverLast = "‘“（〔［｛〈《「『【([{เแโใไ";

    /// <summary>Whether a line may end between this character and the next.</summary>
    public static bool After(string text, int i)
    {
        var (c, next) = (text[i], text[i + 1]);
        if (c is ' ' or '\u200B' or '\u3000')
        {
            return next is not ' ';
        }

        if (next is ' ' || NeverFirst.Contains(next, StringComparison.Ordinal) || NeverLast.Contains(c, StringComparison.Ordinal))
        {
            return false;
        }

        return c == '-' && char.IsLetter(next) || IsFree(c) || IsFree(next);
    }

    /// <summary>Chinese, Japanese and Thai; Korean breaks at its blanks.</summary>
    private static bool IsFree(char c) => c is >= '\u2E80' and <= '\uA4CF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00'
        and <= '\uFF60' or >= '\u0E00' and <= '\u0E7F' || char.IsHighSurrogate(c);
}
