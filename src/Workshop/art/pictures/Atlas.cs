using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Workshop;

/// <summary>Sprites packed into one picture, with the list that says where each lies.</summary>
public sealed class Atlas
{
    /// <summary>Pixels per unit of the screen: sharp on screens up to twice the design size.</summary>
    public const int Density = 2;

    const int Gap = 2,
        Widest = 2048;

    readonly List<(SpriteLine Sprite, int X, int Y)> _places = [];
    readonly int width,
        height;

    public Atlas(IEnumerable<SpriteLine> sprites)
    {
        // Rows of falling height waste little when many sprites are alike.
        int x = Gap,
            y = Gap,
            row = 0;
        foreach (var sprite in sprites.OrderByDescending(sprite => sprite.Height)
            .ThenBy(sprite => sprite.Name, StringComparer.Ordinal))
        {
            int w = sprite.Width * Density,
                h = sprite.Height * Density;
            if (x + w + Gap > Widest)
            {
                (x, y, row) = (Gap, y + row + Gap, 0);
            }

            _places.Add((sprite, x, y));
            x += w + Gap;
            row = Math.Max(row, h);
            width = Math.Max(width, x);
        }

        height = y + row + Gap;
    }

    /// <summary>
    /// First line "scale" and pixels per unit; then name, place from the top left and borders left, bottom,
    /// right, top, all in pixels.
    /// </summary>
    public byte[] List()
    {
        var text = new StringBuilder().Append(CultureInfo.InvariantCulture, $"scale {Density}\n");
        foreach (var (sprite, x, y) in _places)
        {
            text.Append(CultureInfo.InvariantCulture,
                $"{sprite.Name} {x} {y} {sprite.Width * Density} {sprite.Height * Density}");
            if (sprite.Border is var border && border != default)
            {
                text.Append(CultureInfo.InvariantCulture,
                    $" {border.Left * Density} {border.Bottom * Density} {border.Right * Density} {border.Top * Density}");
            }

            text.Append('\n');
        }

        return Encoding.UTF8.GetBytes(text.ToString());
    }

    public byte[] ToPng(bool chinese)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        var painted = _places.AsParallel().AsOrdered().Select(place => Paint(place.Sprite, chinese)).ToArray();
        for (int i = 0; i < painted.Length; i++)
        {
            using var image = painted[i];
            surface.Canvas.DrawImage(image, _places[i].X, _places[i].Y);
        }

        using var all = surface.Snapshot();
        using var data = all.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Grain and pattern would smear when a sprite is stretched.</summary>
    static SKImage Paint(SpriteLine sprite, bool chinese)
    {
        Ui.Plain = sprite.Border != default;
        try
        {
            return sprite.Picture.Paint(Density, chinese);
        }
        finally
        {
            Ui.Plain = false;
        }
    }
}
