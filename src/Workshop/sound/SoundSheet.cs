using System.Globalization;

namespace Workshop;

/// <summary>
/// A sound as it is written in content/sounds: a first line "sound PATH length=..." or "music PATH tempo=... bars=...",
/// and below it, indented, a line for each layer or part. A path such as "char{0..5}" or "{strong,weak}" stands for several
/// sounds; shift= moves each by that many semitones, and voices= does so for a second pair of braces. after=PATH makes no file of
/// its own: it goes on where that piece has ended.
/// </summary>
public sealed record SoundSheet(string Path, bool IsMusic, SoundLine Settings, IReadOnlyList<SoundLine> Lines)
{
    public const string Folder = "content/sounds";

    /// <summary>The text that the sound is made from.</summary>
    public string Text => $"{Shift}\n{string.Join('\n', Lines.Prepend(Settings).Select(line => line.Text))}";

    /// <summary>The sound in whose file this one stands, behind it.</summary>
    public string? After => Settings.Find("after");

    /// <summary>Semitones by which the sound lies above what is written.</summary>
    public float Shift { get; private init; }

    public static List<SoundSheet> ReadAll() => [.. Checkout.Files(Folder, "*.txt").SelectMany(Read)];

    private static IEnumerable<SoundSheet> Read(string file)
    {
        SoundLine? head = null;
        var body = new List<SoundLine>();
        var number = 0;
        foreach (var text in File.ReadAllLines(Checkout.File(file)))
        {
            number++;
            if (text.Length == 0 || text[0] == '#')
            {
                continue;
            }

            if (text[0] != ' ')
            {
                if (head is not null)
                {
                    foreach (var sheet in Make(head, body))
                    {
                        yield return sheet;
                    }
                }

                head = new SoundLine(text, $"{file}:{number}");
                body = [];
            }
            else if (text.TrimStart().StartsWith('|'))
            {
                body[^1] = body[^1] with { Text = body[^1].Text + text.Trim() };
            }
            else
            {
                body.Add(new SoundLine(text.Trim(), $"{file}:{number}"));
            }
        }

        foreach (var sheet in head is null ? [] : Make(head, body))
        {
            yield return sheet;
        }
    }

    /// <summary>Every path that the pattern stands for, with the place in its braces that each part was taken from.</summary>
    public static IEnumerable<(string Path, IReadOnlyList<int> Choices)> Expand(string pattern)
    {
        var open = pattern.IndexOf('{');
        if (open < 0)
        {
            return [(pattern, [])];
        }

        var close = pattern.IndexOf('}', open);
        return PathPattern.Values(pattern[(open + 1)..close])
            .SelectMany((value, index) => Expand(pattern[..open] + value + pattern[(close + 1)..])
                .Select(rest => (rest.Path, (IReadOnlyList<int>)[index, .. rest.Choices])));
    }

    private static IEnumerable<SoundSheet> Make(SoundLine head, List<SoundLine> body)
    {
        float[][] shifts = [head.Numbers("shift"), head.Numbers("voices")];
        return Expand(head.Words[1]).Select(found => new SoundSheet(found.Path, head.Words[0] == "music", head, body)
        {
            Shift = found.Choices.Zip(shifts, (choice, shift) => choice < shift.Length ? shift[choice] : 0).Sum(),
        });
    }
}

/// <summary>One line of a sound: words, "name=value" settings, and after the first "|" the bars.</summary>
public sealed record SoundLine(string Text, string Place)
{
    public string[] Words => [.. Before.Where(word => !word.Contains('='))];

    /// <summary>As they are written, "name=value".</summary>
    public IEnumerable<string> Settings => Before.Where(word => word.Contains('='));

    public string[] Bars => [.. Text.Split('|').Skip(1).Select(bar => bar.Trim()).Where(bar => bar.Length > 0)];

    private string[] Before => Text.Split('|')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public bool Has(string word) => Words.Contains(word);

    public float Number(string name, float usual) => Find(name) is { } value ? Parse(value) : usual;

    public float Number(string name) => Parse(Find(name) ?? throw new InvalidDataException($"{Place}: {name}= is missing"));

    public float[] Numbers(string name, params float[] usual) =>
        Find(name) is { } value ? [.. value.Split(',').Select(Parse)] : usual;

    public float Parse(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new InvalidDataException($"{Place}: {text} is not a number");

    public string? Find(string name) =>
        Before.FirstOrDefault(word => word.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..];
}
