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
        using var light = SKShader.CreateRadialGradient(new(area.Place.X, area.Place.Y), Reach,
            [SKColors.White, Pal.Hex(0xCFCFCF)], SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = light };
        using var ink = new SKPaint
        {
            IsAntialias = true,
            Color = Pal.InkSoft,
            IsStroke = true,
            StrokeWidth = 1.6f,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(border, fill);
        canvas.DrawPath(border, ink);
        float wall = 2.5f + area.Rank;
        canvas.DrawRect(area.Place.X - wall, area.Place.Y - wall, 2 * wall, 2 * wall, ink);
        canvas.DrawCircle(area.Place.X, area.Place.Y, .6f, ink);
        using var image = surface.Snapshot();
        using var file = image.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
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
