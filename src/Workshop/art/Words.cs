using System.Globalization;

namespace Workshop;

/// <summary>A line of data such as <c>rider coat=7A4A2C size=1.2</c>: a name, words and Options.</summary>
public sealed class Words
{
    readonly string[] _words;

    public Words(string line)
    {
        var all = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Name = all[0];
        _words = [.. all.Skip(1).Where(word => !word.Contains('='))];
        Options = all.Where(word => word.Contains('=')).Select(word => word.Split('=', 2))
            .ToDictionary(pair => pair[0], pair => pair[1]);
    }

    public string Name { get; }

    public IReadOnlyDictionary<string, string> Options { get; }

    public int Count => _words.Length;

    public string this[int index] => _words[index];

    public string Option(string name, string fallback = "") => Options.GetValueOrDefault(name, fallback);

    /// <summary>What the line's name stands for.</summary>
    public T Of<T>(IReadOnlyDictionary<string, T> kinds) => kinds.TryGetValue(Name, out var kind)
        ? kind
        : throw new InvalidDataException($"'{Name}' is none of: {string.Join(", ", kinds.Keys.Order(StringComparer.Ordinal))}");

    public float Number(string name, float fallback) => Options.TryGetValue(name, out var text) ? Parse(text) : fallback;

    public uint Hex(string name, uint fallback) => Options.TryGetValue(name, out var text)
        ? uint.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture)
        : fallback;

    public float[] Numbers(string name) => Options.TryGetValue(name, out var text) ? [.. text.Split(',').Select(Parse)] : [];

    public float Value(int index) => Parse(_words[index]);

    static float Parse(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
