using System.Globalization;
using SkiaSharp;

namespace Workshop;

/// <summary>
/// One layer of a picture while it is painted: where, with which words and options. In the data it reads
/// <c>name word word option=value</c>; a word "Fight|出战" is shown in the picture's language.
/// </summary>
public sealed class Layer(SKCanvas canvas, SKRect box, string[] words, IReadOnlyDictionary<string, string> options, bool chinese)
{
    public SKCanvas Canvas { get; } = canvas;

    public SKRect Box { get; } = box;

    public bool Chinese { get; } = chinese;

    public int Count => words.Length;

    /// <summary>Shorter side.</summary>
    public float Size => MathF.Min(Box.Width, Box.Height);

    public string Word(int index, string fallback = "") => index < words.Length ? words[index] : fallback;

    /// <summary>All words from an index on, in the picture's language.</summary>
    public string Text(int index = 0)
    {
        var whole = string.Join(' ', words.Skip(index));
        int bar = whole.IndexOf('|', StringComparison.Ordinal);
        return bar < 0 ? whole : Chinese ? whole[(bar + 1)..] : whole[..bar];
    }

    public int Integer(int index, int fallback = 0) =>
        index < words.Length ? int.Parse(words[index], CultureInfo.InvariantCulture) : fallback;

    public string Option(string name, string fallback = "") => options.GetValueOrDefault(name, fallback);

    public bool Is(string name) => Option(name) == "yes";

    public float Number(string name, float fallback) =>
        options.TryGetValue(name, out var text) ? float.Parse(text, CultureInfo.InvariantCulture) : fallback;

    public SKColor Colour(string name, SKColor fallback) =>
        options.TryGetValue(name, out var text) ? Colours.Named(text) : fallback;
}
