using System.Globalization;
using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>Makes the motions of cameras and windows that content/art/clips.tsv lists. Figures bring their own.</summary>
public sealed class ClipMaker : IAssetMaker
{
    const string Table = "content/art/clips.tsv";

    public IEnumerable<Asset> Assets() =>
        PictureBook
            .Lines(Table)
            .SelectMany(row => PathPattern.Expand(row.Cells[0], $"{row.Cells[1]}\t{row.Cells[2]}"))
            .Select(line =>
                Asset.Of(line.Path + ".clip", () => Make(line.Path, line.Layers.Split('\t'))) with { Recipe = line.Layers });

    static PoseClip Make(string path, string[] cells)
    {
        var time = cells[0].Split(' ');
        return new PoseClip(path[(path.LastIndexOf('/') + 1)..], Number(time[0]))
        {
            Loop = time.Length > 1,
            Tracks = [.. cells[1].Split(" + ").Select(Track)],
        };
    }

    static PoseTrack Track(string text)
    {
        var words = text.Split(' ');
        // Turning clocks run evenly, everything else eases.
        bool isRound = words.Length > 4 && words[0] == "euler";
        return new PoseTrack("", words[0] == "alpha" ? "UIWidget.Alpha" : words[0], [.. words.Skip(1).Select(Key)],
            isRound ? KeyStyle.Line : KeyStyle.Ease);
    }

    static PoseKey Key(string text)
    {
        var parts = text.Split(':');
        return new PoseKey(Number(parts[0]), new Vector4([.. parts[1].Split(',').Select(Number), 0, 0, 0]));
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
