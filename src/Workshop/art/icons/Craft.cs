using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>A thing cut from sheets that lie on each other, each of its own material.</summary>
public sealed record Craft(float Turn, IReadOnlyList<Craft.Sheet> Sheets)
{
    public const float Side = 512;

    /// <summary>The material is a name, or the number of one that the picture asks for.</summary>
    public sealed record Sheet(string Material, SKPath Outline, bool IsFlat);

    public void Paint(SKCanvas c, SKRect box, string[] asked, SKColor? glow)
    {
        // Edges of large pictures grow less than the picture, or they would swallow the ornaments.
        float u = MathF.Pow(box.Width / 84, .7f);
        var place = SKMatrix.CreateRotationDegrees(Turn, Side / 2, Side / 2)
            .PostConcat(SKMatrix.CreateScaleTranslation(box.Width / Side, box.Height / Side, box.Left, box.Top));
        var outlines = Sheets.Select(sheet => new SKPath(sheet.Outline)).ToList();
        outlines.ForEach(outline => outline.Transform(place));
        if (glow is { } light)
        {
            using var halo = Blur(light.Fade(.3f), 6 * u);
            outlines.ForEach(outline => c.DrawPath(outline, halo));
        }

        using var rim = Line(Pal.Ink.Fade(.95f), 4 * u);
        c.Save();
        c.Translate(.6f * u, 1.4f * u);
        outlines.ForEach(outline => c.DrawPath(outline, rim));
        c.Restore();

        using var seam = Line(Pal.Ink.Fade(.85f), 1.7f * u);
        foreach (var (sheet, outline) in Sheets.Zip(outlines))
        {
            var material = Materials.All[int.TryParse(sheet.Material, out int number)
                ? asked[Math.Min(number, asked.Length) - 1]
                : sheet.Material];
            if (sheet.IsFlat)
            {
                using var paint = Shaded(Vertical(outline.Bounds, Pal.Mix(material[1], material[0], .3f),
                    Pal.Mix(material[1], material[2], .3f)));
                c.DrawPath(outline, paint);
            }
            else
            {
                c.DrawPath(outline, seam);
                Icons.Bevelled(c, outline, material, u * .8f);
            }

            outline.Dispose();
        }
    }
}
