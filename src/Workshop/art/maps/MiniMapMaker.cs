using System.Numerics;
using Client;
using Engine;
using SkiaSharp;
using Widgets;

namespace Workshop;

/// <summary>
/// The small map of the country war: one pale picture for the land of each city,
/// which the game dyes in the colour of its holder.
/// </summary>
public sealed class MiniMapMaker : IAssetMaker
{
    const string Path = "Prefab/CupCountryMap_Prefab",
        Control = "UICupCountryMapColorControl";

    /// <summary>Units of the screen for a metre of the great map.</summary>
    const float Scale = .46f;

    /// <summary>
    /// In units of the screen: how far a city's land reaches where no other is nearer,
    /// and the side of its picture.
    /// </summary>
    const int Reach = 52,
        Side = 128;

    const int Sharpness = 2,
        Depth = 10;

    public IEnumerable<string> Sources => [CountryMap.Tables[0]];

    public IEnumerable<Asset> Assets()
    {
        var cities = CountryMap.Cities().ToList();
        var middle = (cities.Select(city => city.Place).Aggregate(Vector2.Min)
            + cities.Select(city => city.Place).Aggregate(Vector2.Max)) / 2;
        List<Area> areas =
            [.. cities.Select(city => new Area(city.Id, city.Country, city.Rank, Vector2.Round((city.Place - middle) * Scale)))];
        return
        [
            Asset.Of(Path + ".layout", () => TemplateOf(areas)),
            .. areas.Select(area => new Asset(area.Picture + ".png", () => Paint(area, areas))),
        ];
    }

    static Template TemplateOf(List<Area> areas)
    {
        var root = new TemplateNode(System.IO.Path.GetFileName(Path)) { Layer = Layers.NewUI };
        root.Add(Control);

        foreach (var area in areas)
        {
            // The game reads the city's id from behind the first eight letters.
            var land = root.Add(new TemplateNode($"CityArea{area.Id}") { Layer = Layers.NewUI, Position = new(area.Place, 0) })
                .Add(new TemplateNode("Land") { Layer = Layers.NewUI });
            var dye = Pal.Faction[area.Country - 1];
            land.Add(nameof(UIPicture))
                .Set(nameof(UIWidget.width), Side).Set(nameof(UIWidget.height), Side)
                .Set(nameof(UIWidget.depth), Depth)
                .Set(nameof(UIWidget.color), new Color(dye.Red / 255f, dye.Green / 255f, dye.Blue / 255f, 1));
            land.Add(nameof(UITextureLoadResource)).Set(nameof(UITextureLoadResource.mTexture), land)
                .Set(nameof(UITextureLoadResource.loadRes), area.Picture);
        }

        return new Template(root);
    }

