namespace Shared;

/// <summary>Finds forbidden words in a text, whatever their case, and masks them.</summary>
public sealed class WordFilter
{
    private const char Mark = '*';

    /// <summary>In lower case, in the order of their table.</summary>
    private readonly string[] _words;

    /// <summary>Where the words stand that begin with the same two letters; 10,000 words take no longer than ten.</summary>
    private readonly Dictionary<(char, char), int[]> _byStart;

    public WordFilter(IEnumerable<string> words)
    {
        _words = [.. words.Where(word => word.Length > 0).Select(word => word.ToLowerInvariant())];
        _byStart = _words.Index().GroupBy(word => Start(word.Item, 0), word => word.Index)
            .ToDictionary(group => group.Key, group => group.ToArray());
    }

    public IReadOnlyList<string> Words => _words;

    public bool Finds(string text) => Found(text.ToLowerInvariant()).Any();

    /// <summary>The text with each word masked, one after the other: a masked word hides those it overlaps.</summary>
    /// <param name="last">This word and those behind it stay as they are.</param>
    public string Mask(string text, string? last = null)
    {
        var (searched, shown) = (text.ToLowerInvariant().ToCharArray(), text.ToCharArray());
        var end = last is null ? -1 : Array.IndexOf(_words, last);
        foreach (var word in Found(new string(searched)).Distinct().Order().TakeWhile(place => end < 0 || place < end)
            .Select(place => _words[place]))
        {
            for (var from = 0; searched.AsSpan(from).IndexOf(word) is >= 0 and var at; from += at + word.Length)
            {
                searched.AsSpan(from + at, word.Length).Fill(Mark);
                shown.AsSpan(from + at, word.Length).Fill(Mark);
            }
        }

        return new string(shown);
    }

    /// <summary>A word of one letter starts like every text with that letter.</summary>
    private static (char, char) Start(string text, int at) => (text[at], at + 1 < text.Length ? text[at + 1] : '\0');

    private IEnumerable<int> Found(string text)
    {
        for (var at = 0; at < text.Length; at++)
        {
            var start = Start(text, at);
            foreach (var place in _byStart.GetValueOrDefault(start) ?? [])
            {
                if (string.CompareOrdinal(text, at, _words[place], 0, _words[place].Length) == 0)
                {
                    yield return place;
                }
            }

            foreach (var place in start.Item2 == '\0' ? [] : _byStart.GetValueOrDefault((start.Item1, '\0')) ?? [])
            {
                yield return place;
            }
        }
    }
}
