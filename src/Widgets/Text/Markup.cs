using Engine;

namespace Widgets;

/// <summary>
/// Colours inside a text: "[RRGGBB]" or "[RRGGBBAA]" opens a span and "[-]" closes the last one; between "[c]" and "[/c]"
/// colours show as written, untinted by the label. Other brackets are text.
/// </summary>
internal sealed class Markup
{
    private Markup(string plain, int[] origins, List<Span> spans) => (Plain, Origins, Spans) = (plain, origins, spans);

    /// <summary>From this character on. No colour means the label's own.</summary>
    public readonly record struct Span(int Start, Color? Colour, bool Untinted);

    /// <summary>The text without its marks.</summary>
    public string Plain { get; }

    /// <summary>For each character of the plain text and for its end, the place in the text as written.</summary>
    public int[] Origins { get; }

    public List<Span> Spans { get; }

    public static Markup Read(string text, bool marks)
    {
        if (!marks || !text.Contains('['))
        {
            return new Markup(text, [], []);
        }

        var plain = new System.Text.StringBuilder(text.Length);
        var origins = new List<int>(text.Length + 1);
        var spans = new List<Span>();
        var open = new Stack<Color>();
        var untinted = 0;
        for (var i = 0; i < text.Length;)
        {
            var length = text[i] == '[' ? Read(text, i, open, ref untinted) : 0;
            if (length > 0)
            {
                spans.Add(new Span(plain.Length, open.Count > 0 ? open.Peek() : null, untinted > 0));
                i += length;
                continue;
            }

            origins.Add(i);
            plain.Append(text[i++]);
        }

        origins.Add(text.Length);
        return new Markup(plain.ToString(), [.. origins], spans);
    }

    /// <summary>Place in the text as written of a character of the plain text.</summary>
    public int Origin(int i) => Origins.Length == 0 ? i : Origins[i];

    /// <summary>Place in the plain text of a character as written, or of what follows a mark.</summary>
    public int Shown(int i)
    {
        var place = Origins.Length == 0 ? i : Array.BinarySearch(Origins, i);
        return place < 0 ? ~place : place;
    }

    /// <summary>The length of the mark at this place, or 0 when it is just a bracket.</summary>
    public static int LengthAt(string text, int i)
    {
        var untinted = 0;
        return Read(text, i, new Stack<Color>(), ref untinted);
    }

    private static int Read(string text, int i, Stack<Color> open, ref int untinted)
    {
        var rest = text.AsSpan(i);
        if (rest.StartsWith("[-]"))
        {
            open.TryPop(out _);
            return 3;
        }

        if (rest.StartsWith("[c]"))
        {
            untinted++;
            return 3;
        }

        if (rest.StartsWith("[/c]"))
        {
            untinted = Math.Max(0, untinted - 1);
            return 4;
        }

        foreach (var digits in (ReadOnlySpan<int>)[6, 8])
        {
            if (rest.Length > digits + 1 && rest[digits + 1] == ']' && rest[1] != '#'
                && Color.TryParse(rest.Slice(1, digits), out var colour))
            {
                open.Push(colour);
                return digits + 2;
            }
        }

        return 0;
    }
}
