using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Textures that are laid over models, fields and cards.</summary>
public static class EffectLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["cellshade"] = CellShade,
        ["castband"] = CastBand,
        ["warflag"] = WarFlag,
        ["bumps"] = Bumps,
        ["dyes"] = Dyes,
    };

    /// <summary>One cell of the formation field; tiles on all sides.</summary>
    static void CellShade(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        var tint = Colours.Named(layer.Word(0));
        using (var ground = Fill(tint.Fade(layer.Number("ground", .3f))))
        {
            c.DrawRect(Inset(r, 3), ground);
        }

        using var edge = Line(
            (layer.Option("edge") is { Length: > 0 } rim ? Colours.Named(rim) : Pal.Lighten(tint, .4f)).Fade(.8f), 2);
        c.DrawRect(Inset(r, 3), edge);
    }

    /// <summary>Slanted band behind a general who casts a skill.</summary>
    static void CastBand(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        var tint = Colours.Named(layer.Word(0));
        using var band = Polygon(r.Left, r.Top + r.Height * .16f, r.Right, r.Top + 4, r.Right, r.Bottom - r.Height * .16f, r.Left,
            r.Bottom - 4);
        using (var ground = Shaded(Linear(new(r.Left, 0), new(r.Right, 0), Pal.Darken(tint, .7f).Fade(.2f),
            Pal.Darken(tint, .35f), tint, Pal.Darken(tint, .35f), Pal.Darken(tint, .7f).Fade(.2f))))
        {
            c.DrawPath(band, ground);
        }

        c.Save();
        c.ClipPath(band, SKClipOperation.Intersect, true);
        var random = new Random(5);
        for (int i = 0; i < 40; i++)
        {
            float y = r.Top + random.NextSingle() * r.Height,
                x = r.Left + random.NextSingle() * r.Width,
                length = r.Width * (.08f + .2f * random.NextSingle());
            using var streak = Line(Pal.Lighten(tint, .7f).Fade(.12f + .25f * random.NextSingle()), 1 + 2 * random.NextSingle());
            c.DrawLine(x, y, x + length, y - length * .015f, streak);
        }

        c.Restore();
        Rim(c, band, 3);
    }

    /// <summary>Cloth of a country's flag with its sign; the lower fifth is fringe.</summary>
    static void WarFlag(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        var tint = Colours.Named(layer.Word(0));
        int country = Array.IndexOf(Pal.Faction, tint);
        using (var cloth = Shaded(Vertical(r, Pal.Lighten(tint, .12f), tint, Pal.Darken(tint, .25f))))
        {
            c.DrawRect(r, cloth);
        }

        using (var border = Line(Pal.Gold, r.Width * .06f))
        {
            c.DrawRect(Inset(r, r.Width * .06f), border);
        }

        if (country is >= 0 and < 4)
        {
            Text(c, "烨沧岚漠"[country].ToString(), r.MidX, r.MidY + r.Height * .2f, r.Height * .56f, Fonts.Title, Pal.GoldHi, 1,
                Pal.Darken(tint, .6f), r.Height * .02f);
        }
    }

    /// <summary>Normals of a rippled surface as colours; the ripples meet at the edges.</summary>
    static void Bumps(Layer layer)
    {
        var r = layer.Box;
        int size = (int)r.Width;
        var random = new Random(layer.Integer(0, 1));
        var waves = Enumerable.Range(0, 9)
            .Select(_ => (X: random.Next(-4, 5), Y: random.Next(1, 5), Phase: random.NextSingle() * MathF.Tau)).ToArray();
        using var bitmap = new SKBitmap(size, size);
        for (int y = 0; y < size; y++)
        {
            for (int x = 0; x < size; x++)
            {
                float dx = 0,
                    dy = 0;
                foreach (var wave in waves)
                {
                    float slope = MathF.Cos((x * wave.X + y * wave.Y) * MathF.Tau / size + wave.Phase);
                    dx += wave.X * slope;
                    dy += wave.Y * slope;
                }

                var normal = System.Numerics.Vector3.Normalize(new(dx * .06f, dy * .06f, 1));
                bitmap.SetPixel(x, y, new SKColor((byte)(127.5f + 127.5f * normal.X), (byte)(127.5f + 127.5f * normal.Y),
                    (byte)(127.5f + 127.5f * normal.Z)));
            }
        }

        layer.Canvas.DrawBitmap(bitmap, r.Left, r.Top);
    }

    /// <summary>dyes CLOTH METAL: the columns from which soldiers take the colours of their side.</summary>
    static void Dyes(Layer layer)
    {
        var cloth = Solid.C(Colours.Named(layer.Word(0)));
        var metal = Solid.C(Colours.Named(layer.Word(1)));
        float width = layer.Box.Width / FigureBaker.DyeColumns;
        foreach (var (index, colour) in new[] { System.Numerics.Vector3.One, cloth * FigureBaker.ClothLight, metal }.Index())
        {
            var screen = FaceMesh.Colour(colour, 0);
            using var fill = new SKPaint { ColorF = new SKColorF(screen.R, screen.G, screen.B) };
            layer.Canvas.DrawRect(SKRect.Create(layer.Box.Left + index * width, layer.Box.Top, width, layer.Box.Height), fill);
        }
    }
}
