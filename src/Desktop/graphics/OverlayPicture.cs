using Engine;
using SkiaSharp;
using Widgets;

namespace Desktop;

/// <summary>Draws the developers' buttons and texts, again only when they change.</summary>
internal sealed class OverlayPicture : IDisposable
{
    private const float TextSize = 14;
    private readonly List<OverlayItem> _shown = [];
    private SKTypeface? _typeface;

    /// <summary>Null while there is nothing to show.</summary>
    public Texture? Picture { get; private set; }

    public void Take(IReadOnlyList<OverlayItem> items, int width, int height)
    {
        if (items.Count == 0)
        {
            Picture = null;
            _shown.Clear();
            return;
        }

        if (Picture?.Width == width && Picture.Height == height && _shown.SequenceEqual(items))
        {
            return;
        }

        _shown.Clear();
        _shown.AddRange(items);
        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul)))
        {
            Draw(surface.Canvas);
            surface.ReadPixels(sheet.Info, sheet.GetPixels(), sheet.RowBytes, 0, 0);
        }

        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color32>(sheet.GetPixelSpan()).ToArray();
        if (Picture?.Width == width && Picture.Height == height)
        {
            Picture.Pixels = pixels;
        }
        else
        {
            Picture = new Texture(width, height, pixels);
        }
    }

    public void Dispose() => _typeface?.Dispose();

    private void Draw(SKCanvas canvas)
    {
        _typeface ??= WidgetAssets.Source.SpareFonts is [var font, ..]
            ? SKTypeface.FromData(SKData.CreateCopy(font.File.Span))
            : SKTypeface.Default;
        using var letters = new SKFont(_typeface, TextSize);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var plate = new SKPaint();
        foreach (var (place, text, kind) in _shown)
        {
            bool middle = kind == OverlayKind.Button;
            var box = new SKRect(place.X, place.Y, place.X + place.Width, place.Y + place.Height);
            plate.Color = middle ? new SKColor(0x5A, 0x2F, 0x22, 230) : new SKColor(0x17, 0x10, 0x0E, 150);
            canvas.DrawRect(box, plate);
            canvas.Save();
            canvas.ClipRect(box);

            // A button's letters grow with it.
            letters.Size = middle ? box.Height / 2 : TextSize;
            float y = middle ? box.MidY + (letters.Size * .36f) : box.Top + TextSize + 2;
            foreach (string line in text.Split('\n'))
            {
                canvas.DrawText(line, middle ? box.MidX : box.Left + 4, y, middle ? SKTextAlign.Center : SKTextAlign.Left,
                    letters, ink);
                y += TextSize * 1.3f;
            }

            canvas.Restore();
        }
    }
}
