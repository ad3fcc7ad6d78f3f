using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>The campaign map: the chart of a chapter, the flag of a level, 144 pixels square, and the road between two.</summary>
public static class ChartLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["chapter"] = layer => ChartBook.Paint(layer.Canvas, layer.Word(0), !layer.Is("open")),
        ["levelflag"] = layer => Flag(layer.Canvas, layer.Is("chosen")),
        ["levelroad"] = layer => Road(layer.Canvas, layer.Box),
    };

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

    static void Road(SKCanvas c, SKRect box)
    {
        c.Clear(Pal.Hex(0xFFF6DC, .9f));
        using var step = Fill(Pal.Hex(0x7A4A28));
        for (int x = 9; x < box.Right; x += 18)
        {
            c.DrawCircle(x, box.MidY, 4.2f, step);
        }
    }
}
