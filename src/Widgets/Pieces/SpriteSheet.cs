using System.Globalization;
using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// One picture of a sheet. The borders (left, bottom, right, top, in design pixels) keep their size when it is stretched.
/// </summary>
/// <param name="Name">As layouts and code name it.</param>
/// <param name="Uv">Its part of the texture; v counts from the bottom.</param>
/// <param name="Size">Its own size in design pixels.</param>
/// <param name="Border">All 0 when it stretches as a whole.</param>
public sealed record Sprite(string Name, Rect Uv, Vector2 Size, Vector4 Border)
{
    public bool HasBorder => Border != default;
}

/// <summary>Many small pictures in one texture.</summary>
public sealed class SpriteSheet : Asset
{
    private readonly Dictionary<string, Sprite> _sprites = new(StringComparer.Ordinal);

    public SpriteSheet(string name, Texture texture)
    {
        Name = name;
        Texture = texture;
    }

    public Texture Texture { get; }

    public IReadOnlyCollection<Sprite> Sprites => _sprites.Values;

    /// <summary>
    /// Reads the text that goes with a sheet's picture: "scale" and the number of its pixels per design pixel, then for each
    /// sprite a line with its name, its place (x, y, width, height) and, if it can be stretched, its borders (left, bottom,
    /// right, top). All count in pixels of the picture, places from the top left.
    /// </summary>
    public static SpriteSheet Read(string name, string text, Texture texture)
    {
        var sheet = new SpriteSheet(name, texture);
        var scale = 1f;
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var words = line.Split(' ');
            var numbers = Array.ConvertAll(words[1..], n => float.Parse(n, CultureInfo.InvariantCulture));
            if (numbers.Length == 1)
            {
                scale = numbers[0];
                continue;
            }

            var border = numbers.Length >= 8 ? new Vector4(numbers[4], numbers[5], numbers[6], numbers[7]) / scale : default;
            sheet.Add(words[0], new Rect(numbers[0], numbers[1], numbers[2], numbers[3]), border, scale);
        }

        return sheet;
    }

    /// <summary>A sprite by its pixels from the top left; its borders are in design pixels.</summary>
    public void Add(string sprite, Rect pixels, Vector4 border = default, float scale = 1)
    {
        var (w, h) = ((float)Texture.Width, (float)Texture.Height);
        var uv = new Rect(pixels.X / w, 1 - (pixels.Y + pixels.Height) / h, pixels.Width / w, pixels.Height / h);
        _sprites[sprite] = new Sprite(sprite, uv, new Vector2(pixels.Width, pixels.Height) / scale, border);
    }

    public Sprite? Find(string? sprite) => sprite is null ? null : _sprites.GetValueOrDefault(sprite);
}
