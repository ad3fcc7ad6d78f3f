using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>A colour by role (taken from the general) or by value; both are written in the tables as one word.</summary>
public enum Dye : uint
{
    Ink = 0x2B2024,
    Black = 0x2B2430,
    Iron = 0x7D8690,
    Silver = 0xC9D3DA,
    White = 0xF4EFE2,
    Bone = 0xEFE3CC,
    Gold = 0xE9B84F,
    Bronze = 0xA8783A,
    Copper = 0xB8683A,
    Red = 0xC4342A,
    Flame = 0xEE7A2C,
    Amber = 0xF6B53C,
    Azure = 0x3B7FC0,
    Sea = 0x2F8A94,
    Jade = 0x3FA486,
    Leaf = 0x6C9440,
    Pine = 0x3B6A46,
    Violet = 0x8B55B8,
    Wine = 0x8A2A4A,
    Straw = 0xD9B266,
    Sand = 0xCDAE78,
    Felt = 0xE2D6C0,
    Fur = 0x8A6242,
    Bear = 0x5C4232,
    Wood = 0x7A4426,
    DarkWood = 0x4A2C22,
    Pink = 0xE8889A,

    Armor = 0x1000000,
    ArmorLight,
    Cape,
    CapeLight,
    CapeDark,
    Trim,
    Team,
    Hair,
    Skin,
    Gem,
    Metal,
}

public enum Place
{
    /// <summary>right half of a symmetric shape, top to bottom</summary>
    Mid,
    Whole,
    Pair,

    /// <summary>the side turned away from the viewer, where the weapon is</summary>
    Far,
    Near,
}

/// <summary>One piece of cut paper in head units. Hats, hair, beards, weapons and things carried are lists of these.</summary>
public record Cutout(Dye Dye, Place Place, float[] Points)
{
    public float Depth { get; init; } = .7f;
    public float Width { get; init; }
    public float Radius { get; init; }
    public bool Corners { get; init; }
    public bool Glows { get; init; }
    public float Alpha { get; init; } = 1;
    public bool Combed { get; init; }
    public bool Hemmed { get; init; }

    public static Cutout Mid(Dye dye, params float[] points) => new(dye, Place.Mid, points);

    public static Cutout Whole(Dye dye, params float[] points) => new(dye, Place.Whole, points);

    public static Cutout Pair(Dye dye, params float[] points) => new(dye, Place.Pair, points);

    public static Cutout Far(Dye dye, params float[] points) => new(dye, Place.Far, points);

    public static Cutout Near(Dye dye, params float[] points) => new(dye, Place.Near, points);

    /// <summary>only the outline, as a cord of this width</summary>
    public Cutout Cord(float width) => this with { Width = width };

    /// <summary>a bead at every point</summary>
    public Cutout Beads(float radius) => this with { Radius = radius };

    public Cutout Sharp() => this with { Corners = true };

    public Cutout Glow() => this with { Glows = true };

    /// <summary>gauze with a hem</summary>
    public Cutout Sheer(float alpha) => this with { Alpha = alpha, Hemmed = true };

    /// <summary>see-through, without a hem</summary>
    public Cutout Tint(float alpha) => this with { Alpha = alpha };

    /// <summary>strands drawn over it</summary>
    public Cutout Comb() => this with { Combed = true };

    /// <summary>how far it follows the turn of the head; 0 for things on the body</summary>
    public Cutout Deep(float depth) => this with { Depth = depth };
}

public partial class Portrait
{
    SKColor Metal => g.Armor == Armor.Leather ? Pal.Hex(0x77604A) : Pal.Mix(_arm, Pal.Hex(0xAEB8BF), .35f);

    SKColor Dyed(Dye dye) =>
        dye switch
        {
            Dye.Armor => _arm,
            Dye.ArmorLight => Pal.Lighten(_arm, .2f),
            Dye.Cape => _cape,
            Dye.CapeLight => Pal.Lighten(_cape, .2f),
            Dye.CapeDark => Pal.Darken(_cape, .35f),
            Dye.Trim => _trim,
            Dye.Team => Pal.Faction[g.Faction],
            Dye.Hair => _hair,
            Dye.Skin => skin,
            Dye.Gem => Pal.Quality[g.Quality],
            Dye.Metal => Metal,
            _ => Pal.Hex((uint)dye),
        };

    void Paste(Cutout[] pieces, float? depth = null)
    {
        foreach (var piece in pieces)
        {
            foreach (int side in Sides(piece.Place))
            {
                Paste(piece, side, depth ?? piece.Depth);
            }
        }
    }

    int[] Sides(Place place) =>
        place switch
        {
            Place.Pair => BothSides,
            Place.Far => [FarSide],
            Place.Near => [-FarSide],
            _ => [1],
        };

    void Paste(Cutout piece, int side, float depth)
    {
        var points = TurnAll(depth, piece.Place == Place.Mid ? Symmetric(piece.Points) : Side(side, piece.Points));
        var color = Dyed(piece.Dye).Fade(piece.Alpha);
        if (piece.Radius > 0)
        {
            for (int i = 0; i < points.Length; i += 2)
            {
                Disc(points[i], points[i + 1], piece.Radius, color, MathF.Min(5, piece.Radius * .4f));
            }

            return;
        }
        bool closed = piece.Width == 0 || piece.Place == Place.Mid;
        using var path = piece.Corners && closed ? Polygon(points) : Smooth(closed, points);
        if (piece.Glows)
        {
            using (var glow = Blur(color.Fade(.85f), 9))
            {
                c.DrawPath(path, glow);
            }
        }

        if (piece.Width > 0)
        {
            using (var edge = Line(Pal.Darken(Pal.Mix(color, Pal.Ink, .75f), .1f), piece.Width + 2.2f))
            {
                c.DrawPath(path, edge);
            }

            using var cord = Line(color, piece.Width);
            c.DrawPath(path, cord);
            return;
        }
        if (piece.Alpha < 1)
        {
            using var gauze = Fill(color);
            c.DrawPath(path, gauze);
            if (!piece.Hemmed)
            {
                return;
            }

            using var hem = Line(Pal.Lighten(color, .3f).Fade(.8f), 1.4f);
            c.DrawPath(path, hem);
            return;
        }
        var bounds = path.Bounds;
        PaperShape(c, path, color, Math.Clamp(Math.Min(bounds.Width, bounds.Height) * .09f, 1.4f, 5), .34f, .35f, 1.6f);
        if (piece.Combed)
        {
            Strands(path, bounds.Left, bounds.Right, bounds.Top, bounds.Bottom, bounds.Width * .4f,
                Math.Max(4, (int)(bounds.Width / 8)), color);
        }
    }
}
