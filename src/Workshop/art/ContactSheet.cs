using SkiaSharp;

namespace Workshop;

/// <summary>Many pictures with their names on one sheet.</summary>
public static class ContactSheet
{
    const int Width = 1400,
        Cell = 240,
        Caption = 16;

    public static byte[] Draw(PictureLine[] lines, bool chinese)
    {
        var places = new List<(PictureLine Line, SKRect Box)>();
        float x = 8,
            y = 8,
            row = 0;
        foreach (var line in lines)
        {
            float shrink = MathF.Min(1, Cell / (float)Math.Max(line.Width, line.Height)),
                w = line.Width * shrink,
                h = line.Height * shrink,
                step = MathF.Max(w, 110) + 10;
            if (x + step > Width)
            {
                (x, y, row) = (8, y + row + Caption + 10, 0);
            }

            places.Add((line, SKRect.Create(x, y, w, h)));
            x += step;
            row = MathF.Max(row, h);
        }

        using var surface = SKSurface.Create(new SKImageInfo(Width, (int)(y + row + Caption + 16)));
        var canvas = surface.Canvas;
        canvas.Clear(Pal.Hex(0x4A4E46));
        var painted = places.AsParallel().AsOrdered().Select(place => place.Line.Paint(1, chinese)).ToArray();
        for (int i = 0; i < painted.Length; i++)
        {
            var (line, box) = places[i];
            canvas.DrawImage(painted[i], box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            painted[i].Dispose();
            var name = line.Path[(line.Path.LastIndexOf('/') + 1)..];
            Workshop.Draw.Text(canvas, name, box.Left, box.Bottom + 12, Workshop.Draw.Fit(name, 118, 11, Fonts.Body),
                Fonts.Body, Pal.Paper);
        }

        using var all = surface.Snapshot();
        using var data = all.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
