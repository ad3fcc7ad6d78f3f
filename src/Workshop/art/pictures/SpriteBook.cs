using System.Globalization;

namespace Workshop;

/// <summary>Width of the parts at the edges that keep their size when the sprite is stretched.</summary>
public readonly record struct SpriteBorder(int Left, int Right, int Top, int Bottom);

/// <summary>A sprite as the data describes it. Sizes are in units of the screen.</summary>
public sealed record SpriteLine(string Name, string Atlas, SpriteBorder Border, PictureLine Picture)
{
    public int Width => Picture.Width;

    public int Height => Picture.Height;
}

/// <summary>
/// All sprites: one file of content/art/sprites is one atlas. A name that another atlas has too is written, there and
/// in layouts, behind that of its atlas and a colon; code names it without them.
/// </summary>
public static class SpriteBook
{
    public const string Folder = "content/art/sprites";

    static readonly Lazy<Dictionary<string, SpriteLine>> Read = new(() =>
    {
        var all = new Dictionary<string, SpriteLine>();
        foreach (var (cells, where) in PictureBook.Lines(Folder, 4))
        {
            var atlas = Path.GetFileNameWithoutExtension(where[..where.IndexOf('(', StringComparison.Ordinal)]);
            var (width, height) = PictureBook.Size(cells[1], where);
            var border = Border(cells[2]);
            foreach (var (name, layers) in PathPattern.Expand(cells[0], cells[3]))
            {
                var own = name[(name.IndexOf(':', StringComparison.Ordinal) + 1)..];
                if (!all.TryAdd(name, new SpriteLine(own, atlas, border, new PictureLine(name, width, height, layers, where))))
                {
                    throw new InvalidDataException($"{where}: the sprite {name} is already drawn in {all[name].Picture.Where}.");
                }
            }
        }

        return all;
    });

    public static IReadOnlyDictionary<string, SpriteLine> All => Read.Value;

    /// <summary>
    /// "-" for none, one number for all sides, two for the sides and for top and bottom,
    /// or left right top bottom.
    /// </summary>
    static SpriteBorder Border(string text)
    {
        int[] n = text == "-" ? [0] : [.. text.Split(' ').Select(part => int.Parse(part, CultureInfo.InvariantCulture))];
        return n switch
        {
            [var all] => new(all, all, all, all),
            [var sides, var ends] => new(sides, sides, ends, ends),
            _ => new(n[0], n[1], n[2], n[3]),
        };
    }
}
