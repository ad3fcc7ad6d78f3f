using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>The pictures under the campaign map, as content/art/charts.txt describes them, and the flags and roads that stand on them.</summary>
public sealed class ChartMaker : IAssetMaker
{
    const string File = "content/art/charts.txt",
        Levels = "content/tables/CSVLevel.csv";

    const int Quality = 88;

    public IEnumerable<string> Sources => [File, Levels];

    public IEnumerable<Asset> Assets()
    {
        var levels = new TableSource(Levels);
        var routes = levels.Rows.Where(row => (int)levels.ValueOf(row, "nType") <= (int)Shared.EGuanQiaType.CQ_Holiday)
            .ToLookup(row => (int)levels.ValueOf(row, "nMap"), row => (int)levels.ValueOf(row, "nIconDummyIndex"));
        return
        [
            new("UI/Icon/icon_btn01_tex.png", () => Picture(144, 144, c => Flag(c, isChosen: true))),
            new("UI/Icon/icon_btn02_tex.png", () => Picture(144, 144, c => Flag(c, isChosen: false))),
            new("UI/Chart/road.png", () => Picture(216, 20, Road)),
            .. Charts().Select(lines => new Asset(
                $"UI/Chart/{lines[0][0]}.webp",
                () => Picture(Chart.Width, Chart.Height, c => new Chart(c, lines, [.. routes[(int)lines[0].Value(1)]]).Paint(), SKEncodedImageFormat.Webp))),
        ];
    }

    /// <summary>A chart that is "like" another has its lines, too.</summary>
    static List<List<Words>> Charts()
    {
        var charts = new List<List<Words>>();
        foreach (var words in System.IO.File.ReadLines(Checkout.File(File)).Where(line => line is not ("" or ['#', ..])).Select(line => new Words(line)))
        {
            if (words.Name == "chart")
            {
                charts.Add([]);
            }

            charts[^1].AddRange(words.Name == "like" ? charts.First(chart => chart[0][0] == words[0]).Skip(1) : [words]);
        }

        return charts;
    }

    static byte[] Picture(int width, int height, Action<SKCanvas> paint, SKEncodedImageFormat format = SKEncodedImageFormat.Png)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(format, Quality);
        return data.ToArray();
    }

    static void Flag(SKCanvas c, bool isChosen)
    {
        c.Translate(72, 96);
        c.Scale(1.8f);
        if (isChosen)
        {
            using var glow = Blur(Pal.Hex(0xFF9A2A, .95f), 5);
            c.DrawOval(0, 0, 30, 16, glow);
        }

        using var stone = new SKPath();
        stone.AddOval(new SKRect(-21, -10, 21, 12));
        Shadow(c, stone, 3, 3);
        PaperShape(c, stone, Pal.Gold, 3.4f, .4f, .5f, 1.6f);
        using var top = Fill(Pal.Hex(0xA8301F));
        c.DrawOval(0, 0, 13, 6, top);
        using var pole = Line(Pal.Hex(0x4A2A18), 2.6f);
        c.DrawLine(0, 0, 0, -38, pole);
        using var cloth = Smooth(true, 1, -38, 14, -35, 27, -38, 23, -28, 27, -18, 12, -20, 1, -18);
        PaperShape(c, cloth, isChosen ? Pal.Gold : Pal.Cinnabar, 2.2f, .35f, .35f, 1.3f);
    }

    static void Road(SKCanvas c)
    {
        c.Clear(Pal.Hex(0xFFF6DC, .9f));
        using var step = Fill(Pal.Hex(0x7A4A28));
        for (int x = 9; x < 216; x += 18)
        {
            c.DrawCircle(x, 10, 4.2f, step);
        }
    }
}
