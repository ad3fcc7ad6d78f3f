using System.Globalization;

namespace Workshop;

/// <summary>One scene that a text makes: the same place by day or night, plain or decorated for the anniversary.</summary>
public sealed record SceneVariant(string Name, SceneText Text)
{
    public bool IsNight { get; } = Name.Contains("night", StringComparison.OrdinalIgnoreCase);

    public bool IsFestive { get; } = Name.Contains("6_year", StringComparison.Ordinal);

    /// <summary>The lines that hold here: those marked "day", "night" or "festive" only there.</summary>
    public IEnumerable<SceneLine> Lines => Text.Lines.Where(line => line.When switch
    {
        "day" => !IsNight,
        "night" => IsNight,
        "festive" => IsFestive,
        _ => true,
    });
}

/// <summary>A line of a scene: what, and for things that are placed, where.</summary>
public sealed record SceneLine(string When, Words Words, string Source, string Where)
{
    public string What => Words.Name;
}

/// <summary>
/// A file of content/scenes. "scenes A B" names what it makes; every other line is one thing: <c>lantern 4 -6 90 size=1.1</c> is
/// a lantern at x 4, z -6 that looks along x. "+-4" puts one at each side. Without an angle a thing looks at the middle. <c>take
/// FILE tent drum</c> stands for the lines of those kinds in a file beside this one.
/// </summary>
public sealed class SceneText
{
    public const string Folder = "content/scenes";

    static readonly string[] Times = ["day", "night", "festive"],
        Sides = ["", "-"];

    SceneText(string file)
    {
        File = file;
        var rows = System.IO.File.ReadLines(Checkout.File(file))
            .Select((text, index) => (Text: text.Trim(), Where: $"{file}({index + 1})"))
            .Where(row => row.Text.Length > 0 && row.Text[0] != '#')
            .ToList();
        if (rows.Count == 0 || !rows[0].Text.StartsWith("scenes ", StringComparison.Ordinal))
        {
            throw new InvalidDataException($"{file}: the first line must name the scenes.");
        }

        Variants = [.. rows[0].Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(1)
            .Select(name => new SceneVariant(name, this))];
        Lines = [.. rows.Skip(1).SelectMany(row => Read(row.Text, row.Where))
            .SelectMany(line => line.What == "take" ? Take(line.Words) : [line])];
    }

    public string File { get; }

    /// <summary>The files from which it takes lines.</summary>
    public List<string> Borrowed { get; } = [];

    public IReadOnlyList<SceneVariant> Variants { get; }

    public IReadOnlyList<SceneLine> Lines { get; }

    public static List<SceneText> All(string folder = Folder) =>
        [.. Checkout.Files(folder, "*.txt").Select(file => new SceneText(file))];

    IEnumerable<SceneLine> Take(Words words)
    {
        var kinds = Enumerable.Range(1, words.Count - 1).Select(index => words[index]).ToHashSet();
        Borrowed.Add(File[..(File.LastIndexOf('/') + 1)] + words[0]);
        return new SceneText(Borrowed[^1]).Lines.Where(line => kinds.Contains(line.What));
    }

    static IEnumerable<SceneLine> Read(string text, string where)
    {
        var when = Times.FirstOrDefault(time => text.StartsWith(time + " ", StringComparison.Ordinal)) ?? "";
        text = text[when.Length..].TrimStart();
        if (!text.Contains(" +-", StringComparison.Ordinal))
        {
            return [new SceneLine(when, new Words(text), text, where)];
        }

        return Sides.Select(sign => text.Replace(" +-", " " + sign, StringComparison.Ordinal))
            .Select(side => new SceneLine(when, new Words(side), side, where));
    }
}

/// <summary>Where a line puts its thing.</summary>
public readonly record struct Spot(float X, float Y, float Z, float Facing, float Size)
{
    public static Spot Of(Words words)
    {
        float x = words.Value(0),
            z = words.Value(1);
        // Towards the middle, along the nearer axis.
        float inwards =
            MathF.Abs(x) > MathF.Abs(z) ? (x > 0 ? -90 : 90)
            : z > 0 ? 180
            : 0;
        return new Spot(x, words.Number("y", 0), z,
            words.Count > 2 ? float.Parse(words[2], CultureInfo.InvariantCulture) : inwards, words.Number("size", 1));
    }
}