    static byte[] Paint(Area area, List<Area> all)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side * Sharpness, Side * Sharpness));
        var canvas = surface.Canvas;
        canvas.Scale(Sharpness, -Sharpness);
        canvas.Translate(Side / 2 - area.Place.X, -Side / 2 - area.Place.Y);
        using var border = new SKPath();
        border.AddPoly([.. Border(area, all).Select(Winding)]);
        // The paper below shows through the middle of the land, as with a wash of thin colour.
        using (var wash = Draw.Shaded(Draw.Radial(area.Place.X, area.Place.Y, Reach, Pal.Hex(0xFFFFFF, .62f), Pal.Hex(0xF0F0F0, .86f))))
        {
            canvas.DrawPath(border, wash);
        }

        canvas.Save();
        canvas.ClipPath(border, SKClipOperation.Intersect, true);
        using (var edge = Draw.Blur(Pal.Hex(0x8C8C8C, .8f), 2.4f))
        {
            (edge.IsStroke, edge.StrokeWidth) = (true, 5);
            canvas.DrawPath(border, edge);
        }

        Country(canvas, area);
        canvas.Restore();
        using (var ink = Draw.Line(Pal.InkSoft.Fade(.8f), 1.1f))
        {
            canvas.DrawPath(border, ink);
        }

        Town(canvas, area);
        using var image = surface.Snapshot();
        using var file = image.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    /// <summary>Hills and pines round the town, drawn from the far ones to the near ones.</summary>
    static void Country(SKCanvas canvas, Area area)
    {
        var random = new Random(area.Id);
        using var ink = Draw.Line(Pal.InkSoft.Fade(.55f), .7f);
        using var lit = Draw.Fill(Pal.Hex(0xFFFFFF, .55f));
        using var shade = Draw.Fill(Pal.Hex(0x6E6E6E, .5f));
        var places = Enumerable.Range(0, 9)
            .Select(i => (Turn: (i + random.NextSingle() * .7f) * MathF.Tau / 9, Far: 15 + 15 * random.NextSingle()))
            .Select(at => area.Place + at.Far * new Vector2(MathF.Cos(at.Turn), MathF.Sin(at.Turn)))
            .OrderByDescending(at => at.Y);
        foreach (var (at, i) in places.Select((at, i) => (at, i)))
        {
            bool isHill = i % 3 != 1;
            float half = isHill ? 5 + 2 * random.NextSingle() : 1.8f,
                tall = isHill ? half * 1.15f : 5;
            using var whole = Draw.Polygon(at.X - half, at.Y, at.X - half * .3f, at.Y + tall * .75f, at.X, at.Y + tall,
                at.X + half * .4f, at.Y + tall * .6f, at.X + half, at.Y);
            using var dark = Draw.Polygon(at.X, at.Y + tall, at.X + half * .4f, at.Y + tall * .6f, at.X + half, at.Y,
                at.X + half * .15f, at.Y);
            canvas.DrawPath(whole, isHill ? lit : shade);
            canvas.DrawPath(dark, shade);
            canvas.DrawPath(whole, ink);
        }
    }

    /// <summary>A hall with a bent roof; a greater city has more floors.</summary>
    static void Town(SKCanvas canvas, Area area)
    {
        float u = 3.3f + area.Rank * .4f,
            x = area.Place.X,
            y = area.Place.Y - u;
        using var ink = Draw.Line(Pal.InkSoft, 1);
        using var walls = Draw.Fill(SKColors.White);
        using var roof = Draw.Fill(Pal.Hex(0x7A7A7A));
        for (int floor = 0; floor < Math.Max(1, area.Rank); floor++)
        {
            float w = u * (1 - floor * .2f);
            var hall = new SKRect(x - w * 1.1f, y, x + w * 1.1f, y + u);
            canvas.DrawRect(hall, walls);
            canvas.DrawRect(hall, ink);
            y += u;
            using var bent = Draw.Polygon(x - w * 2.1f, y + u * .1f, x - w * 1.1f, y + u * .35f, x - w * .6f, y + u,
                x + w * .6f, y + u, x + w * 1.1f, y + u * .35f, x + w * 2.1f, y + u * .1f, x + w * 1.3f, y - u * .15f,
                x - w * 1.3f, y - u * .15f);
            canvas.DrawPath(bent, roof);
            canvas.DrawPath(bent, ink);
            y += u * .8f;
        }
    }

    /// <summary>All round the city, as far as no other is nearer.</summary>
    static IEnumerable<Vector2> Border(Area area, List<Area> all) =>
        from degree in Enumerable.Range(0, 360)
        let way = new Vector2(MathF.Cos(degree * MathF.PI / 180), MathF.Sin(degree * MathF.PI / 180))
        select area.Place + way * all.Select(other => other.Place - area.Place)
            .Where(apart => Vector2.Dot(apart, way) > 0)
            .Select(apart => apart.LengthSquared() / 2 / Vector2.Dot(apart, way))
            .Append(Reach)
            .Min();

    /// <summary>Depends on the place alone, so that neighbours' borders still meet.</summary>
    static SKPoint Winding(Vector2 at) => new(
        at.X + 3.5f * MathF.Sin(at.Y * .11f + at.X * .03f) + 1.2f * MathF.Sin(at.Y * .37f),
        at.Y + 3.5f * MathF.Sin(at.X * .09f - at.Y * .04f) + 1.2f * MathF.Sin(at.X * .33f));

    sealed record Area(int Id, int Country, int Rank, Vector2 Place)
    {
        public string Picture => $"Guozhan/minimap/area{Id}";
    }
}
