using System.Globalization;
using System.Numerics;
using Client;
using Engine;

namespace Workshop;

/// <summary>
/// The cities and roads of the country war as its tables have them, the flags of the cities,
/// and a camel for each <c>caravan x,z x,z ...</c>.
/// </summary>
public static class CountryMap
{
    public static readonly string[] Tables = ["content/tables/CSVCupCountryCitys.csv", "content/tables/CSVCupCountryPaths.csv"];

    const float Size = 2.5f,
        RoadWidth = 5.5f;

    /// <summary>The table gives the place of a city's robbers' camp; the city lies this far from it.</summary>
    static readonly Vector2 FromCamp = new(-32, 14);

    /// <summary>A city's rank follows from how much it can bear: the least for each rank.</summary>
    static readonly int[] Ranks = [0, 80_000, 100_000, 120_000];

    /// <summary>How each country builds.</summary>
    static readonly string[] Styles =
        ["roof=A8452F wall=B08468", "roof=4A6A88 wall=A9A8A0", "roof=3F7F68 wall=A5A890", "roof=7A5A8C wall=D2B484"];

    public static IEnumerable<(int Id, int Country, int Rank, Vector2 Place)> Cities()
    {
        var cities = new TableSource(Tables[0]);
        foreach (var row in cities.Rows)
        {
            int Number(string column) => (int)cities.ValueOf(row, column);
            yield return (Number("id"), Number("nFaction"), Array.FindLastIndex(Ranks, least => Number("nCfMax") >= least),
                PointOf((string)cities.ValueOf(row, "strShanzeiPos")) + FromCamp);
        }
    }

    public static void Lay(Stage stage, TemplateNode camera)
    {
        var roads = new TableSource(Tables[1]);
        foreach (var (id, country, rank, place) in Cities())
        {
            stage.Land.Level(place - FromCamp, 9);
            City(stage, id, country, rank, place);
        }

        foreach (var row in roads.Rows)
        {
            var cells = roads.Columns.Where(column => column.Name.StartsWith("strPath", StringComparison.Ordinal))
                .Select(column => (string)roads.ValueOf(row, column.Name));
            stage.Land.Roads.Add(new Course(RoadWidth, [.. cells.TakeWhile(cell => cell != "NULL").Select(PointOf)]));
        }

        foreach (var caravan in stage.Lines("caravan"))
        {
            Caravan(stage,
                new Course(RoadWidth, [.. Enumerable.Range(0, caravan.Count).Select(i => Course.PointOf(caravan[i]))]));
        }

        stage.Group(nameof(CupCountryLevel)).Add(nameof(CupCountryLevel))
            .Set(nameof(CupCountryLevel.m_kMainCamera), camera)
            .Set(nameof(CupCountryLevel.m_kFlagTransform), stage.Group("Flags"))
            .Set(nameof(CupCountryLevel.m_kCityBuildingList), stage.Group("Cities").Children.ToArray())
            .Set(nameof(CupCountryLevel.m_kCamels), stage.Group("Camels").Children.ToArray())
            .Set(nameof(CupCountryLevel.m_kCamelPaths), stage.Group("CamelPaths").Children.ToArray())
            .Set(nameof(CupCountryLevel.m_kBaseMoveTime), 2.5f)
            .Set(nameof(CupCountryLevel.m_kTerrain), stage.Group("Terrain"));
    }

    static Vector2 PointOf(string cell) =>
        cell.Split('|').Select(part => float.Parse(part, CultureInfo.InvariantCulture)).ToArray() is [var x, _, var z]
            ? new(x, z)
            : throw new FormatException($"{cell} is not a place on the map.");

    static void City(Stage stage, int id, int country, int rank, Vector2 place)
    {
        float half = 6 + rank * .8f;
        Stage.Box(stage.Put(stage.Group("Cities"), $"city{id}", $"town rank={rank} {Styles[country - 1]}",
            Stage.At(place, 180, Size)), half * 2, 7);
        stage.Land.Level(place, half * Size);
        stage.Yards.Add((place, half * Size * 1.5f));

        var flag = WarFlag.Raise(
            stage, stage.Group("Flags"), id, Stage.At(place + new Vector2(half - 2.5f) * Size),
            WarFlag.Cloth(stage, $"flag_cloth{country}", $"Guozhan/flag/CupCountryFlag{country}"));
        flag.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.Default), stage.Add(WarFlag.Wind))
            .Set(nameof(ClipPlayer.AutoPlay), true);
    }

    static void Caravan(Stage stage, Course way)
    {
        var number = stage.Group("Camels").Children.Count + 1;
        var camel = stage.Group("Camels").Add(SceneTemplate.Placed(new TemplateNode($"camel{number}"),
            Stage.At(way.Points[0], Stage.FacingOf(way.Points[1] - way.Points[0]), 4)));
        camel.Add(nameof(BakedDrawable)).Set(nameof(BakedDrawable.Model), stage.Add("camel.crowd", "", Camel.Bake))
            .Set(nameof(BakedDrawable.SharedMaterials), new[] { stage.Plain });
        camel.Add(nameof(ClipPlayer));
        stage.Group("CamelPaths").Add(new TemplateNode($"path{number}")).Children.AddRange(way.Points.Select((point, i) =>
            new TemplateNode($"point{i + 1}") { Position = new(point.X, 0, point.Y) }));
        foreach (var point in way.Points)
        {
            stage.Land.Level(point, 4);
        }
    }
}
