using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>The round face with a topknot that chat lines carry, drawn in a box of 100.</summary>
public static class Smiley
{
    /// <summary>
    /// Lines of the left eye, which the right one mirrors; the mouth;
    /// and what else tells the mood, in its colour.
    /// </summary>
    sealed record Mood(uint Skin, string Eye, string Mouth, string More = "", uint Tint = 0);

    const string Cheeks = "M25 60 A8 6 0 1 0 25.1 60 Z M75 60 A8 6 0 1 0 75.1 60 Z";

    static readonly Dictionary<string, Mood> Moods = new()
    {
        ["grin"] = new(0xF8D49A, "M28 54 Q36 43 44 54", "M33 66 L67 66 Q64 85 50 85 Q36 85 33 66 Z", Cheeks, 0xF09A7A),
        ["angry"] = new(0xEE8A62, "M26 44 L44 53 M36 57 L36 59", "M36 80 Q50 62 64 80 Z"),
        ["cry"] = new(0xF8D49A, "M28 55 L43 51", "M38 83 Q50 60 62 83 Z",
            "M27 58 L36 57 L36 90 L27 84 Z M73 58 L64 57 L64 90 L73 84 Z", 0x6CC0F0),
        ["shock"] = new(0xF6E2C0, "M36 47 A6 7 0 1 0 36.1 47", "M50 66 A8 10 0 1 0 50.1 66 Z",
            "M84 28 Q96 46 84 48 Q74 46 84 28 Z", 0x6CC0F0),
        ["shy"] = new(0xF8CCA4, "M29 53 Q36 60 43 53", "M44 74 Q50 77 56 74 Q50 82 44 74 Z", Cheeks, 0xEC6A62),
    };

    public static void Paint(SKCanvas c, SKRect box, string name)
    {
        var mood = Moods[name];
        c.Save();
        c.Translate(box.Left, box.Top);
        c.Scale(box.Width / 100);
        void Shape(string data, uint tint, float ink)
        {
            using var path = SKPath.ParseSvgPathData(data);
            PaperShape(c, path, Pal.Hex(tint), ink * 1.6f, .25f, .25f, ink);
        }

        Shape("M50 3 A11 10 0 1 0 50.1 3 Z", 0x3A2A2A, 1.6f);
        Shape("M50 19 A41 37 0 1 0 50.1 19 Z", mood.Skin, 2.2f);
        Shape("M14 40 Q22 18 50 18 Q78 18 86 40 Q62 38 50 28 Q38 38 14 40 Z", 0x3A2A2A, 1);
        Shape("M41 16 L59 16 L59 22 L41 22 Z", 0xC8341F, 1);
        Shape(mood.Mouth, 0x8A2A22, 1.2f);
        if (mood.More != "")
        {
            Shape(mood.More, mood.Tint, .2f);
        }

        using var eye = SKPath.ParseSvgPathData(mood.Eye);
        using var pen = Line(Pal.Ink, 4);
        c.DrawPath(eye, pen);
        c.Scale(-1, 1, 50, 0);
        c.DrawPath(eye, pen);
        c.Restore();
    }
}
