using System.Text.RegularExpressions;
using SkiaSharp;

namespace Workshop;

/// <summary>
/// Reads the things that the icon package lacks or has only in a Western form;
/// the head of the file tells how they are written.
/// </summary>
public static partial class Crafts
{
    public const string File = "content/art/crafts.txt";

    static readonly Lazy<string[]> Lines = new(() => System.IO.File.ReadAllLines(Checkout.File(File)));
    static readonly Lazy<Dictionary<string, Craft>> All = new(() => Read(Lines.Value));

    public static Craft? Find(string name) => All.Value.GetValueOrDefault(name);

    /// <summary>The lines of a thing and of those that it uses; empty for any other word.</summary>
    public static string TextOf(string name) => Texts.Value.GetValueOrDefault(name, "");

    static readonly Lazy<Dictionary<string, string>> Texts = new(() =>
    {
        var (texts, name) = (new Dictionary<string, string>(), "");
        foreach (var line in Lines.Value.Where(line => line.Trim().Length > 0 && line[0] != '#'))
        {
            var words = new Words(line);
            name = line[0] != ' ' ? words.Name : name;
            texts[name] = $"{texts.GetValueOrDefault(name)}{(words.Name == "use" ? texts.GetValueOrDefault(words[0]) : line)}\n";
        }

        return texts;
    });

    static Dictionary<string, Craft> Read(IEnumerable<string> lines)
    {
        var all = new Dictionary<string, Craft>();
        var sheets = new List<Craft.Sheet>();
        foreach (var (index, line) in lines.Index().Where(row => row.Item.Length > 0 && row.Item[0] != '#'))
        {
            try
            {
                var words = new Words(line);
                if (line[0] != ' ')
                {
                    all.Add(words.Name, new Craft(words.Number("turn", 0), sheets = []));
                }
                else
                {
                    sheets.AddRange(words.Name == "use" ? all[words[0]].Sheets : SheetsOf(line));
                }
            }
            catch (Exception failure)
            {
                throw new InvalidDataException($"{File}({index + 1}): {failure.Message}", failure);
            }
        }

        return all;
    }

    static IEnumerable<Craft.Sheet> SheetsOf(string line)
    {
        int start = OutlineStart().Match(line) is { Success: true } found
            ? found.Index
            : throw new FormatException("The outline is missing.");
        var words = new Words(line[..start]);
        bool Is(string word) => Enumerable.Range(0, words.Count).Any(i => words[i] == word);

        var outline = OutlineOf(line[start..], words.Number("line", 0));
        var outlines = words.Numbers("fan") is [var count, var step, var x, var y]
            ? Enumerable.Range(0, (int)count)
                .Select(i => Moved(outline, SKMatrix.CreateRotationDegrees((i - (count - 1) / 2) * step, x, y)))
            : Is("both") ? WithMirrorImage(outline) : [outline];
        return outlines.Select(one => new Craft.Sheet(words.Name, one.Settled(), Is("flat")));
    }

    /// <summary>Halves that overlap in the middle become one sheet without a seam.</summary>
    static SKPath[] WithMirrorImage(SKPath half)
    {
        var other = Moved(half, SKMatrix.CreateScale(-1, 1, Craft.Side / 2, 0));
        return half.TightBounds.Right > Craft.Side / 2 ? [half.Op(other, SKPathOp.Union)] : [half, other];
    }

    static SKPath OutlineOf(string text, float lineWidth)
    {
        if (new Words(text) is { Name: "O" } oval)
        {
            var (wide, high) = (oval.Value(2), oval.Value(oval.Count - 1));
            var round = new SKPath();
            round.AddOval(Draw.Box(oval.Value(0) - wide, oval.Value(1) - high, wide * 2, high * 2));
            return round;
        }

        var path = SKPath.ParseSvgPathData(text) ?? throw new FormatException("The outline is not an SVG path.");
        using var wire = Draw.Line(Pal.Ink, lineWidth);
        return lineWidth == 0 ? path : wire.GetFillPath(path).Simplify();
    }

    static SKPath Moved(SKPath path, SKMatrix how)
    {
        var moved = new SKPath(path);
        moved.Transform(how);
        return moved;
    }

    [GeneratedRegex(@"(?<= )(M|O )[-\d]")]
    private static partial Regex OutlineStart();
}
