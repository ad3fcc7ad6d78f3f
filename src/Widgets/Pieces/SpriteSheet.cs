using System.Globalization;
using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>One picture of a sheet. The borders (left, right, top, bottom in design pixels) keep their size when it is stretched.</summary>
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
    /// Reads the text that goes with a sheet's picture: first the number of its pixels per design pixel, then for each
    /// sprite a line "name, x y width height, borders left right top bottom", parted by tabs. Places count in pixels from
    /// the top left, borders in design pixels.
    /// </summary>
    public static SpriteSheet Read(string name, string text, Texture texture)
    {
        var sheet = new SpriteSheet(name, texture);
        var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var scale = lines.Length == 0 ? 1 : float.Parse(lines[0], CultureInfo.InvariantCulture);
        foreach (var line in lines.Skip(1))
        {
            var parts = line.Split('\t');
            var place = Numbers(parts[1]);
            var border = parts.Length > 2 ? Numbers(parts[2]) : [0, 0, 0, 0];
            sheet.Add(parts[0], new Rect(place[0], place[1], place[2], place[3]), new Vector4(border[0], border[1], border[2], border[3]), scale);
        }

        return sheet;
    }

    public void Add(string sprite, Rect pixels, Vector4 border = default, float scale = 1)
    {
        var (w, h) = ((float)Texture.Width, (float)Texture.Height);
        var uv = new Rect(pixels.X / w, 1 - (pixels.Y + pixels.Height) / h, pixels.Width / w, pixels.Height / h);
        _sprites[sprite] = new Sprite(sprite, uv, new Vector2(pixels.Width, pixels.Height) / scale, border);
    }

    public Sprite? Find(string? sprite) => sprite is null ? null : _sprites.GetValueOrDefault(sprite);

    private static float[] Numbers(string text) => Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), n => float.Parse(n, CultureInfo.InvariantCulture));
}
