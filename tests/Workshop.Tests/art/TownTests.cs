using System.Globalization;
using System.Numerics;
using Client;
using Engine;
using Xunit;

namespace Workshop.Tests.art;

public class TownTests
{
    [Theory]
    [InlineData(2, "02Village", "0 0, -2.5 -6.86, 13.75 4.24, 24.61 1.91, -11.47 -26.75")]
    [InlineData(3, "03Capital", "0 0, 0 5, -10.47 66.07")]
    [InlineData(4, "04Desert", "0 0, 18.74 -1.95, 11 26.05, 1.67 -16.43")]
    public void EveryPlaceOfTheTablesCanBeWalkedTo(int map, string name, string entries)
    {
        var text = SceneText.All(Town.Folder).Single(text => text.File.Contains(name, StringComparison.Ordinal));
        var town = new Town(text);
        var walk = new WalkMap(town.Outline, town.Blocks, Town.Margin);
        var campaign = CityPlayer.CampaignSpots[(ELevel)map];
        List<Vector2> staying =
        [
            .. entries.Split(", ")
                .Select(entry => Array.ConvertAll(entry.Split(' '), part => float.Parse(part, CultureInfo.InvariantCulture)))
                .Select(parts => new Vector2(parts)),
            .. Places("CSVNPC", "iMapID", map).Select(row => row.Place),
            .. Places("CSVMovePosition", "iMapID", map).Select(row => row.Place).Where(place => place.X != 1000),
            new(campaign.X, campaign.Z),
        ];
        var leaving = Places("CSVAreaPath", "nCurMapID", map).ToList();
        Assert.All(staying.Concat(leaving.Select(row => row.Place)),
            place => Assert.True(walk.IsOpen(place) && walk.FindWay(default, place, [])));

        // Wherever a finger points, there is a way to the nearest open place.
        var taps = from x in Enumerable.Range(-12, 29) from z in Enumerable.Range(-18, 60) select new Vector2(x * 2, z * 2);
        Assert.DoesNotContain(taps, tap => !walk.FindWay(default, tap, []));

        // The ways of the table lie in the areas that lead to their maps, and nothing else does.
        int? MapBehind(Vector2 place) => (int?)text.Lines.Where(line => line.What == "way").Select(line => line.Words)
            .FirstOrDefault(way => MathF.Abs(way.Value(0) - place.X) < way.Number("wide", 1) + .5f
                && MathF.Abs(way.Value(1) - place.Y) < way.Number("deep", 1) + .5f)
            ?.Number("map", 0);
        Assert.All(staying, place => Assert.Null(MapBehind(place)));
        Assert.All(leaving, row => Assert.Equal(row.Cell("nTargetMapID"), MapBehind(row.Place)));
    }

    [Fact]
    public void AThingMarkedOnBothSidesStandsOnBothSides()
    {
        var capital = SceneText.All(Town.Folder).SelectMany(text => text.Variants)
            .First(variant => variant.Name == "03Capital_night");
        var archways = capital.Lines.Where(line => line.What == "archway").Select(line => line.Words.Value(0)).ToList();
        Assert.Contains(16.8f, archways);
        Assert.Contains(-16.8f, archways);
        Assert.DoesNotContain(capital.Lines, line => line.When is "day" or "festive");
    }

    /// <summary>In the far corner a hill meets the plain.</summary>
    [Fact]
    public void LandHasTheSameBytesInEachBuild()
    {
        const int FarCorner = 63;
        var guild = SceneText.All(Town.Folder).Single(text => text.File.Contains("10Guild", StringComparison.Ordinal));
        byte[] Build() => Asset.Of("plot.mesh", () => new TownMeshes(new Town(guild)).Plot(FarCorner)).Make();
        Assert.Equal(Build(), Build());
    }

    private static IEnumerable<(Vector2 Place, Func<string, object> Cell)> Places(string name, string mapColumn, int map)
    {
        var table = new TableSource($"content/tables/{name}.csv");
        return table.Rows.Where(row => (int)table.ValueOf(row, mapColumn) == map)
            .Select(row => (new Vector2((float)table.ValueOf(row, "fX"), (float)table.ValueOf(row, "fZ")),
                (Func<string, object>)(column => table.ValueOf(row, column))));
    }
}
