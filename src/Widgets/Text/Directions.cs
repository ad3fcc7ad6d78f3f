namespace Widgets;

/// <summary>Which way each character runs: even levels to the right, odd ones to the left.</summary>
internal static class Directions
{
    private enum Kind : byte
    {
        Neutral,
        Left,
        Right,
        Number,

        /// <summary>Part of a number between two digits: 1,000 and 12:30.</summary>
        Separator,

        /// <summary>Part of a number that it touches: 12%.</summary>
        Unit,
    }

    /// <summary>Null for a text that runs to the right as a whole.</summary>
    public static byte[]? Levels(string text, out bool rightToLeft)
    {
        rightToLeft = false;
        if (!text.AsSpan().ContainsAnyInRange('\u0590', '\u08FF') && !text.AsSpan().ContainsAnyInRange('\uFB1D', '\uFDFF')
            && !text.AsSpan().ContainsAnyInRange('\uFE70', '\uFEFC'))
        {
            return null;
        }

        var kinds = new Kind[text.Length];
        for (var i = 0; i < kinds.Length; i++)
        {
            kinds[i] = KindOf(text[i]);
        }

        var first = Array.FindIndex(kinds, k => k is Kind.Left or Kind.Right);
        rightToLeft = first >= 0 && kinds[first] == Kind.Right;
        JoinNumbers(kinds, rightToLeft);
        FillNeutrals(kinds, rightToLeft ? Kind.Right : Kind.Left);

        var main = rightToLeft ? 1 : 0;
        return Array.ConvertAll(kinds, kind => (byte)(kind switch
        {
            Kind.Right => 1,
            Kind.Number => 2,
            _ => main == 0 ? 0 : 2,
        }));
    }

    private static Kind KindOf(char c) => c switch
    {
        >= '0' and <= '9' or >= '\u0660' and <= '\u0669' or >= '\u06F0' and <= '\u06F9' => Kind.Number,
        '.' or ',' or ':' or '/' or '+' or '-' or '\u066B' or '\u066C' => Kind.Separator,
        '%' or '$' or '#' or '\u066A' => Kind.Unit,
        >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC' => Kind.Right,
        _ => char.IsLetter(c) || char.IsSurrogate(c) ? Kind.Left : Kind.Neutral,
    };

    /// <summary>Signs join the number they touch; a number after letters that run to the right goes with these.</summary>
    private static void JoinNumbers(Kind[] kinds, bool rightToLeft)
    {
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] is Kind.Separator or Kind.Unit)
            {
                var before = i > 0 && kinds[i - 1] == Kind.Number;
                var after = i + 1 < kinds.Length && kinds[i + 1] == Kind.Number;
                kinds[i] = (kinds[i] == Kind.Unit ? before || after : before && after) ? Kind.Number : Kind.Neutral;
            }
        }

        var last = rightToLeft ? Kind.Right : Kind.Left;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] is Kind.Left or Kind.Right)
            {
                last = kinds[i];
            }
            else if (kinds[i] == Kind.Number && last == Kind.Left)
            {
                kinds[i] = Kind.Left;
            }
        }
    }

    /// <summary>Blanks and punctuation between two characters of one direction take it, others that of the text.</summary>
    private static void FillNeutrals(Kind[] kinds, Kind main)
    {
        for (var start = 0; start < kinds.Length; start++)
        {
            if (kinds[start] != Kind.Neutral)
            {
                continue;
            }

            var end = start;
            while (end < kinds.Length && kinds[end] == Kind.Neutral)
            {
                end++;
            }

            var before = start == 0 ? main : Strong(kinds[start - 1]);
            var after = end == kinds.Length ? main : Strong(kinds[end]);
            Array.Fill(kinds, before == after ? before : main, start, end - start);
            start = end;
        }
    }

    private static Kind Strong(Kind kind) => kind == Kind.Number ? Kind.Right : kind;
}
